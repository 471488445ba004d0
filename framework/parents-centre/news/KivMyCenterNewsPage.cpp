#include "KivMyCenterNewsPage.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/parents-centre/KivMyCenterLogger.h"
#include "framework/parents-centre/KivMyCenterUI.h"
#include "framework/parents-centre/web/KivMyCenterWebView.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"

using namespace Kiv::Base::EventAggregator;

COMPONENT(NewsPageUI);

static constexpr char PICTURES[] = "NewsPageDataRequestProcessor";

static void ReportNews(const std::string& event, const TextDictionary& details = {}) { On<OnAnalyticsReported>().Publish(event, details); }

static void Show(const std::string& bytes, std::unique_ptr<Texture>& texture, Picture& picture) {
    texture = std::make_unique<Texture>(draw::Image::FromFile(bytes));
    picture.texture = *texture;
}

/// As large as its words, up to a limit; longer ones grow small in it.
static void Write(Text& text, const std::string& words, Fit fit, Vec2 most) {
    text.Set(words);
    text.fit = fit;
    const Vec2 size = Stage::Measure(text.Object());
    if (size.x <= most.x && size.y <= most.y) return;
    text.fit = Fit::None;
    text.Object().size = most;
}

void NewsPageUI::SetUpUI(const KivMyCenterNewsPageData& data, const std::string& buttonPicture, const std::string& promptPicture) {
    ::Show(buttonPicture, _buttonTexture, *_newsPageButtonIcon);
    ::Show(promptPicture, _promptTexture, *_promptIcon);
    _hasPrompt = !data.promptData.disabled;
    _promptObject->SetActive(_hasPrompt && data.speechBubbleText.empty());
    if (!data.promptData.text.empty()) Write(*_promptText, data.promptData.text, Fit::Both, LONGEST_PROMPT);
    _speechBubbleObject->SetActive(!data.speechBubbleText.empty());
    Write(*_speechBubbleText, data.speechBubbleText, Fit::Height, LONGEST_BUBBLE);
}

void NewsPageUI::Toggle(bool isShown, bool instantly) { _animation->ToggleButton(isShown, instantly); }

void NewsPageUI::CloseBubble() {
    ReportNews("NewsPopupClosed");
    _speechBubbleObject->SetActive(false);
    _promptObject->SetActive(_hasPrompt);
}

KivMyCenterNewsPage::KivMyCenterNewsPage() {
    _pictures.told = [](const std::string& url, RemotePictures::Source source, long code) {
        const std::string name = RemotePictures::FileName(url);
        KivMyCenterLogger::Log(PICTURES, source == RemotePictures::CACHE    ? "Reading from cache for " + name + " Icon image."
                                         : source == RemotePictures::SERVER ? name + " Icon has been downloaded"
                                                                            : name + " Icon Request failed with code: " + std::to_string(code));
    };
}

bool KivMyCenterNewsPage::IsNewsPageEnabled() { return KivMyCenterWebView::CanUseWebView(); }

void KivMyCenterNewsPage::Initialize() {
    if (!IsNewsPageEnabled()) return;
    World& world = World::Get();
    _newsPageUI = world.Template("NewsPageUI").Instantiate(&world.Root())->Get<NewsPageUI>();
    _newsPageUI->Toggle(false, true);
    _newsPageUI->OnNewsPageEnter.Add(this, &KivMyCenterNewsPage::Enter);
    On<OnWebViewClosed>().Subscribe(this, &KivMyCenterNewsPage::PagesClosed);
    On<OnWebViewMessageReceived>().Subscribe(this, &KivMyCenterNewsPage::MessageReceived);
    if (!_buttonPicture.empty() && !_promptPicture.empty()) _newsPageUI->SetUpUI(_data, _buttonPicture, _promptPicture);
}

void KivMyCenterNewsPage::Dispose() {
    if (!_newsPageUI) return;
    On<OnWebViewClosed>().Unsubscribe(this, &KivMyCenterNewsPage::PagesClosed);
    On<OnWebViewMessageReceived>().Unsubscribe(this, &KivMyCenterNewsPage::MessageReceived);
    _newsPageUI->Object().Destroy();
    _newsPageUI = nullptr;
    _isOnScreen = false;                                // nobody tells any more when its page is closed
}

void KivMyCenterNewsPage::ApplyBackendData(const KivMyCenterNewsPageData& data) {
    _data = data;
    _pictures.StopAll();
    _buttonPicture.clear();
    _promptPicture.clear();
    if (!data.enabled || !IsNewsPageEnabled()) return;
    const auto take = [this](std::string& picture) {
        return [this, &picture](const std::string& bytes) {
            picture = bytes;
            if (!_newsPageUI || _buttonPicture.empty() || _promptPicture.empty()) return;
            _newsPageUI->SetUpUI(_data, _buttonPicture, _promptPicture);
            Show(false);
        };
    };
    const auto fetch = [&](const char* what, const std::string& url, std::string& picture) {
        if (url.empty()) KivMyCenterLogger::LogError(PICTURES, std::string(what) + " Icon URL is null, please check backend-data!");
        else _pictures.Fetch(url, take(picture));
    };
    fetch("News Page", data.iconImageURL, _buttonPicture);
    fetch("News Page Prompt", data.promptData.iconImageURL, _promptPicture);
}

void KivMyCenterNewsPage::Show(bool instantly) {
    if (_newsPageUI && _isWanted && !_isInBackground && !_buttonPicture.empty() && !_promptPicture.empty()) _newsPageUI->Toggle(true, instantly);
}

void KivMyCenterNewsPage::TryShowNewsPage(bool instantly) {
    _isWanted = true;
    Show(instantly);
}

void KivMyCenterNewsPage::TryHideNewsPage(bool instantly) {
    _isWanted = false;
    if (_newsPageUI) _newsPageUI->Toggle(false, instantly);
}

void KivMyCenterNewsPage::SendToBackground(bool isInBackground) {
    _isInBackground = isInBackground;
    if (isInBackground && _newsPageUI) _newsPageUI->Toggle(false, true);
    Show(true);
}

// The page

void KivMyCenterNewsPage::SetOnScreen(bool isOnScreen) {
    _isOnScreen = isOnScreen;
    OnUIToggled();
}

void KivMyCenterNewsPage::Enter() {
    ReportNews("NewsPage_Enter");
    if (Kiv::Base::KivBase::IsOnScreen()) return;
    SetOnScreen(true);
    KivParentsLockManager::Show({this, &KivMyCenterNewsPage::GateAnswered});
}

void KivMyCenterNewsPage::GateAnswered(bool isAdult) {
    if (isAdult) On<OnWebViewRequested>().Publish(_data.newsPageURL);
    else SetOnScreen(false);
}

void KivMyCenterNewsPage::PagesClosed(Text address) {
    if (address == _data.newsPageURL) SetOnScreen(false);
}

/// Only from the news, and only to pages.
void KivMyCenterNewsPage::MessageReceived(Text raw, Text path, const std::map<std::string, std::string>& arguments) {
    if (!_isOnScreen) return;
    const auto tile = arguments.find("TileID");
    const TextDictionary details = {{"TileID", tile == arguments.end() ? "" : tile->second}};
    if (path == "NewsPageVideoTap") ReportNews("NewsPage_VideoTap", details);
    if (path != "NewsPageLinkTap") return;
    if (const std::size_t at = raw.find("Url="); at != raw.npos) {
        const std::string link = raw.substr(at + 4, raw.find("Url=", at + 4) - at - 4);
        if (link.starts_with("https://")) OpenOutside(link);
    }
    ReportNews("NewsPageLinkTap", details);
}
