#pragma once
#include "KivAccountAPIRequest.h"
#include "engine/core/World.h"

/// How often a game may ask for an account or a whole profile, and in which of its ways. It is only handed on: no page of ours asks by it.
struct KivAccountProfilePopupData {
    bool popupEnabled = false;
    int popupLayout = 0, popupFrequancy = 0, popupDisplayLimit = 0;

    BOOST_DESCRIBE_CLASS(KivAccountProfilePopupData, (), (popupEnabled, popupLayout, popupFrequancy, popupDisplayLimit), (), ())
};

/// Which accounts there are, and with which pages, as the backend says.
struct KivAccountData {
    enum LoginTypes { None = 0, Email = 1, PhoneNumber = 2 };
    int loginType = None;
    std::string urlAccountVideo, urlPrivacyPolicy, urlTermsOfService;
    std::string txtTermsOfService;                      ///< fetched from the address above it
    int profileLimit = 0;                               ///< children of an account; 0: as many as they like
    KivAccountProfilePopupData completeProfilePopupData, createAccountPopupData;

    bool IsLoginTypeEmail() const { return loginType == Email; }
    bool HasLoginType() const { return loginType != None; }

    BOOST_DESCRIBE_CLASS(KivAccountData, (), (loginType, urlAccountVideo, urlPrivacyPolicy, urlTermsOfService, profileLimit, completeProfilePopupData, createAccountPopupData), (), ())
};

/// Remembers that the account has been here before.
class KivAccountDataSessionInfo {
public:
    static constexpr char SessionPrefsKey[] = "KivAccountDataSessionInfo";
    bool IsFirstSession = false;
    void Initialize();
    /// The next one counts as the first again.
    static void ResetFirstSession();
};

/// Takes the account's part of the backend's data.
class KivAccountDataManager : public Tracked {
public:
    enum class DataStatusType { Pending = 1, Received = 2, Corrupted = 3, Failed = 4 };

    Event<DataStatusType> OnDataStatusChanged;          ///< also when it stays the same
    KivAccountDataSessionInfo SessionInfo;

    KivAccountDataManager();
    /// Once, when the account begins.
    void Initialize();
    DataStatusType DataStatus() const { return _dataStatus; }
    const KivAccountData& Data() const { return _data; }
    /// None until there is a configuration.
    int AccountFlowType() const { return _data.loginType; }
    /// Asks the backend for everything anew.
    void TryToReFetchData();

private:
    void Set(DataStatusType status);
    void Receive(const std::string& json);
    void AllReceived();
    void Fail() { Set(DataStatusType::Failed); }
    void ReportCorrupted(const std::string& reason);
    /// What is wrong is found out before the statistics are awake.
    void ReportAgain(bool isOn) { if (isOn && !_backendErrorReason.empty()) ReportCorrupted(_backendErrorReason); }

    DataStatusType _dataStatus = DataStatusType::Pending;
    bool _hasArrived = false;
    KivAccountData _data;
    std::string _backendErrorReason, _accountJsonData;
    WebRequests _tosFetcher;
};
