// What queries find, and that they see every place as it is at this moment.
#include "Playground.h"

using Add = std::function<Collider&(SceneObject&)>;

// Gives back a function and not a collider, as the table of shapes is built before there is a
// world or an object to add to.
static Add BoxOf(Vec2 size) { return [=](SceneObject& o) -> Collider& { auto c = o.Add<BoxCollider>(); c->SetSize(size); return *c; }; }
static Add CircleOf(float radius) { return [=](SceneObject& o) -> Collider& { auto c = o.Add<CircleCollider>(); c->SetRadius(radius); return *c; }; }
static Add CapsuleOf(Vec2 size) { return [=](SceneObject& o) -> Collider& { auto c = o.Add<CapsuleCollider>(); c->SetSize(size); return *c; }; }
static Add PolygonOf(std::vector<Path> paths) { return [=](SceneObject& o) -> Collider& { auto c = o.Add<PolygonCollider>(); c->SetPaths(paths); return *c; }; }

// A square of 4, a square of 2 within it and a triangle beside them. Both squares run the same way
// round, yet the middle counts as a hole: nesting decides, not direction.
static const Add RING = PolygonOf({{{-2, -2}, {2, -2}, {2, 2}, {-2, 2}}, {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}}, {{3, 0}, {4, 0}, {3, 1}}});
static const Add ARROW = PolygonOf({{{-1, -1}, {0, 0}, {1, -1}, {0, 2}}});      // a dent at the bottom

struct ShapeCase {
    const char* name;
    Add add;
    Spot parent, own;
    Vec2 inside, outside;
    Vec2 from, along; float distance;                       // a ray; -1: it misses
};
// TURNED takes a child at (3, 0) to (6, 0) by its scale, to (0, 6) by its turn and to (10, 6) by
// its place.
static const Spot TURNED{{10, 0}, 90, {2, 2}}, MIRROR{{0, 0}, 0, {-1, 1}};
// A circle of radius 1 scaled by (2, -3) gets radius 3, so a ray from height 10 meets it after 7.
// The capsule of 1 by 2 scaled by (4, 1) would be wider than high and becomes a ball of radius 2.
// Distances don't depend on the length of along: (9, 0) also gives 9.
static const ShapeCase SHAPES[] = {
    {"box", BoxOf({2, 1}), {}, {{5, 5}}, {5.9f, 5.4f}, {5.9f, 5.6f}, {0, 5}, {1, 0}, 4},
    {"box below a turned, doubled parent", BoxOf({2, 1}), TURNED, {{3, 0}}, {10.9f, 7.9f}, {11.1f, 6}, {0, 6}, {9, 0}, 9},
    {"box in a mirror", BoxOf({2, 1}), MIRROR, {{5, 0}}, {-5.9f, 0}, {5, 0}, {0, 0}, {-1, 0}, 4},
    {"lopsided polygon in a mirror", PolygonOf({{{0, 0}, {3, 0}, {0, 1}}}), MIRROR, {}, {-2, 0.2f}, {2, 0.2f}, {-4, 0.5f}, {1, 0}, 2.5f},
    {"circle takes the larger scale", CircleOf(1), {}, {{}, 0, {2, -3}}, {2.9f, 0}, {3.1f, 0}, {0, 10}, {0, -1}, 7},
    {"capsule, stretched along", CapsuleOf({1, 2}), {}, {{}, 0, {1, 3}}, {0, 2.9f}, {0.4f, 2.9f}, {-4, 2}, {1, 0}, 3.5f},
    {"capsule, squashed into a ball", CapsuleOf({1, 2}), {}, {{}, 0, {4, 1}}, {1.9f, 0}, {0, 2.1f}, {-4, 0}, {1, 0}, 2},
    {"ring, in the band", RING, {}, {}, {1.5f, 0}, {0, 0}, {0, 0}, {0, 1}, 1},
    {"ring, on its island", RING, {}, {}, {3.2f, 0.2f}, {2.5f, 0}, {5, 0.5f}, {-1, 0}, 1.5f},
    {"dented polygon", ARROW, {}, {}, {0, 0.1f}, {0, -0.5f}, {0, -3}, {0, 1}, 3},
    {"ray starting inside", CircleOf(1), {}, {{3, 0}}, {3, 0}, {1, 0}, {3.5f, 0}, {1, 0}, 0},
    {"ray too short", CircleOf(1), {}, {{300, 0}}, {300, 0}, {1, 0}, {0, 0}, {1, 0}, -1},
};

namespace { class Shape : public Playground, public testing::WithParamInterface<ShapeCase> {}; }
INSTANTIATE_TEST_SUITE_P(Query, Shape, testing::ValuesIn(SHAPES), [](const auto& info) {
    std::string name = info.param.name;
    // Test names may not hold spaces or commas, so only letters and digits are kept.
    std::erase_if(name, [](char c) { return !std::isalnum(c); });
    return name;
});

TEST_P(Shape, IsFoundWhereItIsNow) {
    const ShapeCase& c = GetParam();
    // Starts far away from where it will be asked for, so that an answer from an old place would
    // be noticed.
    SceneObject &parent = Put(), &object = Put({{-50, -50}}, &parent);
    Collider& collider = c.add(object);
    std::array<Ref<Collider>, 2> found;
    RayHit hit;
    // Makes the physics find the collider at its first place before anything moves. The asking
    // ball isn't counted among its own hits.
    EXPECT_EQ(1, physics.Overlapping(Ball(Put({{-50, -50}}), 9), found));
    Move(parent, c.parent);                                 // no step from here on
    Move(object, c.own);
    EXPECT_EQ(1, Count(c.inside));
    EXPECT_EQ(0, Count(c.outside));
    EXPECT_EQ(c.distance >= 0, physics.Raycast(c.from, c.along, 100, {&hit, 1}));
    if (c.distance >= 0) {
        EXPECT_NEAR(c.distance, hit.distance, 1e-4f);
    }
    // A point inside is its own closest point, without any rounding.
    EXPECT_EQ(c.inside, collider.ClosestPoint(c.inside));
    EXPECT_GT(distance(collider.ClosestPoint(c.outside), c.outside), 0.01f);

    const Vec2 corner = collider.Bounds().from;
    collider.SetEnabled(false);
    EXPECT_EQ(0, Count(c.inside));
    object.position.y += 1;
    // The difference of two points drops the parent's place and keeps its turn and scale: for
    // TURNED one unit up becomes (-2, 0).
    const Vec2 moved = parent.ToWorld() * Vec2(0, 1) - parent.ToWorld() * Vec2(0);
    EXPECT_LT(distance(collider.Bounds().from, corner + moved), 1e-4f) << "bounds while it is off";
    collider.SetEnabled(true);
    // Flat along x, the shape has no area left and must not be found, not even at the parent's own
    // place.
    parent.scale = Vec3(0, 1, 1);
    EXPECT_EQ(0, Count(Place(parent))) << "scaled to nothing";
}

class Query : public Playground {};

TEST_F(Query, HitsComeInOrder) {
    const auto at = [&](float x, int layer, float z = 0) {
        SceneObject& object = Put({{x, 0}});
        object.position.z = z;
        object.layer = {layer};
        // Even layers become triggers, which shows that queries find triggers as well as solid
        // colliders.
        return Ref(Box(object, {1, 1}, layer % 2 == 0));
    };
    // Three lie on the start of the ray and tie at distance 0. Then the smaller z comes first, and
    // at equal z the younger. Layer 2 is the one that USUAL leaves out.
    const auto far = at(9, 1), near = at(3, 4), behind = at(0, 31, 5), front = at(0, 6, -5), younger = at(0, 7, -5), ignored = at(5, 2);
    const auto line = Put({{7, 0}}).Add<LineCollider>();
    line->SetPoints({{0, -1}, {0, 1}});
    struct Case { const char* name; Vec2 along; std::size_t room; Layers layers; std::vector<Ref<Collider>> hits; };
    for (const Case& c : std::vector<Case>{
        {"all but the ignored", {1, 0}, 9, PhysicsWorld::USUAL, {younger, front, behind, near, line, far}},
        {"a small buffer keeps the nearest", {2, 0}, 4, PhysicsWorld::USUAL, {younger, front, behind, near}},
        {"layers", {1, 0}, 9, {1u << 31 | 1u << 1 | 1u << 2}, {behind, ignored, far}},
        {"no direction: a point", {1e-6f, 0}, 9, PhysicsWorld::USUAL, {younger, front, behind}}}) {
        std::vector<RayHit> hits(c.room);
        // Cut down to the number found, so that unused room isn't compared as hits.
        hits.resize(std::size_t(physics.Raycast({0, 0.1f}, c.along, INFINITY, hits, c.layers)));
        std::vector<Ref<Collider>> got;
        for (const RayHit& hit : hits) got.push_back(hit.collider);
        EXPECT_EQ(c.hits, got) << c.name;
    }
    near->Object().Destroy();
    RayHit hit;
    front->Object().SetIndex(-1);
    // A ray without direction or length asks for what lies at the point, and with room for one hit
    // the topmost wins.
    ASSERT_EQ(1, physics.Raycast({0, 0}, {0, 0}, 0, {&hit, 1}));
    EXPECT_EQ(front, hit.collider) << "now it is drawn over the younger one";
    // Starts to the right of the three at the origin. With near destroyed and layer 2 left out,
    // the line at x = 7 comes first, without a frame in between.
    EXPECT_EQ(1, physics.Raycast({1, 0}, {1, 0}, 99, {&hit, 1}));
    EXPECT_EQ(line, hit.collider) << "the destroyed is skipped at once";
}

TEST_F(Query, ABallRollsAgainstThings) {
    Box(Put({{5, 0}}));
    RayHit hit;
    ASSERT_EQ(1, physics.CircleCast({0, 0.7f}, 0.5f, {1, 0}, 99, {&hit, 1}));
    EXPECT_LT(distance(hit.point, Vec2(4.5f, 0.5f)), 1e-4f) << "it meets the corner";
    // The centre passes 0.2 above the corner at (4.5, 0.5). A circle of radius 0.5 touches it
    // sqrt(0.25 - 0.04) = 0.458 before x = 4.5, so after 4.042.
    EXPECT_NEAR(4.5f - std::sqrt(0.25f - 0.04f), hit.distance, 1e-4f);
    // At height 1.1 the circle ends at 0.6, above the box, whose top is at 0.5.
    EXPECT_EQ(0, physics.CircleCast({0, 1.1f}, 0.5f, {1, 0}, 99, {&hit, 1}));
    // The circle reaches down to 0.4 and overlaps the box already, so it hits at once although it
    // moves away.
    ASSERT_EQ(1, physics.CircleCast({5, 0.9f}, 0.5f, {0, 1}, 99, {&hit, 1}));
    EXPECT_EQ(0, hit.distance) << "it touches at the start";
}

TEST_F(Query, TheTreeMayChangeBetweenQueries) {
    SceneObject &near = Put({{1, 0}}), &far = Put({{100, 0}}), &thing = Put({{0, 5}}, &near);
    Box(thing);
    EXPECT_EQ(1, Count({1, 5}));
    // Without Keep::WorldPlace the place relative to the parent stays (0, 5), so in the world
    // thing goes from (1, 5) to (100, 5).
    thing.SetParent(far);
    EXPECT_EQ(0, Count({1, 5}));
    EXPECT_EQ(1, Count({100, 5}));
    // The former parent goes, and thing must neither go with it nor lose track of far, which moves
    // next.
    near.Destroy();
    Run(1);
    far.position.x = 50;
    EXPECT_EQ(1, Count({50, 5}));
    thing.Get<BoxCollider>()->SetOffset({0, 10});
    EXPECT_EQ(1, Count({50, 15}));
    {
        // Held until the end of the block, while something is added and asked for.
        const PhysicsWorld::Still still;
        Box(Put({{-9, 0}}));
        EXPECT_EQ(1, Count({-9, 0})) << "what is new is seen";
        EXPECT_EQ(1, Count({50, 15}));
    }
    thing.Destroy();
    EXPECT_EQ(0, Count({50, 15}));
}
