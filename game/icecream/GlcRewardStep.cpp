#include "GlcRewardStep.h"
#include "Glacimo.h"
#include "Rewards.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/TweenerHelper.h"

namespace KivoWorld::IceCream {

COMPONENT(GlcRewardStep);

static constexpr float OPEN_TIME = 0.35f, SHOW_TIME = 0.7f, LOOK_TIME = 3, BOUNCE = 1.08f, BOUNCE_TIME = 0.5f;
static constexpr int BOUNCES = 100;

void GlcRewardStep::OnStepReady() {
    const auto config = Glacimo::Configuration();
    const auto locked = config->GetAllLocked();
    if (locked.empty()) return FinishStep();
    const auto reward = Core::Helpers::Extensions::ListExtensions::RandomEntry(locked);
    GlcRewardSaveData::Instance().AddReward(reward);
    config->ResetAllUnlockedList();
    const auto entry = config->EntriesOf(reward.RewardType)[std::size_t(reward.ConfigIndex)];
    if (entry->ShownItem) entry->ShownItem->Instantiate(&*_rewardItemParent);
    Playables::TweenerHelper::BounceItem(*_present, BOUNCE, BOUNCES, BOUNCE_TIME);
}

void GlcRewardStep::OpenReward() {
    if (std::exchange(_isOpen, true)) return;
    KillTweens(*_present);
    MoveTo(*_lid, _lidNode->WorldPosition(), OPEN_TIME).Ease(Ease::OutQuad);
    TurnTo(*_lid, _lidNode->rotation, OPEN_TIME);
    MoveTo(*_rewardItemParent, _rewardNode->WorldPosition(), SHOW_TIME).Ease(Ease::OutBack);
    OnOpenRewardEvent();
    After(LOOK_TIME, this, &GlcRewardStep::FinishStep);
}

}
