/*
 * Feeds the first touch to a Scroller in world units and moves the object by the way that comes
 * back. The Scroller keeps its own copy of the bounds, so the object and the copy stay together
 * only while this is what moves the object.
 */
#include "ColliderScroller.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Collider.h"

namespace KivCommon {

COMPONENT(ColliderScroller);

static constexpr float FASTEST = 30, SLOWING = 30;          // units a second, and lost each second

void ColliderScroller::OnStart() {
    const Box frame = _camera->Frame();
    _scroller.emplace(Box{GetWorldPosition(frame.from), GetWorldPosition(frame.to)}, Get<Collider>()->Bounds(), FASTEST, SLOWING);
}

void ColliderScroller::OnUpdate() {
    Vec2 place(0);
    if (const auto& touches = The<Fingers>().Touches(); !touches.empty()) {
        const Touch& first = touches.front();
        place = GetWorldPosition(first.position);
        if (first.phase == TouchPhase::Began) _scroller->DoTouch(place);
        else if (first.phase >= TouchPhase::Ended && _scroller->State() == Scroller::ScrollerState::Scrolling) _scroller->DoUntouch();
    }
    const Vec2 way = _scroller->DoUpdate(place, float(World::Get().time.smoothDelta));
    Object().SetWorldPosition(Object().WorldPosition() + Vec3(way, 0));
}

Vec2 ColliderScroller::GetWorldPosition(Vec2 screenPosition) const {
    // The depth is the distance along z: a camera at -10 and an object at 0 give 10.
    return Vec2(_camera->ToWorld(screenPosition, Object().WorldPosition().z - _camera->Object().WorldPosition().z));
}

}
