/*
 * Turns the touches on a book into StartFlip, Fliping and EndFlip. InitializeInput comes first, as
 * it makes the receiver that the listeners need. Begin then takes up one finger, if it lands on
 * the book, on something below it or on a caption, and keeps its id; Move and End ignore other
 * fingers until that one lifts.
 */
#include "BookGestureController.h"
#include "Caption.h"
#include "common/input/KivRaycaster.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "engine/physics/Shapes.h"

namespace KivoWorld::Books {

COMPONENT(BookGestureController);

static constexpr Vec2 CORNER{5.1f, -2.7f};              // the right one
static constexpr float CORNER_SIZE = 0.8f;              // larger than it is drawn, and as far as a small finger slips
static constexpr double TURNS = 0.9;                    // seconds

bool BookGestureController::IsCornerTap(const KivTouch& touch) {
    const auto place = [](Vec2 pixels) { return Vec2(Camera::Main()->ToWorld(pixels, 0)); };
    const Vec2 begin = place(touch.startPosition), end = place(touch.touchPosition);
    // The absolute value folds the left corner onto the right one: a touch at (-5.1, -2.7) is
    // compared as (5.1, -2.7). The end only has to be near the beginning.
    return distance(begin, end) < CORNER_SIZE && distance(Vec2(std::abs(begin.x), begin.y), CORNER) < CORNER_SIZE;
}

void BookGestureController::InitializeInput() {
    Object().GetOrAdd<BoxCollider>()->SetSize({20, 10});
    _kivRaycastReceiver = Object().GetOrAdd<KivRaycastReceiver>();
    AddListener();
}

void BookGestureController::AddListener() {
    const auto input = KivInput::Instance();
    input->OnTouchDown.Add(this, &BookGestureController::Begin);
    input->OnTouching.Add(this, &BookGestureController::Move);
    input->OnTouchUp.Add(this, &BookGestureController::End);
    _kivRaycastReceiver->OnRelease.Add(this, &BookGestureController::Release);     // comes before it hears of a tap
}

void BookGestureController::RemoveListener() {
    // OnDestroy may come before InitializeInput or when the input is gone, hence the check here
    // and on the receiver.
    if (const auto input = KivInput::Instance()) {
        input->OnTouchDown.Remove(this, &BookGestureController::Begin);
        input->OnTouching.Remove(this, &BookGestureController::Move);
        input->OnTouchUp.Remove(this, &BookGestureController::End);
    }
    if (_kivRaycastReceiver) _kivRaycastReceiver->OnRelease.Remove(this, &BookGestureController::Release);
}

void BookGestureController::Begin(KivTouch& touch) {
    // After a corner tap that ended at 10.0, further landings on a corner are ignored until 10.9;
    // drags that begin elsewhere still count.
    if (World::Get().time.now < _lies && IsCornerTap(touch)) return;
    if (_touchingId != FreeId || !KivRaycaster::ProcessTouchDown(touch)) return;
    const auto hit = touch.raycastReceiver;
    if (!hit || (hit != _kivRaycastReceiver && !hit->Object().IsBelow(Object()) && !hit->Object().GetAbove<Caption>())) return;
    _touchingId = touch.fingerId;
    StartFlip(touch.touchPosition.x);
}

void BookGestureController::Move(KivTouch& touch) {
    if (touch.fingerId == _touchingId) Fliping(touch.touchPosition.x);
}

void BookGestureController::End(KivTouch& touch) {
    if (touch.fingerId != _touchingId) return;
    // Freed before EndFlip fires. Both OnTouchUp and OnRelease lead here, and the second of them
    // must find no finger to end.
    _touchingId = FreeId;
    const bool isTap = IsCornerTap(touch);
    if (isTap) _lies = World::Get().time.now + TURNS;
    // A tap is reported as ending on the mirrored side: on a stage 1000 wide, a tap at 950 ends at
    // 50, far enough for BookHandler to turn the page.
    EndFlip(isTap ? The<Stage>().size.x - touch.touchPosition.x : touch.touchPosition.x);
}

}
