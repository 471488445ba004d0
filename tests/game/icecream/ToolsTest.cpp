#include "game/icecream/Decorations.h"
#include "game/icecream/EraserPainter.h"
#include "game/icecream/Rewards.h"
#include "engine/device/Settings.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"
#include <gmock/gmock.h>

using namespace KivoWorld::IceCream;

TEST(Eraser, WhatIsScrapedAwayIsGone) {
    World world;
    world.resources.memory["art/mask.svg"] = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 200"><path d="M0 0H400V200H0Z"/></svg>)";
    world.resources.memory["templates/ice.json"] = R"({ "scale": 2, "Sprite": {}, "EraserPainter": { "mask": "mask", "flatness": 1 } })";
    const auto ice = world.Template("ice").Instantiate()->Get<EraserPainter>();
    static constexpr struct { Vec2 place; float radius, share; } CASES[] = {
        {{0, 0}, 1, 1}, {{0, 0}, 1, 0}, {{0, 0}, 2, 0.75f}, {{9, 0}, 1, 0}, {{-4, -2}, 1, 1}, {{0, 0}, 10, 0.58f}};
    EXPECT_EQ(ice->DigDitchAtPoint(Vec3(0), 1), 0);                     // nothing is in it yet
    ice->Fill("mask", "");
    for (const auto& one : CASES) EXPECT_NEAR(ice->DigDitchAtPoint(Vec3(one.place, 0), one.radius), one.share, 0.03f) << one.place.x << " " << one.radius;
    ice->ClearTexture();
    EXPECT_EQ(ice->DigDitchAtPoint(Vec3(3, 1, 0), 1), 0);
}

TEST(ShakeDetector, HearsWhenAFingerTurnsRound) {
    static const std::pair<std::vector<Vec2>, int> CASES[] = {
        {{{0, 0}, {1, 0}, {2, 0}, {3, 0.5f}}, 0},                       // one way
        {{{0, 0}, {1, 0}, {0, 0}, {1, 0}}, 2},                          // to and fro
        {{{0, 0}, {1, 0}, {1, 1}}, 1},                                  // round a corner
        {{{0, 0}, {1, 0}, {0.995f, 0}, {2, 0}}, 0},                     // it only trembled
        {{{5, 5}, {5, 5}, {5, 6}}, 0}};
    for (const auto& [way, shakes] : CASES) {
        ShakeDetector detector;
        int heard = 0;
        for (const Vec2 place : way) heard += detector.Move(place);
        EXPECT_EQ(heard, shakes) << way.size();
    }
}

TEST(IceCreamRewards, AreKeptAndOfferedAsNewOnce) {
    World world;
    The<Settings>().Set("IceCreamRewards", "0,2|garbage|1,x|4,5|");
    auto& rewards = GlcRewardSaveData::Instance();
    EXPECT_TRUE(rewards.IsRewardUnlocked(IceCreamRewardType::Cone, 2) && rewards.IsRewardUnlocked(IceCreamRewardType::Addon, 5));
    EXPECT_FALSE(rewards.IsRewardUnlocked(IceCreamRewardType::Ingredient, 0));
    rewards.AddReward({IceCreamRewardType::Pattern, 3});
    rewards.AddReward({IceCreamRewardType::Cone, 2});                   // it was won before
    rewards.AddReward({IceCreamRewardType::Cone, 4});
    EXPECT_EQ(The<Settings>().Text("IceCreamNewReward", ""), "2,3|0,4|");
    EXPECT_EQ(rewards.PopNewRewardDataByData(IceCreamRewardType::Pattern)->ConfigIndex, 3);
    EXPECT_FALSE(rewards.PopNewRewardDataByData(IceCreamRewardType::Pattern));
    EXPECT_EQ(The<Settings>().Text("IceCreamRewards", ""), "0,2|4,5|2,3|0,4|");
}
