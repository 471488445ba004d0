#pragma once
#include "engine/core/World.h"

namespace KivoWorld::House {

/// A present for parents who register an account: all that lies in the boxes of that name.
class RewardOnRegisterAccount : public Tracked {
public:
    static constexpr char ACCOUNT_KEY[] = "AccountRegistrationKey";
    enum class AccountStatus { NotRegistered = 0, RegisteredWithoutReward = 1, RegistrationRewardGranted = 2 };     ///< as it is stored

    /// The present waits until the characters have what is theirs from the start; the menu sees to both.
    static bool& AccountRewardPending() { return The<RewardOnRegisterAccount>()._accountRewardPending; }
    static void GrantReward();
    /// From now on each new account brings it; at once, if an earlier run could not hand it over. The framework has to be there.
    static void ListenToAccountRegister();

private:
    static void Store(AccountStatus status);
    void OnPutInCloset();
    void OnAccountRegistered() { GrantReward(); }

    bool _accountRewardPending = false;
};

}
