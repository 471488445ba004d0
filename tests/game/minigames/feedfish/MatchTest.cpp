// Fish and nets: what their flags say, and what the child can do with them.
#include "engine/physics/Shapes.h"
#include "game/minigames/feedfish/DraggableToMatchGroup.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/blocks/BcSlot.h"
#include "game/playables/loop/Difficulty.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables::CategoryGames::FeedFish;
using namespace MatchTypesHandler;
using enum MatchType;
using Group = MatchGroupType;
using testing::ElementsAre, testing::IsEmpty;

TEST(MatchTypes, AreSetsOfFlags) {
    EXPECT_EQ(1, GetIndex(SStar | STriangle, Group::Shape));
    // -1 is the answer when no flag of the group is set, and also when the group itself is
    // Unassigned.
    EXPECT_EQ(-1, GetIndex(CBlue, Group::Size));
    EXPECT_EQ(-1, GetIndex(CBlue, Group::Unassigned));
    EXPECT_EQ(CBlue | XBig, RemoveGroup(CBlue | SStar | XBig, Group::Shape));
    // Flags joined with | keep no order, so the list has its own: green comes before red although
    // red is written first.
    EXPECT_THAT(GetTypes(XBig | CRed | CGreen, Group::Color), ElementsAre(CGreen, CRed));
    EXPECT_THAT(GetTypes(CRed, Group::Unassigned), IsEmpty());
    EXPECT_TRUE(HasMultipleOf(CRed | CGreen, Group::Color));
    // Only the flags of the named group are compared: oval and star differ in shape, while blue on
    // both sides matches by colour below.
    EXPECT_FALSE(Match(CBlue | SOval, CBlue | SStar, Group::Shape));
    EXPECT_TRUE(Match(CBlue | SOval, CBlue | SStar, Group::Color));
    EXPECT_EQ("BlueStarBig", GetDescription(CBlue | SStar | XBig));
    EXPECT_EQ("", GetDescription(Unassigned));
    World world;
    // A draw needs at least one flag of each group to choose from, otherwise the result is
    // Unassigned as a whole and not a part of a match.
    EXPECT_EQ(Unassigned, GetRandom(CRed | SOval)) << "without a size";
    for (int i = 0; i < 20; ++i) {
        const MatchType drawn = GetRandom(CBlue | CRed | SStar | XSmall | XBig);
        for (const Group group : {Group::Color, Group::Shape, Group::Size}) EXPECT_EQ(1u, GetTypes(drawn, group).size());
    }
}

class Nets : public testing::Test {
protected:
    Nets() {
        world.resources.folders = {"build/content", "assets"};
        // The clock moves by one step each time it is read, so the frames below need nobody to
        // advance it.
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        world.LoadProject();
    }
    World world;
};

TEST_F(Nets, TakeTheFishThatAreLikeThem) {
    // The fish list no colour of their own: since the nets match by colour, each takes that of its
    // slotToMatch. Fish 1 has STriangle and XSmall, points at the red net and becomes
    // FishRedTriangleSmall.
    world.resources.memory["templates/level.json"] = R"({ "name": "Level", "children": [
        { "name": "Net", "template": "feedfish/Net", "SlotToMatchLoader": { "matchOptions": ["CRed", "SOval", "SStar", "XBig"], "matchBy": "Color" } },
        { "name": "Other", "template": "feedfish/Net", "SlotToMatchLoader": { "matchOptions": ["CBlue", "SOval", "XSmall"], "matchBy": "Color" } },
        { "name": "Fish", "position": [5, 0], "BoxCollider": { "size": [3, 2] }, "DraggableToMatchGroup": {}, "children": [
            { "name": "1", "template": "feedfish/Fish", "DraggableToMatchLoader": { "slotToMatch": "../../Net", "matchOptions": ["STriangle", "XSmall"] } },
            { "name": "2", "template": "feedfish/Fish", "DraggableToMatchLoader": { "slotToMatch": "../../Other", "matchOptions": ["SStar", "XBig"] } },
            { "name": "3", "template": "feedfish/Fish", "DraggableToMatchLoader": { "slotToMatch": "../../Net", "matchOptions": ["SOval", "XBig"] } } ] } ] })";
    const auto level = world.Template("level").Instantiate();
    level->Add<KivoWorld::Playables::PlayerSkillPointsToAdd>()->Load({});
    for (const auto& one : level->GetAllBelow<KivoWorld::Core::Base::IInitializable>()) one->Initialize();
    const auto nets = level->GetAllBelow<SlotToMatchLoader>();
    const auto group = level->GetBelow<DraggableToMatchGroup>();
    std::vector<std::string> names;
    for (const auto& fish : group->CachedObjects()) {
        names.push_back(fish->Object().name);
        // The group's box is 3 wide around 5, so a fish may lie up to 1.5 to either side.
        EXPECT_LE(std::abs(fish->Object().WorldPosition().x - 5), 1.5f);
        for (const auto& net : nets) {
            const auto piece = fish->Get<KivoWorld::Playables::BcDraggable>();
            EXPECT_EQ(fish->SlotToMatch() == net, net->Get<KivoWorld::Playables::BcSlot>()->CanItemTriggerArea(*piece, false));
        }
    }
    EXPECT_THAT(names, ElementsAre("FishRedTriangleSmall", "FishBlueStarBig", "FishRedOvalBig"));
    EXPECT_THAT(nets[0]->Object().name, testing::StartsWith("NetRed"));
    EXPECT_EQ(0.6f, nets[1]->Object().scale.x);
    const float left = nets[1]->Object().WorldPosition().x - nets[1]->Get<PolygonCollider>()->Bounds().from.x;
    EXPECT_NEAR(0.6f * 0.75f * 1.99f, left, 0.05f) << "as its frame";
    // Fish 1 is XSmall, so it must end at 0.6; the comparison is exact, so 60 frames have to be
    // enough to finish.
    group->InvokeAction();
    for (int i = 0; i < 60; ++i) world.Frame();
    EXPECT_EQ(0.6f, group->CachedObjects()[0]->Object().scale.x);
}
