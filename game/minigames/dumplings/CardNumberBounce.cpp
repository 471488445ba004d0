/*
 * Bounces the number after a second's wait, with a scale of 1.4; a new call first ends the bounce
 * still held.
 */
#include "CardNumberBounce.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/TweenerHelper.h"

namespace KivoWorld::Playables::CategoryGames::DumplingDash {

COMPONENT(CardNumberBounce);

static constexpr float DELAY = 1, EACH_WAY = 0.15f;             // seconds

void CardNumberBounce::InvokeAction() {
    TryKillSequence();
    _bounce = TweenerHelper::BounceItem(*_transform, BounceScale, _iterations, EACH_WAY).Delay(DELAY);
}

}
