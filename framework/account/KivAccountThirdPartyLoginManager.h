#pragma once
#include "engine/core/World.h"

/// Signs in with the account of another service: that of Huawei's phones, on builds for them.
class KivAccountThirdPartyLoginManager : public Tracked {
public:
    static constexpr char Huawei[] = "Huawei";
    static constexpr double LOGIN_TIME_OUT = 5;         ///< seconds of play, which stands still while the service's page covers the game; what comes later no longer counts

    Event<> OnLogInSuccess, OnLogInFailed;
    std::string SelectedThirdPartyLoginProvider;        ///< that a parent has chosen on the first page

    bool IsSupported(const std::string& provider) const;
    /// Fails at once where it can't be done.
    void TryLogInWithProvider(const std::string& provider);
    /// Nobody waits for it any more.
    void Cancel();
    /// What the account's server needs to know the parent by. Empty without a sign-in.
    std::string GetThirdPartyLoginDataJSON(const std::string& provider) const { return provider == Huawei ? _result : ""; }
    void HandleLogOutWithProvider(const std::string& provider);
    /// The service forgets that it knows this app.
    void HandleCancelAuthorizationWithProvider(const std::string& provider);

private:
    void HandleSignIn(const std::string& result, bool hasWorked);
    void HandleTimeOut();

    std::string _result;
    Delay _timeOut;
    bool _isSigningIn = false, _isListening = false;
};
