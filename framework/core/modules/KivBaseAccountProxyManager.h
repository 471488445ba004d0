/*
 * Puts a manager between the rest of the program and an account module that may be missing. Its
 * calls go to the proxy if there is one; otherwise questions get false, an empty text or no value,
 * and commands do nothing. Callers therefore need no check of their own. The landing page event
 * exists on both sides, and the manager's handler raises the manager's own, so a listener can stay
 * with the manager.
 */
#pragma once
#include "KivBaseProxyManager.h"

namespace Kiv::Base::Account {

/// What the account module offers to the game and to other modules. An access point says from where the account is opened.
class IKivBaseAccountProxy {
public:
    virtual ~IKivBaseAccountProxy() = default;
    Event<> OnAccountLandingPageShown;
    virtual bool HasInitialUserData() const = 0;
    virtual void Initialize() = 0;
    virtual bool IsUserLoggedIn() const = 0;
    virtual bool IsAccountEnabled() const = 0;
    virtual std::string GetAccountUserID() const = 0;
    virtual void RefreshAccountData() = 0;
    virtual void OpenAccountModule(const std::string& accessPoint) = 0;
    virtual void OpenAccountModuleWithoutParentsLock(const std::string& accessPoint) = 0;
    virtual void PlayLoginGuidance(bool isLocalized, int specificLanguage) = 0;
    virtual void LogOutUser() = 0;
    virtual std::string GetAccountToken() const = 0;
};
std::vector<Implementer<IKivBaseAccountProxy>> ImplementersOf(IKivBaseAccountProxy*);

/// The account, if the program has one.
class KivBaseAccountProxyManager : public KivBaseProxyManager<KivBaseAccountProxyManager, IKivBaseAccountProxy> {
public:
    KivBaseAccountProxyManager();
    Event<> OnAccountLandingPageShown;

    bool HasInitialUserData() const { return proxy && proxy->HasInitialUserData(); }
    // False stands for logged out as well as for no account module.
    bool IsUserLoggedIn() const { return proxy && proxy->IsUserLoggedIn(); }
    bool IsAccountEnabled() const { return proxy && proxy->IsAccountEnabled(); }
    /// Nothing without an account module.
    std::optional<std::string> GetAccountUserID() const { return proxy ? std::optional(proxy->GetAccountUserID()) : std::nullopt; }
    // Empty without a module, so unlike with GetAccountUserID a caller cannot tell that case from
    // a module that returns an empty token.
    std::string GetAccountToken() const { return proxy ? proxy->GetAccountToken() : ""; }
    // Nothing tells the caller that no module was there to open.
    void OpenAccountModule(const std::string& accessPoint) { if (proxy) proxy->OpenAccountModule(accessPoint); }
    void OpenAccountModuleWithoutParentsLock(const std::string& accessPoint) { if (proxy) proxy->OpenAccountModuleWithoutParentsLock(accessPoint); }
    void PlayLoginGuidance(bool isLocalized, int specificLanguage) { if (proxy) proxy->PlayLoginGuidance(isLocalized, specificLanguage); }
    void LogOutUser() { if (proxy) proxy->LogOutUser(); }
    void RefreshAccountData() { if (proxy) proxy->RefreshAccountData(); }

private:
    void HandleOnAccountLandingPageShown() { OnAccountLandingPageShown(); }
};

}
