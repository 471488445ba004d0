/*
 * Rolls the container sideways after a finger. The drag's start hands the touch to a Scroller;
 * each update then feeds it the finger's x and adds the step it answers to the container's
 * position.
 */
#include "UIScrollView.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivCommon {

COMPONENT(UIScrollView);

static constexpr float FASTEST_SWIPE = 2000, SWIPE_SLOWING = 300;     // pixels a second, and lost each second

void UIScrollView::OnStart() {
    Stage::Measure(*_viewport);
    // The speeds are set in pixels but the Scroller reckons in the window's units: at 0.5 units to
    // a pixel the limit of 2000 becomes 1000.
    const float units = distance(Canvas::PointIn(*_viewport, {0, 0}), Canvas::PointIn(*_viewport, {1, 0}));      // to a pixel
    const Box content = _viewport->FromWorld() * _container->ToWorld() * _container->Bounds();
    _scroller.emplace(_viewport->Bounds(), content, FASTEST_SWIPE * units, SWIPE_SLOWING * units);
}

void UIScrollView::OnBeginDrag(Touch& touch) {
    if (!_scroller) return;
    _touchId = touch.finger;
    _scroller->DoTouch({touch.In(*_viewport).x, 0});
}

void UIScrollView::Release() {
    // The finger is cleared in the same step, so a drag's end followed by a disable lifts it only
    // once.
    if (std::exchange(_touchId, std::nullopt)) _scroller->DoUntouch();
}

void UIScrollView::OnUpdate() {
    if (!_scroller) return;                                 // its data lack a part
    float x = 0;
    for (const Touch& touch : The<Fingers>().Touches())
        if (touch.finger == _touchId) x = touch.In(*_viewport).x;
    _container->position.x += _scroller->DoUpdate({x, 0}, float(World::Get().time.smoothDelta)).x;
}

}
