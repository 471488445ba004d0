#pragma once
#include "KivAccountUIInputField.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"
#include "framework/account/KivAccountLogger.h"

/// A page or pop-up of the account, made from the template that is named like its class.
class KivAccountUIPanel : public Component {
public:
    Event<> OnPanelShown, OnPanelHidden;

    virtual void Open();
    virtual void Close();
    bool IsShowing() const { return Object().IsActiveItself(); }
    /// The next one is fresh.
    void DestroyUIPanel() { Object().Destroy(); }

    BOOST_DESCRIBE_CLASS(KivAccountUIPanel, (Component), (Open, Close), (), ())
};

/// A whole page, which its buttons in Header and the back key close. While somebody types, it makes room for the keyboard, and the keys tab
/// and enter lead to the next field; from the last one enter presses the page's button.
class KivAccountUIPage : public KivAccountUIPanel {
public:
    Event<> OnBtnCloseClicked;
    bool IsReceivingInputBlocked = false;               ///< whoever works on a tap takes no further one

private:
    void OnCreate() override;
    void BtnClose() { OnBtnCloseClicked(); }
    void OnLateUpdate() override;
    void FocusNextField(const Ref<InputField>& field, bool isEnter);

    Ref<SceneObject> _inputFieldsContainer;             // what moves above the keyboard
    Ref<Button> _enter;                                 // none where a slip can't be taken back
    float _lift = 0;
    Ref<InputField> _typedInto;                         // in the frame before: enter closes a field

    BOOST_DESCRIBE_CLASS(KivAccountUIPage, (KivAccountUIPanel), (), (), (_inputFieldsContainer, _enter))
};

/// Covers everything while the server thinks. When it thinks for long, the parent may leave.
class KivAccountUIPanelProcessingOverlay : public KivAccountUIPanel {
public:
    Event<> OnBtnCancelClicked;
    void BtnCancel();

private:
    Ref<SceneObject> _cancel;                           // a button that comes after some seconds

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelProcessingOverlay, (KivAccountUIPanel), (BtnCancel), (), (_cancel))
};

/// A message with one button, which the back key presses, too. It must be told what to say each time before it opens.
class KivAccountUIPanelGenericPopUp : public KivAccountUIPanel {
public:
    Event<> OnBtnConfirmClicked;

    /// The watermark names what went wrong. With the icon's name it shows a picture.
    void ConfigurePopUp(const std::string& title, const std::string& description, const std::string& button, const std::string& watermark = {}, const std::string& icon = {});
    void Open() override;
    void Close() override;
    void BtnConfirm();

private:
    Ref<Text> _titleText, _descriptionText, _btnText, _watermarkText;
    Ref<Picture> _iconImage;
    bool _isPopUpConfigurated = false;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelGenericPopUp, (KivAccountUIPanel), (BtnConfirm), (), (_titleText, _descriptionText, _btnText, _watermarkText, _iconImage))
};

/// The same over the whole screen, for what ends a step.
class KivAccountUIPanelGenericFullScreenPopup : public KivAccountUIPanelGenericPopUp {
    BOOST_DESCRIBE_CLASS(KivAccountUIPanelGenericFullScreenPopup, (KivAccountUIPanelGenericPopUp), (), (), ())
};

/// Has one panel of each class, made when it is asked for.
class KivAccountUIManager : public Component {
public:
    template <class Panel> Panel& GetPanel() { return static_cast<Panel&>(GetPanel(typeid(Panel))); }

private:
    KivAccountUIPanel& GetPanel(const std::type_info& type);

    BOOST_DESCRIBE_CLASS(KivAccountUIManager, (Component), (), (), ())
};
