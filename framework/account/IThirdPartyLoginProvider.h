#pragma once
#include "KivAccountRecords.h"
#include "framework/core/base/KivBaseReflectionHelper.h"

/// Signs parents in with their account of another service. Each service has a class of its own in the list of implementers.
class IThirdPartyLoginProvider : public Tracked {
public:
    Event<const std::string&> OnThirdPartyLoginSuccess; ///< what the account's server needs to know the parent by
    Event<> OnThirdPartyLoginCancelled;

    virtual std::string LoginProviderName() const = 0;
    /// Of the last sign-in. Empty without one.
    virtual const std::string& ThirdPartyLoginProviderData() const = 0;
    virtual void Initialize() = 0;
    virtual void TryLogIn() = 0;
    virtual void CancelLogIn() = 0;
    virtual void HandleLogOut() = 0;
    /// The service forgets that it knows this app.
    virtual void HandleCancelAuthorization() = 0;
};
std::vector<Kiv::Base::Implementer<IThirdPartyLoginProvider>> ImplementersOf(IThirdPartyLoginProvider*);
