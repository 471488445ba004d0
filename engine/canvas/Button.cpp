/*
 * Tells listeners of presses and taps, and eases a sinking look in and out from the time of the
 * last change.
 */
#include "Button.h"
#include "Group.h"
#include "engine/data/Describe.h"
#include "engine/draw/View.h"

COMPONENT(Button);

static constexpr float SINKS = 5, SHRINKS = 0.05f, SPEED = 30, PALE = 0.45f;

bool Button::IsUsable() const { return interactable && Group::Allows(Object()); }

float Button::Depth() const { return Blend(float(_isHeld), _depthThen, float(std::exp(-SPEED * (World::Get().time.real - _since)))); }

void Button::OnPointerDown(Touch&) {
    if (_isHeld || !IsUsable()) return;
    // Depth() reads _since and _isHeld, so it comes before both change. A press in mid-rise then
    // goes on from the depth reached, not from 0 or 1.
    _depthThen = Depth();
    _since = World::Get().time.real;
    _isHeld = true;
    pressed();
}

void Button::Release() {
    if (!_isHeld) return;
    _depthThen = Depth();
    _since = World::Get().time.real;
    _isHeld = false;
    released();
}

void Button::OnShade(View& view) {
    if (!reacts) return;
    if (const float depth = Depth(); depth > 0.001f)
        view.look = glm::scale(glm::translate(view.look, Vec3(0, -SINKS * depth, 0)), Vec3(Vec2(1 - SHRINKS * depth), 1));
    if (!interactable) view.alpha *= PALE;
}
