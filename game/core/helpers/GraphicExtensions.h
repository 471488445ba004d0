#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"

namespace KivoWorld::Core::Helpers::Extensions {

namespace SetAlphaExtensions {
inline void SetAlpha(Sprite& sprite, float alpha) { sprite.color.a = std::clamp(alpha, 0.0f, 1.0f); }
inline void SetAlpha(Graphic& image, float alpha) { image.color.a = std::clamp(alpha, 0.0f, 1.0f); }
/// For renderers whose look has an opacity of its own.
inline void SetAlpha(Drawable& renderer, float alpha) { renderer.material.Set("_Alpha", alpha); }
}

namespace GraphicExtensions {
/// Fades in from clear, whatever the colour's own opacity was.
inline void CrossFadeAlphaFixed(Graphic& graphic, float alpha, float duration, bool ignoreTimeScale) {
    const Clock clock = ignoreTimeScale ? Clock::Real : Clock::Game;
    graphic.color.a = 1;
    graphic.Fade(0, 0, clock);
    graphic.Fade(alpha, duration, clock);
}
}

}
