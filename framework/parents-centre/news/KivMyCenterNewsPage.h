#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"
#include "engine/draw/Texture.h"
#include "engine/text/Text.h"
#include "framework/parents-centre/KivMyCenterData.h"
#include "framework/services/RemotePictures.h"

class OpenCenterButton;

/// The way to the maker's news: a button over the game, a prompt, and a speech bubble that can be closed.
class NewsPageUI : public Component {
public:
    Event<> OnNewsPageEnter;

    /// A prompt's own words stay where the backend sends none.
    void SetUpUI(const KivMyCenterNewsPageData& data, const std::string& buttonPicture, const std::string& promptPicture);
    void Toggle(bool isShown, bool instantly);

private:
    static constexpr Vec2 LONGEST_PROMPT{150, 44}, LONGEST_BUBBLE{176, 150};        // units
    void OnStart() override { _newsPageButton->clicked.Add(this, &NewsPageUI::Tapped); }
    void Tapped() { OnNewsPageEnter(); }
    void CloseBubble();

    Ref<Button> _newsPageButton;
    Ref<Picture> _newsPageButtonIcon, _promptIcon;
    Ref<SceneObject> _promptObject, _speechBubbleObject;
    Ref<Text> _promptText, _speechBubbleText;
    Ref<OpenCenterButton> _animation;
    std::unique_ptr<Texture> _buttonTexture, _promptTexture;
    bool _hasPrompt = true;                             // it gives way to the bubble

    BOOST_DESCRIBE_CLASS(NewsPageUI, (Component), (CloseBubble), (), (_newsPageButton, _newsPageButtonIcon, _promptIcon, _promptObject, _speechBubbleObject, _promptText, _speechBubbleText, _animation))
};

/// Shows the button once both its pictures are there, and the news behind the gate.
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
    void TryShowNewsPage(bool instantly);
    void TryHideNewsPage(bool instantly);
    void SendToBackground(bool isInBackground);
    bool IsOnScreen() const { return _isOnScreen; }

private:
    using Text = const std::string&;
    void Enter();
    void GateAnswered(bool isAdult);
    void SetOnScreen(bool isOnScreen);
    void PagesClosed(Text address);
    void MessageReceived(Text raw, Text path, const std::map<std::string, std::string>& arguments);
    void Show(bool instantly);

    Ref<NewsPageUI> _newsPageUI;
    KivMyCenterNewsPageData _data;
    RemotePictures _pictures{"KivMyCenter"};
    std::string _buttonPicture, _promptPicture;
    bool _isWanted = false, _isInBackground = false, _isOnScreen = false;
};
