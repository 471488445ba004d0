/*
 * Counts the texels that paint changes and fires an event once the count passes a share of the
 * picture. RecordPixel keeps the old value that UpdatePixel compares with the new one, so each
 * update needs its record first.
 */
#include "DrawOverStatistics.h"
#include "Painting.h"
#include "engine/data/Describe.h"

namespace Kiv::Painting {

COMPONENT(CheckPaintProgress);

Texel ToTexel(const Color& color) {
    const auto byte = [](float channel) { return std::uint8_t(std::clamp(channel, 0.0f, 1.0f) * 255); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

void DrawOverStatistics::UpdatePixel(Texel after) {
    const Texel before = _currentPixelBeforeModification;
    if (AreAlike(after, before)) return;
    if (IgnoreWrongPixels || AreAlike(after, _rightColor)) {
        ++DrawnRightPixelsCount;
        // White counts as unpainted, whatever its opacity, so painting over it takes nothing from
        // the wrong ones.
        if (!AreAlike(before, Texel(255), 3)) --DrawnWrongPixelsCount;
    } else {
        ++DrawnWrongPixelsCount;
        if (AreAlike(before, _rightColor)) --DrawnRightPixelsCount;
    }
}

void CheckPaintProgress::Initialize() {
    if (IsInitialized()) return;
    _painting->InitializeWithInspectorSettings();
    const glm::ivec2 size = _painting->TextureDimensions();
    // At 50 percent, a picture of 100 by 100 gives 5000; completion needs more, so 5001.
    _pixelsCountToFill = _percentageToFill * float(size.x) * float(size.y) / 100;
    _statistics = std::make_unique<DrawOverStatistics>();
    _painting->RegisterStatistic(Ref(*_statistics));
}

void CheckPaintProgress::OnUpdate() {
    if (_informedListenerPainted || !IsInitialized() || !IsPaintCompleted()) return;
    // Set before the call, so that a listener cannot set the event off again.
    _informedListenerPainted = true;
    _onComplete();
}

}
