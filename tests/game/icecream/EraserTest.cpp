/*
 * Erases round holes from a masked picture and checks what share of the circle was still covered,
 * with earlier holes counting as gone.
 */
#include "game/icecream/EraserPainter.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"
#include <gmock/gmock.h>

using namespace KivoWorld::IceCream;

TEST(Eraser, WhatIsScrapedAwayIsGone) {
    World world;
    world.resources.memory["art/mask.svg"] = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 200"><path d="M0 0H400V200H0Z"/></svg>)";
    world.resources.memory["templates/ice.json"] = R"({ "scale": 2, "Sprite": {}, "EraserPainter": { "mask": "mask", "flatness": 1 } })";
    const auto ice = world.Template("ice").Instantiate()->Get<EraserPainter>();
    // The cases dig in one picture, 8 by 4 units at scale 2, so their order matters. After radius
    // 1, radius 2 finds 1 - 1/4 = 0.75 left. At the corner just the part of the circle on the
    // picture counts, hence 1.
    static constexpr struct { Vec2 place; float radius, share; } CASES[] = {
        {{0, 0}, 1, 1}, {{0, 0}, 1, 0}, {{0, 0}, 2, 0.75f}, {{9, 0}, 1, 0}, {{-4, -2}, 1, 1}, {{0, 0}, 10, 0.58f}};
    EXPECT_EQ(ice->DigDitchAtPoint(Vec3(0), 1), 0);                     // nothing is in it yet
    ice->Fill("mask", "");
    for (const auto& one : CASES) EXPECT_NEAR(ice->DigDitchAtPoint(Vec3(one.place, 0), one.radius), one.share, 0.03f) << one.place.x << " " << one.radius;
    ice->ClearTexture();
    EXPECT_EQ(ice->DigDitchAtPoint(Vec3(3, 1, 0), 1), 0);
}
