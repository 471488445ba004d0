#include "EraserPainter.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(EraserPainter);

static constexpr int TILE = 256, CHANNELS = 4, ALPHA = 3;

void EraserPainter::Fill(const std::string& flavour, const std::string& pattern) {
    const Vec2 size = Sprite::AreaOf(_mask).Size() * Sprite::UNITS;
    draw::Image ice = draw::Image::OfDrawing(_mask, int(std::max(size.x, size.y)));
    const draw::Image tile = draw::Image::OfDrawing(flavour, TILE), top = pattern.empty() ? draw::Image() : draw::Image::OfDrawing(pattern, TILE);
    for (int y = 0; y < ice.height; ++y)
        for (int x = 0; x < ice.width; ++x) {
            const std::uint8_t* below = tile.At(x % tile.width, y % tile.height);
            const std::uint8_t* above = top.IsEmpty() ? nullptr : top.At(x % top.width, y % top.height);
            const int share = above ? above[ALPHA] : 0;
            for (int i = 0; i < ALPHA; ++i) ice.At(x, y)[i] = std::uint8_t((below[i] * (255 - share) + (above ? above[i] : 0) * share) / 255);
        }
    _currentTexture = std::make_unique<Texture>(std::move(ice));
    Get<Sprite>()->texture = _currentTexture.get();
}

void EraserPainter::ClearTexture() {
    Get<Sprite>()->texture = nullptr;
    _currentTexture.reset();
}

float EraserPainter::DigDitchAtPoint(const Vec3& point, float radius) {
    if (!_currentTexture) return 0;
    const Vec2 size(_currentTexture->Width(), _currentTexture->Height());
    const Vec2 middle = Vec2(Object().FromWorld() * Vec4(point, 1)) * Sprite::UNITS + size * 0.5f;
    const Vec2 reach = Vec2(radius, radius * _flatness) * Sprite::UNITS / Object().WorldScale().x;
    const glm::ivec2 from = max(glm::ivec2(floor(middle - reach)), glm::ivec2(0)), to = min(glm::ivec2(ceil(middle + reach)), glm::ivec2(size));
    if (from.x >= to.x || from.y >= to.y) return 0;
    draw::Image& ice = _currentTexture->Paint(from, to);
    int touched = 0, erased = 0;
    for (int y = from.y; y < to.y; ++y)
        for (int x = from.x; x < to.x; ++x) {
            const Vec2 way = (Vec2(x, y) + 0.5f - middle) / reach;
            if (dot(way, way) > 1) continue;
            ++touched;
            std::uint8_t& alpha = ice.At(x, y)[ALPHA];
            erased += std::exchange(alpha, 0) > 0;
        }
    return touched ? float(erased) / float(touched) : 0;
}

}
