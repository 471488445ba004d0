/*
 * Turns the account's part of the backend's data into KivAccountData and a status that listeners
 * follow. Each arrival ends the terms download still under way, then is parsed and checked: bad
 * data becomes Corrupted, data without a login type is Received at once, and the rest stays
 * Pending until the terms have come or failed. A refetch only sets Pending and publishes a
 * request, so its outcome returns through the same subscriptions.
 */
#include "KivAccountDataManager.h"
#include "KivAccountAnalyticEvents.h"
#include "KivAccountLogger.h"
#include "engine/data/Blank.h"
#include "engine/data/Json.h"
#include "engine/device/Settings.h"
#include "framework/analytics/KivAnalytics.h"

using namespace KivAccountAnalyticEvents;
using namespace Kiv::Base::EventAggregator;
using enum KivAccountDataManager::DataStatusType;

static constexpr char DATA_MANAGER[] = "KivAccountDataManager";
static constexpr std::size_t LONGEST_TERMS = 1 << 18;       // a text of more bytes would halt the page that shows it

static void SetSessions(int count) {
    The<Settings>().Set(KivAccountDataSessionInfo::SessionPrefsKey, std::int64_t(count));
    The<Settings>().Save();
}

void KivAccountDataSessionInfo::Initialize() {
    // A stored 0 counts as never having been here, which is also what ResetFirstSession writes.
    // The 1 is saved at once, but IsFirstSession stays true for the rest of this run.
    IsFirstSession = The<Settings>().Number(SessionPrefsKey) == 0;
    if (IsFirstSession) SetSessions(1);
}

void KivAccountDataSessionInfo::ResetFirstSession() { SetSessions(0); }

KivAccountDataManager::KivAccountDataManager() {
    On<OnAccountReceiveDataEvent>().Subscribe(this, &KivAccountDataManager::Receive);
    On<OnAllDataReceivedEvent>().Subscribe(this, &KivAccountDataManager::AllReceived);
    On<OnDataFetchNotAllowedEvent>().Subscribe(this, &KivAccountDataManager::Fail);
    On<OnDataFetchFailureEvent>().Subscribe(this, &KivAccountDataManager::Fail);
    KivAnalytics::Instance().DividisData.OnInitialized.Add(this, &KivAccountDataManager::ReportAgain);
}

void KivAccountDataManager::Initialize() {
    KivAccountLogger::Log(DATA_MANAGER, "Initializing");
    SessionInfo.Initialize();
}

void KivAccountDataManager::Set(DataStatusType status) {
    _dataStatus = status;
    OnDataStatusChanged(status);
}

void KivAccountDataManager::TryToReFetchData() {
    _tosFetcher.StopAll();
    Set(Pending);
    On<OnDataReFetchRequestedEvent>().Publish();
}

void KivAccountDataManager::ReportCorrupted(const std::string& reason) {
    KivAccountLogger::Log(DATA_MANAGER, "Data is corrupted: " + reason);
    _backendErrorReason = reason;
    Report(KivBackendError, {{KivBackendErrorParamType, "Corrupted account data."}, {KivBackendCorruptReasonType, reason}, {KivBackendCorruptAccountType, _accountJsonData}});
}

/// The backend may know of no accounts at all.
void KivAccountDataManager::AllReceived() {
    // The flag is cleared for the next round in either case. Failed is set only if no account data
    // came in this round and the status is still Pending, so an earlier Received or Corrupted
    // stays.
    if (!std::exchange(_hasArrived, false) && _dataStatus == Pending) Fail();
}

void KivAccountDataManager::Receive(const std::string& json) {
    KivAccountLogger::Log(DATA_MANAGER, "Data received:\n" + json);
    _hasArrived = true;
    // A download begun for earlier data would otherwise put its terms into the new data and set
    // Received too soon.
    _tosFetcher.StopAll();
    _data = {};
    _accountJsonData = json;
    _backendErrorReason.clear();
    const auto refuse = [&](const char* reason) {
        ReportCorrupted(reason);
        Set(Corrupted);
    };
    // Quotes count as blank here, so a JSON text of just two quotes is refused as empty and not as
    // invalid.
    if (json.find_first_not_of(" \t\r\n\"") == json.npos) return refuse("Empty Account Data");
    KivAccountLogger::Log(DATA_MANAGER, "Processing data.");
    // A parse fault doesn't end the check yet: the addresses are still looked at, so the log names
    // each one that is missing.
    bool isWhole = Faults::Of([&] { FromJson(json, _data); }).empty();
    for (const auto& [address, what] : {std::pair(&_data.urlPrivacyPolicy, "Error! Data has missing Privacy Policy url."),
                                        {&_data.urlAccountVideo, "Error! Data has missing account introduction Video url."},
                                        {&_data.urlTermsOfService, "Error! Data has missing Terms Of Service url."}})
        if (IsBlank(*address)) {
            KivAccountLogger::Log(DATA_MANAGER, what);
            isWhole = false;
        }
    if (!isWhole) {
        KivAccountLogger::Log(DATA_MANAGER, "Could not validate KivAccountData.");
        return refuse(KivCorruptReasonValueInvalidAccountData);
    }
    if (!_data.HasLoginType()) {
        KivAccountLogger::Log(DATA_MANAGER, "LoginType is set to None in KivAccountData.");
        return Set(Received);
    }
    Set(Pending);
    KivAccountLogger::Log(DATA_MANAGER, "Fetching Terms of Service.");
    const auto terms = std::make_shared<HttpRequest>(_data.urlTermsOfService);
    terms->longest = LONGEST_TERMS;
    // The terms are not essential: if they can't be fetched, that is reported as corruption, but
    // the status still becomes Received, with txtTermsOfService left empty.
    _tosFetcher.Send(terms, [this](const HttpRequest* reply) {
        const bool isThere = reply && reply->Error().empty();
        KivAccountLogger::Log(DATA_MANAGER, isThere ? "Terms of Service fetched." : "Could not fetch Terms of Service.");
        if (isThere) _data.txtTermsOfService = reply->Bytes();
        else ReportCorrupted(KivCorruptReasonValueFetchFailed);
        Set(Received);
    });
}
