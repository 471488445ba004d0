// Stamps, boxes, and what lies in them.
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardOnRegisterAccount.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/house/rewards/SetupRewardIcon.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/data/DefaultRewardsHelper.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "tests/tools/Item.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::House;
using Data::GameRewardPointType, Data::GameRewardType, Data::MinigameType, Data::RewardType;
using Dialogue::GlobalVariables;
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsSupersetOf;

/// A child that plays with the game's own hats and items, but wins boxes of the test's.
struct Child {
    explicit Child(const std::string& lists) {
        // Keeps each line that is not plain information. The destructor takes the sink out again
        // because it points to this object.
        Log::SetSink([this](const Log::Line& line) { if (line.kind != Log::INFO) log.push_back(line.text); });
        world.resources.folders = {"build/content", "assets"};
        world.resources.memory["data/gamereward_database.json"] = R"({ "type": "GameRewardDatabase", "nextGameRewardID": 1, "Database": [)" + lists + "] }";
        // The game's own list of items is read, freed of its coming-soon marks and put back in
        // memory under the same name, so that the items can be won. The search goes on from the
        // last cut, as the text behind it has moved up.
        std::string content = world.resources.Read("data/unlockable_database.json").value_or("");
        const std::string soon = R"(, "IsComingSoon": true)";
        for (auto at = content.find(soon); at != content.npos; at = content.find(soon)) content.erase(at, soon.size());
        world.resources.memory["data/unlockable_database.json"] = content;
        The<Host>().SetLanguage("English");
    }
    ~Child() { Log::SetSink({}); }
    void Own(const std::vector<int>& hats, const std::vector<int>& games) {
        // The leading digit of a hat's ID leads to its actor: 20004 / 10000 - 1 is 1, and 30014
        // gives 2.
        for (const int id : hats) save.AddActorReward(id / 10000 - 1, RewardType::Hat, id);
        save.UnlockablesData.Add(games);
    }
    std::vector<std::string> log;
    World world;
    // A reference to the data the manager holds, so what Own writes counts in the next draw and
    // what is won can be read here. It stands after world, which has to exist first.
    Data::SavableDatas::SavableData& save = Data::Manager::DataManager::Instance().CachedGameData();
};

// The options are JSON that begins with its own comma and is pasted in behind the type. Hats are
// written before items, each in the order given, and that order is what a Sequenced list follows.
static std::string List(const std::string& pointType, const std::string& options, const std::vector<int>& hats, const std::vector<int>& games) {
    std::string boxes;
    const auto add = [&](const char* type, const std::vector<int>& ids) {
        for (const int id : ids)
            boxes += (boxes.empty() ? "" : ", ") + std::string(R"({ "Type": ")") + type + R"(", "ContentID": )" + std::to_string(id) + " }";
    };
    add("ActorReward", hats);
    add("Unlockable", games);
    return R"({ "GameRewardPointType": ")" + pointType + "\"" + options + R"(, "Rewards": [)" + boxes + "] }";
}

static const std::string IN_TURN = R"(, "Sequenced": true)", HELPS_OUT = R"(, "Failback": true)";

// 20004, 20005, 30014 and 30015 are hats; 12, 13 and 17 are items that are locked at first

struct Draw {
    std::string name, lists;
    std::vector<int> ownHats, ownItems;
    GameRewardPointType wanted;
    std::set<int> drawn;                            // all that may come
};

TEST(RewardBoxes, ComeFromTheListsThatStillHaveSome) {
    using enum GameRewardPointType;
    // Begins with a comma because it is set behind another list.
    const std::string helpers = ", " + List("GamePiano", HELPS_OUT, {30014, 30015}, {17});
    // Hats and items are looked for separately, and a helper steps in for a kind when the lists
    // asked for have none of it left. So MiniGame yields the season's 20004 and the helper's 17,
    // but not the helper's hats. In turn, hats go before items, even those of a helper: with 20005
    // owned, 30014 or 30015 comes and 13 has to wait. RegisteredAccount gets no help.
    const Draw cases[] = {
        {"any of both kinds", List("GameTangram", "", {20004, 20005}, {12, 13}), {}, {}, GameTangram, {20004, 20005, 12, 13}},
        {"not what is owned", List("GameTangram", "", {20004, 20005}, {12, 13}), {20004}, {13}, GameTangram, {20005, 12}},
        {"in turn", List("JobDoctor", IN_TURN, {20005, 20004}, {12, 13}), {}, {}, JobDoctor, {20005}},
        {"in turn, the next", List("JobDoctor", IN_TURN, {20005, 20004}, {12, 13}), {20005}, {}, JobDoctor, {20004}},
        {"in turn, items last", List("JobDoctor", IN_TURN, {20005}, {13, 12}), {20005}, {}, JobDoctor, {13}},
        {"hats of others before items in turn", List("JobDoctor", IN_TURN, {20005}, {13, 12}) + helpers, {20005}, {}, JobDoctor, {30014, 30015}},
        {"hats in turn before the items of others", List("JobDoctor", IN_TURN, {20005}, {}) + helpers, {}, {}, JobDoctor, {20005}},
        {"both kinds from others", List("GameTangram", "", {20004}, {12}) + helpers, {20004}, {12}, GameTangram, {30014, 30015, 17}},
        {"no list of its own", List("GamePiano", HELPS_OUT, {30014}, {17}), {}, {}, GameTangram, {30014, 17}},
        {"all given", List("GameTangram", "", {20004}, {12}), {20004}, {12}, GameTangram, {}},
        {"games earn those of the season", List("ChineseNewYearMiniGame", "", {20004}, {}) + helpers, {}, {}, MiniGame, {20004, 17}},
        {"adventures help each other", List("HalloweenAdventure", "", {20004}, {}) + ", " + List("DevNormalAdventure", "", {20005}, {}) + helpers,
         {20004}, {}, HalloweenAdventure, {20005, 17}},
        {"an account earns its own only", List("RegisteredAccount", "", {20004}, {}) + helpers, {20004}, {}, RegisteredAccount, {}},
    };
    for (const Draw& one : cases) {
        Child child(one.lists);
        child.Own(one.ownHats, one.ownItems);
        std::set<int> drawn;
        // Sixty draws make it all but certain that each possible box turns up: if four are drawn
        // evenly, one of them stays away with a chance of 0.75 to the power of 60, about 3 in 100
        // million.
        for (int i = 0; i < 60; ++i) {
            // A waiting box would be handed out again, so it is taken away to make each draw a new
            // one.
            RewardSystem::lastRewardBox() = nullptr;
            if (RewardSystem::GenerateRewardBox(one.wanted)) drawn.insert(RewardSystem::lastRewardBox()->ContentID);
            else EXPECT_FALSE(RewardSystem::lastRewardBox()) << one.name;
        }
        EXPECT_EQ(drawn, one.drawn) << one.name;
    }
}

TEST(RewardBoxes, WaitForTheSameKindOfPlay) {
    Child child(List("GameTangram", "", {20004, 20005, 30014, 30015}, {}) + ", " + List("GamePiano", "", {30013}, {}));
    RewardSystem::GenerateRewardBox(GameRewardPointType::GameTangram);
    const auto* box = RewardSystem::lastRewardBox();
    // The box waits until it is claimed. With four to choose from, twenty new draws would hardly
    // give the same one each time.
    for (int i = 0; i < 20; ++i) {
        EXPECT_TRUE(RewardSystem::GenerateRewardBox(Item("GameTangram")));
        EXPECT_EQ(RewardSystem::lastRewardBox(), box);
    }
    RewardSystem::ClaimLastRewardBox(GameRewardType::ActorReward);
    // What the child owns decides, not this mark, so clearing it must not bring the box back.
    RewardSystem::lastRewardBox()->Rewarded = false;        // the child has looked at it in the collection
    EXPECT_TRUE(RewardSystem::GenerateRewardBox(Item("GameTangram")));
    EXPECT_NE(RewardSystem::lastRewardBox(), box) << "it has that one";
    // A play that earns nothing also takes away the box that was waiting.
    EXPECT_FALSE(RewardSystem::GenerateRewardBox(Item("BookColors"))) << "earns nothing";
    EXPECT_FALSE(RewardSystem::lastRewardBox());
}

struct Finished {
    const char* game;
    int stamps;
    std::vector<int> won;                           // so far
};

TEST(RewardBoxes, ThirdStampPays) {
    Child child(List("ChineseNewYearMiniGame", IN_TURN, {20004, 20005}, {}) + ", " + List("MiniGame", "", {}, {}) + ", " +
            List("GameTangram", IN_TURN, {30014}, {12}) + ", " + List("JobDoctor", IN_TURN + R"(, "RewardPlayerAtFirstTime": true)", {30015}, {13, 17}));
    // The play that fills the card decides the list: GameTangram as third stamp pays 30014 from
    // its own, while GameColors has none and pays 20004 from the season's list. JobDoctor shows a
    // full card the first time and pays its hat at once. After that it counts from 1 to 3, and
    // with the hat given the first item, 13, is next.
    const Finished plays[] = {
        {"GameColors", 1, {}}, {"GameMemory", 2, {}}, {"GameTangram", 3, {30014}},       // all games share a card
        {"GameTangram", 1, {30014}}, {"GameColors", 2, {30014}}, {"GameColors", 3, {30014, 20004}},
        {"JobDoctor", 3, {30014, 20004, 30015}},                                      // the first time
        {"JobDoctor", 1, {30014, 20004, 30015}}, {"JobDoctor", 2, {30014, 20004, 30015}}, {"JobDoctor", 3, {30014, 20004, 30015, 13}}};
    for (const Finished& play : plays) {
        const std::string name = std::string(play.game) + " after " + testing::PrintToString(child.save.RemainRewardData.RemainRewardList);
        // Reset before each play, so that the check below speaks of this play alone.
        GlobalVariables::Set(GlobalKeys::HasGift, false);
        // A copy, since the list in the save grows when the play pays.
        const auto before = child.save.RemainRewardData.RemainRewardList;
        // A box is drawn for each play, though just a full card pays it out.
        ASSERT_TRUE(RewardSystem::GenerateRewardBox(Item(play.game))) << name;
        EXPECT_EQ(RewardSystem::BeatGame(Item(play.game)), play.stamps) << name;
        // Entered after the play, so the first JobDoctor play finds no entry for its game and the
        // later ones do.
        child.save.GameProgression.GameSkillMap[std::string(play.game)] = 0;
        EXPECT_EQ(child.save.RemainRewardData.RemainRewardList, play.won) << name;
        EXPECT_EQ(GlobalVariables::Get<bool>(GlobalKeys::HasGift), play.won != before) << name;
    }
    EXPECT_THAT(child.save.GetUnlockedActorRewardIDs(), IsSupersetOf({30014, 20004, 30015}));
    EXPECT_THAT(child.save.GetUnlockedUnlockableIDs(), Contains(13));
    // The last win was 13, an item and not a hat.
    EXPECT_EQ(GlobalVariables::Get<bool>(GlobalKeys::GiftIsUnlockable), true);

    // Four stamps are more than a card holds. Another play shows it as full with 3, not as 5, and
    // leaves it empty.
    child.save.FindGameRewardTicket(GameRewardPointType::MiniGame) = std::vector(4, MinigameType::GameColors);
    RewardSystem::GenerateRewardBox(MinigameType::GameColors);
    EXPECT_EQ(RewardSystem::BeatGame(MinigameType::GameColors), 3) << "a card from an old file";
    EXPECT_TRUE(child.save.FindGameRewardTicket(GameRewardPointType::MiniGame).empty());
}

TEST(RewardBoxes, AnAccountBringsAllOfItsList) {
    Child child(List("RegisteredAccount", IN_TURN, {20004, 99999, 30014}, {}));
    RewardOnRegisterAccount::GrantReward();
    EXPECT_TRUE(RewardOnRegisterAccount::AccountRewardPending()) << "until the characters have what is theirs";
    DefaultRewardsHelper::TrySetupDefaultRewards();
    // Now that the default rewards are set up, this call pays out what was pending.
    RewardOnRegisterAccount::ListenToAccountRegister();
    EXPECT_FALSE(RewardOnRegisterAccount::AccountRewardPending());
    // An account gets the whole list at once, although it is marked as given in turn. The unknown
    // 99999 is logged and passed over, and 30014 behind it still arrives.
    EXPECT_THAT(child.save.GetUnlockedActorRewardIDs(), IsSupersetOf({20004, 30014}));
    EXPECT_THAT(child.log, Contains(HasSubstr("99999")));
    const auto status = [] { return The<Settings>().Number(RewardOnRegisterAccount::ACCOUNT_KEY); };
    EXPECT_EQ(status(), 1);
    // The message alone moves the stored status from 1 to 2, with no further call to the reward.
    Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::House_PutInClosetFinishes);
    EXPECT_EQ(status(), 2);
}

TEST(RewardBoxes, ShowWhatIsInside) {
    // The type chooses where to look: 12 has a picture as Unlockable but none as Unassigned. An ID
    // that is not known gives an empty path instead of an error.
    const std::tuple<GameRewardType, int, std::string> cases[] = {
        {GameRewardType::ActorReward, 20004, "pictures/crown"}, {GameRewardType::ActorReward, 20006, "characters/kivo/clothes/overall/body"},
        {GameRewardType::ActorReward, 20009, "house/sofa/simple"}, {GameRewardType::Unlockable, 12, "menu/items/GamePuffyPinguin"},
        {GameRewardType::ActorReward, 99999, ""}, {GameRewardType::Unlockable, 99999, ""}, {GameRewardType::Unassigned, 12, ""}};
    // There are no boxes to win here, but the child still brings the world whose files the
    // pictures are looked up in.
    Child child("");
    for (const auto& [type, id, icon] : cases) EXPECT_EQ(SetupRewardIcon::GetIcon({0, type, id}), icon) << id;
}
