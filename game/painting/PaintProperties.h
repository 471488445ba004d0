#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Texture.h"

namespace Kiv::Painting {

/// What a stamp does to the picture under it; each rule stands in TextureUpdater.cpp.
enum class DrawingType { DrawOver = 0, CutOut = 1, Restore = 2, Stamp = 3, Rainbow = 4, Fill = 5 };
BOOST_DESCRIBE_ENUM(DrawingType, DrawOver, CutOut, Restore, Stamp, Rainbow, Fill)

/// Colours that a brush may change; sets of them are numbers.
enum class ChannelMask { R = 1, G = 2, B = 4, A = 8, All = 15 };
BOOST_DESCRIBE_ENUM(ChannelMask, R, G, B, A, All)

/// One point of a picture: red, green, blue and opacity.
using Texel = glm::u8vec4;

/// A brush: its shape, its colour, and how it paints.
class PaintProperties : public Component {
public:
    // What is changed here counts from the next stamp on.
    DrawingType drawingType = DrawingType::DrawOver;
    bool drawLine = true;                           ///< fills the way between two moments
    bool alphaBlend = true;                         ///< mixes by the stamp's opacity instead of replacing
    bool drawOnEmpty = true;                        ///< also where the picture is clear

    void Initialize(Ref<Texture> stampTexture);
    /// Takes the settings over; again whenever it is called.
    void Initialize();
    bool Initialized() const { return _initialized; }

    /// Copies its pixels: what is painted on it later changes nothing here.
    void SetUpStamp(const Texture& stamp);
    const std::vector<std::uint8_t>& StampPixels() const { return _stampPixels; }
    glm::ivec2 StampSize() const { return _stampSize; }

    /// Paints this colour instead of the stamp's own.
    void SetCustomColor(bool useCustomColor, std::optional<Color> color = {});
    bool UseCustomColor() const { return _useCustomColor; }
    Color CustomColor() const { return _customColor; }
    Texel CustomTexel() const { return _customTexel; }

    void SetChannelMask(ChannelMask mask) { _channelMask = mask; }
    ChannelMask GetChannelMask() const { return _channelMask; }
    bool Draws(ChannelMask channel) const { return int(_channelMask) & int(channel); }

private:
    Ref<Texture> _stampTexture;
    bool _useCustomColor = false;
    Color _customColor{0, 0, 0, 0};
    ChannelMask _channelMask = ChannelMask::All;

    std::vector<std::uint8_t> _stampPixels;
    glm::ivec2 _stampSize{0};
    Texel _customTexel{0};
    bool _initialized = false;

    BOOST_DESCRIBE_CLASS(PaintProperties, (Component), (drawingType, drawLine, alphaBlend, drawOnEmpty), (),
                         (_stampTexture, _useCustomColor, _customColor, _channelMask))
};

}
