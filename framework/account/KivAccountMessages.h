#pragma once
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include <boost/algorithm/string/replace.hpp>

/// Pictures that a page-wide message may show.
struct KivAccountGenericPopupIconPaths { static constexpr char KivoHi[] = "KivAccount_UI_Kivo_Hi"; };

/// The account's messages. Each goes by its English text: texts/KivAccount/Language.
namespace KivAccountMessages {

inline std::string GetLocalizedMessage(const std::string& text) {
    return boost::replace_all_copy(KivBaseLanguageManager::Instance().GetModuleLocalizedText(Kiv::Base::KivBaseModuleKeys::KivAccount, text, true), "\\n", "\n");
}

/// One of the words that the pages themselves are written with: texts/KivBase/Language.
inline std::string OfThePages(const char* id) { return KivBaseLanguageManager::Instance().GetModuleLocalizedText(Kiv::Base::KivBaseModuleKeys::KivBase, id); }

/// With a value in its place, as often as it stands there.
inline std::string Fill(const std::string& text, const char* place, const std::string& value) { return boost::replace_all_copy(text, place, value); }

inline constexpr char
    Oops[] = "Oops", OK[] = "OK", Close[] = "Close", Cancel[] = "Cancel", Delete[] = "Delete", Account[] = "Account", LoginAndSignUp[] = "Log in | Sign up",
    SomethingWentWrong[] = "Something went wrong, please try again.", NoInternet[] = "An error occurred, please check your internet connection and try again.",
    CheckYourEmailToCompleteSignup[] = "Check your email to complete your account registration", PasswordIncorrect[] = "Your password is incorrect",
    EmailMissing[] = "Please enter your email address", PasswordRequirementsNotMet[] = "Password must be between 8-20 characters long", InvalidEmailFormat[] = "Please enter a valid email address",
    InvalidMobileNumberFormat[] = "Please enter a valid mobile number", EmailAlreadyExists[] = "This email address is already in use with a Kivo account.",
    EmailDoesNotExist[] = "We couldn't verify your details, please check that your email address is correct and try again.",
    VerifyEmailToLogin[] = "Login unsuccessful. Please verify your email address to log in.", SignUpComplete[] = "Hooray! Your account is complete.",
    LogInSuccess[] = "You have logged in!", SendAnotherSMSCode[] = "Request new code", RemainingTimeToGetSMSCode[] = "You should receive a code within [Time] seconds",
    ValidationCodeExpired[] = "Validation code expired. Please try again.", IncorrectValidationCode[] = "Incorrect validation code, please try again.",
    MobileCodeValidation[] = "An SMS message with a four digit code was sent to the mobile number: [MobileNumber]",
    FailedToCreateAccount[] = "Failed to create the Kivo account.", UpdateEmailSuccessHeading[] = "One more step",
    UpdateEmailSuccessMessage[] = "Check your inbox to verify your email address", ActivateYourAccount[] = "Please active your account",
    UpdatePasswordUrlExpired[] = "The link for updating you password is expired. Please try again.", DeleteEmailSuccessHeading[] = "Delete your Kivo Account",
    DeleteEmailSuccessMessage[] = "Check your email to complete this process and delete your account", DeleteMobileNumberSuccessHeading[] = "Account has been deleted",
    DeleteMobileNumberSuccessMessage[] = "Your Kivo account, its profile and membership has been permanently deleted. Your Kivo account will be logged out from all devices "
                                         "soon. You will no longer be able to sign in with the account.",
    DeleteMobileNumberWarningMessage[] = "<color=red>Warning: Your Kivo account, its profile and its membership will be deleted permanently, and will become unrecoverable."
                                         "</color>\\nAre you sure you want to delete your\\nKivo account?",
    DeleteMobileNumberWarningAndSMSMessage[] = "An SMS message with a 4 digit code has been sent to the mobile number:[MobileNumber]\\n<color=red>After inputting the code, "
                                               "your Kivo account will be deleted.</color>",
    ForgotPasswordSuccessTitle[] = "Instructions are on their way!", ForgotPasswordSuccessMessage[] = "Check your email to finish resetting your password.",
    Age[] = "Age:", AccountRegisteredTo[] = "Account:", LogoutWarningInfo[] = "Are you sure you want to log out?",
    SwitchProfileMessage[] = "Are you sure you want to switch to this profile?",
    AccountAuthorizationFailed[] = "Account authorization failed. Please restart the app and try again.", BindingSuccess[] = "Account binding successful!",
    BindingFailed_Generic[] = "Account binding failed. Please check your internet connection, restart your app and try again.",
    KivAccountAlreadyBound[] = "Account binding failed. This Kivo account is already bound to another Huawei account.",
    ThirdPartyAccountAlreadyBound[] = "Account binding failed. This Huawei account is already bound to another Kivo account.",
    UnbindingSuccess[] = "Account unbinding successful!",
    UnbindingFailed[] = "Account unbinding failed. Please check your internet connection, restart your app and try again.",
    WelcomeBackToast[] = "Welcome Back, [Name]", SavingQRCodePermissionDenied[] = "This action requires permission to access photo",
    PleaseCheckInternetAndTryAgain[] = "Please check your internet connection and try again", LocalTerms[] = "Please check our terms at this link:",
    Accept[] = "Accept", Success[] = "Success", TryAgain[] = "Try Again", Logout[] = "Log out", ConnectingToKiv[] = "Connecting to Kivo...",
    ConnectionToKivServersFailed[] = "We could not connect to our servers. Please check your internet connection and try again.",
    CorruptedAccountData[] = "Corrupted account data.", MobileNumberAlreadyExists[] = "This mobile number is already in use with a Kivo account.",
    MobileNumberDoesNotExist[] = "This mobile number does not exist.", PasswordResetSuccess[] = "Password reset successful, please check your email.",
    PasswordResetFailed[] = "There was a problem trying to reset your password.\\nPlease try again.",
    ChangePassword[] = "Instructions to change your password have been sent to your email address.", ProfileName[] = "Profile name:", January[] = "January",
    February[] = "February", March[] = "March", April[] = "April", May[] = "May", June[] = "June", July[] = "July", August[] = "August", September[] = "September",
    October[] = "October", November[] = "November", December[] = "December";

/// Each of them, for whoever shows or checks all.
inline constexpr const char* All[] = {
    Oops, OK, Close, Cancel, Delete, Account, LoginAndSignUp, SomethingWentWrong, NoInternet, CheckYourEmailToCompleteSignup, PasswordIncorrect, EmailMissing,
    PasswordRequirementsNotMet, InvalidEmailFormat, InvalidMobileNumberFormat, EmailAlreadyExists, EmailDoesNotExist, VerifyEmailToLogin, SignUpComplete, LogInSuccess,
    SendAnotherSMSCode, RemainingTimeToGetSMSCode, ValidationCodeExpired, IncorrectValidationCode, MobileCodeValidation, FailedToCreateAccount, UpdateEmailSuccessHeading,
    UpdateEmailSuccessMessage, ActivateYourAccount, UpdatePasswordUrlExpired, DeleteEmailSuccessHeading, DeleteEmailSuccessMessage, DeleteMobileNumberSuccessHeading,
    DeleteMobileNumberSuccessMessage, DeleteMobileNumberWarningMessage, DeleteMobileNumberWarningAndSMSMessage, ForgotPasswordSuccessTitle, ForgotPasswordSuccessMessage, Age,
    AccountRegisteredTo, LogoutWarningInfo, SwitchProfileMessage, AccountAuthorizationFailed, BindingSuccess, BindingFailed_Generic, KivAccountAlreadyBound,
    ThirdPartyAccountAlreadyBound, UnbindingSuccess, UnbindingFailed, WelcomeBackToast, SavingQRCodePermissionDenied, PleaseCheckInternetAndTryAgain, LocalTerms, Accept,
    Success, TryAgain, Logout, ConnectingToKiv, ConnectionToKivServersFailed, CorruptedAccountData, MobileNumberAlreadyExists, MobileNumberDoesNotExist, PasswordResetSuccess,
    PasswordResetFailed, ChangePassword, ProfileName, January, February, March, April, May, June, July, August, September, October, November, December};

}
