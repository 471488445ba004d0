#include "KivAccountThirdPartyLoginManager.h"
#include "KivAccountAnalyticEvents.h"
#include "KivAccountLogger.h"
#include "framework/core/base/KivBaseRuntimePlatformHelper.h"
#include "framework/core/modules/KivBaseHuaweiProxyManager.h"

using Kiv::Base::Huawei::KivBaseHuaweiProxyManager;

static constexpr char LOGIN_MANAGER[] = "KivAccountThirdPartyLoginManager";

bool KivAccountThirdPartyLoginManager::IsSupported(const std::string& provider) const {
    return provider == Huawei && KivBaseHuaweiProxyManager::IsInitialized() &&
           std::dynamic_pointer_cast<Kiv::Base::Runtime::Platforms::Huawei>(Kiv::Base::Runtime::KivBaseRuntimePlatformHelper::GetTargetPlatform());
}

void KivAccountThirdPartyLoginManager::TryLogInWithProvider(const std::string& provider) {
    if (!IsSupported(provider)) return OnLogInFailed();
    const auto phone = KivBaseHuaweiProxyManager::Instance();
    if (!std::exchange(_isListening, true)) phone->OnAccountSignIn.Add(this, &KivAccountThirdPartyLoginManager::HandleSignIn);
    _isSigningIn = true;
    _timeOut.Cancel();
    _timeOut = After(LOGIN_TIME_OUT, [self = Ref(*this)] { if (self) self->HandleTimeOut(); });
    KivAccountAnalyticEvents::Report("Account_HuaweiLogin_Open");
    phone->AccountSignIn();
}

void KivAccountThirdPartyLoginManager::HandleSignIn(const std::string& result, bool hasWorked) {
    if (!std::exchange(_isSigningIn, false)) return;
    _timeOut.Cancel();
    KivAccountLogger::Log(LOGIN_MANAGER, hasWorked ? "Login success" : "Login failed");
    if (!hasWorked) return OnLogInFailed();
    _result = result;
    for (std::size_t at; (at = _result.find("\\/")) != _result.npos;) _result.erase(at, 1);
    OnLogInSuccess();
}

void KivAccountThirdPartyLoginManager::Cancel() {
    if (std::exchange(_isSigningIn, false)) KivBaseHuaweiProxyManager::Instance()->AccountCancelSignIn();
}

void KivAccountThirdPartyLoginManager::HandleTimeOut() {
    if (!_isSigningIn) return;
    KivAccountLogger::Log(LOGIN_MANAGER, "OnLoginTimeOut");
    Cancel();
    OnLogInFailed();
}

void KivAccountThirdPartyLoginManager::HandleLogOutWithProvider(const std::string& provider) {
    if (!IsSupported(provider)) return;
    KivBaseHuaweiProxyManager::Instance()->AccountSignOut();
    _result.clear();
}

void KivAccountThirdPartyLoginManager::HandleCancelAuthorizationWithProvider(const std::string& provider) {
    if (IsSupported(provider)) KivBaseHuaweiProxyManager::Instance()->RevokeAccountAccess();
}
