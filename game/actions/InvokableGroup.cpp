#include "InvokableGroup.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(InvokableToGroup);

void InvokableGroup::KillAllCachedTweens() {
    for (const Tween& tween : std::exchange(CachedTweeens, {})) tween.Kill();
}

void InvokableToGroup::InvokeAction() {
    if (_invokable && _invokable != Ref<Invokable>(this)) _invokable->InvokeAction();
    KillAllCachedTweens();
}

}
