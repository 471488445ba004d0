/*
 * Rubs holes into a sprite by clearing alpha in a texture of its own, and slides a picture into
 * place for a transition. Digging copies the sprite's picture on first use, and reports how much
 * was newly erased.
 */
#include "EraserPainter.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::IceCream {

COMPONENT(EraserPainter);
COMPONENT(GlcBucketTransition);

static constexpr int ALPHA = 3, PIXEL = 4;

void EraserPainter::CopyTexture(draw::Image picture) {
    // The sprite still holds a plain pointer to the current texture, so that one lives on in
    // _oldTexture until Show has replaced it.
    _oldTexture = std::exchange(_currentTexture, std::make_unique<Texture>(std::move(picture)));
    Show(_currentTexture.get());
}

void EraserPainter::CopyTextureFromRenderer() {
    if (const auto shown = Get<Sprite>()->texture) CopyTexture(shown->Pixels());
}

void EraserPainter::Show(Texture* texture) {
    Get<Sprite>()->texture = texture;
    if (_edge) _edge->texture = texture;
}

float EraserPainter::DigDitchAtPoint(const Vec3& point, float radius) {
    if (!_currentTexture) CopyTextureFromRenderer();
    if (!_currentTexture || !Get<Sprite>()->texture) return 0;
    const Box area = Get<Sprite>()->Area();
    const Vec2 share = (Object().FromWorld() * Vec2(point) - area.from) / area.Size();
    if (!Box{{0, 0}, {1, 1}}.Has(share)) return 0;
    const draw::Image& stamp = _filterMap->Pixels();
    // With factor 1, radius 50 and a stamp 64 wide, the product is 32 and the reach 16, so a block
    // away from the edges is 32 pixels across.
    const int reach = int(std::nearbyint(_sizeFactor * radius * float(stamp.width) / 100)) / 2;
    const glm::ivec2 size(_currentTexture->Width(), _currentTexture->Height()), middle(floor(share * Vec2(size)));
    const glm::ivec2 from = clamp(middle - reach, glm::ivec2(0), size - 1), block = clamp(middle + reach, glm::ivec2(0), size) - from;
    if (block.x <= 0 || block.y <= 0) return 0;
    draw::Image& picture = _currentTexture->Paint(from, from + block);
    std::vector<int> columns(std::size_t(block.x));                     // of the stamp
    // The whole stamp is scaled to the block, even where the picture's edge has cut it short.
    for (int x = 0; x < block.x; ++x) columns[std::size_t(x)] = x * stamp.width / block.x;
    int erased = 0;
    for (int y = 0; y < block.y; ++y) {
        const std::uint8_t* row = stamp.At(0, y * stamp.height / block.y) + ALPHA;
        std::uint8_t* alpha = picture.At(from.x, from.y + y) + ALPHA;
        for (const int column : columns) {
            // Pixels already clear do not count, so digging again in the same place returns 0.
            if (row[column * PIXEL]) erased += std::exchange(*alpha, 0) > 0;
            alpha += PIXEL;
        }
    }
    return float(erased) / float(block.x * block.y);
}

void GlcBucketTransition::StartTransition() {
    KillTweens(*this);
    To<float>(*this, 0, 1, _seconds, [this](float progress) { SetProgress(progress); }).Ease(Ease::OutQuad).Delay(_delay);
    // Sets the start now, since the tween waits for its delay.
    SetProgress(0);
}

void GlcBucketTransition::SetProgress(float progress) {
    // At progress 0.25 a picture 8 high stands at 6; at 1 it has reached 0, and the other sprite
    // lets go of its texture.
    _texture1->Object().position.y = (1 - progress) * _texture1->Area().Size().y;
    if (progress >= 1) _texture2->texture = nullptr;
}

}
