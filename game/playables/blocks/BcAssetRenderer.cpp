/*
 * Puts a library entry on the canvas picture or, failing that, the sprite found by Initialize.
 * Before that both are null, and updating does nothing.
 */
#include "BcAssetRenderer.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(BcAssetRenderer);

static constexpr Color GREYED{0.5f, 0.5f, 0.5f};

void BcAssetRenderer::Initialize() {
    if (!BeginInitialize()) return;
    _image = Get<Picture>();
    _spriteRenderer = Get<Sprite>();
}

void BcAssetRenderer::UpdateAsset(const SpriteEntry& entry, bool isBright) {
    // The vector drawing stands in only on a sprite. A canvas picture takes entry.Sprite alone and
    // is switched off when that is empty.
    const VectorImage& art = _image || !entry.Sprite.empty() ? entry.Sprite : entry.Svg;
    ToggleAsset(!art.empty());
    if (art.empty()) return;
    if (_image) _image->art = art;
    else if (_spriteRenderer) _spriteRenderer->art = art;
    ToggleAssetBrightness(isBright);
}

void BcAssetRenderer::ToggleAssetBrightness(bool isBright) {
    const Color color = isBright ? Color() : GREYED;
    if (_image) _image->color = color;
    else if (_spriteRenderer) _spriteRenderer->color = color;
}

void BcAssetRenderer::ToggleAsset(bool isOn) {
    if (_image) _image->SetEnabled(isOn);
    else if (_spriteRenderer) _spriteRenderer->SetEnabled(isOn);
}

}
