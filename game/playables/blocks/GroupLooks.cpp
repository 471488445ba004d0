/*
 * Applies a fade, a colour or a drawing order to lists of renderers in one call. The fades and
 * sprite colours run as tweens that are kept in a list, and each new call first clears the
 * finished ones from it.
 */
#include "GroupLooks.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Graphic.h"

namespace KivoWorld::Playables {

COMPONENT(GroupFader);
COMPONENT(GroupSetColor);
COMPONENT(GroupUpdateSorting);

template <class Renderer> void GroupFader::Fade(const std::vector<Ref<Renderer>>& renderers, bool isFromClear) {
    for (const auto& renderer : renderers) {
        renderer->SetEnabled(_setActive);
        float& alpha = renderer->color.a;
        // The reference leads into the renderer's own colour, not to a local, so the tween can
        // write through it after this method has returned.
        Tween fade = isFromClear ? To<float>(*renderer, 0, _finalValue, _tweenTime, [&alpha](float now) { alpha = now; }) : To(*renderer, alpha, _finalValue, _tweenTime);
        CachedTweeens.push_back(fade.Delay(_delay));
    }
}

void GroupFader::InvokeAction() {
    // Running tweens stay listed so that they can still be killed.
    std::erase_if(CachedTweeens, [](const Tween& tween) { return !tween.Running(); });
    Fade(_sprites);
    Fade(_images);
    Fade(_svgs, true);
    Fade(_svgImages, true);
}

void GroupSetColor::InvokeAction() {
    std::erase_if(_cachedTweeens, [](const Tween& tween) { return !tween.Running(); });
    for (const auto& sprite : _sprites) _cachedTweeens.push_back(To(*sprite, sprite->color, _targetColor, _tweenTime));
    for (const auto& svg : _svgs) svg->color = _targetColor;
}

void GroupSetColor::OnDestroy() {
    for (const Tween& tween : _cachedTweeens) tween.Kill();
}

void GroupUpdateSorting::InvokeAction() {
    // Either drawing of an entry may be unset, and those present share one order.
    for (const SortingData& entry : _sortingEntries)
        for (const auto& renderer : {entry.Svg, entry.Sprite})
            if (renderer) renderer->order = entry.Sorting;
}

}
