/*
 * Keeps the signed-in parent, the children and the token in step with the account's server and
 * with what is stored on the device. The public calls build a body and go through Post, which
 * sends the token along, sets aside answers from an ended sign-in and asks for a refresh when the
 * server doubts the present one. Otherwise Take stores what the answer brings and raises the
 * events, and only then does the caller hear the code. User data lies in the settings and the
 * token in the credentials store, so Initialize has to load both before the first call.
 */
#include "KivAccountManager.h"
#include "KivAccountAnalyticEvents.h"
#include "KivAccountCredentials.h"
#include "KivAccountLogger.h"
#include "engine/data/Json.h"
#include "engine/device/Settings.h"
#include "framework/analytics/DividisDataManager.h"
#include "framework/core/base/KivBase.h"

using namespace KivAccountAnalyticEvents;
using Codes = KivAccountAPIResponseCodes;
using Call = KivAccountAPICallType;
using Paths = KivAccountAPICalls;

static constexpr char ACCOUNT_MANAGER[] = "KivAccountManager";

static std::string BundleId() { return Kiv::Base::KivBase::Instance()->RuntimeCoreData().buildInformationData.bundleIdentifier; }

// What is kept

static void UpdateLoggedInSuperProperty(bool isLoggedIn) { ReportToPastServices(LoggedIn, {{GenericParamTypeStatus, TrueOrFalse(isLoggedIn)}}); }

void KivAccountManager::Initialize() {
    KivAccountLogger::Log(ACCOUNT_MANAGER, "Initializing");
    LoadKivAccountData();
}

void KivAccountManager::LoadKivAccountData() {
    const std::string json = The<Settings>().Text(AccountDataKey);
    if (json.empty()) {
        KivAccountLogger::Log(ACCOUNT_MANAGER, "No account data to load");
        return UpdateLoggedInSuperProperty(false);
    }
    if (!Faults::Of([&] { FromJson(json, AccountUserData); }).empty()) KivAccountLogger::LogError(ACCOUNT_MANAGER, "The stored account data is damaged");
    _token = The<KivAccountCredentials>().store->Load();
    // Runs after Load, so that KeepToken compares with what the store already holds and writes
    // only a different token. It has to run before SaveKivAccountData, which overwrites this JSON
    // with AccountUserData.
    Faults::Of([&] { ReadText(json, AccountDataKey, [&](const Value& all) {
        const auto token = all.Get("AuthorizationToken");   // once lay with everything else
        if (token && token->IsText()) KeepToken(token->Text());
    }); });
    ChooseKid();
    // ChooseKid saves only if there is a child to choose, so an account without children needs
    // this one.
    SaveKivAccountData();
    UpdateLoggedInSuperProperty(AccountUserData.IsUserLogIn);
    KivAccountLogger::Log(ACCOUNT_MANAGER, "Account data was been loaded");
}

void KivAccountManager::SaveKivAccountData() {
    The<Settings>().Set(AccountDataKey, ToJson(AccountUserData));
    The<Settings>().Save();
}

void KivAccountManager::KeepToken(const std::string& token) {
    // The same token may come with many answers, and the store is written only when it changes.
    if (token == _token) return;
    _token = token;
    The<KivAccountCredentials>().store->Save(token);
}

void KivAccountManager::ClearLocalAccountUserData() {
    UpdateLoggedInSuperProperty(false);
    AccountUserData = {};
    CurrentKidProfileData = {};
    HasInitialUserData = _mayBeDeleted = false;
    // From here on, answers to authorized calls of the old sign-in no longer match the number that
    // Post captured, and their callers get an empty Reply. It has to change before OnSignedOut,
    // whose listeners may begin a new sign-in.
    ++_signIns;
    DividisDataManager::SetProfileConsent(false);
    KeepToken("");
    SaveKivAccountData();
    The<Settings>().WriteBoth();                            // of a family that has left nothing stays
    OnSignedOut();
}

// Children

const KidProfileData* KivAccountManager::Kid(std::int64_t id) const {
    const auto& all = AccountUserData.data.kidProfileDatas;
    const auto found = std::ranges::find(all, id, &KidProfileData::id);
    // Points into the list itself, so it must not be kept beyond the next change of
    // AccountUserData.
    return found == all.end() ? nullptr : &*found;
}

void KivAccountManager::SetActiveKid(std::int64_t kidId) {
    const KidProfileData* kid = Kid(kidId);
    if (!kid) return;
    AccountUserData.ActiveKidId = kidId;
    // This is a copy, which doesn't follow later changes in the list. That is why Take chooses the
    // child again after each new set of data.
    CurrentKidProfileData = *kid;
    SaveKivAccountData();
    OnActiveKidChanged(kidId);
}

void KivAccountManager::ChooseKid() {
    // With children 3 and 7 and an ActiveKidId of 7, 7 stays; once 7 has gone from the list, 3 is
    // taken. OnActiveKidChanged is raised even if the child is the same, but not when the list is
    // empty.
    if (const auto& all = AccountUserData.data.kidProfileDatas; !all.empty()) SetActiveKid(Kid(AccountUserData.ActiveKidId) ? AccountUserData.ActiveKidId : all.front().id);
    else CurrentKidProfileData = {};
}

// The server

void KivAccountManager::Post(CallType type, const std::string& path, const KivAccountAPIRequestUtils::Body& body, const std::function<void(const Reply&)>& done) {
    // The flag is raised when a deletion is sent and stays up if the answer is NoInternet, since
    // the server may have done it all the same. A second try then finds it up, and deletesAgain is
    // true. Other calls leave it alone.
    const bool deletes = type == Call::DeleteAccount || type == Call::DeleteAccountMobileNumber, deletesAgain = deletes && std::exchange(_mayBeDeleted, true);
    _kivAccountAPIRequest.POSTWebRequest(type, path, body, _token, [=, this, signIn = _signIns](const Reply& reply) {
        KivAccountLogger::Log(ACCOUNT_MANAGER, "RaiseOnRequestDone : " + std::string(ToText(type)) + " - " + std::to_string(reply.code));
        // An answer for somebody who has left meanwhile neither brings them back nor ends the next one's sign-in.
        if (KivAccountAPIRequest::NeedsAuthorization(type) && signIn != _signIns) return done({});
        if (deletes && reply.code != Codes::NoInternet) _mayBeDeleted = false;
        // A refresh is left out because it is itself the answer to a doubt; otherwise it would
        // start another refresh, and so on without end.
        if (Codes::DoubtsSignIn(reply.code) && KivAccountAPIRequest::NeedsAuthorization(type) && type != Call::RefreshUserProfileInformation) {
            // The caller hears the first answer's code, not the refresh's, and only if the sign-in
            // outlasts the refresh. If it doesn't, OnSignedOut is what tells of it.
            if (!deletesAgain) return RefreshAccountData([done, reply](int) { done(reply); });
            Reply gone;                                     // the first time it had worked, and only the answer was lost
            gone.code = Codes::Success;
            return done(gone);
        }
        Take(type, reply);
        done(reply);
    });
}

void KivAccountManager::Post(CallType type, const std::string& path, const KivAccountAPIRequestUtils::Body& body, const Done& done) {
    // Without a handler the answer is still taken and stored; only nobody is told the code.
    Post(type, path, body, [done](const Reply& reply) { if (done) (*done)(reply.code); });
}

void KivAccountManager::UpdateUserProfileData(const std::string& json) {
    Faults::Of([&] { FromJson(json, AccountUserData); });
    // These two repeat what lies in data, so they are set again after each parse.
    AccountUserData.Email = AccountUserData.data.email;
    AccountUserData.MobileNumber = AccountUserData.data.phoneNumber;
}

/// Whether the answer tells who is signed in, and of the children.
static bool ShouldSaveDataForAPICallType(Call type) {
    return type == Call::Register || type == Call::Login || type == Call::LoginRegisterMobile || type == Call::UpdateKidProfile || type == Call::RefreshUserProfileInformation ||
           type == Call::BindToThirdParty || type == Call::UnbindFromThirdParty;
}

void KivAccountManager::Take(CallType type, const Reply& reply) {
    const bool isNewHere = type == Call::Register || type == Call::Login || type == Call::LoginRegisterMobile, isNewNumber = reply.code == Codes::NewAccountCreatedWithMobileNumber;
    // The server may renew it with any answer, also with a "no".
    if (!reply.token.empty() && (Codes::IsSuccess(reply.code) || (reply.code > 0 && KivAccountAPIRequest::NeedsAuthorization(type)))) KeepToken(reply.token);
    // Past this line the stored account is overwritten, so refusals and answers without account
    // data must end here.
    if (!Codes::IsSuccess(reply.code) || !ShouldSaveDataForAPICallType(type)) return;
    UpdateUserProfileData(reply.text);
    if (isNewHere || type == Call::RefreshUserProfileInformation) {
        AccountUserData.IsUserLogIn = true;
        // An account just created by its mobile number doesn't raise the flag; a later refresh
        // does.
        HasInitialUserData |= !isNewNumber;
        UpdateLoggedInSuperProperty(true);
    }
    // Forgets the child of whoever was here before. It has to stand between the parse and
    // ChooseKid, which then falls back to the first child.
    if (isNewHere) AccountUserData.ActiveKidId = 0;
    SaveKivAccountData();
    ChooseKid();
    if (!isNewHere) return;
    // A new sign-in also counts as a finished refresh, and whoever waits for one hears of it
    // before the registration or login event. A new mobile account skips this, just as it leaves
    // HasInitialUserData alone.
    if (!isNewNumber) OnAccountDataRefreshCompleted(Codes::Success);
    (type == Call::Register || isNewNumber ? OnRegistrationComplete : OnLoginComplete)();
}

void KivAccountManager::RefreshAccountData(const std::function<void(int)>& done) {
    // Without a sign-in nothing is sent, and neither done nor OnAccountDataRefreshCompleted is
    // called.
    if (!IsUserLoggedIn()) return;
    KivAccountLogger::Log(ACCOUNT_MANAGER, "Refreshing User Data.");
    Post(Call::RefreshUserProfileInformation, Paths::RefreshUserProfileInformation, {{"bundleId", BundleId()}}, [this, done](const Reply& reply) {
        if (reply.code == Codes::Success) KivAccountLogger::Log(ACCOUNT_MANAGER, "Account User Data Received.");
        else KivAccountLogger::LogError(ACCOUNT_MANAGER, "Problem fetching account data: " + std::to_string(reply.code));
        // Clears first, so that listeners of the refresh already find nobody signed in.
        if (Codes::EndsSignIn(reply.code)) ClearLocalAccountUserData();
        OnAccountDataRefreshCompleted(reply.code);
        // Asked again because the clearing above, or a listener, may have ended the sign-in.
        if (done && IsUserLoggedIn()) done(reply.code);
    });
}

void KivAccountManager::LogOut() {
    Report(Logout);
    // Raises OnSignedOut on its way, so that comes before OnLogOut, which is raised for this way
    // of leaving alone.
    ClearLocalAccountUserData();
    OnLogOut();
}

void KivAccountManager::SendValidationCode(Text emailOrNumber, KivAccountAPIValidationCodeType type, const Done& done) {
    Post(Call::ValidationCode, Paths::SendValidationCode, {{"key", emailOrNumber}, {"type", std::to_string(int(type))}}, done);
}

void KivAccountManager::LoginWithEmail(Text email, Text password, const Done& done) {
    Post(Call::Login, Paths::LoginWithEmail, {{"key", email}, {"password", password}, {"bundleId", BundleId()}}, done);
}

void KivAccountManager::RegisterNewAccountWithEmail(Text email, Text password, bool registerForNewsletter, const Done& done) {
    Post(Call::Register, Paths::RegisterNewAccount,
         {{"key", email}, {"password", password}, {"registerForNewsletter", registerForNewsletter ? "True" : "False"}, {"bundleId", BundleId()}}, done);
}

void KivAccountManager::ValidateRegisterInputInformation(Text emailOrNumber, const Done& done) {
    Post(Call::RegisterVerifyInputInformation, Paths::RegisterCheckInputInformation, {{"key", emailOrNumber}}, done);
}

void KivAccountManager::LoginOrSignupMobilePhone(Text number, Text code, Text platformName, Text bindingData, const Done& done) {
    // One call serves both old and new numbers. The code NewAccountCreatedWithMobileNumber makes
    // Take raise OnRegistrationComplete; any other success raises OnLoginComplete.
    Post(Call::LoginRegisterMobile, Paths::LoginRegisterWithMobileNumber,
         {{"key", number}, {"code", code}, {"bundleId", BundleId()}, {"platformName", platformName}, {"bindingData", bindingData}}, done);
}

void KivAccountManager::ForgotPasswordWithEmail(Text email, const Done& done) {
    Post(Call::ResetPassword, Paths::ForgotPasswordWithEmail, {{"email", email}, {"bundleId", BundleId()}}, done);
}

void KivAccountManager::UpdateKidProfile(std::int64_t kidId, Text name, Text birthday, Text gender, const Done& done) {
    KivAccountLogger::Log(ACCOUNT_MANAGER, "UpdateUserProfileInformation");
    // The answer brings the account's data anew, so Take also renews CurrentKidProfileData and
    // raises OnActiveKidChanged, even if the active child is another.
    Post(Call::UpdateKidProfile, Paths::UpdateKidProfile, {{"id", kidId}, {"name", name}, {"birthday", birthday}, {"gender", gender}}, done);
}

void KivAccountManager::UpdateAccountEmail(Text newEmail, Text password, const Done& done) {
    // Take stores no account data for this call, so AccountUserData.Email keeps the old address
    // until the next refresh.
    Post(Call::UpdateEmail, Paths::UpdateEmail, {{"newEmail", newEmail}, {"password", password}, {"bundleId", BundleId()}}, done);
}

void KivAccountManager::UpdatePassword(const Handler<int, Text>& done) {
    // Uses the Post that hands on the whole Reply, because the caller needs its url besides the
    // code.
    Post(Call::UpdatePassword, Paths::UpdatePassword, {{"bundleId", BundleId()}}, [done](const Reply& reply) { done(reply.code, reply.url); });
}

void KivAccountManager::DeleteAccount(Text password, const Done& done) {
    // Success doesn't sign anybody out here: the local data stays until LogOut, or until a refresh
    // ends the sign-in.
    Post(Call::DeleteAccount, Paths::DeleteAccount, {{"password", password}, {"bundleId", BundleId()}}, done);
}

void KivAccountManager::DeleteAccountMobileNumber(Text code, const Done& done) { Post(Call::DeleteAccountMobileNumber, Paths::DeleteAccountMobileNumber, {{"code", code}}, done); }

void KivAccountManager::BindToThirdParty(Text platformName, Text bindingData, const Done& done) {
    // The account is named by the identifier from the stored data, and a success replaces that
    // data with what the answer holds.
    Post(Call::BindToThirdParty, Paths::BindToThirdParty,
         {{"key", AccountUserData.data.userLoginIdentifier}, {"platformName", platformName}, {"bindingData", bindingData}}, done);
}

void KivAccountManager::UnbindFromThirdPartyLoginProvider(Text platformName, const Done& done) {
    // When nobody is signed in, nothing is sent and done is not called, so a caller must not wait
    // for it.
    if (IsUserLoggedIn()) Post(Call::UnbindFromThirdParty, Paths::UnbindFromThirdParty, {{"key", AccountUserData.data.userLoginIdentifier}, {"platformName", platformName}}, done);
}
