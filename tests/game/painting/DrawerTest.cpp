/*
 * Sends rays at two neighbouring pictures and checks which picture is painted, by which drawer,
 * and how far the marks reach. A stroke is known by its finger's id and runs from OnPaintingStart
 * through OnPainting to OnPaintingEnd. A drawer paints a picture only if it stands in that
 * picture's PaintingDrawers list, so the cases steer the outcome through those lists and the order
 * of calls.
 */
#include "Easel.h"
#include "game/painting/PaintingDrawerVariants.h"

using namespace Kiv::Painting;
using testing::ElementsAre;

// Two pictures of 100 x 100 texels, a unit wide, side by side; rays come straight from the viewer.

class Drawers : public Easel {
protected:
    Drawers() : left(MakeCanvas(100, 100)), right(MakeCanvas(100, 100)) { right.Object().position.x = 1; }
    // Drawers join the end of both lists, so the order in which they are made is their order of
    // precedence.
    PaintingDrawer& MakeDrawer(int stamp) {
        PaintingDrawer& drawer = *world.MakeObject(world.Scene(), "Drawer").Add<PaintingDrawer>();
        drawer.SetPaintProperties(MakeBrush(stamp, stamp));
        left.PaintingDrawers.push_back(drawer);
        right.PaintingDrawers.push_back(drawer);
        return drawer;
    }
    /// Texels, counted from the left picture's corner.
    Ray At(float x, float y) { return {{x / 100 - 0.5f, y / 100 - 0.5f, -5}, {0, 0, 1}}; }

    Canvas &left, &right;
};

TEST_F(Drawers, StrokesBeginAnewOnEachPicture) {
    PaintingDrawer& drawer = MakeDrawer(2);
    const SceneObject& eye = world.Scene();
    drawer.OnPaintingStart(1, eye, At(20.5f, 50.5f));
    drawer.OnPaintingStart(2, eye, At(180.5f, 20.5f));
    drawer.OnPainting(1, eye, At(25.5f, 50.5f));
    drawer.OnPainting(2, eye, At(185.5f, 20.5f));
    drawer.OnPainting(1, eye, At(30.5f, 50.5f));
    // A stamp of 2 at column 20 covers 19-20 and one at 30 covers 29-30, so the line spans 19-30.
    EXPECT_EQ(Marked(left), "19-30, 49-50") << "two fingers, each with a line of its own";
    EXPECT_EQ(Marked(right), "79-85, 19-20");
    drawer.OnPainting(1, eye, At(150.5f, 20.5f));
    EXPECT_EQ(Marked(left), "19-30, 49-50") << "no line leads out of the picture";
    // The stroke arrives at column 50 with a stamp on 49-50. Marked gives only the outer extent,
    // so this joins the other finger's 79-85 to read 49-85.
    EXPECT_EQ(Marked(right), "49-85, 19-20");
    drawer.OnPaintingEnd(1);
    drawer.OnPaintingEnd(2);
    EXPECT_FALSE(PaintingDrawerManager::IsLockedId(1));
}

TEST_F(Drawers, TheFirstInAPicturesListGetsTheStroke) {
    PaintingDrawer &first = MakeDrawer(2), &second = MakeDrawer(10);
    const SceneObject& eye = world.Scene();
    second.OnPaintingStart(1, eye, At(50.5f, 50.5f));
    EXPECT_EQ(Marked(left), "45-54, 45-54");
    first.OnPaintingStart(1, eye, At(20.5f, 20.5f));
    EXPECT_EQ(Marked(left), "19-54, 19-54");
    // The first drawer has taken over id 1, so neither a move nor a new start by the second may
    // paint. A stamp of 10 at 90 would have stretched the extent to 94.
    second.OnPainting(1, eye, At(90.5f, 90.5f));
    second.OnPaintingStart(1, eye, At(90.5f, 90.5f));
    EXPECT_EQ(Marked(left), "19-54, 19-54") << "the stroke is no longer the second's";
    first.OnPaintingEnd(1);

    left.PaintingDrawers.clear();
    second.OnPaintingStart(1, eye, At(90.5f, 90.5f));
    EXPECT_EQ(Marked(left), "19-54, 19-54") << "who is not in the list doesn't paint";
}

TEST_F(Drawers, StampsReachOverTheEdge) {
    world.resources.memory["templates/Wide.json"] = R"({ "name": "Wide", "PaintingDrawer": { "multiTextureQuality": "Low" } })";
    PaintingDrawer& drawer = *world.Template("Wide").Instantiate()->Get<PaintingDrawer>();
    Brush& brush = MakeBrush(64, 64);
    brush.drawingType = DrawingType::Stamp;
    drawer.SetPaintProperties(brush);
    // The same drawer stands in both lists, which lets one stamp reach both pictures.
    left.PaintingDrawers = right.PaintingDrawers = {drawer};
    drawer.OnPaintingStart(1, world.Scene(), At(90.5f, 50.5f));
    EXPECT_EQ(Marked(left), "58-99, 18-81");
    // Seen from the right picture the point lies at -9.5, which counts as -9. A stamp of 64 then
    // covers -41 to 22, of which 0-22 lie inside.
    EXPECT_EQ(Marked(right), "0-22, 18-81");
    drawer.OnPainting(1, world.Scene(), At(10.5f, 50.5f));
    // A stamp at column 10 would have covered everything from column 0 on, so an extent that still
    // begins at 58 shows that nothing was added.
    EXPECT_EQ(Marked(left), "58-99, 18-81") << "stamps don't follow the finger";
}
