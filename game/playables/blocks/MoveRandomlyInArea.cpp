/*
 * Moves its object to random points around a remembered centre, with a random pause between moves.
 * A request starts one routine, which waits, takes the centre and then launches a tween per round.
 * The centre is also taken anew when the level resets, and the level's end stops both routine and
 * tween.
 */
#include "MoveRandomlyInArea.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables {

COMPONENT(MoveRandomlyInArea);

void MoveRandomlyInArea::OnEnable() {
    const auto controller = MinigameController::Instance();
    if (!controller) return;
    controller->OnResetLevelAction.Add(this, &MoveRandomlyInArea::CachePosition);
    controller->OnEndLevelAction.Add(this, &MoveRandomlyInArea::OnEndLevelAction);
}

void MoveRandomlyInArea::OnDisable() {
    TryKillTween();
    const auto controller = MinigameController::Instance();
    if (!controller) return;
    controller->OnResetLevelAction.Remove(this, &MoveRandomlyInArea::CachePosition);
    controller->OnEndLevelAction.Remove(this, &MoveRandomlyInArea::OnEndLevelAction);
}

void MoveRandomlyInArea::InvokeAction() {
    KillAllCachedTweens();
    // Needed after StopMovement, which disables the component: the loop in Roam runs only while it
    // is enabled.
    SetEnabled(true);
    _roaming.Stop();                                // one that was asked twice would jerk about
    _roaming = Start(Roam());
}

Routine MoveRandomlyInArea::Roam() {
    AWAIT(Seconds(_initialDelay));
    CachePosition();
    while (IsEnabled()) {
        MoveOnce();
        // The wait counts from the start of the move, not from its end, so a wait shorter than the
        // move time cuts that move short.
        AWAIT(Seconds(The<Random>().Between(_minWaitTime, _maxWaitTime)));
    }
}

void MoveRandomlyInArea::MoveOnce() {
    TryKillTween();
    // With a centre of 5 and a range of 2, the result lies between 3 and 7. Points are drawn
    // around the centre and not the present place, so the object can't drift away.
    const auto near = [&](float middle) { return The<Random>().Between(middle - _maxRange, middle + _maxRange); };
    const float x = near(_cachedPosition.x), y = near(_cachedPosition.y);
    if (_child) _child->SetWorldRotation(ToQuat({0, x < Object().WorldPosition().x ? 0.0f : -180.0f, 0}));
    _moveTween = MoveTo(Object(), {x, y, _cachedPosition.z}, _moveTime).Ease(_easeType);
}

void MoveRandomlyInArea::CachePosition() { _cachedPosition = _useLocalPosition ? Object().position : Object().WorldPosition(); }

void MoveRandomlyInArea::StopMovement() {
    TryKillTween();
    SetEnabled(false);
    StopRoutines();
}

// Unlike StopMovement, this leaves the component enabled.
void MoveRandomlyInArea::OnEndLevelAction() {
    TryKillTween();
    StopRoutines();
}

}
