#pragma once
#include "Rainbow.h"
#include "Statistic.h"

namespace Kiv::Painting {

namespace Utils {
inline std::uint8_t ClampByte(int value) { return std::uint8_t(std::clamp(value, 0, 255)); }
inline std::uint8_t ClampByte(float value) { return std::uint8_t(std::clamp(value, 0.0f, 255.0f)); }
}

/// Lays stamps onto the pixels of one picture: four bytes each, red, green, blue and opacity, the lowest row first. All sums are made in single
/// precision, and rounded at each step, so that pictures come out the same to the last byte everywhere.
class TextureUpdater {
public:
    /// A part of the picture, inside it.
    struct Block { int posX, posY, width, height; };

    /// The pixels stay the caller's.
    TextureUpdater(std::vector<std::uint8_t>& pixels, int width, int height)
        : TexturePixels(pixels), _originalTexturePixels(pixels), _textureWidth(width), _textureHeight(height) {}

    /// Lays the stamp's pixels, row by row, onto a block of the same size. Fill paints the whole picture instead.
    void Draw(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush);

    std::vector<std::uint8_t>& TexturePixels;
    Ref<IDrawOverStatistic> DrawOverStatistic;

private:
    template <class Rule> void Each(std::span<const std::uint8_t> stamp, const Block& block, const Rule& rule);
    template <class Rule> void EachCounted(std::span<const std::uint8_t> stamp, const Block& block, const Rule& rule);
    void DrawOver(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush);
    void CutOut(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush);
    void Restore(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush);
    void Rainbow(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush);
    void Fill(const PaintProperties& brush);

    const std::vector<std::uint8_t> _originalTexturePixels;
    const int _textureWidth, _textureHeight;
    RainbowColorProvider _rainbowColorProvider;
};

}
