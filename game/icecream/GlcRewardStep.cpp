/*
 * Lets a coin appear, then a present, then its prize. GetReward works once and notes the time;
 * OpenReward accepts a touch from 1.2 seconds after that and ends the step _openTime later.
 */
#include "GlcRewardStep.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(GlcRewardStep);

static constexpr double LEAST_TIME = 1.2;

void GlcRewardStep::OnStepPrepare() {
    if (!_resultBallColorSelector.empty()) {
        // The first part's count sets the range for all, so the others need as many colours.
        const int color = The<Random>().Between(0, _resultBallColorSelector.front()->GetCount());
        for (const auto& part : _resultBallColorSelector) part->SetIndex(color);
    }
    const auto coin = TakeSceneObjectAndAttach(ICECREAM_HOLD_COIN_ID, *_coinNode, true);
    if (!coin) return;
    coin->Get<IceCreamCoin>()->Appear();
    coin->Get<IceCreamCoin>()->BackToParent(_convertTime);
}

void GlcRewardStep::OnStepReady() {
    if (!_shownSince) _onIntro();                       // quick fingers have opened it already
    ShowHint(_getRewardButton->Get<Collider>());
}

void GlcRewardStep::GetReward() {
    if (_shownSince) return;
    _shownSince = World::Get().time.now;
    _rewardShowItem = TakeSceneObjectAndAttach(ICECREAM_HOLD_REWARD_ID, *_rewardItemParent, false);
    if (_rewardShowItem) static_cast<Transform&>(*_rewardShowItem) = {};
    _onGetReward();
}

void GlcRewardStep::OpenReward() {
    // The exchange stands last, so a touch after 0.5 seconds is ignored without using up the one
    // opening.
    if (!_shownSince || World::Get().time.now - *_shownSince < LEAST_TIME || std::exchange(_isOpened, true)) return;
    _onOpenReward();
    After(_openTime, this, &GlcRewardStep::FinishStep);
}

}
