/*
 * Holds the names of the account's events and details, and the functions that send them. There are
 * three routes: Report writes to the log and publishes an event with texts, ReportValues hands
 * typed values straight to the analytics service, and ReportToPastServices publishes an event of
 * its own for the older services. The names are sent as they stand, so changing a text changes
 * what the receiving end sees. Being inline constants, they can be included in many places and
 * still exist once.
 */
#pragma once
#include "KivAccountLogger.h"
#include "framework/analytics/KivAnalyticsRuntimeUtils.h"
#include "framework/core/events/OnPastServiceReported.h"

/// What parents do with their account, without a word about who they or their children are.
namespace KivAccountAnalyticEvents {

// What details say
inline constexpr char GenericParamValueTrue[] = "True", GenericParamValueFalse[] = "False", GenericParamValueAccepted[] = "Accepted",
    GenericParamValueDeclined[] = "Declined", GenericParamValueSuccess[] = "Success", GenericParamValueFail[] = "Fail", GenericParamValuePhone[] = "Phone",
    GenericParamValueEmail[] = "Email", GenericParamValueMyCenterScreen[] = "MyCenterScreen", GenericParamValueSplashScreen[] = "SplashScreen",
    GenericParamValueSignUpPage[] = "SignUpPage", GenericParamValueLoginPage[] = "LoginPage", GenericParamValueSource[] = "Source",
    GenericParamValueYes[] = "Yes", GenericParamValueNo[] = "No";

// What details are called
inline constexpr char GenericParamTypeStatus[] = "Status", GenericParamTypeType[] = "Type", GenericParamTypeThirdParty[] = "ThirdParty",
    GenericParamTypeDuration[] = "Duration";

// The backend says nothing useful about accounts
inline constexpr char KivBackendError[] = "Account_KivBackendError", KivBackendErrorParamType[] = "ErrorMessage",
    KivBackendCorruptReasonType[] = "CorruptReasonMessage", KivBackendCorruptAccountType[] = "CorruptAccountData",
    KivCorruptReasonValueFetchFailed[] = "AccountTosFetchFailed", KivCorruptReasonValueInvalidAccountData[] = "Invalid Account Data",
    KivCorruptReasonValueEmptyAccountData[] = "Empty Account Data";

// Errors that parents see
inline constexpr char ErrorMessageSeen[] = "Account_ErrorMessageSeen", ErrorID[] = "ErrorID";

// Ways in
inline constexpr char AccountWelcomeScreenSkipped[] = "Account_WelcomeScreen_Skipped", SignUpSuccess[] = "Account_SignUp_Success",
    SignUpParameterTypeRegisteredForNewsletter[] = "Email_Marketing_Optin", AccountLoginSignUpValidationError[] = "Account_Login_SignUp_Validation_Error",
    SignUpOpen[] = "Account_SignUp_Open", RegisteredForNewsletter[] = "Account_Email_ConsentGiven", LoginOpen[] = "Account_Login_Open",
    LoginSuccess[] = "Account_Login_Success", LoggedIn[] = "LoggedIn", ConnectAccountScreenCompleted[] = "Connect_Account_Screen_Completed",
    AccountLoginSignUpOpen[] = "Account_Login_SignUp_Open", AccountLoginSignUpPhoneInput[] = "Account_Login_SignUp_PhoneInput",
    AccountWeclomeScreenDisplay[] = "Account_WeclomeScreen_Display", AccountHuaweiLoginOpen[] = "Account_HuaweiLogin_Open";

// Children
inline constexpr char ProfileInfoEventName[] = "Account_Profile_Info", ProfileInfoParamTypeName[] = "Account_Profile_Name",
    ProfileInfoParamTypeBirthday[] = "Account_Profile_Birthday", ProfileInfoParamTypeGender[] = "Account_Profile_Gender",
    ProfileKidsInfoName[] = "Account_Profile_KidsName", ProfileKidsInfoBirthday[] = "Account_Profile_KidsBirthday",
    ProfileKidsInfoGender[] = "Account_Profile_KidsGender", AddNewKidInfoTapEventName[] = "Account_Profile_AddNewKidInfo_Tap",
    AddNewKidInfoCompletedEventName[] = "Account_Profile_AddNewKidInfo_Completed", AddNewKidInfoKidsNumber[] = "Account_Profile_KidsNumber",
    AccountProfileNameSkipped[] = "Account_Profile_Name_Skipped", AccountProfileBirthdaySkipped[] = "Account_Profile_Birthday_Skipped",
    AccountProfileGenderSkipped[] = "Account_Profile_Gender_Skipped", AccountProfileEdit[] = "Account_Profile_Edit",
    AccountProfileComplete[] = "Account_Profile_Complete";

// The account itself
inline constexpr char Logout[] = "Account_Logout", ForgotPasswordComplete[] = "Account_ForgotPass", UpdateEmailComplete[] = "Account_UpdateEmail",
    DeleteAccountComplete[] = "Account_DeleteAccount", UpdatePasswordComplete[] = "Account_UpdatePass", AccountEditTap[] = "Account_EditTap",
    AccountDeleteTap[] = "Account_DeleteTap";

// Other services
inline constexpr char AccountWechatBindingPageSkipped[] = "Account_WechatBundlePage_Skipped", AccountThirdPartyBindButton[] = "Account_ThirdParty_Bind_Button",
    AccountThirdPartyBindStatus[] = "Account_ThirdParty_Bind_Status", AccountThirdPartyUnbindButton[] = "Account_ThirdParty_Unbind_Button";

using Details = Kiv::Base::EventAggregator::TextDictionary;

// For events whose details are all texts; numbers have to be turned into text first, or go through
// ReportValues. Without details an empty dictionary is sent, so a bare event needs only its name.
inline void Report(const std::string& event, const Details& details = {}) {
    // Logged before it is published, so the log shows the event even if nobody listens. The
    // details are handed to the logger too, so think of the log when adding one.
    KivAccountLogger::LogEventMessage("KivAccountAnalyticEvents", "Reporting", event, details);
    // The sender doesn't know who receives it: whoever subscribes to OnAnalyticsReported gets the
    // name and the details.
    Kiv::Base::EventAggregator::KivBaseEventAggregator::GetEvent<Kiv::Base::EventAggregator::OnAnalyticsReported>().Publish(event, details);
}
/// Numbers and flags arrive as such.
void ReportValues(const std::string& event, const AnalyticsProperties& details);
// Stands apart from Report: subscribers of OnAnalyticsReported hear nothing of it, and it writes
// no log line here. An event that both sides need has to be sent twice.
inline void ReportToPastServices(const std::string& event, const Details& details = {}) {
    Kiv::Base::EventAggregator::KivBaseEventAggregator::GetEvent<Kiv::Base::EventAggregator::OnPastServiceReported>().Publish(event, details);
}
// Goes to the past services only. The code travels as text: 12 becomes ErrorID with "12".
inline void ReportError(int code) { ReportToPastServices(ErrorMessageSeen, {{ErrorID, std::to_string(code)}}); }
// For the details of Report, which take texts. ReportValues can take the flag itself. The pointer
// is to a constant, so it can be kept.
inline const char* TrueOrFalse(bool is) { return is ? GenericParamValueTrue : GenericParamValueFalse; }

/// With the parents' consent, the one service that may know them hears of all children.
void SendAccountProfileKidsInfoEvent();
// Reports the tap alone, by the route for texts, and needs no account data.
void SendAddNewKidInfoTapEvent();
// Sends the number of children as a number, counted at the moment of the call. Call it once the
// new child is in the account's list: with two children before and one added it then sends 3, and
// earlier it would send 2.
void SendAddNewKidInfoCompletedEvent();

}
