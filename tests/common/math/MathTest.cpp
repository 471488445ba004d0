/*
 * Checks the angle, clamping, random, list and spline helpers against values worked out by hand,
 * with angles in degrees.
 */
#include "common/math/Mathf2.h"
#include "common/math/Vector3Helper.h"
#include "engine/core/World.h"
#include <gmock/gmock.h>

TEST(VectorMath, AnglesHaveTheirSigns) {
    const Vec3 x(1, 0, 0), y(0, 1, 0), z(0, 0, 1), none(0);
    using namespace Vector3Helper;
    struct Case { const char* name; float angle, expected; };
    // The small angle is 1e-4 radians, or 0.0057296 degrees. Its cosine rounds to 1 in a float, so
    // an arc cosine alone would give 0.
    for (const Case& c : {Case{"in a plane", GetAngleInPlane(x, y, z), 90}, Case{"seen from behind", GetAngleInPlane(x, y, -z), -90}, Case{"without a direction", GetAngleInPlane(none, y, z), 90},
                          Case{"small", GetAngleInPlane(x, {1, 1e-4f, 0}, z), 0.0057296f}, Case{"the same", GetAngleInPlane({0.3f, 0.7f, 0}, {0.3f, 0.7f, 0}, z), 0},
                          Case{"x to y", GetAngleInXYPlane(x, y), -90}, Case{"y to x", GetAngleInXYPlane(y, x), 90}, Case{"y to z", GetAngleInYZPlane(y, z), -90},
                          Case{"x to z", GetAngleInXZPlane(x, z), 90}, Case{"across the plane", GetAngleInXYPlane(x, z), 0}, Case{"half round", GetAngleInXYPlane(x, -x), 180}})
        EXPECT_NEAR(c.expected, c.angle, 1e-4f) << c.name;
    using namespace KivCommon::Vector3Extensions;
    // Length 5 is cut to 2, so (3, 4) * 2 / 5 = (1.2, 1.6).
    EXPECT_LT(distance(Vec3(1.2f, 1.6f, 0), CopyClampMagnitude({3, 4, 0}, 0, 2)), 1e-5f);
    // Zero has no direction to grow in, so it stays zero despite the minimum of 1.
    EXPECT_EQ(none, CopyClampMagnitude(none, 1, 2));
}

TEST(VectorMath, ChanceAndCurves) {
    World world;
    std::set<int> seen;
    for (int i = 0; i < 200; ++i) seen.insert(Mathf2::BetterRandomInt(2, 5));
    EXPECT_THAT(seen, testing::ElementsAre(2, 3, 4, 5));
    EXPECT_THAT(Mathf2::createNumberList(3), testing::ElementsAre(0, 1, 2));
    EXPECT_THAT(Mathf2::createNumberList(-1), testing::IsEmpty());
    // The curve runs from the second point at 0 to the third at 1, and the outer two do not show
    // at its ends.
    EXPECT_EQ(Vec2(1, 2), Mathf2::GetSplinePoint({0, 0}, {1, 2}, {3, 1}, {9, 9}, 0));
    EXPECT_EQ(Vec2(3, 1), Mathf2::GetSplinePoint({0, 0}, {1, 2}, {3, 1}, {9, 9}, 1));
}
