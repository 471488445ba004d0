#pragma once
#include "KivAccountUIInputField.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"
#include "framework/account/KivAccountLogger.h"
#include "framework/services/ButtonPressedEffect.h"

/// Writes a message that comes softly.
void FadeIn(Text& text, const std::string& message, float seconds);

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

/// Beside a button, for looks of its own: without it a button sinks and pales as a whole.
class KivAccountButton : public Component {
public:
    std::vector<ButtonPressedEffect> buttonPressedEffects;

private:
    void OnCreate() override;
    void OnUpdate() override;
    void Pressed();
    void Released();
    bool _isUsable = true;

    BOOST_DESCRIBE_CLASS(KivAccountButton, (Component), (buttonPressedEffects), (), ())
};

/// A whole page, which its buttons in Header and the back key close.
class KivAccountUIPage : public KivAccountUIPanel {
public:
    Event<> OnBtnCloseClicked;
    bool IsReceivingInputBlocked = false;               ///< whoever works on a tap takes no further one

private:
    void OnCreate() override;
    void BtnClose() { OnBtnCloseClicked(); }

    BOOST_DESCRIBE_CLASS(KivAccountUIPage, (KivAccountUIPanel), (), (), ())
};

/// Covers everything while the server thinks. When it thinks for long, the parent may leave.
class KivAccountUIPanelProcessingOverlay : public KivAccountUIPanel {
public:
    Event<> OnBtnCancelClicked;
    void BtnCancel();
    /// What is waited for.
    void SetInformationText(const std::string& message) { FadeIn(*_informationText, message, informationTextFadeDuration); }

private:
    Ref<SceneObject> _cancel;                           // a button that comes after some seconds
    Ref<Text> _informationText;
    float informationTextFadeDuration = 1;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelProcessingOverlay, (KivAccountUIPanel), (BtnCancel), (), (_cancel, _informationText, informationTextFadeDuration))
};

/// A message with one button, which the back key presses, too. It must be told what to say each time before it opens.
class KivAccountUIPanelGenericPopUp : public KivAccountUIPanel {
public:
    using Words = const std::string&;
    Event<> OnBtnConfirmClicked;

    /// The button closes it, after its listeners have heard; or they do, when they want to.
    void ConfiguratePopUp(Words title, Words description, Words button, bool autoCloseOnConfirm);
    /// With a watermark that names what went wrong.
    void ConfigurePopUp(Words title, Words description, Words button, Words watermark, bool autoCloseOnConfirm);
    void Open() override;
    void Close() override;
    void BtnConfirm();

private:
    Ref<Text> _titleText, _descriptionText, _btnText, _watermarkText;
    bool _isPopUpConfigurated = false, _autoCloseOnConfirm = false;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelGenericPopUp, (KivAccountUIPanel), (BtnConfirm), (), (_titleText, _descriptionText, _btnText, _watermarkText))
};

/// The same over the whole screen, for what ends a step.
class KivAccountUIPanelGenericFullScreenPopup : public KivAccountUIPanelGenericPopUp {
public:
    /// Without an icon it shows its own.
    void ConfigurePopUpWithIcon(Words title, Words description, Words button, bool autoCloseOnConfirm, Words icon);

private:
    Ref<Picture> iconImage;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelGenericFullScreenPopup, (KivAccountUIPanelGenericPopUp), (), (), (iconImage))
};

/// Has one panel of each class, made when it is asked for.
class KivAccountUIManager : public Component {
public:
    template <class Panel> Panel& GetPanel() { return static_cast<Panel&>(GetPanel(typeid(Panel))); }

private:
    KivAccountUIPanel& GetPanel(const std::type_info& type);

    BOOST_DESCRIBE_CLASS(KivAccountUIManager, (Component), (), (), ())
};
