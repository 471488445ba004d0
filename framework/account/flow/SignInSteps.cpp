/*
 * Takes a parent from the welcome page into an account, by e-mail, by mobile number or with the
 * account of another service. The welcome step puts the parents' lock before the ways in and ends
 * with the number of the chosen one. Later steps send a request under an overlay and end with a
 * number that tells a login from a new account. They share state through KivAccountHelper, which
 * holds start points for reports and the child to edit, and through the third-party manager, whose
 * selected provider must survive from the welcome step until the login request is sent.
 */
#include "KivAccountSteps.h"
#include "framework/analytics/KivAnalytics.h"
#include "framework/account/KivAccountLoginGuidance.h"
#include "framework/account/ui/KivAccountUIUtils.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"

using namespace KivAccountAnalyticEvents;
using namespace KivAccountMessages;
using OtherServices = KivAccountThirdPartyLoginManager;

static constexpr char LOGIN_PAGE[] = "KivAccountUIPanelLoginEmail", MOBILE_NUMBER[] = "KivAccountFlowStepLoginSignupMobileNumber", OTHER_SERVICE[] = "KivAccountFlowStepThirdPartyLogin";

/// For the report of success. Without a new start point it is still the last one.
static void KeepAccessPoint(std::string& accessPoint, const std::string& startPoint) {
    // Example: with "A" kept, an empty start point leaves "A", and a start point "B" replaces it.
    if (!startPoint.empty()) accessPoint = startPoint;
}

// Used by the welcome step and the third-party step, so the page looks the same while the other
// service is being waited for. The last argument offers skipping only when the flow may be
// skipped.
static void Configure(KivAccountUIPanelWelcome& page) {
    KivAccount& account = *KivAccount::Instance();
    page.ConfigureForLoginType(account.DataManager.Data().IsLoginTypeEmail(), account.ThirdPartyLoginManager.SupportedThirdPartyLoginProviders(), !KivAccount::IsNonSkippableFlowEnabled());
}

// A tap on a way in runs through TryTriggerButton, the lock and GateAnswered to CompleteFlowStep.
// Skipping goes to CompleteFlowStep without the lock.
class KivAccountFlowStepWelcome : public KivAccountPageStep<KivAccountUIPanelWelcome> {
    enum Status { BtnSignUpClicked = 0, BtnLogInClicked = 1, BtnLogInSignUpClicked = 2, BtnSkipClicked = 3, BtnThirdPartyAccountClicked = 4 };
    using Me = KivAccountFlowStepWelcome;

    void Begin() override {
        Configure(*_page);
        _page->EmailButtonGroup->btnSignUp->clicked.Add(this, &Me::EmailButtonGroup_OnBtnSignUpClicked);
        _page->EmailButtonGroup->btnLogin->clicked.Add(this, &Me::EmailButtonGroup_OnBtnLoginClicked);
        _page->MobileButtonGroup->btnLoginSignUp->clicked.Add(this, &Me::MobileButtonGroup_OnBtnLoginSignUpClicked);
        _page->MobileButtonGroup->OnBtnThirdPartyClicked.Add(this, &Me::OnThirdPartyButtonPressed);
        _page->btnSkip->clicked.Add(this, &Me::PanelWelcomeOnBtnSkipClicked);
        // Closing the page means the same as skipping it.
        _page->OnBtnCloseClicked.Add(this, &Me::PanelWelcomeOnBtnSkipClicked);
        ReportSource(AccountWeclomeScreenDisplay, The<KivAccountHelper>().WelcomePagePointFrom);
    }
    void EmailButtonGroup_OnBtnSignUpClicked() { TryTriggerButton(BtnSignUpClicked); }
    void EmailButtonGroup_OnBtnLoginClicked() { TryTriggerButton(BtnLogInClicked); }
    void MobileButtonGroup_OnBtnLoginSignUpClicked() { TryTriggerButton(BtnLogInSignUpClicked); }
    void OnThirdPartyButtonPressed(const std::string& provider) {
        // Held here until the lock is passed. Only GateAnswered hands it to the manager, so a
        // refused gate leaves the manager's choice as it was.
        _selectedThirdPartyLoginProvider = provider;
        TryTriggerButton(BtnThirdPartyAccountClicked);
    }
    void TryTriggerButton(int status) {
        // A tap that comes while the lock is open is dropped, so it cannot replace the target that
        // the lock was opened for.
        if (_page->IsReceivingInputBlocked) return;
        // Remembered, because the lock answers only with yes or no.
        _target = status;
        if (The<KivAccountHelper>().CanSkipParentsLock) return GateAnswered(true);
        // Set before Show, because GateAnswered takes it back. If the answer came during the call,
        // setting it afterwards would leave the page blocked.
        _page->IsReceivingInputBlocked = true;
        KivParentsLockManager::Show({this, &Me::GateAnswered});
    }
    void GateAnswered(bool isAdult) {
        // Lifted for a no as well, so that the parent can choose again.
        _page->IsReceivingInputBlocked = false;
        if (!isAdult) return;
        // Written before the step ends, because the third-party step reads it as soon as it
        // begins.
        if (_target == BtnThirdPartyAccountClicked) Account().ThirdPartyLoginManager.SelectedThirdPartyLoginProvider = _selectedThirdPartyLoginProvider;
        CompleteFlowStep(_target);
    }
    void PanelWelcomeOnBtnSkipClicked() {
        // The close button also leads here, so the check for a flow that cannot be skipped has to
        // stand here, not only in what the page shows.
        if (_page->IsReceivingInputBlocked || KivAccount::IsNonSkippableFlowEnabled()) return;
        Report(AccountWelcomeScreenSkipped);
        CompleteFlowStep(BtnSkipClicked);
    }
    // The common way out for skipping and for a passed lock, so the guidance sound is stopped in
    // both cases before the step ends.
    void CompleteFlowStep(int status) {
        KivAccountLoginGuidance::StopGuidanceRequiredSFX();
        OnComplete(status);
    }
    // The Status to end with once the lock is passed.
    int _target = 0;
    std::string _selectedThirdPartyLoginProvider;
};

// With an e-mail address

class KivAccountFlowStepLoginWithEmail : public KivAccountPageStep<KivAccountUIPanelLoginEmail> {
    enum Status { BtnCloseClicked = 0, LogIinSuccess = 1, BtnCreateAccountClicked = 2, BtnForgotPasswordClicked = 3 };
    using Me = KivAccountFlowStepLoginWithEmail;

    void Begin() override {
        _page->OnBtnCloseClicked.Add(this, &Me::PanelLoginOnBtnCloseClicked);
        _page->btnForgotPassword->clicked.Add(this, &Me::PanelLoginOnBtnForgotPasswordClicked);
        _page->btnCreateAccount->clicked.Add(this, &Me::PanelLoginOnBtnCreateAccountClicked);
        _page->btnLogin->clicked.Add(this, &Me::PanelLoginOnBtnContinueClicked);
        TakeEmail(_page->emailInputField);
        // Copied on opening, because the report of success reads LoginAccessPoint and not the
        // start point.
        KeepAccessPoint(The<KivAccountHelper>().LoginAccessPoint, The<KivAccountHelper>().LoginStartPointFrom);
        ReportSource(LoginOpen, The<KivAccountHelper>().LoginStartPointFrom, true);
    }
    void PanelLoginOnBtnCloseClicked() {
        KivAccountLogger::Log(LOGIN_PAGE, "OnBtnCloseClicked");
        OnComplete(BtnCloseClicked);
    }
    void PanelLoginOnBtnForgotPasswordClicked() {
        KivAccountLogger::Log(LOGIN_PAGE, "OnBtnForgotPasswordClicked");
        OnComplete(BtnForgotPasswordClicked);
    }
    void PanelLoginOnBtnCreateAccountClicked() {
        KivAccountLogger::Log(LOGIN_PAGE, "BtnCreateAccountOnLinkClicked");
        // Tells the sign-up step where the parent came from. That step reads it in its Begin, so
        // it is set before this one ends.
        The<KivAccountHelper>().SignUpStartPointFrom = GenericParamValueLoginPage;
        OnComplete(BtnCreateAccountClicked);
    }
    void PanelLoginOnBtnContinueClicked() {
        KivAccountLogger::Log(LOGIN_PAGE, "OnBtnCLoginClicked");
        // Without an address that passes HasEmail nothing is sent and no overlay appears.
        if (!HasEmail(*_page->emailInputField)) return;
        ToggleOverlay(true);
        Manager().LoginWithEmail(_page->emailInputField->GetText(), _page->passwordInputField->GetText(), Handler<int>(this, &Me::PanelLoginOnRequestCompleted));
    }
    void PanelLoginOnRequestCompleted(int code) {
        ToggleOverlay(false);
        if (code != Codes::Success)
            return ShowErrorPopup(code, {{Codes::PasswordIncorrect, PasswordIncorrect, _page->passwordInputField}, {Codes::AccountDoesNotExist, EmailDoesNotExist, _page->emailInputField},
                                         {Codes::InvalidEmailOrMobileFormat, InvalidEmailFormat, _page->emailInputField}, {Codes::UserIsNotActive, VerifyEmailToLogin, _page->emailInputField},
                                         {Codes::NoInternet, NoInternet}});
        Report(LoginSuccess, {{LoginSuccess, The<KivAccountHelper>().LoginAccessPoint}});
        // The step is not over yet: it ends only when this popup is closed.
        Cheer(LogInSuccess, {this, &Me::OnLoginSuccessPopupClosed});
    }
    void OnLoginSuccessPopupClosed() { OnComplete(LogIinSuccess); }
};

/// Where parents sign up. It shows the terms over its page, opens the policy, and asks whether the statistics may know the children.
template <class Page> class KivAccountAgreementStep : public KivAccountPageStep<Page> {
protected:
    // The choice about the children's profile is offered only while the statistics may speak at
    // all. The base class depends on Page, so its members need this-> to be found.
    void Begin() override { this->_page->profileToggle->Object().SetActive(KivAnalytics::Instance().DividisData.MaySpeak()); }
    // Called by the derived steps after the server has reported success. Until then the toggle has
    // no effect beyond the page.
    void KeepConsent() { DividisDataManager::SetProfileConsent(this->_page->profileToggle->IsOn()); }
    void OpenAgreement(const std::string& link) {
        // Links whose text starts with tos, with or without a quotation mark in front, open the
        // terms in a panel. Every other link opens the privacy policy, so "tos_a" shows the panel
        // and "policy" does not.
        if (!link.starts_with("tos") && !link.starts_with("\"tos")) return OpenPrivacyPolicyPage();
        // The panel is fetched and wired once and then only reopened. Wiring it each time would
        // add the same handlers again, and one tap would run them several times.
        if (!_consent) {
            _consent = this->template GetPanel<KivAccountUIPanelConsent>();
            _consent->ConfigureTermsText(KivAccountUIUtils::GetTermsText(this->Data().txtTermsOfService));
            _consent->btnAccept->clicked.Add(this, &KivAccountAgreementStep::CloseConsentPanel);
            _consent->OnBtnCloseClicked.Add(this, &KivAccountAgreementStep::CloseConsentPanel);
            _consent->btnReadMore->clicked.Add(this, &KivAccountAgreementStep::OpenPrivacyPolicyPage);
            // The keyword template is needed because the type of _consent's owner depends on Page,
            // and without it the compiler would read the bracket as less-than.
            _consent->consentText->template Get<UIClickableText>()->OnLinkClicked.Add(this, &KivAccountAgreementStep::OpenTermsPage);
        }
        _consent->Open();
    }

private:
    // Serves the accept button and the close button alike. Neither stores an answer here.
    void CloseConsentPanel() { _consent->Close(); }
    void OpenPrivacyPolicyPage() { OpenOutside(this->Data().urlPrivacyPolicy); }
    // Whatever link is tapped inside the terms, the same address opens, so the argument is not
    // read.
    void OpenTermsPage(const std::string&) { OpenOutside(KivAccountUIUtils::LocalTermsURL); }
    // Empty until a link to the terms is tapped for the first time.
    Ref<KivAccountUIPanelConsent> _consent;
};

// Registers with an e-mail address. If the answer to a registration gets lost, the next try may
// find the address taken by that first one, and then a login with the same input settles whose
// account it is.
class KivAccountFlowStepSignUpWithEmail : public KivAccountAgreementStep<KivAccountUIPanelSignUpEmail> {
    enum Status { BtnCloseClicked = 0, BtnSignIn = 1, SignUpSuccess = 2 };
    using Me = KivAccountFlowStepSignUpWithEmail;

    void Begin() override {
        // This Begin replaces the one of the base class, so the consent toggle is set up only if
        // it is called here.
        KivAccountAgreementStep::Begin();
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        _page->btnSignIn->clicked.Add(this, &Me::PanelSignUpOnBtnSignInClicked);
        _page->btnContinue->clicked.Add(this, &Me::PanelSignUpOnBtnContinueClicked);
        _page->btnAgreement->OnLinkClicked.Add(this, &Me::Agreement);
        TakeEmail(_page->emailInputField);
        KeepAccessPoint(The<KivAccountHelper>().SignUpAccessPoint, The<KivAccountHelper>().SignUpStartPointFrom);
        ReportSource(SignUpOpen, The<KivAccountHelper>().SignUpStartPointFrom, true);
    }
    // OpenAgreement belongs to the base class, and a pointer to it would have the base's type.
    // This passes the link on as a member of Me.
    void Agreement(const std::string& link) { OpenAgreement(link); }
    void PanelSignUpOnBtnSignInClicked() {
        // The login step reports this as its start point when it opens.
        The<KivAccountHelper>().LoginStartPointFrom = GenericParamValueSignUpPage;
        OnComplete(BtnSignIn);
    }
    void PanelSignUpOnBtnContinueClicked() {
        if (!HasEmail(*_page->emailInputField)) return;
        ToggleOverlay(true);
        // Read once when sending, so that the reports after the answer tell what was really sent,
        // even if the toggle has moved since.
        registeredForNewsletter = _page->newsletterToggle->IsOn();
        Manager().RegisterNewAccountWithEmail(_page->emailInputField->GetText(), _page->passwordInputField->GetText(), registeredForNewsletter,
                                              Handler<int>(this, &Me::PanelSignUpOnRegisterRequestCompleted));
    }
    // The request may still reach the server after the wait was given up, so the address is
    // remembered just as after NoInternet.
    void Cancelled() override { _lostEmail = _page->emailInputField->GetText(); }
    /// An account that the server has made, although its answer was lost, is this parent's: the password tells.
    void PanelSignUpOnRegisterRequestCompleted(int code) {
        const std::string email = _page->emailInputField->GetText();
        // Example: address A is sent, the answer is lost and _lostEmail becomes A. The next try
        // with A gets AccountAlreadyExists and goes on to a login. For an address B that was never
        // lost, the same code is shown as an error.
        const bool mayBeOurs = code == Codes::AccountAlreadyExists && email == _lostEmail;
        if (code == Codes::NoInternet) _lostEmail = email;
        // The overlay is still on here. Either RequestCompleted lifts it now, or LoggedIn does so
        // through RequestCompleted after the login.
        if (!mayBeOurs) return RequestCompleted(code);
        Manager().LoginWithEmail(email, _page->passwordInputField->GetText(), Handler<int>(this, &Me::LoggedIn));
    }
    void LoggedIn(int code) {
        // The login stands in for the registration whose answer was lost, so the end of the
        // registration is told to the manager here.
        if (code == Codes::Success) Manager().OnRegistrationComplete();
        // A password that does not fit means the account is not known to be this parent's, so the
        // message is the one for a taken address. Other codes pass unchanged, for example
        // UserIsNotActive.
        RequestCompleted(code == Codes::PasswordIncorrect ? Codes::AccountAlreadyExists : code);
    }
    void RequestCompleted(int code) {
        ToggleOverlay(false);
        if (code != Codes::Success)
            return ShowErrorPopup(code, {{Codes::AccountAlreadyExists, EmailAlreadyExists, _page->emailInputField}, {Codes::InvalidEmailOrMobileFormat, InvalidEmailFormat, _page->emailInputField},
                                         {Codes::PasswordRequirementsNotMet, PasswordRequirementsNotMet, _page->passwordInputField},
                                         {Codes::UserIsNotActive, VerifyEmailToLogin, _page->emailInputField}, {Codes::NoInternet, NoInternet}});
        // Kept only now, when the account exists. A failed try leaves the stored consent
        // untouched.
        KeepConsent();
        if (registeredForNewsletter) ReportToPastServices(RegisteredForNewsletter);
        // Needs its namespace, because inside this class the plain name SignUpSuccess is the
        // Status with the value 2.
        Report(KivAccountAnalyticEvents::SignUpSuccess, {{GenericParamValueSource, The<KivAccountHelper>().SignUpAccessPoint},
                                                         {SignUpParameterTypeRegisteredForNewsletter, registeredForNewsletter ? GenericParamValueYes : GenericParamValueNo}});
        Cheer(CheckYourEmailToCompleteSignup, {this, &Me::OnSignUpSuccessPopupClosed});
    }
    void OnSignUpSuccessPopupClosed() { OnComplete(SignUpSuccess); }
    bool registeredForNewsletter = false;
    // Compared with the input when the server says that an address is taken. Empty as long as no
    // answer was lost.
    std::string _lostEmail;                                 // of whom the server may know, although nobody heard so
};

class KivAccountFlowStepForgotPassword : public KivAccountPageStep<KivAccountUIPanelForgotPassword> {
    enum Status { BtnCloseClicked = 0, InstructionsSentToEmail = 1 };
    using Me = KivAccountFlowStepForgotPassword;

    void Begin() override {
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        _page->btnConfirm->clicked.Add(this, &Me::PanelForgotPasswordOnBtnContinueClicked);
        TakeEmail(_page->emailInputField);
    }
    void PanelForgotPasswordOnBtnContinueClicked() {
        if (!HasEmail(*_page->emailInputField)) return;
        ToggleOverlay(true);
        Manager().ForgotPasswordWithEmail(_page->emailInputField->GetText(), Handler<int>(this, &Me::PanelForgotPasswordRequestCompleted));
    }
    void PanelForgotPasswordRequestCompleted(int code) {
        ToggleOverlay(false);
        if (code != Codes::Success)
            return ShowErrorPopup(code, {{Codes::AccountDoesNotExist, EmailDoesNotExist, _page->emailInputField}, {Codes::InvalidEmailOrMobileFormat, InvalidEmailFormat, _page->emailInputField},
                                         {Codes::NoInternet, NoInternet}});
        ReportToPastServices(ForgotPasswordComplete);
        // Takes the Status along, so no OnComplete follows here.
        ShowResult(ForgotPasswordSuccessTitle, ForgotPasswordSuccessMessage, InstructionsSentToEmail, KivAccountGenericPopupIconPaths::KivoHi);
    }
};

// With a mobile number

class KivAccountFlowStepLoginSignupMobileNumber : public KivAccountAgreementStep<KivAccountUIPanelEnterMobileNumber> {
    // The last two tell apart what the same request has done: found an account or made one.
    enum Status { BtnCloseClicked = 0, OnAccountLoggedIn = 1, OnNewAccountCreated = 2 };
    using Me = KivAccountFlowStepLoginSignupMobileNumber;

    void Begin() override {
        KivAccountAgreementStep::Begin();
        Report(AccountLoginSignUpOpen);
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        _page->btnContinue->clicked.Add(this, &Me::PanelEnterMobileNumberOnBtnContinueClicked);
        _page->btnAgreement->OnLinkClicked.Add(this, &Me::Agreement);
        // The step has two pages of which one is open at a time: first the number, then the code.
        // Both are wired here, so going back and forth adds no handlers twice.
        _code = GetPanel<KivAccountUIPanelValidateMobileNumberCode>();
        _code->OnBtnCloseClicked.Add(this, &Me::PanelValidateMobileNumberCodeOnBtnCloseClicked);
        _code->OnCodeEntered.Add(this, &Me::PanelValidateMobileNumberCodeOnCodeEntered);
        _code->btnSendCode->clicked.Add(this, &Me::PanelValidateMobileNumberCodeBtnSendCodeClicked);
    }
    void Stop() override {
        // The selected service would otherwise be sent along with a later login by mobile number
        // that has nothing to do with it.
        Account().ThirdPartyLoginManager.SelectedThirdPartyLoginProvider.clear();
        KivAccountAgreementStep::Stop();
    }
    void Agreement(const std::string& link) { OpenAgreement(link); }
    void PanelEnterMobileNumberOnBtnContinueClicked() {
        // Kept in a field, because the resend and the login must use the number to which the code
        // was sent, not what the page may hold later.
        _mobileNumber = _page->GetMobileNumber();
        ToggleOverlay(true);
        Manager().SendValidationCode(_mobileNumber, KivAccountAPIValidationCodeType::MobileLoginRegisterBind, Handler<int>(this, &Me::PanelEnterMobileNumberOnSendValidationCodeRequestCompleted));
    }
    void PanelEnterMobileNumberOnSendValidationCodeRequestCompleted(int code) {
        KivAccountLogger::Log(MOBILE_NUMBER, "PanelLoginOnSendValidationCodeRequestCompleted: " + std::to_string(code));
        ToggleOverlay(false);
        if (code != Codes::Success) {
            // Held in a variable, because the report and the popup have to give the same meaning
            // to the code.
            const std::vector<Meaning> meanings{{Codes::NoInternet, NoInternet}, {Codes::InvalidEmailOrMobileFormat, InvalidMobileNumberFormat, _page->mobileNumberInputField}};
            ReportValues(AccountLoginSignUpPhoneInput, {{GenericParamTypeStatus, false}, {KivBackendErrorParamType, MessageOf(code, meanings)}});
            return ShowErrorPopup(code, meanings);
        }
        ReportValues(AccountLoginSignUpPhoneInput, {{GenericParamTypeStatus, true}});
        // The code page opens only after the server has accepted the request, so an error about
        // the number is still shown on the page where it was typed.
        _page->Close();
        _code->Open();
        _code->SetMobileNumber(_mobileNumber);
    }
    // Closing the code page leads back to the number and does not end the step.
    void PanelValidateMobileNumberCodeOnBtnCloseClicked() {
        _code->Close();
        _page->Open();
    }
    void PanelValidateMobileNumberCodeBtnSendCodeClicked() {
        _code->btnSMSCode->StartRetryCountdown();
        // Sent without a handler, so no overlay appears and the open page does not react to the
        // outcome.
        Manager().SendValidationCode(_mobileNumber, KivAccountAPIValidationCodeType::MobileLoginRegisterBind, {});
    }
    void PanelValidateMobileNumberCodeOnCodeEntered(const std::string& code) {
        OtherServices& others = Account().ThirdPartyLoginManager;
        ToggleOverlay(true);
        // If a service was chosen on the welcome page and turned out to have no account yet, its
        // sign-in data goes along with the number and the code. Without a choice the provider is
        // empty.
        Manager().LoginOrSignupMobilePhone(_mobileNumber, code, others.SelectedThirdPartyLoginProvider, others.GetThirdPartyLoginDataJSON(others.SelectedThirdPartyLoginProvider),
                                           Handler<int>(this, &Me::PanelValidateMobileNumberCodeOnRequestCompleted));
        _code->ClearAllText();
    }
    void PanelValidateMobileNumberCodeOnRequestCompleted(int code) {
        KivAccountLogger::Log(MOBILE_NUMBER, "LoginSignupRequestCompleted: " + std::to_string(code));
        ToggleOverlay(false);
        // More than one code counts as success. Success itself means a login to an existing
        // account, and another successful code means that a new one was made.
        if (!Codes::IsSuccess(code)) {
            const std::vector<Meaning> meanings{{Codes::ValidationCodeExpired, ValidationCodeExpired, _code->codeInputField}, {Codes::ValidationCodeIncorrect, IncorrectValidationCode, _code->codeInputField},
                                                {Codes::KivAccountAlreadyBound, KivAccountAlreadyBound}, {Codes::NoInternet, NoInternet}};
            Report(AccountLoginSignUpValidationError, {{KivBackendErrorParamType, MessageOf(code, meanings)}});
            return ShowErrorPopup(code, meanings);
        }
        KeepConsent();
        Account().BindingManager.TryRequestAccountBindingStatus();
        Report(code == Codes::Success ? LoginSuccess : SignUpSuccess);
        if (code == Codes::Success) return OnComplete(OnAccountLoggedIn);
        // A new account comes with a child, which the profile step reads from here. So it is set
        // before OnComplete.
        The<KivAccountHelper>().CurrentKidForEditing = Manager().CurrentKidProfileData;
        OnComplete(OnNewAccountCreated);
        // Shown after the step has ended, so closing the popup has nothing left to do.
        Cheer(SignUpComplete, {this, &Me::Nothing});
    }
    void Nothing() {}

    std::string _mobileNumber;
    Ref<KivAccountUIPanelValidateMobileNumberCode> _code;
};

/// With the account of another service. It stays on the first page, below a wait.
class KivAccountFlowStepThirdPartyLogin : public KivAccountPageStep<KivAccountUIPanelWelcome> {
    // RequiresKivAccount is no error: the other service knows the parent, but no account here
    // belongs to it yet.
    enum Status { Canceled = 0, LoggedIn = 1, RequiresKivAccount = 2, NewAccountCreated = 3 };
    using Me = KivAccountFlowStepThirdPartyLogin;

    void Begin() override {
        OtherServices& others = Account().ThirdPartyLoginManager;
        Configure(*_page);
        _page->Open();                                      // first: the back key is for what opens later
        // The page is only a background here, so there is nothing to go back to after an error.
        // Confirming the popup therefore ends the step, which covers both Failed and a failed
        // RequestCompleted.
        EndOn(GetPanel<KivAccountUIPanelGenericPopUp>().OnBtnConfirmClicked, Canceled);
        ToggleOverlay(true);
        // Both listeners are in place before the sign-in starts, so an answer that comes at once
        // is not missed.
        others.OnLogInSuccess.Add(this, &Me::SignedIn);
        others.OnLogInFailed.Add(this, &Me::Failed);
        others.TryLogInWithProvider(others.SelectedThirdPartyLoginProvider);
    }
    void SignedIn() {
        OtherServices& others = Account().ThirdPartyLoginManager;
        // Number and code stay empty, because the sign-in data of the other service alone
        // identifies the parent.
        Manager().LoginOrSignupMobilePhone("", "", others.SelectedThirdPartyLoginProvider, others.GetThirdPartyLoginDataJSON(others.SelectedThirdPartyLoginProvider),
                                           Handler<int>(this, &Me::RequestCompleted));
    }
    void Failed() {
        ToggleOverlay(false);
        ShowErrorPopup(Codes::UserCancelled, AccountAuthorizationFailed);
    }
    void RequestCompleted(int code) {
        KivAccountLogger::Log(OTHER_SERVICE, "OnLoginRequestComplete: " + std::to_string(code));
        ToggleOverlay(false);
        // Ends without a message and leaves the selected provider set, so the step for mobile
        // numbers can send it along with its own login.
        if (code == Codes::ThirdPartyAccountNotBoundToKiv) return OnComplete(RequiresKivAccount);
        if (!Codes::IsSuccess(code)) return ShowErrorPopup(code, {{Codes::FailedToCreateAccount, FailedToCreateAccount}});
        Account().BindingManager.TryRequestAccountBindingStatus();
        if (code == Codes::Success) return OnComplete(LoggedIn);
        // As with a mobile number, the new account's child is handed over before the step ends.
        The<KivAccountHelper>().CurrentKidForEditing = Manager().CurrentKidProfileData;
        OnComplete(NewAccountCreated);
    }
    // Giving up the wait also ends this step, since the page below has no handlers from it. The
    // sign-in is called off first, while the step is still running.
    void Cancelled() override {
        Account().ThirdPartyLoginManager.Cancel();
        OnComplete(Canceled);
    }
};

// The initializer registers the steps while the program's static variables are set up. The
// variable exists only to make that call happen.
[[maybe_unused]] static const bool SIGN_IN_STEPS = RegisterSteps<
    KivAccountFlowStepWelcome, KivAccountFlowStepLoginWithEmail, KivAccountFlowStepSignUpWithEmail, KivAccountFlowStepForgotPassword,
    KivAccountFlowStepLoginSignupMobileNumber, KivAccountFlowStepThirdPartyLogin>();
