/*
 * Checks the arithmetic of painting in bytes: how a stamp, the settings of a brush and the texel
 * below make a new texel, how a restoring brush returns to the first picture, and how hues become
 * colours. The painting tests send whole strokes through a canvas, but one of a single texel, so
 * that neighbours and positions play no part. A brush is set up before its stroke starts, since
 * the result is read right after that. Expected values are exact, so a change from cutting to
 * rounding would show here.
 */
#include "Easel.h"
#include "game/painting/Rainbow.h"

using namespace Kiv::Painting;
using testing::ElementsAre;

// What each brush makes of a single texel, to the last bit.

class Brushes : public Easel {};

TEST_F(Brushes, ChangeTexelsByTheirRules) {
    constexpr bool BLENDS = true, REPLACES = false, ON_EMPTY = true, KEEPS_EMPTY = false;
    // As bytes the second colour is 128, 51, 255 and 64, the numbers that return in the results
    // below.
    const Color RED{1, 0, 0, 1}, GREY{0.5f, 0.2f, 1, 0.25f};
    const auto ALL = ChannelMask::All;
    // With a custom colour the stamp gives just its opacity, and its 9, 9, 9 never shows. Blending
    // weighs by that opacity: in the last case red is 128 * 64 / 255 + 100 * 191 / 255 = 107.03,
    // cut to 107, while the opacities add up to 164. Replacing takes the new value whole, however
    // faint the stamp, unless it is quite clear. Mask 6 stands for green and blue together.
    const struct { const char* why; DrawingType type; bool blends, onEmpty; ChannelMask mask; std::optional<Color> custom; Texel before, stamp, after; } cases[] = {
        {"full paint covers", DrawingType::DrawOver, BLENDS, ON_EMPTY, ALL, RED, {255, 255, 255, 255}, {9, 9, 9, 255}, {255, 0, 0, 255}},
        {"sums are cut, not rounded", DrawingType::DrawOver, BLENDS, ON_EMPTY, ALL, RED, {255, 255, 255, 255}, {9, 9, 9, 128}, {255, 126, 126, 255}},
        {"the stamp's own colours", DrawingType::DrawOver, BLENDS, ON_EMPTY, ALL, {}, {0, 0, 0, 255}, {10, 20, 30, 255}, {10, 20, 30, 255}},
        {"opacities add up", DrawingType::DrawOver, BLENDS, ON_EMPTY, ALL, RED, {255, 0, 0, 200}, {0, 0, 0, 100}, {255, 0, 0, 255}},
        {"colours change under a clear texel", DrawingType::DrawOver, BLENDS, KEEPS_EMPTY, ALL, RED, {0, 0, 0, 0}, {0, 0, 0, 255}, {255, 0, 0, 0}},
        {"a clear stamp leaves all", DrawingType::DrawOver, REPLACES, ON_EMPTY, ALL, RED, {1, 2, 3, 4}, {9, 9, 9, 0}, {1, 2, 3, 4}},
        {"clear texels are kept", DrawingType::DrawOver, REPLACES, KEEPS_EMPTY, ALL, RED, {1, 2, 3, 0}, {9, 9, 9, 255}, {1, 2, 3, 0}},
        {"half-clear ones are covered", DrawingType::Stamp, REPLACES, KEEPS_EMPTY, ALL, RED, {1, 2, 3, 4}, {9, 9, 9, 1}, {255, 0, 0, 255}},
        {"one channel", DrawingType::DrawOver, REPLACES, ON_EMPTY, ChannelMask::R, GREY, {1, 2, 3, 4}, {0, 0, 0, 255}, {128, 2, 3, 4}},
        {"two channels", DrawingType::DrawOver, BLENDS, ON_EMPTY, ChannelMask(6), GREY, {1, 2, 3, 4}, {0, 0, 0, 255}, {1, 51, 255, 4}},
        {"cuts a part out", DrawingType::CutOut, BLENDS, ON_EMPTY, ALL, RED, {1, 2, 3, 100}, {0, 0, 0, 30}, {1, 2, 3, 70}},
        {"cuts all out", DrawingType::CutOut, BLENDS, ON_EMPTY, ALL, RED, {1, 2, 3, 100}, {0, 0, 0, 150}, {1, 2, 3, 0}},
        {"cuts at once", DrawingType::CutOut, REPLACES, ON_EMPTY, ALL, RED, {1, 2, 3, 100}, {0, 0, 0, 1}, {1, 2, 3, 0}},
        {"fills with the colour's own opacity", DrawingType::Fill, REPLACES, KEEPS_EMPTY, ALL, GREY, {1, 2, 3, 4}, {}, {128, 51, 255, 64}},
        {"fills no clear texel", DrawingType::Fill, REPLACES, KEEPS_EMPTY, ALL, GREY, {1, 2, 3, 0}, {}, {1, 2, 3, 0}},
        {"fills softly", DrawingType::Fill, BLENDS, ON_EMPTY, ALL, GREY, {100, 100, 100, 100}, {}, {107, 87, 138, 164}},
    };
    for (const auto& one : cases) {
        Canvas& canvas = MakeCanvas(1, 1, one.before);
        Brush& brush = MakeBrush(1, 1, one.stamp);
        brush.drawingType = one.type;
        brush.alphaBlend = one.blends;
        brush.drawOnEmpty = one.onEmpty;
        brush.SetChannelMask(one.mask);
        // Cases without a colour of their own leave the brush to paint with the stamp's.
        if (one.custom) brush.SetCustomColor(true, one.custom);
        canvas.StartDrawing(1, {0, 0}, brush);
        EXPECT_EQ(At(canvas, 0, 0), one.after) << one.why;
    }
}

// The way back leads to the texel the canvas was made with, not to the last stroke. After black
// paint, a stamp of 128 brings 200 * 128 / 255 = 100 of the red back, and opacity goes from 255 to
// 127 + 150 * 128 / 255 = 202. A full stamp restores every byte.
TEST_F(Brushes, RestoreWhatWasThereFirst) {
    Canvas& canvas = MakeCanvas(1, 1, {200, 100, 50, 150});
    Brush &paint = MakeBrush(1, 1, {0, 0, 0, 255}), &half = MakeBrush(1, 1, {0, 0, 0, 128}), &full = MakeBrush(1, 1);
    half.drawingType = full.drawingType = DrawingType::Restore;
    canvas.StartDrawing(1, {0, 0}, paint);
    canvas.StartDrawing(1, {0, 0}, half);
    EXPECT_EQ(At(canvas, 0, 0), Texel(100, 50, 25, 202));
    canvas.StartDrawing(1, {0, 0}, full);
    EXPECT_EQ(At(canvas, 0, 0), Texel(200, 100, 50, 150));
}

TEST_F(Brushes, GoRoundTheRainbow) {
    const auto bytes = [](const Color& color) { return std::vector{int(color.r * 255 + 0.5f), int(color.g * 255 + 0.5f), int(color.b * 255 + 0.5f), int(color.a * 255 + 0.5f)}; };
    // Brightness 0.5 gives the pure colour, less goes to black and more to white. At saturation
    // 0.5 and brightness 0.25 the channels span 0.125 to 0.375, which are 31 and 95 after cutting.
    // Hue 360 is red again, like 0.
    const struct { float hue, saturation, brightness; int r, g, b; } cases[] = {
        {0, 1, 0.5f, 255, 0, 0}, {30, 1, 0.5f, 255, 127, 0}, {60, 1, 0.5f, 255, 255, 0}, {90, 1, 0.5f, 127, 255, 0}, {150, 1, 0.5f, 0, 255, 127},
        {210, 1, 0.5f, 0, 127, 255}, {270, 1, 0.5f, 127, 0, 255}, {330, 1, 0.5f, 255, 0, 127}, {360, 1, 0.5f, 255, 0, 0},
        {0, 0, 0.5f, 127, 127, 127}, {0, 0.5f, 0.25f, 95, 31, 31}, {0, 0.5f, 0.75f, 223, 159, 159}};
    for (const auto& one : cases)
        EXPECT_THAT(bytes(HSBColorModel::FromAhsb(51, one.hue, one.saturation, one.brightness)), ElementsAre(one.r, one.g, one.b, 51)) << one.hue;
    // The limits themselves are allowed, as 360 above shows; one step beyond throws.
    EXPECT_THROW(HSBColorModel::FromAhsb(256, 0, 0, 0), std::out_of_range);
    EXPECT_THROW(HSBColorModel::FromAhsb(0, 361, 0, 0), std::out_of_range);
    EXPECT_THROW(HSBColorModel::FromAhsb(0, 0, 0, -0.1f), std::out_of_range);

    RainbowColorProvider provider;
    // The provider adds up what it is given: 0.9 + 0.35 = 1.25 rounds, and the quarter left over
    // is a hue of 90.
    provider.GetRainbowColors(0.9f);
    EXPECT_THAT(bytes(provider.GetRainbowColors(0.35f)), ElementsAre(127, 255, 0, 255)) << "a quarter of the second round";
}
