/*
 * Checks the tallies kept of painted texels, the washing out of unwanted colours, and the turning
 * of drawings into textures. Each case builds its canvases or textures with the fixture's helpers,
 * paints or erases, and then compares counters, single texels or the marked extent with fixed
 * numbers. Counters follow a canvas only between registering and unregistering, and erasing needs
 * frames to run before its result can be read.
 */
#include "Easel.h"
#include "game/painting/ColorEraser.h"
#include "game/painting/DrawOverStatistics.h"
#include "game/painting/SVGToCanvas.h"

using namespace Kiv::Painting;

class Counting : public Easel {};

TEST_F(Counting, RightAndWrongTexelsAreCounted) {
    const Color RED{1, 0, 0, 1};
    Canvas& canvas = MakeCanvas(10, 10);
    DrawOverStatistics counts(RED);
    canvas.RegisterStatistic(Ref(counts));
    Brush& brush = MakeBrush(2, 2);
    // Returns the running totals, not what this one stamp added, so each expectation builds on the
    // calls before it.
    const auto paint = [&](Color color, Vec2 at) {
        brush.SetCustomColor(true, color);
        canvas.StartDrawing(1, at, brush);
        return std::pair(counts.DrawnRightPixelsCount, counts.DrawnWrongPixelsCount);
    };
    using Pair = std::pair<int, int>;
    EXPECT_EQ(paint(RED, {5, 5}), Pair(4, 0));
    EXPECT_EQ(paint(RED, {5, 5}), Pair(4, 0)) << "once is enough";
    // The first stamp covers columns 4-5 and this one 5-6, both on rows 4-5. Column 5 turns from
    // right to wrong, which leaves 4 - 2 = 2 right and 2 + 2 = 4 wrong.
    EXPECT_EQ(paint({0, 0, 1, 1}, {6, 5}), Pair(2, 4)) << "half of it was right";
    EXPECT_EQ(paint({0, 1, 0, 1}, {6, 5}), Pair(2, 8)) << "wrong upon wrong";
    // The second wrong colour had counted the same four texels again, 4 + 4 = 8. Painting them
    // right takes back one count for each, so 4 remain.
    EXPECT_EQ(paint({0.997f, 0.003f, 0, 1}, {6, 5}), Pair(6, 4)) << "nearly the colour is the colour";
    canvas.UnregisterStatistic(Ref(counts));
    EXPECT_EQ(paint(RED, {1, 1}), Pair(6, 4));

    DrawOverStatistics any;
    canvas.RegisterStatistic(Ref(any));
    paint({0, 0, 1, 1}, {9, 9});
    EXPECT_EQ(any.DrawnRightPixelsCount, 4) << "without a right colour all are";
}

TEST_F(Counting, WrongColoursAreWashedAwayToTheLastRow) {
    const Color BLUE{0, 0, 1, 1};
    Canvas& canvas = MakeCanvas(1030, 70, {0, 255, 0, 255});
    Brush& brush = MakeBrush(3, 3, {0, 1, 254, 255});
    canvas.StartDrawing(1, {40, 40}, brush);
    // The fourth byte is the alpha of texel (0, 0). Its colour bytes stay green, so the last check
    // can tell an untouched clear texel from a washed one.
    canvas.GetCachedTexture()[3] = 0;
    ColorEraser eraser(canvas, BLUE, Color());
    struct Listener : Tracked { int times = 0; void Hear() { ++times; } } listener;
    eraser.OnColourErased.Add(&listener, &Listener::Hear);
    eraser.Erase();
    world.Frame();
    EXPECT_EQ(At(canvas, 1029, 69).r, 0) << "it takes a moment";
    for (int i = 0; i < 20; ++i) world.Frame();
    EXPECT_EQ(listener.times, 1);
    const Texel white(255), kept(0, 1, 254, 255);
    EXPECT_EQ(At(canvas, 1029, 69), white);
    EXPECT_EQ(At(canvas, 1, 0), white);
    EXPECT_EQ(At(canvas, 40, 40), kept);
    EXPECT_EQ(At(canvas, 0, 0), Texel(0, 255, 0, 0)) << "what is clear stays so";
}

TEST_F(Counting, DrawingsBecomeTexelsInTheirShape) {
    world.resources.memory["art/bar.svg"] = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='10 10 200 100'><path d='M0 0h900v900H0z' fill='#fff'/></svg>";
    // The drawing is twice as wide as high. In 40 x 10 it becomes 20 wide and sits in the middle,
    // columns 10-29; fractions of a size are dropped, so 20.7 x 10.2 gives 20 x 10.
    const struct { Vec2 size; Vec4 padding; const char* marked; } cases[] = {
        {{200, 100}, Vec4(0), "0-199, 0-99"}, {{20.7f, 10.2f}, Vec4(0), "0-19, 0-9"}, {{40, 10}, Vec4(0), "10-29, 0-9"}, {{10, 10}, Vec4(0), "0-9, 0-9"},
        {{60, 30}, {0, 0, 0.5f, 1.5f}, "24-35, 9-14"}, {{60, 30}, {0.5f, 0, 1, 1}, "27-38, 6-11"}};
    for (const auto& one : cases) {
        Texture texture(PaintingCanvasMaker::Make("bar", one.size, one.padding));
        auto& pixels = texture.Paint().pixels;
        // Marked looks for green 0, which a white drawing never has. Green is therefore made the
        // reverse of alpha: fully covered texels become 0, and partly covered ones stay unmarked.
        for (std::size_t i = 0; i < pixels.size(); i += 4) pixels[i + 1] = std::uint8_t(255 - pixels[i + 3]);
        EXPECT_EQ(Marked(MakeCanvas(texture)), one.marked);
    }
}
