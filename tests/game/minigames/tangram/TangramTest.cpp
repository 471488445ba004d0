// Which piece fits into which place, and the line round a picture.
#include "engine/core/World.h"
#include "engine/physics/Shapes.h"
#include "game/minigames/tangram/TangramOutline.h"
#include "game/minigames/tangram/TangramSlotLoader.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables::CategoryGames::Tangram;
using namespace TangramTypesHandler;
using enum TangramTypes;
using Group = TangramMatchGroupType;
using testing::ElementsAre;

// Shape and size must agree, and colour too if asked for. Angles count as far as the shape shows
// them: a square looks the same after 90 degrees, a slanted piece after 180, a triangle here does
// not after 180. A missing angle counts as A0, but without a shape nothing fits, not even a type
// into itself. The mirrored slanted shape is a shape of its own.
TEST(TangramTypes, FitAsTheyLie) {
    const TangramTypes triangle = CBlue | STriangle | XSmall, square = CRed | SSquares | XSmall, slanted = CPink | SParallelogram | XSmall;
    const struct { TangramTypes place, piece; bool withColor, fits; } CASES[] = {
        {triangle | A45, triangle | A45, true, true},
        {triangle | A45, triangle | A225, true, false},
        {triangle | A45, CRed | STriangle | XSmall | A45, true, false},
        {triangle | A45, CRed | STriangle | XSmall | A45, false, true},
        {triangle | A45, CBlue | STriangle | XMiddle | A45, false, false},
        {triangle, triangle | A0, true, true},
        {square | A0, square | A90, true, true},
        {square | A0, square | A270, true, true},
        {square | A0, square | A45, true, false},
        {slanted | A45, slanted | A225, true, true},
        {slanted | A45, slanted | A135, true, false},
        {slanted | A45, CPink | SParallelogram2 | XSmall | A45, true, false},
        {CBlue | XSmall | A0, CBlue | XSmall | A0, true, false},
    };
    for (const auto& one : CASES)
        EXPECT_EQ(one.fits, MatchShape2Slot(one.place, one.piece, one.withColor)) << GetDescription(one.piece) << " into " << GetDescription(one.place) << (one.withColor ? "" : " of any colour");
}

TEST(TangramTypes, HaveGroups) {
    const TangramTypes type = CBlue | STriangle | XSmall | A45;
    EXPECT_EQ("BlueTriangleSmall45", GetDescription(type));
    EXPECT_EQ("", GetDescription(Unassigned));
    // An index counts within its group, and a type without any flag of that group gives 0, as the
    // next line shows.
    EXPECT_EQ(1, GetIndex(type, Group::Angle));
    EXPECT_EQ(0, GetIndex(CBlue, Group::Angle));
    EXPECT_EQ(Unassigned, GetType(CBlue, Group::Shape));
    // The flags come out in the order of the group, not as they were written.
    EXPECT_THAT(GetTypes(XBig | A0 | XSmall, Group::Size), ElementsAre(XSmall, XBig));
    EXPECT_TRUE(HasMultipleOf(XBig | XSmall, Group::Size));
    EXPECT_EQ(STriangle | XSmall | A45, RemoveGroup(type, Group::Color));
    EXPECT_TRUE(MatchWithIgnoreType(type, CRed | STriangle | XSmall | A45, Group::Color));
    // Ignoring no group means that the colours count again, so blue and red differ.
    EXPECT_FALSE(MatchWithIgnoreType(type, CRed | STriangle | XSmall | A45, Group::UnAssigned));
    EXPECT_TRUE(MatchWithType(type, CBlue | A0, Group::Color));
    EXPECT_FALSE(MatchWithType(type, CBlue | A0, Group::Angle));
}

// The outline is a rectangle of 2 by 0.3 with a spacing of 0.2, so it has both kinds of edges.
TEST(TangramOutline, HasPointsOnLongEdgesAndBendsOnShortOnes) {
    const auto points = TangramOutline::PointsAlong({{0, 0, 0}, {2, 0, 0}, {2, 0.3f, 0}, {0, 0.3f, 0}}, 0.2f);
    for (std::size_t i = 0; i < points.size(); ++i) {
        const Vec3& next = points[(i + 1) % points.size()];
        EXPECT_LT(distance(Vec2(points[i]), Vec2(next)), 0.57f);
        // Neighbours nearer than two spacings, 0.4, must differ in z, which is what tells a bend
        // from a point on an edge. The small margin allows for float errors, and the step that
        // closes the ring is only measured for its length.
        if (distance(Vec2(points[i]), Vec2(next)) < 0.4f - 1e-4f && i + 1 < points.size()) { EXPECT_NE(points[i].z, next.z); }
    }
    EXPECT_TRUE(TangramOutline::PointsAlong({}, 0.2f).empty());
}

/// Who makes a picture sees what a place lacks, and gives it and its piece the corners that its flags mean.
TEST(TangramPlaces, AreMadeByTheirFlags) {
    World world;
    world.resources.folders = {"build/content", "assets"};
    world.LoadProject();
    // The place names a shape and a size, but no colour and no angle, which is just what the
    // checks below ask about. Its position of 3 shows up again in the corners.
    world.resources.memory["templates/place.json"] = R"({ "name": "Place", "position": [3, 0], "PolygonCollider": {},
        "TangramSlotLoader": { "configuration": "data/tangram/Looks", "MatchOptions": ["STriangle", "XMiddle"], "shapeParent": "Piece" },
        "children": [ { "name": "Piece", "PolygonCollider": {}, "TangramShape": {} } ] })";
    const auto place = world.Template("place").Instantiate()->Get<TangramSlotLoader>();
    EXPECT_TRUE(place->IsTriangle() && place->IsNoColorSelected() && place->IsNoAngleSelected());
    EXPECT_FALSE(place->IsNoConfiguration() || place->IsNoShapeSelected() || place->IsNoSizeSelected());
    // Taken while no angle is set, so these are the corners before any turn, relative to the place
    // itself.
    const auto before = place->CalcColliderPoints();
    ASSERT_GE(before.size(), 3u);
    // The flags are set first, then applied to the place, and then handed on to the piece.
    place->MatchOptions = CRed | STriangle | XMiddle | A90;
    place->ApplyMatchOptions();
    place->ApplyShapeConfigToTarget();
    EXPECT_EQ(place->MatchOptions, place->Shape()->MatchOptions);
    std::vector<Vec2> corners;
    place->GetColliderPointsInWorld(corners);
    // An assertion, because the loop below indexes both lists by the same number.
    ASSERT_EQ(before.size(), corners.size());
    // A quarter turn takes (x, y) to (-y, x), and the position adds 3: a corner at (1, 0.5) ends
    // up at (2.5, 1).
    for (std::size_t i = 0; i < corners.size(); ++i) EXPECT_LT(distance(corners[i], Vec2(3 - before[i].y, before[i].x)), 1e-4f) << "turned by a quarter";
    EXPECT_EQ(1u, place->Shape()->Get<PolygonCollider>()->Paths().size());
}
