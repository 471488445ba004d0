/*
 * Holds the ways through the account pages as a table and asks the flows for them row by row. A
 * row gives a flow, the page that has ended, the number it ended with and the state at that
 * moment; NextStep has to answer with the name of the next page. The flows share names of pages
 * but not the ways between them, so a row holds only for the flow it names. No row relies on the
 * one before it, as the state is passed in with the call.
 */
#include "framework/account/flow/KivAccountFlows.h"
#include <gtest/gtest.h>

// Static, because the rows of the table refer to the flows and do not copy them. In this flow the
// ways in go through e-mail pages.
static const KivAccountFlowGlobal Global;
// Here a mobile number or a third party takes the place of the e-mail pages, and the pages for
// binding come in addition.
static const KivAccountFlowChina China;
// Asked for one way only: from Welcome, ended with 0, it names no next page.
static const KivAccountFlowNone None;

/// From a page and how it ended to the next page.
TEST(AccountFlows, LeadFromPageToPage) {
    // What the fields do can be seen in the rows. The first flag turns LandingPage 0 from Welcome
    // to AccountSettings. The second turns AccountSettings 1 in China from LandingPage to Welcome.
    // The third leads Profile 1 in China to a binding page, and the first then chooses between
    // _LoggedIn and _SignUp. The text names where the parent came from: with FROM_SETTINGS Profile
    // 1 gives AccountSettings, with IN LandingPage. The values go in by position, so swapped flags
    // would still compile.
    static constexpr KivAccountFlowState OUT = {}, IN = {true, false, false, {}}, FORCED = {false, true, false, {}}, CAN_BIND = {false, false, true, {}},
                                         CAN_BIND_IN = {true, false, true, {}}, FROM_SETTINGS = {true, false, false, "AccountSettings"};
    // An empty next means that no page follows. A number has a meaning only together with flow and
    // page: Welcome 0 gives SignUpWithEmail in Global and nothing in China. The state is the one
    // after the page has done its work, so LoginWithEmail 1 comes with IN. Binding pages carry in
    // their name where the binding began, and so its end finds the way back:
    // AccountBindingSucceed_SignUp leads to LandingPage, those with _LoggedIn and _AccountSettings
    // to AccountSettings. An ending whose answer depends on the state needs a row for each such
    // state.
    static const struct { const KivAccountFlow& flow; const char* step; int status; KivAccountFlowState state; const char* next; } WAYS[] = {
        {Global, "Welcome", 0, OUT, "SignUpWithEmail"}, {Global, "Welcome", 1, OUT, "LoginWithEmail"}, {Global, "Welcome", 2, OUT, ""}, {Global, "Welcome", 3, OUT, "LandingPage"}, {Global, "Welcome", 4, OUT, ""},
        {Global, "SignUpWithEmail", 0, OUT, "Welcome"}, {Global, "SignUpWithEmail", 1, OUT, "LoginWithEmail"}, {Global, "SignUpWithEmail", 2, IN, "LandingPage"},
        {Global, "LoginWithEmail", 0, OUT, "Welcome"}, {Global, "LoginWithEmail", 1, IN, "LandingPage"}, {Global, "LoginWithEmail", 2, OUT, "SignUpWithEmail"}, {Global, "LoginWithEmail", 3, OUT, "ForgotPassword"},
        {Global, "ForgotPassword", 0, OUT, "LoginWithEmail"}, {Global, "ForgotPassword", 1, OUT, "Welcome"},
        {Global, "Profile", 0, IN, "AccountSettings"}, {Global, "Profile", 1, IN, "AccountSettings"},
        {Global, "LandingPage", 0, OUT, "Welcome"}, {Global, "LandingPage", 0, IN, "AccountSettings"}, {Global, "LandingPage", 1, IN, ""},
        {Global, "AccountSettings", 0, IN, "LandingPage"}, {Global, "AccountSettings", 1, OUT, "LandingPage"}, {Global, "AccountSettings", 2, IN, "Profile"}, {Global, "AccountSettings", 3, IN, "LandingPage"},
        {Global, "AccountSettings", 4, IN, "LandingPage"}, {Global, "AccountSettings", 5, IN, "EditAccount"}, {Global, "AccountSettings", 6, IN, "Profile"},
        {Global, "EditAccount", 0, IN, "AccountSettings"}, {Global, "EditAccount", 1, IN, "UpdateEmail"}, {Global, "EditAccount", 2, IN, "DeleteAccount"},
        {Global, "UpdateEmail", 0, IN, "EditAccount"}, {Global, "UpdateEmail", 1, IN, "LandingPage"}, {Global, "DeleteAccount", 0, IN, "EditAccount"}, {Global, "DeleteAccount", 1, OUT, "LandingPage"},

        {China, "Welcome", 0, OUT, ""}, {China, "Welcome", 1, OUT, ""}, {China, "Welcome", 2, OUT, "LoginSignupMobileNumber"}, {China, "Welcome", 3, OUT, "LandingPage"}, {China, "Welcome", 4, OUT, "ThirdPartyLogin"},
        {China, "LoginSignupMobileNumber", 0, OUT, "Welcome"}, {China, "LoginSignupMobileNumber", 1, IN, "LandingPage"}, {China, "LoginSignupMobileNumber", 2, IN, "Profile"},
        {China, "ThirdPartyLogin", 0, OUT, "Welcome"}, {China, "ThirdPartyLogin", 1, IN, "LandingPage"}, {China, "ThirdPartyLogin", 2, OUT, "LoginSignupMobileNumber"}, {China, "ThirdPartyLogin", 3, IN, "Profile"},
        {China, "Profile", 1, CAN_BIND_IN, "AccountBindingPage_LoggedIn"}, {China, "Profile", 1, CAN_BIND, "AccountBindingPage_SignUp"}, {China, "Profile", 0, CAN_BIND_IN, "LandingPage"},
        {China, "Profile", 1, FROM_SETTINGS, "AccountSettings"}, {China, "Profile", 0, FROM_SETTINGS, "AccountSettings"}, {China, "Profile", 1, IN, "LandingPage"},
        {China, "LandingPage", 0, OUT, "Welcome"}, {China, "LandingPage", 0, IN, "AccountSettings"}, {China, "LandingPage", 1, IN, ""},
        {China, "AccountSettings", 0, IN, "LandingPage"}, {China, "AccountSettings", 1, OUT, "LandingPage"}, {China, "AccountSettings", 1, FORCED, "Welcome"}, {China, "AccountSettings", 2, IN, "Profile"},
        {China, "AccountSettings", 3, IN, "AccountBindingRequest_AccountSettings"}, {China, "AccountSettings", 4, IN, "AccountUnbindingRequest"}, {China, "AccountSettings", 5, IN, "EditAccount"},
        {China, "AccountSettings", 6, IN, "Profile"}, {China, "EditAccount", 0, IN, "AccountSettings"}, {China, "EditAccount", 1, IN, ""}, {China, "EditAccount", 2, IN, "DeleteAccountMobileNumber"},
        {China, "DeleteAccountMobileNumber", 0, IN, "EditAccount"}, {China, "DeleteAccountMobileNumber", 1, OUT, "LandingPage"},
        {China, "AccountBindingPage_SignUp", 0, OUT, "LandingPage"}, {China, "AccountBindingPage_SignUp", 1, OUT, "AccountBindingRequest_SignUp"},
        {China, "AccountBindingPage_LoggedIn", 0, IN, "AccountSettings"}, {China, "AccountBindingPage_LoggedIn", 1, IN, "AccountBindingRequest_LoggedIn"},
        {China, "AccountBindingRequest_AccountSettings", 0, IN, "AccountBindingQRCodePage_AccountSettings"}, {China, "AccountBindingRequest_AccountSettings", 1, IN, "AccountSettings"},
        {China, "AccountBindingRequest_AccountSettings", 2, IN, "AccountSettings"}, {China, "AccountBindingRequest_AccountSettings", 3, IN, "AccountBindingSucceed_AccountSettings"},
        {China, "AccountBindingRequest_AccountSettings", 4, IN, "AccountSettings"}, {China, "AccountBindingRequest_SignUp", 0, OUT, "AccountBindingQRCodePage_SignUp"},
        {China, "AccountBindingRequest_SignUp", 1, OUT, "AccountBindingPage_SignUp"}, {China, "AccountBindingRequest_SignUp", 2, OUT, "LandingPage"},
        {China, "AccountBindingRequest_SignUp", 3, OUT, "AccountBindingSucceed_SignUp"}, {China, "AccountBindingRequest_SignUp", 4, OUT, "AccountBindingPage_SignUp"},
        {China, "AccountBindingRequest_LoggedIn", 0, IN, "AccountBindingQRCodePage_LoggedIn"}, {China, "AccountBindingRequest_LoggedIn", 1, IN, "AccountBindingPage_LoggedIn"},
        {China, "AccountBindingRequest_LoggedIn", 2, IN, "AccountSettings"}, {China, "AccountBindingRequest_LoggedIn", 3, IN, "AccountBindingSucceed_LoggedIn"},
        {China, "AccountBindingRequest_LoggedIn", 4, IN, "AccountBindingPage_LoggedIn"},
        {China, "AccountBindingQRCodePage_AccountSettings", 0, IN, "AccountSettings"}, {China, "AccountBindingQRCodePage_AccountSettings", 1, IN, "AccountBindingSucceed_AccountSettings"},
        {China, "AccountBindingQRCodePage_SignUp", 0, OUT, "AccountBindingPage_SignUp"}, {China, "AccountBindingQRCodePage_SignUp", 1, OUT, "AccountBindingSucceed_SignUp"},
        {China, "AccountBindingQRCodePage_LoggedIn", 0, IN, "AccountBindingPage_LoggedIn"}, {China, "AccountBindingQRCodePage_LoggedIn", 1, IN, "AccountBindingSucceed_LoggedIn"},
        {China, "AccountBindingSucceed_AccountSettings", 0, IN, "AccountSettings"}, {China, "AccountBindingSucceed_SignUp", 0, OUT, "LandingPage"}, {China, "AccountBindingSucceed_LoggedIn", 0, IN, "AccountSettings"},
        {China, "AccountUnbindingRequest", 0, IN, "AccountSettings"}, {China, "AccountUnbindingRequest", 2, IN, "AccountSettings"},
        {China, "NonSkippable", 0, IN, "LandingPage"}, {China, "NonSkippable", 1, OUT, "Welcome"},
        {None, "Welcome", 0, OUT, ""},
    };
    // EXPECT_EQ goes on after a failure, so one run lists all the wrong rows. The message names
    // flow, page and number but not the state: LandingPage 0 with OUT and with IN can be told
    // apart only by the page that was expected.
    for (const auto& way : WAYS) EXPECT_EQ(way.flow.NextStep(way.step, way.status, way.state), way.next) << typeid(way.flow).name() << " " << way.step << " " << way.status;
}
