/*
 * Touches become a number along the line, which Kept puts on a step and within the limits before
 * SetValue stores, shows and reports it. Only touches ask whether the slider is usable; code can
 * set the value regardless.
 */
#include "Slider.h"
#include "Fingers.h"
#include "Group.h"
#include "engine/data/Describe.h"
#include "engine/draw/View.h"

COMPONENT(Slider);

static constexpr float UNUSABLE = 0.45f;

bool Slider::IsUsable() const { return interactable && Group::Allows(Object()); }

// Steps count from least: with least 1 and step 2, 4.2 becomes 5. Clamping comes last, so with
// least 0, most 10 and step 3, 11 becomes 12 and then 10.
float Slider::Kept(float value) const {
    if (step > 0) value = least + std::round((value - least) / step) * step;
    return std::clamp(value, least, std::max(least, most));
}

void Slider::OnCreate() {
    _value = Kept(_value);
    Show();
}

void Slider::SetValue(float value) {
    value = Kept(value);
    // Compared after rounding, so moves within one step raise no event.
    if (_value == value) return;
    _value = value;
    Show();
    changed(value);
}

void Slider::Show() {
    const float share = most > least ? (_value - least) / (most - least) : 0;
    if (_knob) _knob->anchor.from[isVertical] = _knob->anchor.to[isVertical] = share;
    if (_filling) _filling->anchor.to[isVertical] = share;
}

void Slider::Follow(const Touch& touch) {
    const Box bounds = Object().Bounds();
    const float length = bounds.Size()[isVertical];
    // On a line of 200 from 0 to 10, a finger 50 from its start gives 2.5.
    if (length > 0 && IsUsable()) SetValue(least + (touch.In(Object())[isVertical] - bounds.from[isVertical]) / length * (most - least));
}

void Slider::OnPointerClick(Touch& touch) { Follow(touch); }
void Slider::OnDrag(Touch& touch) { Follow(touch); }

void Slider::OnBeginDrag(Touch& touch) {
    const Vec2 way = abs(touch.position - touch.start);
    if (!IsUsable() || (way.y > way.x) != isVertical) touch.PassOn();       // a list that it stands in scrolls
}

void Slider::OnShade(View& view) {
    if (!interactable) view.alpha *= UNUSABLE;
}
