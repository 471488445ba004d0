/*
 * Turns keys and the mouse into touches and hands them to KivInput as fake ones. Both simulators
 * work out each update whether their finger is down and where, and Feed makes the phases from
 * that. Each owns its KivTouch and uses it again for the next press. The marks are drawn through
 * the main camera, which is why both check for it at the start.
 */
#include "TouchSimulators.h"
#include "KivInput.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Host.h"
#include "engine/draw/Camera.h"

COMPONENT(KivKeyboardTouchSimulator);
COMPONENT(KivDoubleTouchSimulator);

static constexpr int FINGER = -2;

static bool IsForDevelopers() { return The<Host>().platform == Platform::Desktop; }

static void CheckCamera(const std::string& name) {
    if (!World::Get().Tagged("MainCamera")) Log::Warning("to work with " + name + " you need to have the main camera with the main camera tag");
}

/// The finger is down or not, at a place; the rest follows from how it was.
static void Feed(KivTouch& touch, bool isDown, Vec2 position) {
    // Landing needs a record that is not live, and lifting needs one that is, so a finger that
    // stays up sends nothing.
    const auto input = KivInput::Instance();
    const float passed = float(World::Get().time.delta);
    if (!touch.IsLive()) {
        if (isDown) input->HandleFakeTouch(touch.Init(FINGER, TouchPhase::Began, position, Vec2(0), passed, false, true));
        return;
    }
    // The delta must be taken before the old position is overwritten.
    touch.deltaPosition = position - touch.touchPosition;
    touch.touchPosition = position;
    touch.deltaTime = passed;
    // The lift comes before movement: a finger that moves and lifts in the same update is Ended,
    // though its delta is kept.
    touch.touchPhase = !isDown ? TouchPhase::Ended : touch.deltaPosition == Vec2(0) ? TouchPhase::Stationary : TouchPhase::Moved;
    input->HandleFakeTouch(touch);
}

void KivKeyboardTouchSimulator::OnStart() {
    static Ref<KivKeyboardTouchSimulator> INSTANCE;
    CheckCamera("KivKeyboardTouchSimulator");
    // A later copy, or one on another platform, removes its whole object before it can be moved to
    // the root.
    if (!IsForDevelopers() || INSTANCE) return Object().Destroy();
    INSTANCE = this;
    Object().SetParent(World::Get().Root());
}

void KivKeyboardTouchSimulator::OnUpdate() {
    const Device& device = The<Device>();
    // Gives -1, 0 or 1; opposite keys held together cancel out. At speed 200 and a delta of 0.02
    // seconds the finger moves 4 pixels along an axis, whether it is down or not.
    const auto axis = [&](Key less, Key more) { return float(device.IsHeld(more)) - float(device.IsHeld(less)); };
    currentPosition += Vec2(axis(Key::Left, Key::Right), axis(Key::Down, Key::Up)) * speed * float(World::Get().time.delta);
    Feed(touch, device.IsHeld(Key::RightAlt), currentPosition);
}

/// Just before the camera.
static Vec3 Before(Vec2 pixel) {
    const auto camera = Camera::Main();
    return camera->ToWorld(pixel, camera->nearest);
}

void KivKeyboardTouchSimulator::OnSketch(const Sketchbook& book) { book.Point(Before(currentPosition), radius, Color()); }

void KivDoubleTouchSimulator::OnStart() {
    CheckCamera("KivDoubleTouchSimulator");
    if (IsForDevelopers()) Object().SetParent(World::Get().Root());
}

void KivDoubleTouchSimulator::OnUpdate() {
    if (!IsForDevelopers()) return;
    const Device& device = The<Device>();
    if (device.WentDown(Key::LeftAlt)) startPosition = device.pointer;
    const auto mouse = KivInput::GetTouch(KivInput::MouseFingerId);                 // one that was down before has no mirror
    // The mirror can land only in the update in which the mouse touch began, with Alt held. Once
    // live it stays until Alt is let go or the mouse touch is gone.
    const bool isDown = device.IsHeld(Key::LeftAlt) && mouse && (secondTouch.IsLive() || mouse->touchPhase == TouchPhase::Began);
    // With Alt pressed at (100, 100) and the pointer at (130, 90), the mirror is at (70, 110).
    Feed(secondTouch, isDown, 2.0f * startPosition - device.pointer);
}

void KivDoubleTouchSimulator::OnSketch(const Sketchbook& book) {
    if (!secondTouch.IsLive()) return;
    book.Point(Before(The<Device>().pointer), radius, Color{0, 0, 1});
    book.Point(Before(secondTouch.touchPosition), radius, Color{1, 0, 0});
}
