/*
 * Turns reports about fingers into touches, and touches into calls on the elements under them.
 * Reports only queue up; Take works them into this frame's touches at the input stage, and Deliver
 * tells the elements at the pointer stage. Each touch remembers who was pressed, who may be
 * clicked and who is dragged, from Press through Drag to Lift. Elements may vanish in any handler,
 * so Lives is asked before each call.
 */
#include "Fingers.h"
#include "BackKey.h"
#include "Canvas.h"
#include "PointerEvents.h"
#include "engine/core/Type.h"
#include "engine/device/Device.h"
#include "engine/draw/Stage.h"

static constexpr float DRAG_BEGINS = 1.0f / 48;             // of the screen's height: children's fingers wobble

static bool Lives(const Ref<SceneObject>& object) { return object && object->IsActive() && !object->IsEnding(); }

/// The nearest object from here upwards that has one of these hooks.
static Ref<SceneObject> Taker(Ref<SceneObject> from, unsigned hooks) {
    while (from && !from->Hears(hooks)) from = from->Parent();
    return from;
}

Vec2 Touch::In(const SceneObject& element) const { return Canvas::PointIn(element, position); }
// Both places go through the camera as it stands now, so only the finger's movement counts, not
// the camera's.
Vec2 Touch::DeltaIn(const SceneObject& element) const { return In(element) - Canvas::PointIn(element, position - delta); }

Fingers::Fingers() {
    World::Get().During(World::INPUT, [this] { Take(); });
    World::Get().During(World::POINTER, [this] { Deliver(); });
}

// Reports

void Fingers::Down(int finger, Vec2 at) {
    // Taps that waited through a long frame would hit what has come since: only the last one counts.
    const auto stale = std::ranges::find_if(_reports, [&](const Report& one) { return one.finger == finger && one.phase == TouchPhase::Began; });
    // Drops the finger's reports from its first waiting Began on. An Ended before that stays, as
    // it belongs to a touch still running.
    _reports.erase(std::remove_if(stale, _reports.end(), [&](const Report& one) { return one.finger == finger; }), _reports.end());
    _reports.push_back({TouchPhase::Began, finger, at});
}

void Fingers::Move(int finger, Vec2 at) { _reports.push_back({TouchPhase::Moved, finger, at}); }
void Fingers::Up(int finger, Vec2 at) { _reports.push_back({TouchPhase::Ended, finger, at}); }
void Fingers::Cancel(int finger) { _reports.push_back({TouchPhase::Canceled, finger, {}}); }

void Fingers::Cancel() {
    // Waiting reports go first, or a Began among them would start a touch after all were
    // cancelled.
    _reports.clear();
    for (const Touch& touch : _touches) Cancel(touch.finger);
}

void Fingers::Take() {
    // Ended touches are removed only here, one frame later, so everybody had a whole frame to see
    // them.
    _touches.remove_if([](const Touch& touch) { return touch.phase >= TouchPhase::Ended; });
    for (Touch& touch : _touches) touch.phase = TouchPhase::Stationary, touch.delta = Vec2(0);
    std::vector<Report> later;                              // a finger that has come down or gone in this frame goes on in the next
    for (const Report& report : std::exchange(_reports, {})) {
        const auto touch = std::ranges::find(_touches, report.finger, &Touch::finger);
        // Once one report of a finger is put off, its later ones must follow, or they would
        // overtake it. Began, Ended, Began in one frame thus take three frames.
        const bool waits = std::ranges::find(later, report.finger, &Report::finger) != later.end();
        if (report.phase == TouchPhase::Began && touch == _touches.end() && !waits) {
            Touch& fresh = _touches.emplace_back();
            fresh.finger = report.finger;
            fresh.start = fresh.position = report.at;
            fresh.target = The<Stage>().At(report.at);
            fresh._isOverCanvas = bool(fresh.target);
        } else if (waits || (touch != _touches.end() && touch->phase != TouchPhase::Stationary && touch->phase != TouchPhase::Moved)) {
            later.push_back(report);
        } else if (touch != _touches.end()) {
            touch->phase = report.phase;
            if (report.phase == TouchPhase::Canceled) continue;
            // Several moves in one frame add up: from x = 10 to 14 and then 20 gives a delta of
            // 10. A cancelled touch keeps its last place, since its report carries none.
            touch->delta += report.at - touch->position;
            touch->position = report.at;
        }
    }
    // Put in front, so that they are taken before anything reported later.
    _reports.insert(_reports.begin(), later.begin(), later.end());
}

bool Fingers::IsOverCanvas(int finger) const {
    const auto touch = std::ranges::find(_touches, finger, &Touch::finger);
    return touch != _touches.end() && touch->_isOverCanvas && PointerEvents::Current();
}

bool Fingers::Hold(const SceneObject& object) const {
    return std::ranges::any_of(_touches, [&](const Touch& touch) {
        return touch.phase < TouchPhase::Ended && touch.target && (touch.target.Get() == &object || touch.target->IsBelow(object));
    });
}

// What the elements hear

void Fingers::Deliver() {
    for (Touch& touch : _touches) {
        // Without a current PointerEvents, running touches are let go without a tap. A touch that
        // begins meanwhile is never pressed, so it stays unheard to its end.
        if (!PointerEvents::Current()) Lift(touch, false);
        else if (touch.phase == TouchPhase::Began) Press(touch);
        else if (touch._isHeard) {
            // Movement comes before lifting, so the way covered in the last frame still reaches
            // the drag.
            if (touch.delta != Vec2(0)) Drag(touch);
            if (touch.phase >= TouchPhase::Ended) Lift(touch, touch.phase == TouchPhase::Ended);
        }
    }
    Strike();
}

void Fingers::Press(Touch& touch) {
    touch._isHeard = true;
    touched(touch);
    // Set by every new touch, even a hushed one; a touch on nothing leaves nobody to hear the
    // keys.
    _selected = Taker(touch.target, Type::SUBMIT | Type::CANCEL);
    if (touch._isHushed) return;
    touch._pressed = Taker(touch.target, Type::PRESS);
    touch._clicked = Taker(touch.target, Type::CLICK);
    if (Lives(touch._pressed)) touch._pressed->Tell(Type::PRESS, &Component::OnPointerDown, touch);
}

void Fingers::Drag(Touch& touch) {
    // On a screen 1080 pixels high the finger must be more than 22.5 pixels from its start. The
    // search then climbs until one taker does not pass the drag on.
    if (!touch._dragged && distance(touch.start, touch.position) > DRAG_BEGINS * The<Stage>().size.y)
        for (auto taker = Taker(touch.target, Type::DRAG); Lives(taker) && !touch._dragged; taker = Taker(taker->Parent(), Type::DRAG)) {
            touch._isPassedOn = false;
            taker->Tell(Type::DRAG, &Component::OnBeginDrag, touch);
            if (touch._isPassedOn) continue;                // if nobody takes it, the next move asks again
            touch._dragged = taker;
            // Whoever takes both drags and clicks stays pressed, and can still be clicked if the
            // finger lifts over it.
            if (taker == touch._clicked) continue;
            touch._clicked = nullptr;                       // the drag went to another, so this is no tap
            // The pressed element hears its release now, and being emptied here it won't hear it
            // again in Lift.
            if (const auto pressed = std::exchange(touch._pressed, nullptr); Lives(pressed)) pressed->Tell(Type::PRESS, &Component::OnPointerUp, touch);
        }
    if (Lives(touch._dragged)) touch._dragged->Tell(Type::DRAG, &Component::OnDrag, touch);
}

void Fingers::Lift(Touch& touch, bool isTap) {
    // Makes a second call harmless: Deliver may lift the same touch in several frames.
    if (!std::exchange(touch._isHeard, false)) return;
    const auto pressed = std::exchange(touch._pressed, nullptr), clicked = std::exchange(touch._clicked, nullptr), dragged = std::exchange(touch._dragged, nullptr);
    if (Lives(pressed)) pressed->Tell(Type::PRESS, &Component::OnPointerUp, touch);
    // What lies under the finger now must lead to the same clickable element, so sliding off
    // before letting go is no tap.
    if (isTap && Lives(clicked) && Taker(The<Stage>().At(touch.position), Type::CLICK) == clicked)
        clicked->Tell(Type::CLICK, &Component::OnPointerClick, touch);
    if (Lives(dragged)) dragged->Tell(Type::DRAG, &Component::OnEndDrag, touch);
}

/// The enter key submits the element touched last. The back key cancels it, if nothing that can be closed takes it.
void Fingers::Strike() {
    const Device& device = The<Device>();
    // Asked before the return below, so open things can be closed by the key even when no element
    // is selected.
    const bool isCancelled = device.WentUp(Key::Back) && !The<BackKeys>().Press();
    if (!PointerEvents::Current() || !Lives(_selected)) return;
    if (device.WentDown(Key::Enter)) _selected->Tell(Type::SUBMIT, &Component::OnSubmit);
    // Asked again, because OnSubmit may just have ended the element.
    if (isCancelled && Lives(_selected)) _selected->Tell(Type::CANCEL, &Component::OnCancel);
}
