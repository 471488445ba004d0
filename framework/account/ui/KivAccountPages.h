#pragma once
#include "KivAccountUIPanel.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Toggle.h"
#include "engine/data/Asset.h"
#include "framework/account/KivAccountRecords.h"
#include "framework/services/text/UIClickableText.h"

// The pages of the account. They only show things; the steps of the flow listen to their buttons and read their fields.

/// How a game dresses the first page: data/KivAccountCustomWelcomeUIConfig. One that is not configured gives way to data/KivAccountDefaultWelcomeUIConfig;
/// without any the page stays as it is.
class KivAccountCustomWelcomeUIConfig : public Asset {
public:
    bool isConfigured = false;
    Ref<SceneObject> backgroundPrefab;                  ///< stands behind the page
    Color btnSkipDefaultColor{1, 1, 1}, btnSkipPressedColor{1, 1, 1};

    /// Null without any.
    static Ref<KivAccountCustomWelcomeUIConfig> LoadConfigSetup();

    BOOST_DESCRIBE_CLASS(KivAccountCustomWelcomeUIConfig, (), (isConfigured, backgroundPrefab, btnSkipDefaultColor, btnSkipPressedColor), (), ())
};

/// The buttons of one kind of account on the first page.
class KivAccountUIPanelWelcomeButtonGroup : public Component {
public:
    Event<const std::string&> OnBtnThirdPartyClicked;   ///< the other service's name

    /// Shows it, with the buttons of those services that there are.
    void Enable(const std::vector<std::string>& otherServices);
    void BtnThirdPartyClicked(const std::string& provider) { OnBtnThirdPartyClicked(provider); }

private:
    virtual void EnableThirdPartyButtonForPlatform(const std::vector<std::string>&) {}

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelWelcomeButtonGroup, (Component), (BtnThirdPartyClicked), (), ())
};

class KivAccountUIPanelWelcomeEmailButtonGroup : public KivAccountUIPanelWelcomeButtonGroup {
public:
    Ref<Button> btnSignUp, btnLogin;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelWelcomeEmailButtonGroup, (KivAccountUIPanelWelcomeButtonGroup), (btnSignUp, btnLogin), (), ())
};

class KivAccountUIPanelWelcomeMobileButtonGroup : public KivAccountUIPanelWelcomeButtonGroup {
public:
    Ref<Button> btnLoginSignUp;

private:
    void EnableThirdPartyButtonForPlatform(const std::vector<std::string>& otherServices) override;
    Ref<Button> _btnHuawei;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelWelcomeMobileButtonGroup, (KivAccountUIPanelWelcomeButtonGroup), (btnLoginSignUp), (), (_btnHuawei))
};

/// The first page.
class KivAccountUIPanelWelcome : public KivAccountUIPage {
public:
    Ref<KivAccountUIPanelWelcomeEmailButtonGroup> EmailButtonGroup;
    Ref<KivAccountUIPanelWelcomeMobileButtonGroup> MobileButtonGroup;
    Ref<Button> btnSkip;

    void ConfigureForLoginType(bool isEmail, const std::vector<std::string>& otherServices, bool canSkip);

private:
    void OnStart() override;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelWelcome, (KivAccountUIPage), (EmailButtonGroup, MobileButtonGroup, btnSkip), (), ())
};

class KivAccountUIPanelLoginEmail : public KivAccountUIPage {
public:
    Ref<Button> btnLogin, btnForgotPassword, btnCreateAccount;
    Ref<KivAccountUIInputField> emailInputField, passwordInputField;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelLoginEmail, (KivAccountUIPage), (btnLogin, btnForgotPassword, btnCreateAccount, emailInputField, passwordInputField), (), ())
};

class KivAccountUIPanelSignUpEmail : public KivAccountUIPage {
public:
    Ref<Button> btnContinue, btnSignIn;
    Ref<Toggle> newsletterToggle, profileToggle;        ///< the latter: the statistics may know the children's profiles
    Ref<UIClickableText> btnAgreement;                  ///< its links are "tos" and "privacy"
    Ref<KivAccountUIInputField> emailInputField, passwordInputField;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelSignUpEmail, (KivAccountUIPage), (btnContinue, btnSignIn, newsletterToggle, profileToggle, btnAgreement, emailInputField, passwordInputField), (), ())
};

class KivAccountUIPanelForgotPassword : public KivAccountUIPage {
public:
    Ref<Button> btnConfirm;
    Ref<KivAccountUIInputField> emailInputField;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelForgotPassword, (KivAccountUIPage), (btnConfirm, emailInputField), (), ())
};

/// The same, but it checks the address once the parent has written it.
class KivAccountUIPanelEmailResetPassword : public KivAccountUIPanelForgotPassword {
    void OnStart() override;
    void ValidateInput() { btnConfirm->interactable = KivAccountValidation::IsEmailInputValid(emailInputField->GetText()); }

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelEmailResetPassword, (KivAccountUIPanelForgotPassword), (), (), ())
};

/// A button that leads to the account, for games that want one of their own.
class KivAccountUIPanelLandingPage : public KivAccountUIPanel {
public:
    Ref<Button> btnAccountSettings;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelLandingPage, (KivAccountUIPanel), (btnAccountSettings), (), ())
};

/// A word that fades in.
class KivAccountUIPanelStarter : public KivAccountUIPanel {
public:
    void SetInformationText(const std::string& message) { FadeIn(*_informationText, message, informationTextFadeDuration); }

private:
    Ref<Text> _informationText;
    float informationTextFadeDuration = 1;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelStarter, (KivAccountUIPanel), (), (), (_informationText, informationTextFadeDuration))
};

/// The terms.
class KivAccountUIPanelConsent : public KivAccountUIPage {
public:
    Event<> OnScrolledToBottom;                         ///< once for each text: all of it has been in sight
    bool IsScrolledToBottom = false;
    Ref<Button> btnAccept, btnReadMore;
    Ref<Text> consentText;

    void ConfigureTermsText(const std::string& terms);

private:
    void OnStart() override { _scrollRect->moved.Add(this, &KivAccountUIPanelConsent::Scrolled); }
    void Scrolled();
    Ref<ScrollView> _scrollRect;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelConsent, (KivAccountUIPage), (btnAccept, btnReadMore, consentText), (), (_scrollRect))
};

class KivAccountUIPanelEmailUpdate : public KivAccountUIPage {
public:
    Ref<Button> confirmButton;
    Ref<KivAccountUIInputField> emailInputField, passwordInputField;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelEmailUpdate, (KivAccountUIPage), (confirmButton, emailInputField, passwordInputField), (), ())
};

class KivAccountUIPanelEditAccount : public KivAccountUIPage {
public:
    Ref<Button> btnUpdatePassword, btnUpdateEmail, btnDeleteAccount;
    Ref<Text> accountRegisteredInfo;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelEditAccount, (KivAccountUIPage), (btnUpdatePassword, btnUpdateEmail, btnDeleteAccount, accountRegisteredInfo), (), ())
};

/// Its button works once the password and the word "Delete" are there.
class KivAccountUIPanelDeleteAccount : public KivAccountUIPage {
public:
    Ref<Button> confirmButton, btnKeep;
    Ref<KivAccountUIInputField> passwordInputField, deleteTextInputField;

private:
    void OnUpdate() override;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelDeleteAccount, (KivAccountUIPage), (confirmButton, btnKeep, passwordInputField, deleteTextInputField), (), ())
};

// Mobile numbers

class KivAccountUIPanelEnterMobileNumber : public KivAccountUIPage {
public:
    Ref<Button> btnContinue;
    Ref<Toggle> profileToggle;
    Ref<UIClickableText> btnAgreement;
    Ref<KivAccountUIInputField> dialCodeInputField, mobileNumberInputField;

    /// "+4915112345"
    std::string GetMobileNumber() const { return "+" + dialCodeInputField->GetText() + mobileNumberInputField->GetText(); }

private:
    void OnUpdate() override;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelEnterMobileNumber, (KivAccountUIPage), (btnContinue, profileToggle, btnAgreement, dialCodeInputField, mobileNumberInputField), (), ())
};

/// A button that waits for a minute after each use.
class KivAccountSMSCodeButton : public Component {
public:
    static constexpr double CountdownTime = 60;         ///< seconds of real time
    void StartRetryCountdown();
    bool IsCountingDown() const;

private:
    void OnUpdate() override;

    Ref<Text> _buttonText;
    double _startTime = -CountdownTime;

    BOOST_DESCRIBE_CLASS(KivAccountSMSCodeButton, (Component), (), (), (_buttonText))
};

class KivAccountUIPanelValidateMobileNumberCode : public KivAccountUIPage {
public:
    Event<const std::string&> OnCodeEntered;
    Ref<Button> btnSendCode;
    Ref<KivAccountSMSCodeButton> btnSMSCode;
    Ref<KivAccountUIInputFieldNumberValidation> codeInputField;

    void Open() override;
    void ClearAllText() { codeInputField->ClearText(); }
    /// A message that says where the code went; without one the usual.
    void SetMobileNumber(const std::string& number, const std::string& message = {});

private:
    void OnStart() override {
        codeInputField->OnInputFieldFilled.Add(this, &KivAccountUIPanelValidateMobileNumberCode::Filled);
        btnSendCode->clicked.Add(this, &KivAccountUIPanelValidateMobileNumberCode::ForgetError);
    }
    void Filled(const std::string& code) { OnCodeEntered(code); }
    void ForgetError() { codeInputField->HideError(); }

    Ref<Text> _descriptionText;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelValidateMobileNumberCode, (KivAccountUIPage), (btnSendCode, btnSMSCode, codeInputField), (), (_descriptionText))
};
