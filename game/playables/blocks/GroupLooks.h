#pragma once
#include "game/actions/InvokableGroup.h"

class Drawable;
class Graphic;

namespace KivoWorld::Playables {

/// Fades all: vector drawings from clear, the others from the opacity that they have.
class GroupFader : public InvokableGroup {
public:
    void InvokeAction() override;

private:
    template <class Renderer> void Fade(const std::vector<Ref<Renderer>>& renderers, bool isFromClear = false);

    float _tweenTime = 0.5f, _delay = 0, _finalValue = 0;
    std::vector<Ref<Drawable>> _sprites, _svgs;
    std::vector<Ref<Graphic>> _images, _svgImages;
    bool _setActive = false;                        // switched on or off at once, before the delay

    BOOST_DESCRIBE_CLASS(GroupFader, (InvokableGroup), (), (), (_tweenTime, _delay, _finalValue, _sprites, _images, _svgs, _svgImages, _setActive))
};

/// The sprites softly, the others at once.
class GroupSetColor : public Invokable {
public:
    void InvokeAction() override;

private:
    void OnDestroy() override;

    float _tweenTime = 0.2f;
    Color _targetColor;
    std::vector<Ref<Drawable>> _sprites, _svgs;
    std::vector<Tween> _cachedTweeens;

    BOOST_DESCRIBE_CLASS(GroupSetColor, (Invokable), (), (), (_tweenTime, _targetColor, _sprites, _svgs))
};

struct SortingData {
    int Sorting = 0;
    Ref<Drawable> Svg, Sprite;
    BOOST_DESCRIBE_CLASS(SortingData, (), (Sorting, Svg, Sprite), (), ())
};

class GroupUpdateSorting : public Invokable {
public:
    void InvokeAction() override;

private:
    std::vector<SortingData> _sortingEntries;

    BOOST_DESCRIBE_CLASS(GroupUpdateSorting, (Invokable), (), (), (_sortingEntries))
};

}
