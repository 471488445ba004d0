/*
 * Shows ice cream as two layers of tiles, flavour and pattern, and passes their colours on to
 * whichever receivers are set. Until a pattern is chosen, its layer shows the flavour's
 * FakePattern. Offsets shift the tiles, so a random one shows another part of the same image.
 */
#include "IceCreamMixture.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(IceCreamMixture);

void IceCreamMixture::ApplyBaseLayerConfig(const IceCreamBaseLayerConfig* config) {
    _baseLayerRenderer->art = config ? config->Image : VectorImage();
    // Null only clears the image: BaseLayerConfig keeps the last flavour, and the pattern layer
    // stays as it is.
    if (!config) return;
    BaseLayerConfig = config;
    if (_frontRenderer) {
        _frontRenderer->art = config->FrontImage;
        _frontRenderer->color = config->ParticleColor;
    }
    if (_baseColorUpdater) _baseColorUpdater->ReceiveColor(_baseLayerRenderer->color);
    for (const auto& receiver : {_baseParticleColorUpdater, _particleColorUpdater})
        if (receiver) receiver->ReceiveColor(config->ParticleColor);
    Peek(*_baseLayerRenderer);
    if (!PatternConfig) ApplyPatternConfig(nullptr);
}

void IceCreamMixture::ApplyPatternConfig(const IceCreamPatternConfig* config) {
    if (config) PatternConfig = config;
    _patternRenderer->art = config ? config->PatternImage : BaseLayerConfig ? BaseLayerConfig->FakePattern : VectorImage();
    // The particle receiver is shared with the flavour, so whichever was applied last sets its
    // colour.
    for (const auto& receiver : {_patternColorUpdater, _particleColorUpdater})
        if (config && receiver) receiver->ReceiveColor(config->ParticleColor);
}

void IceCreamMixture::RandomPeekPattern() { Peek(*_patternRenderer); }

// Progress is a share of the tile area: 0.5 across a width of 4 shifts by 2.
void IceCreamMixture::SetScrollProgress(Vec2 progress) { _patternRenderer->offset = progress * _patternRenderer->Area().Size(); }

void IceCreamMixture::Peek(Tiles& layer) {
    const Vec2 size = layer.Area().Size();
    layer.offset = {The<Random>().Between(0.0f, size.x), The<Random>().Between(0.0f, size.y)};
}

void IceCreamMixture::CloneFromAnother(const IceCreamMixture& other) {
    ApplyBaseLayerConfig(other.BaseLayerConfig);
    ApplyPatternConfig(other.PatternConfig);
    // Offsets come last, since applying a flavour gives its layer a random one.
    _baseLayerRenderer->offset = other._baseLayerRenderer->offset;
    _patternRenderer->offset = other._patternRenderer->offset;
}

void IceCreamMixture::AppendLayerOffset(Vec2 offset) {
    for (const auto& layer : {_baseLayerRenderer, _patternRenderer}) layer->offset += offset;
}

}
