#include "GroupLooks.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Graphic.h"

namespace KivoWorld::Playables {

COMPONENT(GroupFader);
COMPONENT(GroupSetColor);
COMPONENT(GroupUpdateSorting);

template <class Renderer> void GroupFader::Fade(const std::vector<Ref<Renderer>>& renderers) {
    for (const auto& renderer : renderers) {
        renderer->SetEnabled(_setActive);
        CachedTweeens.push_back(To(*renderer, renderer->color.a, _finalValue, _tweenTime).Delay(_delay));
    }
}

void GroupFader::InvokeAction() {
    std::erase_if(CachedTweeens, [](const Tween& tween) { return !tween.Running(); });
    Fade(_sprites);
    Fade(_images);
    Fade(_svgs);
    Fade(_svgImages);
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
    for (const SortingData& entry : _sortingEntries)
        for (const auto& renderer : {entry.Svg, entry.Sprite})
            if (renderer) renderer->order = entry.Sorting;
}

}
