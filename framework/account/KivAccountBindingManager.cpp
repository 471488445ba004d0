/*
 * Ties the parent's account to a social app through events, without knowing the module that speaks
 * with that app. The module announces itself with its name and texts; from then on requests go out
 * with that name and the account's token, and the answers come back to the Handle methods. These
 * store the answer in public fields first and then raise the manager's own events for the pages.
 * The analytics functions at the end add the active module's name to each report.
 */
#include "KivAccountBindingManager.h"
#include "KivAccount.h"
#include "KivAccountAnalyticEvents.h"

using namespace KivAccountAnalyticEvents;
using namespace Kiv::Base::EventAggregator;

// Read anew for each request, so that a token changed by a later sign-in is used. The module has
// to stand in the world.
static const std::string& Token() { return KivAccount::Instance()->AccountManager.AuthorizationToken(); }

// Only subscribes. The manager is a member of KivAccount and is made while that is still being
// built, so the instance can't be asked for here.
KivAccountBindingManager::KivAccountBindingManager() { On<OnAccountBindingEnabled>().Subscribe(this, &KivAccountBindingManager::HandleEnabled); }

void KivAccountBindingManager::HandleEnabled(Name module, const TextDictionary& texts) {
    ActiveSocialSDK = module;
    _localizedDictionary = texts;
    // The module may announce itself again: its name and texts are replaced, but subscribing a
    // second time would handle each answer twice.
    if (!std::exchange(IsAccountBindingEnabled, true)) {
        On<OnAccountBindingComplete>().Subscribe(this, &KivAccountBindingManager::HandleBound);
        On<OnAccountUnBindingComplete>().Subscribe(this, &KivAccountBindingManager::HandleUnbound);
        On<Kiv::Base::EventAggregator::OnAccountBindingCanceled>().Subscribe(this, &KivAccountBindingManager::HandleCanceled);
        On<OnAccountBindingSDKNotInstalled>().Subscribe(this, &KivAccountBindingManager::HandleNoApp);
        On<OnAccountBindingQRCodeDataLoaded>().Subscribe(this, &KivAccountBindingManager::HandleCode);
        On<OnAccountBindingScanQRCodeTimeLimitationDataLoaded>().Subscribe(this, &KivAccountBindingManager::HandleLimits);
        On<OnAccountBindingQRCodeDataRequestFailed>().Subscribe(this, &KivAccountBindingManager::HandleNoCode);
        // Written in full because the plain name means the manager's own event here, the one that
        // HandleStatus raises.
        On<Kiv::Base::EventAggregator::OnAccountBindingStatusUpdated>().Subscribe(this, &KivAccountBindingManager::HandleStatus);
    }
    // Comes after the subscriptions, so that the answer finds its handler.
    TryRequestAccountBindingStatus();
}

void KivAccountBindingManager::TryRequestAccountBindingStatus() {
    IsBinding = false;                                  // what is known may be of the account before
    // Without a module or a signed-in parent nothing is asked, and the account counts as not
    // bound.
    if (IsAccountBindingEnabled && KivAccount::Instance()->AccountManager.IsUserLoggedIn()) RequestAccountBindingStatus();
}

// Empty as long as no module has announced itself. After that a key without a text comes back as
// it is, so a gap can be seen on the page.
std::string KivAccountBindingManager::GetLocalizedMessage(const std::string& key) const {
    if (!IsAccountBindingEnabled) return {};
    const auto found = _localizedDictionary.find(key);
    return found == _localizedDictionary.end() ? key : found->second;
}

// Returns nothing: the answer arrives later in HandleStatus, if the module gives one.
void KivAccountBindingManager::RequestAccountBindingStatus() { On<OnAccountBindingStatusRequested>().Publish(ActiveSocialSDK, Token()); }
void KivAccountBindingManager::RequestQRCodeFromSDK() { On<OnAccountBindingQRCodeDataRequested>().Publish(ActiveSocialSDK, Token()); }
void KivAccountBindingManager::Bind() { On<OnAccountBindingRequested>().Publish(ActiveSocialSDK, Token()); }
void KivAccountBindingManager::Unbind() { On<OnAccountUnBindingRequested>().Publish(ActiveSocialSDK, Token()); }
void KivAccountBindingManager::OpenSocialApp() { On<OnAccountOpenSocialAppRequested>().Publish(ActiveSocialSDK); }

void KivAccountBindingManager::HandleCode(Name, std::int64_t expireTime, const std::string& bytes) {
    // Time and picture are both stored before the event, since its listeners get no arguments and
    // have to read them here.
    QRCodeExpireTime = expireTime;
    QRCodeByes = bytes;
    OnQRCodeDataLoaded();
}

// Raises no event; the new limits count from the next time somebody reads them.
void KivAccountBindingManager::HandleLimits(Name, int times, int interval) {
    BoundCheckTimes = times;
    BoundCheckInterval = interval;
}

void KivAccountBindingManager::HandleStatus(Name, bool isBound) {
    // Set first, so that listeners who look at the field see the same as the argument.
    IsBinding = isBound;
    OnAccountBindingStatusUpdated(isBound);
    KivAccountBindingAnalyticsEvents::SendAccountBindingStatusEvent(isBound);
}

namespace KivAccountBindingAnalyticsEvents {

// Takes the details by value, to add the module's name to its own copy. A detail already called
// SocialSDK would be overwritten.
static void Send(const std::string& event, AnalyticsProperties details = {}) {
    details["SocialSDK"] = KivAccount::Instance()->BindingManager.ActiveSocialSDK;
    ReportValues(event, details);
}

void SendAccountBindingButtonTapEvent() { Send("Account_Binding_Button_Tap"); }
void SendAccountBindingSuccessEvent() { Send("Account_Binding_Success"); }
// The flag goes out as a flag, not as the text "True" or "False".
void SendAccountBindingStatusEvent(bool isBound) { Send("Account_Binding_Status", {{"AccountBindingStatus", isBound}}); }
void SendUnbindingButtonTapEvent() { Send("Account_Unbinding_Button_Tap"); }
void SendAccountUnbindingPopupConfirmedEvent() { Send("Account_Unbinding_Popup_Confirmed"); }
void SendAccountUnbindingPopupCloseEvent() { Send("Account_Unbinding_Popup_Close"); }

}
