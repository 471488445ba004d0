#pragma once
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>
#include <vector>

// What the account's server knows and answers. The fields are the keys of its JSON.

enum class KivAccountAPICallType {
    Unknown = 0, Register = 1, Login = 2, ResetPassword = 3, ValidationCode = 4, UpdateKidProfile = 5, RegisterVerifyInputInformation = 6, RefreshUserProfileInformation = 7,
    UpdateEmail = 8, DeleteAccount = 9, UpdatePassword = 10, BindToThirdParty = 11, LoginRegisterMobile = 12, UnbindFromThirdParty = 13, DeleteAccountMobileNumber = 14
};
BOOST_DESCRIBE_ENUM(KivAccountAPICallType, Unknown, Register, Login, ResetPassword, ValidationCode, UpdateKidProfile, RegisterVerifyInputInformation,
                    RefreshUserProfileInformation, UpdateEmail, DeleteAccount, UpdatePassword, BindToThirdParty, LoginRegisterMobile, UnbindFromThirdParty, DeleteAccountMobileNumber)

/// Where the server listens for each call.
struct KivAccountAPICalls {
    static constexpr char SendValidationCode[] = "/code/send", LoginWithEmail[] = "/account/login", LoginWithMobileNumber[] = "/account/login",
                          LoginRegisterWithMobileNumber[] = "/account/mobile-login-register-bind", RegisterCheckInputInformation[] = "/account/exist",
                          RegisterNewAccount[] = "/account/register", ForgotPasswordWithEmail[] = "/gaccount/forget-pass", UpdateKidProfile[] = "/s/kid/upsert",
                          UploadGameData[] = "/s/kivf/post", DownloadGameData[] = "/s/kivf/get", RefreshUserProfileInformation[] = "/account/refresh", Alert[] = "/alert/send",
                          UpdateEmail[] = "/account/reset-email", DeleteAccount[] = "/account/delete", DeleteAccountMobileNumber[] = "/s/account/delete",
                          UpdatePassword[] = "/account/reset-pass-url", BindToThirdParty[] = "/account/bind", UnbindFromThirdParty[] = "/account/unbind";
};

/// What a code that the server sends is for.
enum class KivAccountAPIValidationCodeType { Register = 0, ResetPassword = 1, Login = 2, MobileLoginRegisterBind = 12, DeleteAccountByPhoneNumber = 13 };

/// How a call ended. The first two are our own, the others the server's.
struct KivAccountAPIResponseCodes {
    enum : int {
        NoInternet = -1,                                ///< no usable reply
        Success = 0, UserCancelled = 100, PasswordIncorrect = 1010, ValidationCodeExpired = 1011, ValidationCodeIncorrect = 1012, AccountAlreadyExists = 1014,
        FailedToCreateAccount = 1016, PasswordRequirementsNotMet = 1017, AccountDoesNotExist = 1041, BundleIdNotFound = 1042, InvalidEmailOrMobileFormat = 1045,
        NewAccountCreatedWithMobileNumber = 3000,       ///< a success, too
        UserAlreadyDeactivated = 4021, LinkExpired = 4023, TokenInvalid = 4024, UserIsNotActive = 4026, ThirdPartyAccountNotBoundToKiv = 4029, KivAccountAlreadyBound = 4032,
        ThirdPartyAccountAlreadyBound = 4033
    };
    static bool IsSuccess(int code) { return code == Success || code == NewAccountCreatedWithMobileNumber; }
    /// To whatever a signed-in parent asks: the sign-in may have ended elsewhere.
    static bool DoubtsSignIn(int code) { return code == UserAlreadyDeactivated || code == TokenInvalid; }
    /// To a refresh: the server knows this sign-in no longer; anything else may be better the next time.
    static bool EndsSignIn(int code) { return DoubtsSignIn(code) || code == AccountDoesNotExist || code == UserIsNotActive; }
};

/// Before the code of an error that parents see.
struct KivAccountErrorPrefixes { static constexpr char BackendError[] = "AccB"; };

struct KivAccountUserGenderType { static constexpr char None[] = "N", Male[] = "M", Female[] = "F"; };

struct KidProfileData {
    std::int64_t id = 0;                                ///< 0: the server has yet to give one
    std::string name, birthday, gender = KivAccountUserGenderType::None;

    BOOST_DESCRIBE_CLASS(KidProfileData, (), (id, name, birthday, gender), (), ())
};

/// Other services with accounts of their own, by the names that the server knows.
struct KivAccountThirdPartyLoginProviders { static constexpr char Huawei[] = "Huawei"; };

struct BoundPlatformData {
    std::string platformName;

    BOOST_DESCRIBE_CLASS(BoundPlatformData, (), (platformName), (), ())
};

struct UserProfileDataBackend {
    std::string id;
    std::string userLoginIdentifier;                    ///< the address or number that parents sign in with
    std::string phoneNumber, email;
    std::vector<BoundPlatformData> boundPlatformDatas;
    std::vector<KidProfileData> kidProfileDatas;

    BOOST_DESCRIBE_CLASS(UserProfileDataBackend, (), (id, userLoginIdentifier, phoneNumber, email, boundPlatformDatas, kidProfileDatas), (), ())
};

/// Who is signed in, as it is stored. The token lies elsewhere.
struct KivAccountUserData {
    std::string Email, MobileNumber;
    bool IsUserLogIn = false;
    std::int64_t ActiveKidId = 0;
    UserProfileDataBackend data;

    BOOST_DESCRIBE_CLASS(KivAccountUserData, (), (Email, MobileNumber, IsUserLogIn, ActiveKidId, data), (), ())
};

struct KivAccountGameData {
    std::string accountID;
    std::int64_t childID = 0;
    std::string bundleId, gameData;

    BOOST_DESCRIBE_CLASS(KivAccountGameData, (), (accountID, childID, bundleId, gameData), (), ())
};
