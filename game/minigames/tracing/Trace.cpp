/*
 * Lets a finger pull a line along a spline, or tap a dot, and decides when the stroke is done.
 * CheckProgress runs each update: it puts the pointer at the head of the line, then either waits
 * for a press there or follows the finger that made it. _lastTraceResult, the share of the path
 * covered so far, drives the filling, the head and the pointer alike, so it is changed through
 * FillTo. The listener hears that share when the finger strays or lifts; the stroke of a line is
 * only finished by lifting.
 */
#include "Trace.h"
#include "PathTriggers.h"
#include "common/input/KivInput.h"
#include "engine/core/Delay.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

BASE(TracePointerBase);
COMPONENT(Trace);

static constexpr double DONE_AT = 0.92, FREE_FROM = 0.95;           // shares of the path; at its end a finger may go where it likes
static constexpr double LONGEST_STEP = 0.05;                // in a sixtieth of a second
static constexpr double RECEDES = 0.5;                      // a second
static constexpr float USUAL_WIDTH = 6.4f;                  // half of what a stage shows
static constexpr float FINEST = 0.8f;                       // fingers stay as thick, however fine the screen or near the camera is
static constexpr double DOT_SETS = 0.3;                     // seconds
static constexpr float SPAWNED_SHRINK = 0.5f;

// Has to run before Restart and CheckProgress, because Head uses the spline without checking it.
void Trace::Initialize() { _splineComputer = Get<Spline>(); }

void Trace::MakePointer() {
    _loadedPointer = _pointer->Instantiate(&Object());
    PointerInstance = _loadedPointer->Get<TracePointerBase>();
    if (PointerInstance) PointerInstance->OnRestart();
}

void Trace::Restart() {
    if (!_loadedPointer) MakePointer();
    if (IsDot()) _dotRenderer->Object().SetActive(false);
    else {
        FillTo(0);
        for (const auto& path : _paths) path->Rebuild();
        _loadedPointer->SetWorldPosition(Head());
    }
    SetEndEffectVisibility(false);
    IsDone = _tracing = false;
    _loadedPointer->SetActive(true);
}

void Trace::FillTo(double share) {
    _lastTraceResult = share;
    for (const auto& path : _paths) path->to = share;
}

// The rule of a stroke

void Trace::CheckProgress() {
    // Done hides the pointer with the other children; going on from here would show it again.
    if (IsDone) return;
    if (_positioner) _positioner->SetPercent(_lastTraceResult);
    _loadedPointer->SetActive(true);
    _loadedPointer->SetWorldPosition(Head());
    if (IsDot()) return CheckDot();
    if (_tracing) {
        const auto finger = KivInput::GetTouch(_finger);
        return finger ? Follow(*finger) : Lift();
    }
    // Only an abandoned line recedes, at half the path a second: from 0.6 it is empty after 1.2
    // seconds. The press is then tested against the new head.
    if (_unfill) Recede();
    if (const auto press = FindPress(Head())) {
        _tracing = true;
        _finger = press->fingerId;
    }
}

void Trace::Recede() { FillTo(std::max(0.0, _lastTraceResult - RECEDES * World::Get().time.delta)); }

void Trace::Follow(const KivTouch& finger) {
    // The head moves by at most 0.05 of the path at 60 frames a second and 0.1 at 30 or fewer;
    // faster screens keep 0.05. Searching only this window keeps the line from jumping ahead where
    // the path passes close to itself.
    const double step = std::clamp(LONGEST_STEP * 60 * World::Get().time.delta, LONGEST_STEP, 2 * LONGEST_STEP);
    const Vec3 touch(GetTouchPosition(finger), Head().z);
    const double nearest = _splineComputer->Nearest(touch, std::max(0.0, _lastTraceResult - step), std::min(1.0, _lastTraceResult + step));
    const double share = std::max(nearest, _lastTraceResult);               // it never goes back
    // A finger too far off ends the tracing without filling, so the line stays where it was and a
    // new press at its head is needed.
    if (_lastTraceResult >= FREE_FROM || IsNear(finger, _splineComputer->At(share), MaxDeviation)) return FillTo(share);
    _tracing = false;
    if (OnTraceHandler) (*OnTraceHandler)(_lastTraceResult);                // the hand goes on from here
}

void Trace::Lift() {
    _tracing = false;
    if (PointerInstance) PointerInstance->OnReachEnd();
    // Kept because FillTo(1) overwrites it: the listener hears 0.93, say, and not 1.
    const double reached = _lastTraceResult;
    if (reached >= DONE_AT) {
        FillTo(1);
        // CheckProgress would no longer do this, since it returns at once when the stroke is done.
        if (_positioner) _positioner->SetPercent(1);
        Done();
    }
    if (OnTraceHandler) (*OnTraceHandler)(reached);
}

void Trace::CheckDot() {
    if (_tracing) {
        const auto finger = KivInput::GetTouch(_finger);
        // Sliding off cancels the tap. Only a finger that lifts while still near gets past the
        // next line.
        if (finger && !IsNear(*finger, Head(), StartDistance)) _tracing = false;
        if (finger) return;
        _tracing = false;
        _dotRenderer->Object().SetActive(true);
        After(DOT_SETS, this, &Trace::Done, Clock::Real);
    } else if (const auto press = FindPress(Head()); press && !_dotRenderer->Object().IsActiveItself()) {
        _tracing = true;
        _finger = press->fingerId;
    }
}

Vec2 Trace::GetTouchPosition(const KivTouch& finger) const {
    const auto camera = Camera::Main();
    // The depth is that of the head seen from the camera, so touch and path are compared in the
    // same plane.
    return Vec2(camera->ToWorld(finger.touchPosition, Head().z - camera->Object().WorldPosition().z));
}

bool Trace::IsNear(const KivTouch& finger, const Vec3& place, float reach) const {
    const float near = Camera::Main()->width, closeness = near > 0 ? near / USUAL_WIDTH : 1;
    // With a reference width of 1000 and the usual camera, a stage 2000 wide gives 0.5, raised to
    // 0.8: a reach of 3 becomes 2.4, and 4.8 for a dot.
    const float finer = std::max(FINEST, _referenceWidth / The<Stage>().size.x * closeness) * (IsDot() ? 2 : 1);
    return distance(GetTouchPosition(finger), Vec2(place)) <= reach * finer;
}

Ref<KivTouch> Trace::FindPress(const Vec3& place) const {
    const auto& fingers = KivInput::Touches();
    const auto found = std::ranges::find_if(fingers, [&](const auto& finger) {
        // Only a finger landing in this frame counts; one that slides in from elsewhere doesn't
        // take the line.
        return finger->touchPhase == TouchPhase::Began && !finger->isOverUI && IsNear(*finger, place, StartDistance);
    });
    return found == fingers.end() ? nullptr : *found;
}

// What is seen of it

void Trace::Done() {
    IsDone = true;
    for (const auto& child : Object().Children()) {
        const bool stays = child == _spawnItemsOnPath || (IsDot() && child == Ref(_dotRenderer->Object()));
        if (!stays) child->SetActive(false);
    }
    if (_endEffect) _endEffect->SetWorldPosition(Head());
    // Comes after the loop, which would otherwise hide the effect again if it is one of the
    // children.
    SetEndEffectVisibility(true);
}

void Trace::SetPathsColor(const Color& color) {
    for (const auto& path : _paths)
        if (const auto line = path->Get<Drawable>()) line->color = color;
    if (IsDot()) _dotRenderer->color = color;
}

void Trace::SetEndEffectVisibility(bool isVisible) {
    if (_endEffect) _endEffect->SetActive(isVisible);
}

void Trace::HideSpawned() {
    if (!_spawnItemsOnPath) return;
    ItemsSequence.Kill();
    ItemsSequence = To<Vec3>(*_spawnItemsOnPath, _spawnItemsOnPath->scale, Vec3(0), SPAWNED_SHRINK);
}

}
