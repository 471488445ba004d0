/*
 * Checks where stamps land on a canvas, when two moments of a stroke are joined by a line, and how
 * changes are kept and measured. StartDrawing sets a single stamp, while Draw goes on from the
 * last point of the same stroke id until StopDrawing ends it. The canvas paints on a texture of
 * its own, which its sprite's material shows.
 */
#include "Easel.h"

using namespace Kiv::Painting;

// Where stamps and strokes leave their marks.

class Strokes : public Easel {};

TEST_F(Strokes, StampsLieRoundTheirPointAndEndAtTheEdges) {
    // The point loses its fraction and the stamp starts half its size, rounded down, before it: 4
    // at 10 covers 8-11 and 5 covers 8-12. A point outside still paints what reaches in, as 5 at
    // 21 covers 19-23 and leaves column 19.
    const struct { Vec2 point; glm::ivec2 stamp; const char* marked; } cases[] = {
        {{10, 10}, {4, 4}, "8-11, 8-11"}, {{10, 10}, {5, 5}, "8-12, 8-12"}, {{10.9f, 3.2f}, {1, 1}, "10-10, 3-3"}, {{0, 0}, {5, 5}, "0-2, 0-2"},
        {{1, 0}, {4, 2}, "0-2, 0-0"}, {{19, 19}, {5, 5}, "17-19, 17-19"}, {{21, 10}, {5, 5}, "19-19, 8-12"}, {{25, 10}, {5, 5}, ""}, {{-9, 10}, {5, 5}, ""},
        {{10, 10}, {50, 50}, "0-19, 0-19"}};
    for (const auto& one : cases) {
        Canvas& canvas = MakeCanvas(20, 20);
        canvas.StartDrawing(1, one.point, MakeBrush(one.stamp.x, one.stamp.y));
        EXPECT_EQ(Marked(canvas), one.marked);
    }

    Canvas& canvas = MakeCanvas(5, 5);
    Texture& stamp = MakeTexture(5, 5, {0, 0, 0, 255});
    // With the stamp centred on (0, 0), its texel (2, 2) lands on (0, 0) and (4, 3) on (2, 1). The
    // part cut off must not shift the rest.
    stamp.Paint().At(2, 2)[0] = 70;
    stamp.Paint().At(4, 3)[0] = 80;
    Brush& brush = MakeBrush(1, 1);
    brush.SetUpStamp(stamp);
    canvas.StartDrawing(1, {0, 0}, brush);
    EXPECT_EQ(At(canvas, 0, 0).r, 70);
    EXPECT_EQ(At(canvas, 2, 1).r, 80) << "a stamp that is cut keeps its place";
}

TEST_F(Strokes, FillTheWayBetweenTwoMoments) {
    Canvas& canvas = MakeCanvas(20, 20);
    Brush& brush = MakeBrush(1, 1);
    canvas.Draw(1, {0, 5}, brush);
    canvas.Draw(1, {10, 5}, brush);
    EXPECT_EQ(Marked(canvas), "0-10, 5-5");
    for (int x = 0; x <= 10; ++x) EXPECT_EQ(At(canvas, x, 5).g, 0) << x;

    brush.drawLine = false;
    canvas.Draw(1, {19, 5}, brush);
    // Without drawLine the step from column 10 to 19 leaves the columns between them white.
    EXPECT_EQ(At(canvas, 18, 5).g, 255);
    brush.drawLine = true;
    canvas.StopDrawing(1);
    canvas.Draw(1, {0, 19}, brush);
    canvas.Draw(2, {19, 0}, brush);
    // This texel lies on the straight way from (0, 19) to (19, 0), where a line joining the two
    // strokes would have passed.
    EXPECT_EQ(At(canvas, 9, 10).g, 255) << "neither a stroke that has ended nor another one is gone on with";

    Brush& half = MakeBrush(1, 1, {255, 0, 0, 128});
    canvas.StartDrawing(3, {7, 9}, half);
    canvas.Draw(3, {7, 9}, half);
    // One layer of alpha 128 brings green from 255 to about half; a second one on the same spot
    // would bring it to about a quarter.
    EXPECT_EQ(At(canvas, 7, 9).g, 126) << "resting paints nothing";
}

TEST_F(Strokes, ShowOnlyWhatTheyHaveChanged) {
    Canvas& canvas = MakeCanvas(20, 20);
    EXPECT_NE(&canvas.GetCurrentTexture(), canvas.Get<Sprite>()->texture.Get()) << "the original stays as it is";
    EXPECT_EQ(&canvas.GetCurrentTexture(), canvas.Get<Sprite>()->material.Get()->pictures.at("_MainTex").Get());

    PaintingModificationData area;
    EXPECT_FALSE(area.HasChanges);
    area.Add({3, 4, 5, 1});
    area.Add({9, 2, 1, 1});
    // The areas are given as x, y, width and height. The first spans columns 3 to 8 and the second
    // 9 to 10, and the big ends lie one past the last texel.
    EXPECT_EQ((std::array{area.SmallX, area.SmallY, area.BigX, area.BigY}), (std::array{3, 2, 10, 5}));
    EXPECT_NE(Utils::GetPaintingHandle(), Utils::GetPaintingHandle());
}
