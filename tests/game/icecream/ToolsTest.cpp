/*
 * Checks four tools on their own: an eraser that cuts holes of a stamp's shape into a texture, a
 * detector that reports turns in a movement with their speed, the store of won rewards, and a list
 * that makes its items where they come into view. Hole and Full serve the eraser test, one
 * measuring what was cut and the other giving a fresh picture. The rewards live in the shared
 * Settings, so that test first writes the text it starts from.
 */
#include "game/icecream/DragScrollList.h"
#include "game/icecream/EraserPainter.h"
#include "game/icecream/GarnishBottle.h"
#include "game/icecream/Rewards.h"
#include "engine/device/Settings.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"
#include <gmock/gmock.h>

using namespace KivoWorld::IceCream;

/// Where the picture is clear: the lower left corner and the size.
static std::pair<glm::ivec2, glm::ivec2> Hole(const draw::Image& picture) {
    // Starts with the corners turned inside out, so the first clear pixel sets both. `to` lies one
    // past the last clear pixel. A picture without a clear pixel keeps the start values and yields
    // its own size as corner and the negative size, here (200, 100) and (-200, -100).
    glm::ivec2 from(picture.width, picture.height), to(0);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            if (!picture.At(x, y)[3]) from = min(from, {x, y}), to = max(to, {x + 1, y + 1});
    return {from, to - from};
}

static draw::Image Full(int width, int height) {
    draw::Image image(width, height);
    std::ranges::fill(image.pixels, std::uint8_t(255));
    return image;
}

TEST(Eraser, TakesAwayBlocksUnderItsStamp) {
    World world;
    world.resources.memory["art/stamp.svg"] = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><path d="M0 0H100V100H0Z"/></svg>)";
    world.resources.memory["stamp.json"] = R"({ "type": "Texture", "art": "stamp", "size": [100, 100] })";
    world.resources.memory["templates/ice.json"] = R"({ "scale": 2, "Sprite": {}, "EraserPainter": { "filterMap": "stamp" } })";
    const auto ice = world.Template("ice").Instantiate()->Get<EraserPainter>();
    EXPECT_EQ(ice->DigDitchAtPoint(Vec3(0), 25), 0);                    // nothing is in it yet
    // Despite its name the radius is the full width of the stamp in pixels of the picture, at 50
    // pixels to a unit. Width 2.5 becomes 2, one pixel to each side of column 100, thus 99 to 101.
    // Width 1 leaves 0 to each side and cuts nothing. At x = -2 the middle lies on the left edge
    // and 12 of 24 columns remain.
    static constexpr struct { Vec2 place; float radius; glm::ivec2 from, size; } CASES[] = {     // the picture is 4 units wide and 2 high
        {{0, 0}, 25, {88, 38}, {24, 24}},                               // 25 pixels wide, 12 to each side
        {{0, 0}, 2.5f, {99, 49}, {2, 2}}, {{0, 0}, 3.5f, {98, 48}, {4, 4}}, {{0, 0}, 4.5f, {98, 48}, {4, 4}},     // halves go to the even number
        {{-2, 0}, 25, {0, 38}, {12, 24}}, {{1.99f, 0.99f}, 25, {187, 87}, {13, 13}},                              // cut at the edges
        {{2.1f, 0}, 25, {200, 100}, {-200, -100}}, {{0, 0}, 1, {200, 100}, {-200, -100}}};                        // beside it; too small
    for (const auto& one : CASES) {
        // A whole picture for each case, so that holes of the case before do not lower the share.
        ice->CopyTexture(Full(200, 100));
        const bool isHit = one.size.x > 0;
        EXPECT_EQ(ice->DigDitchAtPoint(Vec3(one.place, 0), one.radius), isHit);
        EXPECT_EQ(Hole(ice->Get<Sprite>()->texture->Pixels()), std::pair(one.from, one.size)) << one.place.x << " " << one.radius;
        EXPECT_EQ(ice->DigDitchAtPoint(Vec3(one.place, 0), one.radius), 0) << "there is nothing left";
    }
    ice->CopyTexture(Full(200, 100));
    ice->DigDitchAtPoint(Vec3(0), 25);
    // 0.24 units are 12 pixels, half of the 24 the stamp covers; the other half went with the dig
    // before.
    EXPECT_NEAR(ice->DigDitchAtPoint(Vec3(0.24f, 0, 0), 25), 0.5f, 0.01f);
    ice->ClearTexture();
    EXPECT_EQ(ice->DigDitchAtPoint(Vec3(1, 0, 0), 25), 0);

    // This one gets no CopyTexture. The eraser has to start from the sprite's texture and cut into
    // a copy of it.
    const auto shown = world.Template("ice").Instantiate()->Get<EraserPainter>();
    Texture picture(Full(200, 100));
    shown->Get<Sprite>()->texture = &picture;
    EXPECT_EQ(shown->DigDitchAtPoint(Vec3(0), 25), 1) << "of what the sprite shows";
    EXPECT_EQ(Hole(picture.Pixels()).second, glm::ivec2(-200, -100)) << "the picture itself stays whole";
}

TEST(ShakeDetector, HearsWhenAThingTurnsAside) {
    struct Step { Vec2 to; double after; };
    // Each step is a place and the seconds since the step before; the string lists the speeds
    // reported. Going back one unit in half a second gives 2, in a quarter 4. A slight bend is no
    // turn, and neither is a move back of 0.005. In the last case no time has passed at the second
    // step, so its turn is reported one second later, as 1 unit in 1 second.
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
    // Entries are a type and an index, each closed by a bar. The two that cannot be read are
    // passed over and do not spoil those behind them.
    The<Settings>().Set("IceCreamRewards", "0,2|garbage|1,x|4,5|");
    auto& rewards = GlcRewardSaveData::Instance();
    EXPECT_TRUE(rewards.IsRewardUnlocked(IceCreamRewardType::Cone, 2) && rewards.IsRewardUnlocked(IceCreamRewardType::Addon, 5));
    EXPECT_FALSE(rewards.IsRewardUnlocked(IceCreamRewardType::Ingredient, 0));
    rewards.AddReward({IceCreamRewardType::Pattern, 3});
    rewards.AddReward({IceCreamRewardType::Cone, 2});                   // it was won before
    rewards.AddReward({IceCreamRewardType::Cone, 4});
    // Cone 2 was there from the start, so it does not become new again.
    EXPECT_EQ(The<Settings>().Text("IceCreamNewReward", ""), "2,3|0,4|");
    // Popping takes the entry out of the new ones, so the next call for the same type comes back
    // empty. The reward itself stays unlocked.
    EXPECT_EQ(rewards.PopNewRewardDataByData(IceCreamRewardType::Pattern)->ConfigIndex, 3);
    EXPECT_FALSE(rewards.PopNewRewardDataByData(IceCreamRewardType::Pattern));
    // Writing back drops the unreadable entries, and Cone 2 stands in the list once.
    EXPECT_EQ(The<Settings>().Text("IceCreamRewards", ""), "0,2|4,5|2,3|0,4|");
}

/// One unit wide.
class Bead : public KivoWorld::Presentation::DragScrollListItem {
    Vec2 GetSize() const override { return Vec2(1); }
    Vec2 GetCenter() const override { return Vec2(0); }
    BOOST_DESCRIBE_CLASS(Bead, (DragScrollListItem), (), (), ())
};
COMPONENT(Bead);

TEST(DragScrollLists, AreOnlyThereWhereTheyAreSeen) {
    World world;
    world.resources.memory["templates/string.json"] = R"({ "DragScrollList": { "parentNode": "Beads", "itemSpan": 1.2, "showArea": [-3, -1, 3, 1] },
        "children": [ { "name": "Beads" } ] })";
    const auto list = world.Template("string").Instantiate()->Get<DragScrollList>();
    SceneObject& beads = list->ParentNode();
    int made = 0;
    // The list asks for a bead by index and leaves the rest to this function: placing it, giving
    // it its Index and hanging it under the parent node. The second function takes a bead away
    // again, and 100 is the number of items.
    list->Initialize([&](int index) {
        ++made;
        const auto bead = world.MakeObject(beads, "Bead").Add<Bead>();
        bead->Object().position = list->PlaceOf(index);
        bead->Index = index;
        return bead;
    }, [](const auto& bead) { bead->Object().Destroy(); }, 100);
    // With a span of 1.2 the hundred beads reach over 118.8 units, so -500 and 50 leave none of
    // them in view.
    for (const float x : {0.0f, -0.7f, -30.0f, -117.0f, -500.0f, 50.0f, 0.0f}) {        // also thrown beyond both ends
        beads.position.x = x;
        // Two frames to settle after the jump; the third must not make a bead.
        for (int frame = 0; frame < 2; ++frame) world.Frame();
        const int before = made;
        world.Frame();
        EXPECT_EQ(before, made) << "nothing comes and goes while it rests";
        std::set<int> there;
        for (const auto& bead : beads.Children()) there.insert(bead->Get<Bead>()->Index);
        // A few beads beyond the edge may exist, but far fewer than the hundred.
        EXPECT_LE(there.size(), 9u);
        // The view ends at 3 and a bead reaches 0.5 to each side, so one whose middle is nearer
        // than 3.5 is partly seen and has to exist.
        for (int i = 0; i < 100; ++i)
            EXPECT_TRUE(there.contains(i) || std::abs(list->PlaceOf(i).x + x) >= 3.5f) << i << " at " << x;
    }
    list->Uninitialize();
    world.Frame();
    EXPECT_TRUE(beads.Children().empty());
}
