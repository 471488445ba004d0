/*
 * Stops the tweens a group has cached, and lets a group pass its firing on to a plain action.
 */
#include "InvokableGroup.h"
#include "ColorReceiver.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

BASE(InvokableGroup);
BASE(Invokable);
BASE(ColorReceiver);
COMPONENT(InvokableToGroup);

void InvokableGroup::KillAllCachedTweens() {
    // The member is already empty when the first Kill runs, so nothing that follows from it can
    // disturb the loop.
    for (const Tween& tween : std::exchange(CachedTweeens, {})) tween.Kill();
}

void InvokableToGroup::InvokeAction() {
    // A group that names itself would call itself without end.
    if (_invokable && _invokable != Ref<Invokable>(this)) _invokable->InvokeAction();
    KillAllCachedTweens();
}

}
