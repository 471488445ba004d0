/*
 * Walks frogs along at a steady pace, by even chance straight to the end or with a stop on the
 * way. Walking and idling are switched together, so that one stops before the other plays. Each
 * frog holds one move at a time, and a group sends its frogs off in turn.
 */
#include "Frogs.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/playables/blocks/TweenerHelper.h"

namespace KivoWorld::Playables::CategoryGames::DumplingDash {

COMPONENT(FrogMoveAnimation);
COMPONENT(FrogGroup);

void FrogMoveAnimation::PlayRandomMoveSequence() {
    if (The<Random>().Chance(0.5f)) MoveDirectly();
    else Start(MoveWithStop());
}

float FrogMoveAnimation::TimeTo(const SceneObject& point) const {
    return TweenerHelper::GetTimeByDistance(Object().WorldPosition(), point.WorldPosition(), Speed);
}

void FrogMoveAnimation::MoveDirectly() {
    StateMove();
    MoveTween(*_endPosition, TimeTo(*_endPosition));
}

Routine FrogMoveAnimation::MoveWithStop() {
    // This time serves for both halves of the way, so the pace stays the same only if the middle
    // position lies halfway.
    const float time = TimeTo(*_middlePosition);
    StateMove();
    MoveTween(*_middlePosition, time);
    AWAIT(Seconds(time));
    StateIdle();
    AWAIT(Seconds(IdleTime));
    StateMove();
    MoveTween(*_endPosition, time);
    AWAIT(Seconds(time));
    StateIdle();
}

void FrogMoveAnimation::StateIdle() {
    _walk->Stop();
    _idle->Play();
}

void FrogMoveAnimation::StateMove() {
    _idle->Stop();
    _walk->Play();
}

void FrogMoveAnimation::MoveTween(const SceneObject& target, float time) {
    TryKillMoveTween();
    const Vec3 here = Object().WorldPosition();
    // Only x is taken from the target; the frog keeps its own height and depth.
    _moveTween = MoveTo(Object(), Vec3(target.WorldPosition().x, here.y, here.z), time).Ease(Ease::Linear);
}

void FrogMoveAnimation::OnDisable() {
    TryKillMoveTween();
    _idle->Stop();
    _walk->Stop();
    // Otherwise a frog waiting in MoveWithStop would go on and play its animators again.
    StopRoutines();
}

Routine FrogGroup::SendAll() {
    // Goes through a copy, since the routine sleeps between frogs and a change to the list
    // meanwhile would upset the loop. The delays add up: with 1 and 2 the frogs start after 1 and
    // 3 seconds.
    for (const FrogData& frog : std::vector(_frogEntries)) {
        AWAIT(Seconds(frog.Delay));
        frog.Frog->PlayRandomMoveSequence();
    }
}

}
