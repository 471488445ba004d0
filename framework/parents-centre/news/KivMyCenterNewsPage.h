#pragma once
#include "NewsPageDataManager.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"
#include "engine/draw/Texture.h"
#include "engine/text/Text.h"

class OpenCenterButton;

/// The way to the maker's news: a button over the game, a prompt, and a speech bubble that can be closed. It comes once it has its pictures.
class NewsPageUI : public Component {
public:
    Event<> OnNewsPageEnter;

    /// Hides it.
    void Initialize();
    /// Others may come, or none: until then it is not shown anew.
    void ExpectIcons() { _hasIcons = false; }
    // The bytes of picture files.
    void SetNewsPageButtonIcon(const std::string& bytes);
    void SetPromptIcon(const std::string& bytes);
    /// A prompt's own words stay where the backend sends none.
    void SetUpUI(const KivMyCenterNewsPageData& data);

    void TryShowNewsPageUI(bool instantly);
    void TryHideNewsPageUI(bool instantly);
    bool IsWaitingToShow() const { return _isWaitingToShow; }
    void SendToBackground();
    void ReturnToForeground();

private:
    // Units. On a high screen the game's name stands right below the bubble.
    static constexpr Vec2 LONGEST_PROMPT{150, 44}, LONGEST_BUBBLE{176, 150}, LONGEST_HIGH_BUBBLE{330, 72};
    void OnStart() override { _newsPageButton->clicked.Add(this, &NewsPageUI::OnNewsPageButtonTapped); }
    /// The device may be turned.
    void OnResize() override { WriteBubble(); }
    void WriteBubble();
    void OnNewsPageButtonTapped();
    void OnSpeechBubbleCloseButtonTapped();

    Ref<Button> _newsPageButton;
    Ref<Picture> _newsPageButtonIcon, _promptIcon;
    Ref<SceneObject> _promptObject, _speechBubbleObject;
    Ref<Text> _promptText, _speechBubbleText;
    Ref<OpenCenterButton> _animation;
    std::unique_ptr<Texture> _newsPageButtonIconTexture2D, _promptIconTexture2D;
    std::string _bubble;
    bool _hasPrompt = true;                             // it gives way to the bubble
    bool _hasIcons = false, _isWaitingToShow = false, _isShowing = false, _isInBackground = false;

    BOOST_DESCRIBE_CLASS(NewsPageUI, (Component), (OnSpeechBubbleCloseButtonTapped), (),
                         (_newsPageButton, _newsPageButtonIcon, _promptIcon, _promptObject, _speechBubbleObject, _promptText, _speechBubbleText, _animation))
};

/// What the news can ask of the game, by links on their page.
struct NewsPageWebView {
    static constexpr char WebViewVideoTapPath[] = "NewsPageVideoTap", WebViewLinkTapPath[] = "NewsPageLinkTap", WebViewURLMessageDicKey[] = "Url=";

    static void HandleMessage(const std::string& raw, const std::string& path, const std::map<std::string, std::string>& arguments);
};

/// Shows the button, and the news behind the gate.
class KivMyCenterNewsPage : public Tracked {
public:
    /// There are news where pages can be shown in the game.
    static bool IsNewsPageEnabled();

    Event<> OnUIToggled;                                ///< it took the screen, or gave it back

    KivMyCenterNewsPage();
    /// Each time the centre is loaded.
    void Initialize();
    void Dispose();
    void ApplyBackendData(const KivMyCenterNewsPageData& data);
    void TryShowNewsPage(bool instantly) { if (_newsPageUI) _newsPageUI->TryShowNewsPageUI(instantly); }
    void TryHideNewsPage(bool instantly) { if (_newsPageUI) _newsPageUI->TryHideNewsPageUI(instantly); }
    void SendToBackground() { if (_newsPageUI) _newsPageUI->SendToBackground(); }
    void ReturnToForeground() { if (_newsPageUI) _newsPageUI->ReturnToForeground(); }
    bool IsOnScreen() const { return _isOnScreen; }

private:
    using Text = const std::string&;
    void OnNewsPageIconAndPromptIconLoaded(Text newsPageIconBytes, Text promptIconBytes);
    void Enter();
    void GateAnswered(bool isAdult);
    void SetOnScreen(bool isOnScreen);
    void PageShown(Text address) { _isOnScreen |= address == _dataManager.Data().newsPageURL; }
    void PageClosed(Text address);
    void MessageReceived(Text raw, Text path, const std::map<std::string, std::string>& arguments);

    Ref<NewsPageUI> _newsPageUI;
    NewsPageDataManager _dataManager;
    bool _isOnScreen = false;
};
