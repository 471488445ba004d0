#pragma once
#include "KivAccountAPIRequest.h"
#include "engine/core/World.h"

/// Who is signed in, kept between runs, and everything that parents can ask of the account's server. Answers are codes, see
/// KivAccountAPIResponseCodes.
class KivAccountManager : public Tracked {
public:
    static constexpr char AccountDataKey[] = "KivAccountDataKey";
    using Text = const std::string&;
    using Done = std::optional<Handler<int>>;

    Event<> OnLogOut, OnRegistrationComplete, OnLoginComplete;
    Event<> OnSignedOut;                                    ///< by whomever: the parent, another module, the server
    Event<std::int64_t> OnActiveKidChanged;
    Event<int> OnAccountDataRefreshCompleted;

    KivAccountUserData AccountUserData;
    KidProfileData CurrentKidProfileData;                   ///< an empty one without children
    bool HasInitialUserData = false;                        ///< from the server, in this run

    /// Once.
    void Initialize();
    bool IsUserLoggedIn() const { return AccountUserData.IsUserLogIn; }
    const std::string& AuthorizationToken() const { return _token; }
    /// Nothing happens for a child that is not in the list.
    void SetActiveKid(std::int64_t kidId);
    /// Asks the server anew. Only an answer that says so ends the sign-in; else whoever asked hears the code.
    void RefreshAccountData(const std::function<void(int)>& done = {});
    void LogOut();
    /// Nobody waits for the server any more. What it does meanwhile is seen at the next refresh.
    void CancelRequests() { _kivAccountAPIRequest.CancelAll(); }

    void SendValidationCode(Text emailOrNumber, KivAccountAPIValidationCodeType type, const Done& done);
    void LoginWithEmail(Text email, Text password, const Done& done);
    void RegisterNewAccountWithEmail(Text email, Text password, bool registerForNewsletter, const Done& done);
    void ValidateRegisterInputInformation(Text emailOrNumber, const Done& done);
    void LoginOrSignupMobilePhone(Text number, Text code, Text platformName, Text bindingData, const Done& done);
    void ForgotPasswordWithEmail(Text email, const Done& done);
    void UpdateKidProfile(std::int64_t kidId, Text name, Text birthday, Text gender, const Done& done);
    void UpdateAccountEmail(Text newEmail, Text password, const Done& done);
    /// The code, and the page where the password is changed.
    void UpdatePassword(const Handler<int, Text>& done);
    void DeleteAccount(Text password, const Done& done);
    void DeleteAccountMobileNumber(Text code, const Done& done);
    void BindToThirdParty(Text platformName, Text bindingData, const Done& done);
    void UnbindFromThirdPartyLoginProvider(Text platformName, const Done& done);

private:
    using CallType = KivAccountAPICallType;
    using Reply = KivAccountAPIRequest::Reply;
    void Post(CallType type, const std::string& path, const KivAccountAPIRequestUtils::Body& body, const std::function<void(const Reply&)>& done);
    void Post(CallType type, const std::string& path, const KivAccountAPIRequestUtils::Body& body, const Done& done);
    void Take(CallType type, const Reply& reply);
    void UpdateUserProfileData(const std::string& json);
    void LoadKivAccountData();
    void SaveKivAccountData();
    void KeepToken(const std::string& token);
    void ClearLocalAccountUserData();
    /// The one who played last, else the first.
    void ChooseKid();
    const KidProfileData* Kid(std::int64_t id) const;

    KivAccountAPIRequest _kivAccountAPIRequest;
    std::string _token;
    int _signIns = 0;                                       // counts them by their ends
    bool _mayBeDeleted = false;                             // the account: its answer is still to come, or was lost
};
