/*
 * Hands over the boxes for registered accounts and remembers in the settings how far that has
 * come. The status is stored as registered without reward before anything is given, and as granted
 * only when the message arrives that the things are in the closet. ListenToAccountRegister reads
 * it at the start and calls GrantReward again if an earlier run stopped in between.
 */
#include "RewardOnRegisterAccount.h"
#include "RewardSystem.h"
#include "engine/device/Settings.h"
#include "framework/account/KivAccount.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/data/DefaultRewardsHelper.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Data::GameRewardPointType, Data::GameRewardType;

void RewardOnRegisterAccount::Store(AccountStatus status) {
    The<Settings>().Set(ACCOUNT_KEY, std::int64_t(status));
    // Saved at once, since the next run decides by this value whether the present is still due.
    The<Settings>().Save();
}

void RewardOnRegisterAccount::GrantReward() {
    Store(AccountStatus::RegisteredWithoutReward);
    AccountRewardPending() = !DefaultRewardsHelper::HasSet();
    // While the default rewards are not set, the present stays pending and the stored status lets
    // a later call try again.
    if (AccountRewardPending() || !RewardSystem::GenerateRewardBox(GameRewardPointType::RegisteredAccount)) return;

    RewardSystem::SetLastRewardList(GameRewardPointType::RegisteredAccount);
    // GenerateRewardBox has picked a single box, but the present is the whole list, so each box
    // that is not yet owned is claimed in turn.
    for (RewardSystem::Box& box : RewardSystem::LastRewardsGroup()->Rewards) {
        if (RewardSystem::IsOwned(box)) continue;
        // ClaimLastRewardBox takes no box as argument; it works on the current one.
        RewardSystem::lastRewardBox() = &box;
        RewardSystem::ClaimLastRewardBox(GameRewardType::Unlockable);
        if (!RewardSystem::IsOwned(box)) Log::Error("The reward " + std::to_string(box.ContentID) + " for registered accounts does not exist");
    }
    // Leaves no box of the present behind as the current one, which the next game would otherwise
    // find.
    RewardSystem::lastRewardBox() = nullptr;

    MessageCenter& messages = MessageCenter::Instance();
    messages.TriggerEvent(MessageID::Common_PausePopUp);
    // Pop-ups stay paused until this message comes; OnPutInCloset resumes them and stops
    // listening.
    messages.AddUniqueEventListener(MessageID::House_PutInClosetFinishes, &The<RewardOnRegisterAccount>(), &RewardOnRegisterAccount::OnPutInCloset);
}

void RewardOnRegisterAccount::OnPutInCloset() {
    MessageCenter& messages = MessageCenter::Instance();
    messages.TriggerEvent(MessageID::Common_ResumePopUp);
    messages.RemoveEventListener(MessageID::House_PutInClosetFinishes, this, &RewardOnRegisterAccount::OnPutInCloset);
    Store(AccountStatus::RegistrationRewardGranted);
}

void RewardOnRegisterAccount::ListenToAccountRegister() {
    if (const auto account = KivAccount::Instance()) {
        auto& own = The<RewardOnRegisterAccount>();
        // Removed before it is added, so that repeated calls leave one subscription and one
        // registration grants once.
        account->OnAccountRegistered.Remove(&own, &RewardOnRegisterAccount::OnAccountRegistered);
        account->OnAccountRegistered.Add(&own, &RewardOnRegisterAccount::OnAccountRegistered);
    }
    if (The<Settings>().Number(ACCOUNT_KEY) == std::int64_t(AccountStatus::RegisteredWithoutReward)) GrantReward();
}

}
