/*
 * Runs the pages on which a signed-in parent edits children, binds other services, and changes or
 * deletes the account. A step wires its page in Begin, sends requests through Manager(), mostly
 * under an overlay, and takes the answer in a handler that lifts the overlay and then shows an
 * error or goes on. OnComplete with a Status number ends a step. The child to edit passes from the
 * settings step to the profile step in CurrentKidForEditing, so it is set before the settings step
 * ends. Where an answer was lost, a later try looks at refreshed account data to learn what the
 * server did.
 */
#include "KivAccountSteps.h"
#include "framework/account/ui/KivAccountProfilePages.h"
#include "framework/services/OpenOutside.h"

using namespace KivAccountAnalyticEvents;
using namespace KivAccountMessages;

// Tags for the log, passed as the first argument of KivAccountLogger::Log.
static constexpr char SETTINGS[] = "KivAccountFlowStepAccountSettings", EDIT[] = "KivAccountFlowStepEditAccount";

// Shared by the settings page and the edit page, so that both name the account in the same words.
static std::string Whose(const KivAccountUserData& user) { return GetLocalizedMessage(AccountRegisteredTo) + " " + user.data.userLoginIdentifier; }

// Saves one child. A CurrentKidForEditing with an id is an existing child to change, one with id 0
// is a new child to add. Both go through the same UpdateKidProfile request, and only the id tells
// them apart.
class KivAccountFlowStepProfile : public KivAccountPageStep<KivAccountUIPanelProfile> {
    enum Status { BtnCloseClicked = 0, Finished = 1 };
    using Me = KivAccountFlowStepProfile;

    void Begin() override {
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        // Must be filled before the first request: Id() takes a child that is in the account but
        // not in this set for the one that this page has added.
        for (const KidProfileData& kid : Manager().AccountUserData.data.kidProfileDatas) _before.insert(kid.id);
        _page->SetDefaultUIData(The<KivAccountHelper>().CurrentKidForEditing, Data().loginType == KivAccountData::PhoneNumber);
        _page->OnBtnContinueClicked.Add(this, &Me::PanelProfileOnBtnContinueClicked);
        _page->OnBtnSkipClicked.Add(this, &Me::PanelProfileOnBtnSkipClicked);
    }
    /// A new child without a name is none: nobody would know it in the list.
    bool IsSomebody() const { return The<KivAccountHelper>().CurrentKidForEditing.id || !_page->GetInputNameText().empty(); }
    void PanelProfileOnBtnContinueClicked() {
        // Without a name nothing is sent and the page stays open. An existing child passes even
        // with an empty field, because Send then keeps the old name.
        if (!IsSomebody()) return _page->AskForName();
        Report(AccountProfileComplete);
        UpdateUserProfile();
    }
    // Skipping still saves when there is somebody to save. Only a new child without a name ends
    // the step without a request.
    void PanelProfileOnBtnSkipClicked() {
        if (IsSomebody()) UpdateUserProfile();
        else OnComplete(BtnCloseClicked);
    }
    void Stop() override {
        // The step ends without knowing whether the last update arrived, so the account data is
        // fetched again for the pages that follow. No handler is given, because this step no
        // longer needs the answer.
        if (_isAnswerLost) Manager().RefreshAccountData();
        KivAccountPageStep::Stop();
    }
    // Giving up the wait does not call the request back. The server may still carry it out, so
    // this counts as a lost answer.
    void Cancelled() override { _isAnswerLost = true; }
    void UpdateUserProfile() {
        ToggleOverlay(true);
        // After a lost answer the list of children has to be fresh before Send, or Id() could not
        // see a child that the earlier try has added. The overlay stays on through both requests.
        if (_isAnswerLost) Manager().RefreshAccountData(Handler<int>(this, &Me::Refreshed));
        else Send();
    }
    void Refreshed(int code) {
        // A failed refresh ends like a failed update: the overlay goes, the message appears and
        // nothing is sent.
        if (code == Codes::Success) Send();
        else OnUpdateProfileInformationRequestCompleted(code);
    }
    /// A new child that the server has kept, although its answer was lost, is not sent as another one.
    std::int64_t Id() const {
        const auto& kids = Manager().AccountUserData.data.kidProfileDatas;
        // Example: _before is {4, 7} and the refreshed list is {4, 7, 9}. For a new child with id
        // 0 the search finds 9, so the second try updates child 9 instead of adding another.
        const auto kept = std::ranges::find_if(kids, [&](const auto& kid) { return !_before.contains(kid.id); });
        const std::int64_t id = The<KivAccountHelper>().CurrentKidForEditing.id;
        // An id of an existing child always wins. For a new child, 0 is returned as long as the
        // list holds nobody new.
        return id || kept == kids.end() ? id : kept->id;
    }
    /// What the page leaves open stays as it was.
    void Send() {
        const KidProfileData& kid = The<KivAccountHelper>().CurrentKidForEditing;
        // An empty field means untouched, so a stored name, birthday or gender cannot be erased
        // from this page. With "Mia" stored and an empty name field, "Mia" is sent again.
        const auto or_ = [](const std::string& text, const std::string& otherwise) { return text.empty() ? otherwise : text; };
        Manager().UpdateKidProfile(Id(), or_(_page->GetInputNameText(), kid.name), or_(_page->GetInputBirthdayText(), kid.birthday), or_(_page->GetInputGenderText(), kid.gender),
                                   Handler<int>(this, &Me::OnUpdateProfileInformationRequestCompleted));
    }
    void OnUpdateProfileInformationRequestCompleted(int code) {
        ToggleOverlay(false);
        // NoInternet leaves open what the server did. Another code is taken as an answer and
        // clears the flag, so after a success Stop does not refresh.
        _isAnswerLost = code == Codes::NoInternet;
        // The page stays open with its input, so the parent can try again.
        if (code != Codes::Success) return ShowErrorPopup(code, {{Codes::NoInternet, NoInternet}});
        SendAccountProfileKidsInfoEvent();
        SendAddNewKidInfoCompletedEvent();
        OnComplete(Finished);
    }
    std::set<std::int64_t> _before;                         // the account's children when the page opened
    // True while the outcome of the last update is unknown. It is read by the next save and by
    // Stop.
    bool _isAnswerLost = false;
};

// The hub of the account pages. Editing, adding and binding the account end the step with a number
// that tells what was chosen, while switching the child and binding a third party are handled
// without leaving the page.
class KivAccountFlowStepAccountSettings : public KivAccountPageStep<KivAccountUIPanelAccountSettings> {
    enum Status { BtnCloseClicked = 0, BtnLogoutClicked = LOGGED_OUT, BtnEditProfileClicked = 2, BtnAccountBindingClicked = 3, BtnAccountUnBindingClicked = 4, BtnEditAccountClicked = 5,
                  BtnAddProfileClicked = 6 };
    using Me = KivAccountFlowStepAccountSettings;

    void Begin() override {
        const KivAccountBindingManager& binding = Account().BindingManager;
        _page->accountRegisteredInfo->Set(Whose(Manager().AccountUserData));
        // Draws from the data on hand at once. The same method then listens for refreshes, which
        // is why it takes a code, and the code passed here is not read.
        ShowUser(Codes::Success);
        Manager().OnAccountDataRefreshCompleted.Add(this, &Me::ShowUser);
        // At most one of the two buttons shows: bind while enabled and not bound, unbind while
        // enabled and bound. With binding disabled both are hidden.
        _page->btnAccountBinding->Object().SetActive(binding.IsAccountBindingEnabled && !binding.IsBinding);
        _page->btnAccountUnBinding->Object().SetActive(binding.IsAccountBindingEnabled && binding.IsBinding);
        _page->textBindingAccount->Set(binding.GetLocalizedMessage(KivAccountBindingMessages::BindingAccountButton));
        _page->textUnbindingAccount->Set(binding.GetLocalizedMessage(KivAccountBindingMessages::UnbindingAccountButton));
        _page->ToggleThirdPartyBindUnbindButtons(Account().ThirdPartyLoginManager.SupportedThirdPartyLoginProviders());

        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        _page->btnEditAccount->clicked.Add(this, &Me::EditAccount);
        _page->btnLogout->clicked.Add(this, &Me::Logout);
        _page->btnAddProfile->clicked.Add(this, &Me::AddProfile);
        _page->btnAccountBinding->clicked.Add(this, &Me::Bind);
        _page->btnAccountUnBinding->clicked.Add(this, &Me::Unbind);
        _page->OnBtnThirdPartyBindUnbindClicked.Add(this, &Me::BindOrUnbind);
        _page->OnBtnProfileEditClicked.Add(this, &Me::EditProfile);
        _page->OnProfileSelected.Add(this, &Me::SelectProfile);
        Account().ThirdPartyLoginManager.OnLogInSuccess.Add(this, &Me::SignedIn);
        Account().ThirdPartyLoginManager.OnLogInFailed.Add(this, &Me::SignInFailed);
    }

    // Rebuilds the cards, the mark and the buttons from AccountUserData. The code is ignored, so a
    // refresh that failed simply draws the data on hand again.
    void ShowUser(int) {
        const auto& user = Manager().AccountUserData;
        const int kids = int(user.data.kidProfileDatas.size());
        _page->CreateProfileCards(user.data.kidProfileDatas, Data().IsLoginTypeEmail());
        _page->SetSelectedProfile(user.ActiveKidId);
        // A profileLimit of 0 or less means no limit. With a limit of 3 the button shows for two
        // children and is hidden for three.
        _page->btnAddProfile->Object().SetActive(Data().profileLimit <= 0 || kids < Data().profileLimit);
        _page->SetThirdPartyBindUnbindButtonsState(user.data.boundPlatformDatas);
    }

    // Children
    void EditProfile(std::int64_t kidId) {
        const auto& kids = Manager().AccountUserData.data.kidProfileDatas;
        const auto kid = std::ranges::find(kids, kidId, &KidProfileData::id);
        if (kid == kids.end()) return;                      // gone since the page was made
        // A copy, because a refresh may rebuild the list while the profile step is still working
        // with this child.
        The<KivAccountHelper>().CurrentKidForEditing = *kid;
        Report(AccountProfileEdit);
        OnComplete(BtnEditProfileClicked);
    }
    void AddProfile() {
        // Emptied, so that no child edited earlier is left over. The missing id makes the profile
        // step treat it as a new one.
        The<KivAccountHelper>().CurrentKidForEditing = {};
        SendAddNewKidInfoTapEvent();
        OnComplete(BtnAddProfileClicked);
    }
    void SelectProfile(std::int64_t kidId) {
        if (kidId == Manager().AccountUserData.ActiveKidId) return;
        // Kept for SwitchAnswered, because the popup's answer carries only yes or no.
        _chosen = kidId;
        Ask(KivGenericPopupConfiguration(GetCustomMessageLocalization(SwitchProfileMessage, false), GetLocalizedMessage(OK), GetLocalizedMessage(KivAccountMessages::Cancel),
                                         HeaderIcons::Mibu_Happy, "", true, true), {this, &Me::SwitchAnswered});
    }
    void SwitchAnswered(bool isYes) {
        // This step has changed nothing before the answer, so a no has nothing to undo.
        if (!isYes) return;
        _page->SetSelectedProfile(_chosen);
        Manager().SetActiveKid(_chosen);
    }

    // The account
    void EditAccount() {
        // Only accounts with a phone number are reported here, but the step ends the same way for
        // both kinds.
        if (Data().loginType == KivAccountData::PhoneNumber) Report(AccountEditTap);
        OnComplete(BtnEditAccountClicked);
    }
    void Logout() { Ask(LogoutWarningInfo, HeaderIcons::Mibu_Annoyed, {this, &Me::LogoutAnswered}); }
    void LogoutAnswered(bool isYes) {
        KivAccountLogger::Log(SETTINGS, isYes ? "Logging out user" : "User cancelled Logout");
        if (!isYes) return;
        // Comes before LogOut, because the loop reads the bound services from the very account
        // that is about to go.
        for (const auto& bound : Manager().AccountUserData.data.boundPlatformDatas) Account().ThirdPartyLoginManager.HandleLogOutWithProvider(bound.platformName);
        Manager().LogOut();                                 // which ends this page, as whenever an account goes
    }

    // Other services
    void Bind() {
        KivAccountBindingAnalyticsEvents::SendAccountBindingButtonTapEvent();
        OnComplete(BtnAccountBindingClicked);
    }
    void Unbind() {
        KivAccountBindingAnalyticsEvents::SendUnbindingButtonTapEvent();
        OnComplete(BtnAccountUnBindingClicked);
    }
    // Looks only at the account data on hand, so the result is as fresh as the last refresh.
    static bool IsBound(const std::string& provider) {
        return std::ranges::any_of(Manager().AccountUserData.data.boundPlatformDatas, [&](const auto& bound) { return IsSameText(bound.platformName, provider, true); });
    }
    // One button serves both directions. Unbinding is a single request that ends in Unbound.
    // Binding first signs in at the other service, then goes on in SignedIn, which sends the
    // result to the server, or stops in SignInFailed.
    void BindOrUnbind(const std::string& provider) {
        const bool isBound = IsBound(provider);
        KivAccountLogger::Log(SETTINGS, "boundPlatformDatas : " + std::to_string(Manager().AccountUserData.data.boundPlatformDatas.size()));
        KivAccountLogger::Log(SETTINGS, isBound ? "Third Party Unbind Clicked " : "Third Party Bind Clicked ");
        ToggleOverlay(true);
        // Set before either path starts: the sign-in events carry no name, and SignedIn,
        // Refreshed, Changed and Unbound all read it from here.
        _provider = provider;
        Report(isBound ? AccountThirdPartyUnbindButton : AccountThirdPartyBindButton, {{GenericParamTypeThirdParty, provider}});
        if (isBound) Manager().UnbindFromThirdPartyLoginProvider(provider, Handler<int>(this, &Me::Unbound));
        else Account().ThirdPartyLoginManager.TryLogInWithProvider(provider);
    }
    void SignedIn() { Manager().BindToThirdParty(_provider, Account().ThirdPartyLoginManager.GetThirdPartyLoginDataJSON(_provider), Handler<int>(this, &Me::Bound)); }
    // The wait may be for the other service's sign-in, so that is called off as well.
    void Cancelled() override { Account().ThirdPartyLoginManager.Cancel(); }
    void SignInFailed() {
        ToggleOverlay(false);
        // The event brings no reason, so each failed sign-in is shown with the same code and
        // message.
        ShowErrorPopup(Codes::UserCancelled, AccountAuthorizationFailed);
    }
    void Bound(int code) {
        KivAccountLogger::Log(SETTINGS, "OnThirdPartyBindingRequestComplete responseCode : " + std::to_string(code));
        // This code does not say which account holds the binding. The refreshed list decides: with
        // the provider in it the result becomes Success, otherwise the error stands. The overlay
        // stays on until then.
        if (code == Codes::ThirdPartyAccountAlreadyBound) Manager().RefreshAccountData(Handler<int>(this, &Me::Refreshed));
        else BindingCompleted(code);
    }
    /// It may be bound to this very account, and only an earlier answer was lost.
    void Refreshed(int) { BindingCompleted(IsBound(_provider) ? Codes::Success : Codes::ThirdPartyAccountAlreadyBound); }
    // Both ways out of Bound meet here, directly or after the refresh, so the overlay is lifted in
    // one place.
    void BindingCompleted(int code) {
        ToggleOverlay(false);
        if (code == Codes::Success) return Changed(BindingSuccess, true);
        // Two codes have a message of their own, and the rest share the generic one.
        ShowErrorPopup(code, code == Codes::KivAccountAlreadyBound ? KivAccountAlreadyBound : code == Codes::ThirdPartyAccountAlreadyBound ? ThirdPartyAccountAlreadyBound : BindingFailed_Generic);
    }
    void Unbound(int code) {
        KivAccountLogger::Log(SETTINGS, "OnThirdPartyUnbindingRequestComplete responseCode : " + std::to_string(code));
        ToggleOverlay(false);
        // On failure the service is still taken as bound, so its authorization below is left
        // alone.
        if (code != Codes::Success) return ShowErrorPopup(code, UnbindingFailed);
        Changed(UnbindingSuccess, false);
        Account().ThirdPartyLoginManager.HandleCancelAuthorizationWithProvider(_provider);
    }
    // Common end of binding and unbinding. isBound is the new state and serves the report only.
    // The buttons are drawn from the account data instead.
    void Changed(const char* message, bool isBound) {
        ReportValues(AccountThirdPartyBindStatus, {{GenericParamTypeThirdParty, _provider}, {GenericParamTypeStatus, isBound}});
        _page->SetThirdPartyBindUnbindButtonsState(Manager().AccountUserData.data.boundPlatformDatas);
        Cheer(message, {this, &Me::Nothing}, HeaderIcons::Kivo_Jolly, OK);
    }
    // Cheer wants something to call when its popup closes, and here the page just stays open.
    void Nothing() {}

    // The child picked on the page while the question about switching is open.
    std::int64_t _chosen = 0;
    std::string _provider;                                  // of the other service that is being bound or unbound
};

class KivAccountFlowStepEditAccount : public KivAccountPageStep<KivAccountUIPanelEditAccount> {
    enum Status { BtnCloseClicked = 0, BtnUpdateEmailClicked = 1, BtnDeleteAccountClicked = 2 };
    using Me = KivAccountFlowStepEditAccount;

    void Begin() override {
        // Password and e-mail address exist only for accounts that sign in by e-mail, so the
        // others do not see these two buttons.
        const bool isEmail = Data().IsLoginTypeEmail();
        _page->btnUpdatePassword->Object().SetActive(isEmail);
        _page->btnUpdateEmail->Object().SetActive(isEmail);
        _page->accountRegisteredInfo->Set(Whose(Manager().AccountUserData));
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        EndOn(_page->btnUpdateEmail->clicked, BtnUpdateEmailClicked);
        _page->btnUpdatePassword->clicked.Add(this, &Me::PanelOnButtonUpdatePassword);
        _page->btnDeleteAccount->clicked.Add(this, &Me::PanelOnButtonDeleteAccount);
    }
    void PanelOnButtonUpdatePassword() {
        ToggleOverlay(true);
        Manager().UpdatePassword({this, &Me::OnPasswordUpdateResult});
    }
    void OnPasswordUpdateResult(int code, Text link) {
        KivAccountLogger::Log(EDIT, "OnPasswordUpdateResult called");
        ToggleOverlay(false);
        // Returns before the link is used, since it is wanted only from a successful answer.
        if (code != Codes::Success) return ShowErrorPopup(code, {{Codes::LinkExpired, UpdatePasswordUrlExpired}, {Codes::NoInternet, NoInternet}});
        ReportToPastServices(UpdatePasswordComplete);
        // The password is not entered in this step: the server's answer brings a link, and the
        // rest happens behind it.
        OpenOutside(link);
    }
    void PanelOnButtonDeleteAccount() {
        // Accounts with an e-mail address go on without a question. The others are asked here,
        // because the step that deletes by mobile number requests a code as soon as it begins.
        if (Data().IsLoginTypeEmail()) return OnComplete(BtnDeleteAccountClicked);
        Report(AccountDeleteTap);
        KivGenericPopupConfiguration question(GetLocalizedMessage(DeleteMobileNumberWarningMessage), OfThePages("DeleteAccount"), OfThePages("Keep"), HeaderIcons::Mibu_Annoyed, "", true, true);
        question.EndsSomething = true;
        Ask(question, {this, &Me::DeletingAccountWarningPopupResult});
    }
    void DeletingAccountWarningPopupResult(bool isYes) {
        if (isYes) OnComplete(BtnDeleteAccountClicked);
        else KivAccountLogger::Log(EDIT, "Cancel to Delete account");
    }
};

class KivAccountFlowStepUpdateEmail : public KivAccountPageStep<KivAccountUIPanelEmailUpdate> {
    enum Status { BtnCloseClicked = 0, EmailUpdateFinished = 1 };
    using Me = KivAccountFlowStepUpdateEmail;

    void Begin() override {
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        _page->confirmButton->clicked.Add(this, &Me::BtnConfirmEmail);
    }
    void BtnConfirmEmail() {
        // HasEmail stops the request when the address does not pass, and the page stays as it is.
        if (!HasEmail(*_page->emailInputField)) return;
        ToggleOverlay(true);
        Manager().UpdateAccountEmail(_page->emailInputField->GetText(), _page->passwordInputField->GetText(), Handler<int>(this, &Me::EmailUpdateResult));
    }
    void Cancelled() override { _lostEmail = _page->emailInputField->GetText(); }
    /// An address that the server has taken over, although its answer was lost, is in use by this very account.
    void EmailUpdateResult(int code) {
        const std::string email = _page->emailInputField->GetText();
        // Example: address A is sent and the answer is lost, so _lostEmail is A. If the next try
        // with A gets AccountAlreadyExists, the account data is refreshed to see whose it is. With
        // another address B the error is shown straight away.
        const bool mayBeOurs = code == Codes::AccountAlreadyExists && email == _lostEmail;
        if (code == Codes::NoInternet) _lostEmail = email;
        if (mayBeOurs) Manager().RefreshAccountData(Handler<int>(this, &Me::Refreshed));
        else RequestCompleted(code);
    }
    // The condition covers two cases: a failed refresh passes on its own code, and a matching
    // address passes on Success. Only a refresh that worked and shows a different address becomes
    // AccountAlreadyExists.
    void Refreshed(int code) { RequestCompleted(code != Codes::Success || IsSameText(Manager().AccountUserData.Email, _lostEmail, true) ? code : int(Codes::AccountAlreadyExists)); }
    void RequestCompleted(int code) {
        ToggleOverlay(false);
        if (code != Codes::Success)
            return ShowErrorPopup(code, {{Codes::PasswordIncorrect, PasswordIncorrect, _page->passwordInputField}, {Codes::AccountAlreadyExists, EmailAlreadyExists, _page->emailInputField},
                                         {Codes::AccountDoesNotExist, EmailDoesNotExist, _page->emailInputField}, {Codes::InvalidEmailOrMobileFormat, InvalidEmailFormat, _page->emailInputField},
                                         {Codes::UserIsNotActive, ActivateYourAccount}, {Codes::NoInternet, NoInternet}});
        ReportToPastServices(UpdateEmailComplete);
        ShowResult(UpdateEmailSuccessHeading, UpdateEmailSuccessMessage, EmailUpdateFinished);
    }
    std::string _lostEmail;                                 // an address that the account may have, although nobody heard so
};

class KivAccountFlowStepDeleteAccount : public KivAccountPageStep<KivAccountUIPanelDeleteAccount> {
    enum Status { BtnCloseClicked = 0, InfoPage = 1 };
    using Me = KivAccountFlowStepDeleteAccount;

    void Begin() override {
        // Closing the page and choosing to keep the account end the step with the same number.
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        EndOn(_page->btnKeep->clicked, BtnCloseClicked);
        _page->confirmButton->clicked.Add(this, &Me::BtnConfirmDeleteAccount);
    }
    void BtnConfirmDeleteAccount() {
        ToggleOverlay(true);
        Manager().DeleteAccount(_page->passwordInputField->GetText(), Handler<int>(this, &Me::DeleteAccountResult));
    }
    void DeleteAccountResult(int code) {
        ToggleOverlay(false);
        if (code != Codes::Success)
            return ShowErrorPopup(code, {{Codes::PasswordIncorrect, PasswordIncorrect, _page->passwordInputField}, {Codes::AccountAlreadyExists, EmailAlreadyExists},
                                         {Codes::AccountDoesNotExist, EmailDoesNotExist}, {Codes::UserIsNotActive, ActivateYourAccount}, {Codes::NoInternet, NoInternet}});
        Report(DeleteAccountComplete, {{GenericParamTypeStatus, GenericParamValueSuccess}});
        // The result is put up before LogOut, because logging out ends the page of an account that
        // is gone.
        ShowResult(DeleteEmailSuccessHeading, DeleteEmailSuccessMessage, InfoPage);
        Manager().LogOut();
    }
};

// Deletes an account that signs in by phone. A code sent to the account's own number takes the
// place of the password.
class KivAccountFlowStepDeleteAccountMobileNumber : public KivAccountPageStep<KivAccountUIPanelValidateMobileNumberCode> {
    enum Status { BtnCloseClicked = 0, InfoPage = 1 };
    using Me = KivAccountFlowStepDeleteAccountMobileNumber;

    void Begin() override {
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        _page->SetMobileNumber(Manager().AccountUserData.data.userLoginIdentifier, DeleteMobileNumberWarningAndSMSMessage);
        _page->OnCodeEntered.Add(this, &Me::ValidateMobileNumberCodeOnCodeEntered);
        _page->btnSendCode->clicked.Add(this, &Me::SendAgain);
        // The first code is requested without a tap, so opening this page already sends a message.
        RequestDeleteAccountCode();
    }
    void RequestDeleteAccountCode() {
        // No handler and no overlay: the page does not wait for the result, and the parent can ask
        // for another code with the button.
        Manager().SendValidationCode(Manager().AccountUserData.data.userLoginIdentifier, KivAccountAPIValidationCodeType::DeleteAccountByPhoneNumber, {});
    }
    void SendAgain() {
        // The countdown starts with the tap, not with the server's answer.
        _page->btnSMSCode->StartRetryCountdown();
        RequestDeleteAccountCode();
    }
    void ValidateMobileNumberCodeOnCodeEntered(const std::string& code) {
        ToggleOverlay(true);
        Manager().DeleteAccountMobileNumber(code, Handler<int>(this, &Me::DeleteAccountResult));
        // Cleared only after the request has taken the code, which comes by reference and may
        // belong to the text being cleared. A wrong code thus leaves empty fields for the next
        // try.
        _page->ClearAllText();
    }
    void DeleteAccountResult(int code) {
        ToggleOverlay(false);
        // Reported for success and failure alike, so it stands before the check.
        Report(DeleteAccountComplete, {{GenericParamTypeStatus, code == Codes::Success ? GenericParamValueSuccess : GenericParamValueFail}});
        if (code != Codes::Success)
            return ShowErrorPopup(code, {{Codes::ValidationCodeExpired, ValidationCodeExpired, _page->codeInputField}, {Codes::ValidationCodeIncorrect, IncorrectValidationCode, _page->codeInputField},
                                         {Codes::KivAccountAlreadyBound, KivAccountAlreadyBound}, {Codes::NoInternet, NoInternet}});
        ShowResult(DeleteMobileNumberSuccessHeading, DeleteMobileNumberSuccessMessage, InfoPage);
        Manager().LogOut();
    }
};

// Only the call matters, not the value: it runs while the program's static variables are
// initialized. A new step in this list is registered along with the others.
[[maybe_unused]] static const bool SETTINGS_STEPS = RegisterSteps<
    KivAccountFlowStepProfile, KivAccountFlowStepAccountSettings, KivAccountFlowStepEditAccount, KivAccountFlowStepUpdateEmail,
    KivAccountFlowStepDeleteAccount, KivAccountFlowStepDeleteAccountMobileNumber>();
