/*
 * Restarts an animation found below an object, and raises an event at a random time after its
 * component is enabled.
 */
#include "ChildAnimation.h"
#include "engine/core/Delay.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

COMPONENT(InvokableChildAnimation);
COMPONENT(RandomDelayedEvent);

void InvokableChildAnimation::InvokeAction() {
    // Kept once found; until then each call looks again.
    if (!_svgAnimation) _svgAnimation = _root->GetBelow<SingleSequenceAnimator>();
    if (!_svgAnimation) return;
    _svgAnimation->Stop();
    _svgAnimation->Play();
}

void RandomDelayedEvent::OnEnable() {
    After(The<Random>().Between(_fromRange, _toRange), Ref<Component>(this), [this] { _onAnimationTrigger(); });
}

}
