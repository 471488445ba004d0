#pragma once
#include "IThirdPartyLoginProvider.h"

/// Signs in with the account of another service, on builds for phones that have one.
class KivAccountThirdPartyLoginManager : public Tracked {
public:
    static constexpr double LOGIN_TIME_OUT = 5;         ///< seconds of play, which stands still while the service's page covers the game; what comes later no longer counts
    using Name = const std::string&;

    Event<> OnLogInSuccess, OnLogInFailed;
    std::string SelectedThirdPartyLoginProvider;        ///< that a parent has chosen on the first page

    /// Those that this build and this phone have.
    std::vector<std::string> SupportedThirdPartyLoginProviders();
    /// Fails at once where it can't be done.
    void TryLogInWithProvider(Name provider);
    /// Nobody waits for it any more.
    void Cancel();
    /// What the account's server needs to know the parent by. Empty without a sign-in.
    std::string GetThirdPartyLoginDataJSON(Name provider);
    void HandleLogOutWithProvider(Name provider);
    /// The service forgets that it knows this app.
    void HandleCancelAuthorizationWithProvider(Name provider);

private:
    /// Null for one that is not supported.
    std::shared_ptr<IThirdPartyLoginProvider> Provider(Name name);
    void HandleSuccess(const std::string&);
    void HandleCancelled();
    void HandleTimeOut();

    std::vector<std::shared_ptr<IThirdPartyLoginProvider>> _loginProviders;
    std::shared_ptr<IThirdPartyLoginProvider> _current; // while a parent signs in with it
    Delay _timeOut;
};
