/*
 * Carries a thing along a way that repeats without end, until the child takes it. SetRandomMove
 * loads the thing, subscribes to its events and starts the walk. Dragging pauses walk and
 * animation, and a return resumes both. ChangeWay moves the way itself, and RunAway replaces it
 * with a last walk to the right.
 */
#include "TrashSortingMoveCatcher.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

COMPONENT(TrashSortingMoveCatcher);

static constexpr float FAR_AWAY = 20;               // units to the right: out of every window

void TrashSortingMoveCatcher::SetRandomMove(const Vec3& targetLocalPosition, float speed, const Curve& curve, TrashSortingTrash& trash) {
    trash.Draggable()->HangOn(*_sortingNode);
    // The lower edge of the thing, measured in the node. Taking it off puts the thing's foot on
    // the node: at height 0.2 with its foot at -0.3 it is set to 0.5, and the foot comes to 0.
    const float foot = (_sortingNode->FromWorld() * Vec2(trash.CacheCollider()->Bounds().from)).y;
    trash.Object().position = {0, trash.Object().position.y - foot, 0};
    trash.Sortable().SetSortingOrder(0);
    trash.Sortable().RefreshSortingOrder();
    trash.OnDragStartEvent.Add(this, &TrashSortingMoveCatcher::HandleTrashBeenDrag);
    trash.OnReturnedToOriginEvent.Add(this, &TrashSortingMoveCatcher::HandleTrashReturnedToOrigin);
    trash.OnBeenAttachedEvent.Add(this, &TrashSortingMoveCatcher::HandleTrashBeenAttached);

    std::tie(_from, _to, _speed, _curve) = std::tuple(Vec3(Object().position), targetLocalPosition, speed, curve);
    Walk();
    StartMoveAnimation();
}

void TrashSortingMoveCatcher::Walk() {
    _movingTweener.Kill();
    // The time follows from the way: 10 units at speed 2 take 5 seconds. The lower limit of 0.1
    // keeps a speed of 0 from dividing by zero.
    _movingTweener = To<Vec2>(Object(), Vec2(_from), Vec2(_to), distance(_from, _to) / std::max(0.1f, _speed), [this](Vec2 place) {
        // Only x and y are moved; the depth stays as it is.
        Object().position = Vec3(place, Object().position.z);
    }).Ease(_curve).Loop(Tween::ENDLESS);
}

void TrashSortingMoveCatcher::ChangeWay(const std::function<Vec3(const Vec3& place)>& moved) {
    if (!_movingTweener.Running()) return;
    // The walk begins again at the moved start and not at the point it had reached.
    Object().position = _from = moved(_from);
    _to = moved(_to);
    Walk();
    if (!_walkAnimator->IsPlaying()) _movingTweener.Pause();        // it waits for its load
}

void TrashSortingMoveCatcher::Show(bool isWalking) {
    (isWalking ? _idleAnimator : _walkAnimator)->Stop();
    (isWalking ? _walkAnimator : _idleAnimator)->Play();
}

void TrashSortingMoveCatcher::OnUpdate() {
    const float step = Object().position.x - std::exchange(_last, Object().position.x);
    // Standing still says nothing about the direction, so the skin keeps the last one.
    if (step == 0) return;
    SceneObject& skin = _walkAnimator->SvgRenderer()->Object();
    skin.scale.x = std::copysign(skin.scale.x, step);
    // Mirrored, a back at x 0.4 would land at -0.4; the shift of 0.8 brings it to 0.4 again, where
    // the load is.
    skin.position.x = step < 0 ? 2 * Back().x : 0;  // it turns round under its load
}

void TrashSortingMoveCatcher::HandleTrashBeenDrag(TrashSortingTrash&) {
    // Paused and not killed, so that the walk can go on from here if the thing comes back.
    _movingTweener.Pause();
    StopMoveAnimation();
}

void TrashSortingMoveCatcher::HandleTrashReturnedToOrigin(TrashSortingTrash&) {
    _movingTweener.Resume();
    StartMoveAnimation();
}

void TrashSortingMoveCatcher::RunAway() {
    _movingTweener.Kill();
    // The remaining way divided by the speed, with linear easing, gives the same pace from any
    // start: from x 5 there are 15 units to go.
    To(Object(), Object().position.x, FAR_AWAY, (FAR_AWAY - Object().position.x) / RUNAWAT_SPEED).Ease(Ease::Linear);      // no turned window calls it back
    StartMoveAnimation();
    InvokeExtensions::InvokeArray(_onRunAway);
}

}
