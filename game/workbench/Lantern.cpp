/*
 * A touch starts one routine that raises the glow, touches the neighbours at intervals, waits and
 * fades again. Touch ignores a lantern whose routine still runs, so a wave doesn't turn back into
 * lanterns that are still shining.
 */
#include "Lantern.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"

COMPONENT(Lantern);

static constexpr Color DARK{0.80f, 0.77f, 0.84f};
static constexpr float FLARES = 0.4f, FADES = 0.8f;             // seconds
static constexpr double PASSES_ON = 0.13, SHINES = 3.5;

void Lantern::Touch() {
    if (_shining.Running()) return;
    _shining = Shine();
    Start(_shining);
}

Routine Lantern::Shine() {
    lit();
    To<float>(*this, 0, 1, FLARES, [this](float glow) { Show(glow); }).Ease(Ease::OutBack);
    for (const auto& neighbour : _neighbours) {
        AWAIT(Seconds(PASSES_ON));
        if (neighbour) neighbour->Touch();
    }
    AWAIT(Seconds(SHINES));
    AWAIT(To<float>(*this, 1, 0, FADES, [this](float glow) { Show(glow); }).Over());
}

void Lantern::Show(float glow) {
    // Ease::OutBack carries glow past 1 for a moment: the colours are capped there, while the
    // halo's scale follows it and swells beyond full size.
    _glass->color = Blend(DARK, color, std::min(glow, 1.0f));
    _halo->color = Color().Faded(0.5f * std::min(glow, 1.0f));
    _halo->Object().scale = Vec3(0.5f + 0.5f * glow);
}
