/*
 * Runs one sign-in with another service at a time and reports it as a single success or failure.
 * The providers are made on first need and kept; _current marks the one that a parent is signing
 * in with. Success, cancellation and time-out race for it: whichever comes first empties _current,
 * and later answers find null and are dropped.
 */
#include "KivAccountThirdPartyLoginManager.h"
#include "KivAccountLogger.h"
#include "framework/core/base/KivBaseRuntimePlatformHelper.h"
#include "framework/core/modules/KivBaseHuaweiProxyManager.h"

static constexpr char LOGIN_MANAGER[] = "KivAccountThirdPartyLoginManager";

/// The names of the services that come with this build's phones. A phone may say later that its service can be used.
static std::vector<std::string> ServicesOfThisBuild() {
    using namespace Kiv::Base;
    const bool isHuawei = Huawei::KivBaseHuaweiProxyManager::IsInitialized() &&
                          std::dynamic_pointer_cast<Runtime::Platforms::Huawei>(Runtime::KivBaseRuntimePlatformHelper::GetTargetPlatform());
    return isHuawei ? std::vector<std::string>{KivAccountThirdPartyLoginProviders::Huawei} : std::vector<std::string>();
}

std::vector<std::string> KivAccountThirdPartyLoginManager::SupportedThirdPartyLoginProviders() {
    const auto names = ServicesOfThisBuild();
    // Made once, at the first call that finds a supported name; while names is empty, a later call
    // tries again.
    if (_loginProviders.empty() && !names.empty())
        for (const auto& provider : Kiv::Base::KivBaseReflectionHelper::CreateInstance<IThirdPartyLoginProvider>()) {
            if (std::ranges::find(names, provider->LoginProviderName()) == names.end()) continue;
            KivAccountLogger::Log(LOGIN_MANAGER, "Enabling third party login provider: " + provider->LoginProviderName());
            provider->OnThirdPartyLoginSuccess.Add(this, &KivAccountThirdPartyLoginManager::HandleSuccess);
            provider->OnThirdPartyLoginCancelled.Add(this, &KivAccountThirdPartyLoginManager::HandleCancelled);
            provider->Initialize();
            _loginProviders.push_back(provider);
        }
    std::vector<std::string> supported;
    for (const auto& provider : _loginProviders) supported.push_back(provider->LoginProviderName());
    return supported;
}

std::shared_ptr<IThirdPartyLoginProvider> KivAccountThirdPartyLoginManager::Provider(Name name) {
    // Makes the providers if need be, so callers needn't ask for the list first.
    SupportedThirdPartyLoginProviders();
    const auto found = std::ranges::find(_loginProviders, name, &IThirdPartyLoginProvider::LoginProviderName);
    return found == _loginProviders.end() ? nullptr : *found;
}

void KivAccountThirdPartyLoginManager::TryLogInWithProvider(Name provider) {
    _current = Provider(provider);
    // A new attempt must not inherit the last one's timer, which Cancel leaves running.
    _timeOut.Cancel();
    if (!_current) return OnLogInFailed();
    // Armed before TryLogIn, so an answer given within that call already finds the timer to stop.
    // self is tested because the manager may be gone when the time is up.
    _timeOut = After(LOGIN_TIME_OUT, [self = Ref(*this)] { if (self) self->HandleTimeOut(); });
    _current->TryLogIn();
}

void KivAccountThirdPartyLoginManager::HandleSuccess(const std::string&) {
    if (!std::exchange(_current, nullptr)) return;
    _timeOut.Cancel();
    OnLogInSuccess();
}

void KivAccountThirdPartyLoginManager::HandleCancelled() {
    if (!std::exchange(_current, nullptr)) return;
    _timeOut.Cancel();
    OnLogInFailed();
}

void KivAccountThirdPartyLoginManager::Cancel() {
    // _current is emptied before CancelLogIn, so if the provider answers that with its cancelled
    // event, HandleCancelled ignores it and OnLogInFailed isn't raised.
    if (const auto provider = std::exchange(_current, nullptr)) provider->CancelLogIn();
}

void KivAccountThirdPartyLoginManager::HandleTimeOut() {
    if (!_current) return;
    KivAccountLogger::Log(LOGIN_MANAGER, "OnLoginTimeOut");
    Cancel();
    // Cancel raises no event of its own, so the failure is told here.
    OnLogInFailed();
}

std::string KivAccountThirdPartyLoginManager::GetThirdPartyLoginDataJSON(Name provider) {
    const auto known = Provider(provider);
    return known ? known->ThirdPartyLoginProviderData() : "";
}

void KivAccountThirdPartyLoginManager::HandleLogOutWithProvider(Name provider) {
    if (const auto known = Provider(provider)) known->HandleLogOut();
}

void KivAccountThirdPartyLoginManager::HandleCancelAuthorizationWithProvider(Name provider) {
    if (const auto known = Provider(provider)) known->HandleCancelAuthorization();
}
