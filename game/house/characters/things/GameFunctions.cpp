/*
 * Offers the scene's events plain calls for switching touches and for talking about a gift. The
 * last reward box goes through GetRewardDialogue, and what that finds is asked for as a dialogue.
 */
#include "GameFunctions.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "game/house/characters/dialogue/Broadcasters.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"
#include "game/shell/databases/UnlockableDatabase.h"

namespace KivoWorld::House {

using Database::Resource;
COMPONENT(GameFunctions);

void GameFunctions::DisableKivInput() {
    Log::Info("DisableKivInput");
    // The component names itself as the one who disables, and EnableKivInput passes the same one.
    KivInput::Instance()->DisableInput(Ref<Tracked>(*this));
}

void GameFunctions::EnableKivInput() {
    Log::Info("EnableKivInput");
    KivInput::Instance()->EnableInput(Ref<Tracked>(*this));
}

void GameFunctions::TalkAboutGift() {
    const auto* box = RewardSystem::lastRewardBox();
    // No box gives -1, just like a box without a dialogue, and then nobody is asked to talk.
    if (const int dialogue = box ? GetRewardDialogue(*box) : -1; dialogue != -1) Dialogue::AskForDialogue(dialogue);
}

int GameFunctions::GetRewardDialogue(const Database::Base::GameRewardEntry& reward) {
    if (reward.Type == Data::GameRewardType::Unlockable) {
        const auto* item = Resource::UnlockableDatabase()->FindByID(reward.ContentID);
        return item ? item->GiftDialogueID : -1;
    }
    const auto found = Resource::RewardDatabase()->FindByID(reward.ContentID);
    if (reward.Type != Data::GameRewardType::ActorReward || (!found.Hat && !found.Clothes)) return -1;
    // A hat goes before clothes. Its own dialogue wins over the default: 7 stays 7, but -1 with a
    // default of 12 gives 12.
    const int own = found.Hat ? found.Hat->GiftDialogueID : found.Clothes->GiftDialogueID;
    return own != -1 ? own : found.DefaultGiftDialogueID;
}

}
