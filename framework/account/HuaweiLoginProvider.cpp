/*
 * Passes the account module's sign-in calls on to the phone's proxy and turns its answer into the
 * provider's events. Initialize has to come first, since the answer to TryLogIn arrives through
 * the subscription made there.
 */
#include "HuaweiLoginProvider.h"
#include "KivAccountAnalyticEvents.h"
#include "KivAccountLogger.h"
#include "framework/core/modules/KivBaseHuaweiProxyManager.h"

using namespace KivAccountAnalyticEvents;

static Kiv::Base::Huawei::KivBaseHuaweiProxyManager& Phone() { return *Kiv::Base::Huawei::KivBaseHuaweiProxyManager::Instance(); }

void HuaweiLoginProvider::Initialize() { Phone().OnAccountSignIn.Add(this, &HuaweiLoginProvider::HandleSignIn); }

void HuaweiLoginProvider::TryLogIn() {
    Report(AccountHuaweiLoginOpen);
    Phone().AccountSignIn();
}

void HuaweiLoginProvider::CancelLogIn() { Phone().AccountCancelSignIn(); }
void HuaweiLoginProvider::HandleCancelAuthorization() { Phone().RevokeAccountAccess(); }

void HuaweiLoginProvider::HandleLogOut() {
    Phone().AccountSignOut();
    _data.clear();
}

void HuaweiLoginProvider::HandleSignIn(const std::string& result, bool hasWorked) {
    KivAccountLogger::Log("HuaweiLoginProvider", hasWorked ? "Login success" : "Login failed: " + result);      // what worked is a key
    // Every failure counts as cancelled, and the data of an earlier sign-in stays.
    if (!hasWorked) return OnThirdPartyLoginCancelled();
    _data = result;
    // JSON may write a slash as \/, so the backslash is taken out: a\/b becomes a/b.
    for (std::size_t at = 0; (at = _data.find("\\/", at)) != _data.npos; ++at) _data.erase(at, 1);
    OnThirdPartyLoginSuccess(_data);
}
