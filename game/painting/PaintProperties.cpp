/*
 * Prepares a brush for painting: it copies the stamp's pixels and turns the custom colour into
 * bytes. Initialize must run again after a change to the settings it reads.
 */
#include "PaintProperties.h"
#include "engine/data/Describe.h"

namespace Kiv::Painting {

COMPONENT(PaintProperties);

void PaintProperties::Initialize(Ref<Texture> stampTexture) {
    _stampTexture = stampTexture;
    Initialize();
}

void PaintProperties::Initialize() {
    if (_stampTexture) SetUpStamp(*_stampTexture);
    else if (drawingType != DrawingType::Fill) Log::Error("No stamp specified :(", Object().Path());
    // Filling uses no stamp pixels, so it switches the custom colour on even where the setting is
    // off.
    if (_useCustomColor || drawingType == DrawingType::Fill) SetCustomColor(true, _customColor);
    _initialized = true;
}

void PaintProperties::SetUpStamp(const Texture& stamp) {
    _stampPixels = stamp.Pixels().pixels;
    _stampSize = {stamp.Width(), stamp.Height()};
}

void PaintProperties::SetCustomColor(bool useCustomColor, std::optional<Color> color) {
    _useCustomColor = useCustomColor;
    // Without a colour only the switch changes; the earlier colour stays.
    if (!color) return;
    _customColor = *color;
    // 0.5 gives 128, while 1 gives 256 and is held at 255.
    const auto byte = [](float channel) { return std::uint8_t(std::nearbyint(std::clamp(channel * 256, 0.0f, 255.0f))); };
    _customTexel = {byte(color->r), byte(color->g), byte(color->b), byte(color->a)};
}

}
