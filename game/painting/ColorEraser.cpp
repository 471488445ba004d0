/*
 * Repaints a painting tile by tile, spread over several frames, keeping one colour and the fully
 * transparent texels. Erase starts the routine, and each finished tile is reported to the painting
 * as modified.
 */
#include "ColorEraser.h"
#include "DrawOverStatistics.h"

namespace Kiv::Painting {

ColorEraser::ColorEraser(Painting& painting, const Color& colorToKeep, const Color& restoredColor)
    : _painting(painting), _colorToKeep(ToTexel(colorToKeep)), _restoredColor(ToTexel(restoredColor)) {}

void ColorEraser::Erase() {
    // Two runs at once would both raise OnColourErased.
    _erasing.Stop();
    _erasing = World::Get().Start(EraseTiles());
}

Routine ColorEraser::EraseTiles() {
    // Rounds up, so a width of 100 gives 2 tiles; the second is cut to 36 texels below.
    const glm::ivec2 size = _painting->TextureDimensions(), tiles = (size + AreaSize - 1) / AreaSize;
    const double begun = World::Get().time.now;
    for (int done = 0; done < tiles.x * tiles.y;) {
        AWAIT(NextFrame());
        // The painting may have gone during the wait; then no event is raised.
        if (!_painting) co_return;
        const double share = std::min((World::Get().time.now - begun) / Duration, 1.0);
        // Catches up with the clock: halfway through, 15 tiles give ceil(7.5) = 8 done, however
        // many frames there were.
        for (; done < int(std::ceil(share * tiles.x * tiles.y)); ++done) {
            const glm::ivec2 from = glm::ivec2(done % tiles.x, done / tiles.x) * AreaSize, extent = min(size - from, AreaSize);
            EraseTile({from.x, from.y, extent.x, extent.y});
        }
    }
    OnColourErased();
}

void ColorEraser::EraseTile(const TextureUpdater::Block& tile) {
    auto& pixels = _painting->GetCachedTexture();
    const int width = _painting->TextureDimensions().x;
    for (int y = tile.posY; y < tile.posY + tile.height; ++y)
        for (int x = tile.posX; x < tile.posX + tile.width; ++x) {
            std::uint8_t* at = &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4];
            if (at[3] > 0 && !AreAlike({at[0], at[1], at[2], at[3]}, _colorToKeep)) std::copy_n(&_restoredColor[0], 4, at);
        }
    PaintingModificationData area;
    area.Add(tile);
    _painting->PushMoficationArea(area, Utils::GetPaintingHandle());
}

}
