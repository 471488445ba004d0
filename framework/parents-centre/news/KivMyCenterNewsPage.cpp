/*
 * Offers a news button and opens the news page behind the parents' gate. NewsPageUI remembers
 * whether the button is wished for, whether its icons have come and whether it is in the
 * background, and shows it only when all of these allow it. KivMyCenterNewsPage joins it to the
 * data manager, the gate and the web view. Its _isOnScreen is up from the tap until the gate
 * refuses or the page closes, and by it the class tells its own page's events from those of
 * others.
 */
#include "KivMyCenterNewsPage.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "framework/core/base/KivBase.h"
#include "framework/parents-centre/KivMyCenterAnalytics.h"
#include "framework/parents-centre/KivMyCenterUI.h"
#include "framework/parents-centre/web/KivMyCenterWebView.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"

using namespace Kiv::Base::EventAggregator;

COMPONENT(NewsPageUI);

static void Show(const std::string& bytes, std::unique_ptr<Texture>& texture, Picture& picture) {
    // The member passed in owns the texture. A newer icon replaces the older one there, and the
    // picture is given the new one at once.
    texture = std::make_unique<Texture>(draw::Image::FromFile(bytes));
    picture.texture = *texture;
}

/// As large as its words, up to a limit; longer ones grow small in it.
static void Write(Text& text, const std::string& words, Fit fit, Vec2 most) {
    text.Set(words);
    text.fit = fit;
    // Measured only now, since the result depends on the words and the fit set above.
    const Vec2 size = Stage::Measure(text.Object());
    if (size.x <= most.x && size.y <= most.y) return;
    // One side too long is enough: with a limit of 300 by 100, words of 340 by 40 get a fixed box
    // of 300 by 100.
    text.fit = Fit::None;
    text.Object().size = most;
}

void NewsPageUI::Initialize() { _animation->ToggleButton(false, true); }

void NewsPageUI::SetNewsPageButtonIcon(const std::string& bytes) { Show(bytes, _newsPageButtonIconTexture2D, *_newsPageButtonIcon); }
void NewsPageUI::SetPromptIcon(const std::string& bytes) { Show(bytes, _promptIconTexture2D, *_promptIcon); }

void NewsPageUI::SetUpUI(const KivMyCenterNewsPageData& data) {
    // From here on TryShowNewsPageUI may show the button, so the icons have to be set before this
    // call.
    _hasIcons = true;
    _hasPrompt = !data.promptData.disabled;
    // The prompt and the bubble aren't shown together: the prompt waits until the bubble is
    // closed.
    _promptObject->SetActive(_hasPrompt && data.speechBubbleText.empty());
    // Without a text the prompt keeps the words it has.
    if (!data.promptData.text.empty()) Write(*_promptText, data.promptData.text, Fit::Both, LONGEST_PROMPT);
    _speechBubbleObject->SetActive(!data.speechBubbleText.empty());
    _bubble = data.speechBubbleText;
    WriteBubble();
}

void NewsPageUI::WriteBubble() {
    const Vec2 longest = The<Stage>().IsHigh() ? LONGEST_HIGH_BUBBLE : LONGEST_BUBBLE;
    // Widens the bubble by as much as its text will widen, which keeps the margin: a bubble of 340
    // around a text of 300 becomes 440 for a limit of 400. It must come before the next line,
    // which overwrites the old width.
    _speechBubbleObject->size.x += longest.x - _speechBubbleText->Object().size.x;
    // The height starts at 0 because Fit::Height takes it from the words at this width.
    _speechBubbleText->Object().size = {longest.x, 0};
    Write(*_speechBubbleText, _bubble, Fit::Height, longest);
}

void NewsPageUI::TryShowNewsPageUI(bool instantly) {
    if (_isShowing) return;
    // Without icons the wish is only noted as waiting, and OnNewsPageIconAndPromptIconLoaded takes
    // it up later.
    _isShowing = _hasIcons;
    _isWaitingToShow = !_isShowing;
    // In the background the button counts as showing but stays unseen until ReturnToForeground.
    if (_isShowing && !_isInBackground) _animation->ToggleButton(true, instantly);
}

void NewsPageUI::TryHideNewsPageUI(bool instantly) {
    _isWaitingToShow = false;
    // The flag is cleared and its old value tested in one step, so a second call starts no second
    // motion.
    if (std::exchange(_isShowing, false)) _animation->ToggleButton(false, instantly);
}

void NewsPageUI::SendToBackground() {
    _isInBackground = true;
    // _isShowing is left alone, so that the return knows whether to bring the button back.
    if (_isShowing) _animation->ToggleButton(false, true);
}

void NewsPageUI::ReturnToForeground() {
    _isInBackground = false;
    if (_isShowing) _animation->ToggleButton(true, true);
}

void NewsPageUI::OnNewsPageButtonTapped() {
    NewsPageAnalytics::SendNewsPageEnterEvent();
    OnNewsPageEnter();
}

void NewsPageUI::OnSpeechBubbleCloseButtonTapped() {
    NewsPageAnalytics::SendNewsPopupCloseEvent();
    _speechBubbleObject->SetActive(false);
    _promptObject->SetActive(_hasPrompt);
}

KivMyCenterNewsPage::KivMyCenterNewsPage() {
    // Done once for the object's life, while the web view's events are subscribed at each
    // Initialize and given back by Dispose.
    _dataManager.OnNewsPageIconAndPromptIconLoaded.Add(this, &KivMyCenterNewsPage::OnNewsPageIconAndPromptIconLoaded);
}

bool KivMyCenterNewsPage::IsNewsPageEnabled() { return KivMyCenterWebView::CanUseWebView(); }

void KivMyCenterNewsPage::Initialize() {
    // Where no web view can be used there is no button at all, and the methods that need it return
    // early.
    if (!IsNewsPageEnabled()) return;
    World& world = World::Get();
    _newsPageUI = world.Template("NewsPageUI").Instantiate(&world.Root())->Get<NewsPageUI>();
    _newsPageUI->Initialize();
    _newsPageUI->OnNewsPageEnter.Add(this, &KivMyCenterNewsPage::Enter);
    On<OnWebViewShown>().Subscribe(this, &KivMyCenterNewsPage::PageShown);
    On<OnWebViewClosed>().Subscribe(this, &KivMyCenterNewsPage::PageClosed);
    On<OnWebViewMessageReceived>().Subscribe(this, &KivMyCenterNewsPage::MessageReceived);
    // Comes after the button is made, because icons that arrive without one are dropped.
    _dataManager.LoadNewsPageIconAndPromptIconFromCache();
}

void KivMyCenterNewsPage::Dispose() {
    if (!_newsPageUI) return;
    On<OnWebViewShown>().Unsubscribe(this, &KivMyCenterNewsPage::PageShown);
    On<OnWebViewClosed>().Unsubscribe(this, &KivMyCenterNewsPage::PageClosed);
    On<OnWebViewMessageReceived>().Unsubscribe(this, &KivMyCenterNewsPage::MessageReceived);
    _newsPageUI->Object().Destroy();
    _newsPageUI = nullptr;
    _isOnScreen = false;                                // nobody tells any more when its page is closed
}

void KivMyCenterNewsPage::ApplyBackendData(const KivMyCenterNewsPageData& data) {
    if (!IsNewsPageEnabled()) return;
    if (_newsPageUI) _newsPageUI->ExpectIcons();
    _dataManager.ApplyBackendData(data);
}

void KivMyCenterNewsPage::OnNewsPageIconAndPromptIconLoaded(Text newsPageIconBytes, Text promptIconBytes) {
    if (!_newsPageUI) return;
    _newsPageUI->SetNewsPageButtonIcon(newsPageIconBytes);
    _newsPageUI->SetPromptIcon(promptIconBytes);
    // Follows the icons, as it marks them as present; only then can a waiting wish be granted.
    _newsPageUI->SetUpUI(_dataManager.Data());
    if (_newsPageUI->IsWaitingToShow()) TryShowNewsPage(false);
}

// The page

void KivMyCenterNewsPage::SetOnScreen(bool isOnScreen) {
    // Set before the event, so that listeners find the new state.
    _isOnScreen = isOnScreen;
    OnUIToggled();
}

void KivMyCenterNewsPage::Enter() {
    if (Kiv::Base::KivBase::IsOnScreen()) return;
    SetOnScreen(true);
    KivParentsLockManager::Show({this, &KivMyCenterNewsPage::GateAnswered});
}

void KivMyCenterNewsPage::GateAnswered(bool isAdult) {
    // For an adult the flag stays up until PageClosed. The address is read only now, so it is that
    // of the latest data.
    if (isAdult) On<OnWebViewRequested>().Publish(_dataManager.Data().newsPageURL);
    else SetOnScreen(false);
}

void KivMyCenterNewsPage::PageClosed(Text) {
    // Pages of other services are closed by the same event; without the flag it isn't about the
    // news.
    if (_isOnScreen) SetOnScreen(false);
}

/// Only from the news.
void KivMyCenterNewsPage::MessageReceived(Text raw, Text path, const std::map<std::string, std::string>& arguments) {
    if (_isOnScreen) NewsPageWebView::HandleMessage(raw, path, arguments);
}

void NewsPageWebView::HandleMessage(const std::string& raw, const std::string& path, const std::map<std::string, std::string>& arguments) {
    const auto tile = arguments.find("TileID");
    // A message without a tile is still counted, with an empty id.
    const std::string tileID = tile == arguments.end() ? "" : tile->second;
    if (path == WebViewVideoTapPath) NewsPageAnalytics::SendNewsPageWebViewVideoTapEvent(tileID);
    if (path != WebViewLinkTapPath) return;
    // The size of the array includes the closing zero, which isn't part of the key.
    static constexpr std::size_t LENGTH = sizeof WebViewURLMessageDicKey - 1;
    // The address stands between two keys. If the key were "##", "x##abc##y" would give at = 1 and
    // a second key at 6, so 6 - 1 - 2 = 3 characters from 3 on: "abc". Without a second key the
    // length becomes huge and substr takes all the rest.
    if (const std::size_t at = raw.find(WebViewURLMessageDicKey); at != raw.npos)
        OpenOutside(raw.substr(at + LENGTH, raw.find(WebViewURLMessageDicKey, at + LENGTH) - at - LENGTH));
    // Counted even if the message held no address to open.
    NewsPageAnalytics::SendNewsPageWebViewLinkTapEvent(tileID);
}
