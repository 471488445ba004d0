#include "game/icecream/EraserPainter.h"
#include "game/icecream/GarnishBottle.h"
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

TEST(ShakeDetector, HearsWhenAThingTurnsAside) {
    struct Step { Vec2 to; double after; };
    static const std::pair<std::vector<Step>, const char*> CASES[] = {
        {{{{1, 0}, 1}, {{2, 0}, 1}, {{3, 0.5f}, 1}}, "1 "},                     // picked up, and then on its way
        {{{{1, 0}, 1}, {{0, 0}, 0.5}, {{1, 0}, 0.25}}, "1 2 4 "},               // to and fro, faster and faster
        {{{{1, 0}, 1}, {{1, 1}, 1}}, "1 1 "},                                   // round a corner
        {{{{1, 0}, 1}, {{0.995f, 0}, 1}, {{2, 0}, 1}}, "1 "},                   // it only trembled
        {{{{1, 0}, 1}, {{0, 0}, 0}, {{0, 0}, 1}}, "1 1 "}};                     // twice in one frame
    for (const auto& [way, heard] : CASES) {
        ShakeDetector detector;
        std::ostringstream speeds;
        double now = 0;
        for (const auto& [to, after] : way)
            if (const auto speed = detector.Move(to, now += after)) speeds << length(*speed) << " ";
        EXPECT_EQ(speeds.str(), heard);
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
