/*
 * Starts and stops whichever players are set, each tested by itself, so one, several or none will
 * do; stopping leaves the state machine alone.
 */
#include "InvokableAnimation.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

COMPONENT(InvokableAnimation);

void InvokableAnimation::InvokeAction() {
    if (_animator) _animator->Replay();
    if (_animation) _animation->Play(_clipName);
    if (_singleSequence) _singleSequence->Play();
}

void InvokableAnimation::StopAnimation() {
    if (_animation) _animation->Stop();
    if (_singleSequence) _singleSequence->Stop();
}

}
