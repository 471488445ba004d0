#pragma once
#include "KivBaseProxyManager.h"

namespace Kiv::Base::Huawei {

/// Speaks with the phone's account service. Builds for that store bring it along; this program has none.
class IKivBaseHuaweiProxy {
public:
    virtual ~IKivBaseHuaweiProxy() = default;
    Event<bool> OnInitialized;                                          ///< whether it can be used
    Event<const std::string&, bool> OnAccountSignIn, OnAccountSignOut;  ///< result, whether it worked
    virtual void Initialize() = 0;
    virtual void AccountSignIn() = 0;
    virtual void AccountSignOut() = 0;
    virtual void AccountCancelSignIn() = 0;
    virtual void RevokeAccountAccess() = 0;
};
std::vector<Implementer<IKivBaseHuaweiProxy>> ImplementersOf(IKivBaseHuaweiProxy*);

/// Its commands do nothing until the proxy has said that it can be used.
class KivBaseHuaweiProxyManager : public KivBaseProxyManager<KivBaseHuaweiProxyManager, IKivBaseHuaweiProxy> {
public:
    KivBaseHuaweiProxyManager();
    Event<bool> OnInitialized;
    Event<const std::string&, bool> OnAccountSignIn, OnAccountSignOut;

    static bool IsInitialized() { return Instance() && Instance()->_isInitialized; }
    void AccountSignIn() { Tell(&IKivBaseHuaweiProxy::AccountSignIn); }
    void AccountSignOut() { Tell(&IKivBaseHuaweiProxy::AccountSignOut); }
    void AccountCancelSignIn() { Tell(&IKivBaseHuaweiProxy::AccountCancelSignIn); }
    void RevokeAccountAccess() { Tell(&IKivBaseHuaweiProxy::RevokeAccountAccess); }

private:
    void Tell(void (IKivBaseHuaweiProxy::*command)()) { if (proxy && IsInitialized()) (proxy.get()->*command)(); }
    void HandleOnInitialized(bool isUsable) { _isInitialized = isUsable; OnInitialized(isUsable); }
    void HandleOnAccountSignIn(const std::string& result, bool hasWorked) { OnAccountSignIn(result, hasWorked); }
    void HandleOnAccountSignOut(const std::string& result, bool hasWorked) { OnAccountSignOut(result, hasWorked); }

    bool _isInitialized = false;
};

}
