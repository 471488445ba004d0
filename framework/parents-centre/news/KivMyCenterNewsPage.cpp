#include "KivMyCenterNewsPage.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/parents-centre/KivMyCenterUI.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"

using namespace Kiv::Base::EventAggregator;

COMPONENT(NewsPageUI);

static void ReportNews(const std::string& event, const TextDictionary& details = {}) { On<OnAnalyticsReported>().Publish(event, details); }

static void Show(const std::string& bytes, std::unique_ptr<Texture>& texture, Picture& picture) {
    texture = std::make_unique<Texture>(draw::Image::FromFile(bytes));
    picture.texture = *texture;
}

void NewsPageUI::SetUpUI(const KivMyCenterNewsPageData& data, const std::string& buttonPicture, const std::string& promptPicture) {
    ::Show(buttonPicture, _buttonTexture, *_newsPageButtonIcon);
    ::Show(promptPicture, _promptTexture, *_promptIcon);
    _promptObject->SetActive(!data.promptData.disabled);
    if (!data.promptData.text.empty()) _promptText->Set(data.promptData.text);
    _speechBubbleObject->SetActive(!data.speechBubbleText.empty());
    _speechBubbleText->Set(data.speechBubbleText);
}

void NewsPageUI::Toggle(bool isShown, bool instantly) { _animation->ToggleButton(isShown, instantly); }

void NewsPageUI::CloseBubble() {
    ReportNews("NewsPopupClosed");
    _speechBubbleObject->SetActive(false);
}

void KivMyCenterNewsPage::Initialize() {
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
    if (!data.enabled) return;
    const auto take = [this](std::string& picture) {
        return [this, &picture](const std::string& bytes) {
            picture = bytes;
            if (!_newsPageUI || _buttonPicture.empty() || _promptPicture.empty()) return;
            _newsPageUI->SetUpUI(_data, _buttonPicture, _promptPicture);
            Show(false);
        };
    };
    _pictures.Fetch(data.iconImageURL, take(_buttonPicture));
    _pictures.Fetch(data.promptData.iconImageURL, take(_promptPicture));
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
