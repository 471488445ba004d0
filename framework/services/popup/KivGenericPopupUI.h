#pragma once
#include "KivGenericPopupConfiguration.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Text.h"

/// A pop-up on the screen. It ends with its first answer.
class KivGenericPopupUI : public Component {
public:
    Event<bool> OnPopupButtonOneTapped;             ///< whether it was the right button
    Event<> OnClosed;                               ///< whichever it was

    void SetupPopupAndShow(const KivGenericPopupBaseConfiguration& configuration);
    /// The buttons call it, and the back key as if it were the left one.
    void PopupButtonOneTapped(bool isRight);
    /// Closes it without an answer.
    void Dispose() { Object().Destroy(); }

private:
    void OnUpdate() override { MatchScreen(); }
    void MatchScreen();
    void SetHeaderIcon(HeaderIcons icon);
    void SetCustomHeaderIcon(const std::string& path);

    Ref<SceneObject> _headerIconRectTransform;
    Ref<Picture> _backgroundImage, _headerIconImage;
    Ref<Text> _messageText, _leftButtonText, _rightButtonText, _waterMarkText;
    Ref<SceneObject> _leftButton;
    Ref<Picture> _leftSign, _rightSign;
    std::string _goOnArt, _endArt;                  // the signs of a question that ends something
    Color _defaultColor, _transparentColor;
    Ref<Canvas> _popupCanvasScaler;

    BOOST_DESCRIBE_CLASS(KivGenericPopupUI, (Component), (PopupButtonOneTapped), (),
        (_headerIconRectTransform, _backgroundImage, _headerIconImage, _messageText, _leftButtonText, _rightButtonText, _waterMarkText, _leftButton, _leftSign, _rightSign, _goOnArt, _endArt,
         _defaultColor, _transparentColor, _popupCanvasScaler))
};
