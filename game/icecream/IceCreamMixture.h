#pragma once
#include "IceCreamConfiguration.h"
#include "engine/draw/ShapeMask.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Tiles.h"
#include "game/playables/blocks/Updaters.h"

namespace KivoWorld::IceCream {

/// Ice cream: a flavour and a pattern over it, both without end, cut to a shape.
class IceCreamMixture : public Component {
public:
    const IceCreamBaseLayerConfig* BaseLayerConfig = nullptr;   ///< null: none
    const IceCreamPatternConfig* PatternConfig = nullptr;

    /// Begins at any place of the picture.
    void ApplyBaseLayerConfig(const IceCreamBaseLayerConfig* config);
    /// Without one the flavour's own is seen.
    void ApplyPatternConfig(const IceCreamPatternConfig* config);
    void RandomPeekPattern();
    void CloneFromAnother(const IceCreamMixture& other);
    /// Rolls by this way.
    void AppendLayerOffset(Vec2 offset);
    /// From 0 to 1, to the right and up: shows the pattern from there on.
    void SetScrollProgress(Vec2 progress);
    void ChangeMaskTexture(const VectorImage& shape) { _maskSystem->art = shape; }
    void Clear() { BaseLayerConfig = nullptr; PatternConfig = nullptr; }
    void SetFrontVisible(bool isVisible) { if (_frontRenderer) _frontRenderer->Object().SetActive(isVisible); }

private:
    static void Peek(Tiles& layer);

    Ref<Tiles> _baseLayerRenderer, _patternRenderer;
    Ref<Sprite> _frontRenderer;
    Ref<ShapeMask> _maskSystem;
    // Who takes over its colours: the picture's own, and those of what flies off.
    Ref<Playables::ColorUpdater> _baseColorUpdater, _baseParticleColorUpdater, _patternColorUpdater, _particleColorUpdater;

    BOOST_DESCRIBE_CLASS(IceCreamMixture, (Component), (), (), (_baseLayerRenderer, _patternRenderer, _frontRenderer, _maskSystem,
        _baseColorUpdater, _baseParticleColorUpdater, _patternColorUpdater, _particleColorUpdater))
};

}
