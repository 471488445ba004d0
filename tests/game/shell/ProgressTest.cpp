// What the records of the child's progress do.
#include "engine/device/Host.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/data/DefaultRewardsHelper.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/Resource.h"
#include "tests/tools/Item.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::Data;
using KivoWorld::House::Database::Resource;
using LockState = House::Database::Base::Unlockable::LockState;
using Manager::DataManager, Manager::GameSession;
using testing::ElementsAre;

// Checks the records that hold a child's progress: outfits, stamps, unlocked items, the adventure,
// the star pool, the catalogue and the session of games. The wardrobe is tried alone with made-up
// numbers. The other tests run on the game's own content in a fixture with a fixed language and
// clock, change the cached save directly, and read back both the records and the log, where
// anything above plain information is kept. NONE stands for no item in a slot.
static constexpr int NONE = RewardDatas::NULL_REWARD_ID;

// The wardrobe

struct Wardrobe {
    std::vector<int> owned;
    int worn;                                       // an index, or -1
    std::string does;                               // d: puts on what is displayed, a: wins number 99, s: displays number 11
    std::vector<int> then;
    // What must be worn and displayed in the end, as item numbers and not as places in the list.
    int wears, shows;
};

TEST(Wardrobe, IsARing) {
    // What is displayed is the item after the worn one, and after the last comes the first:
    // wearing 12 of 10, 11, 12 shows 10. An item won goes right behind the worn one, so it is
    // offered next; behind the last of several that means the front. With a single item, putting
    // on what is displayed takes it off, and then it is displayed again.
    const Wardrobe cases[] = {
        {{10, 11, 12}, 0, "", {10, 11, 12}, 10, 11},
        {{10, 11, 12}, 0, "d", {10, 11, 12}, 11, 12},
        {{10, 11, 12}, 0, "dd", {10, 11, 12}, 12, 10},
        {{10, 11, 12}, 0, "ddd", {10, 11, 12}, 10, 11},
        {{10}, 0, "", {10}, 10, NONE},
        {{10}, 0, "d", {10}, NONE, 10},
        {{}, -1, "", {}, NONE, NONE},
        {{10, 11}, -1, "", {10, 11}, NONE, 10},
        {{10, 11, 12}, 0, "a", {10, 99, 11, 12}, 10, 99},
        {{10, 11, 12}, 2, "a", {99, 10, 11, 12}, 12, 99},       // what is worn stays on, though its place has moved
        {{10, 11, 12}, 2, "ad", {99, 10, 11, 12}, 99, 10},
        {{10}, 0, "a", {10, 99}, 10, 99},
        {{10, 11, 12}, 2, "s", {10, 11, 12}, 12, 11},
        {{10, 11, 12}, 1, "s", {10, 11, 12}, 11, 12},           // worn already
        {{10}, 5, "", {10}, NONE, 10},                          // a broken file
    };
    for (const Wardrobe& one : cases) {
        RewardDatas actor;
        actor.RewardIDs[RewardType::Hat] = one.owned;
        // For -1 the entry is left out altogether, which is how a record looks before anything was
        // put on.
        if (one.worn >= 0) actor.CurrentEquippedIndex[RewardType::Hat] = one.worn;
        for (const char act : one.does) {
            if (act == 'd') actor.EquipDisplaying(RewardType::Hat);
            if (act == 'a') actor.Add(RewardType::Hat, 99);
            if (act == 's') actor.SetDisplayedReward(RewardType::Hat, 11);
        }
        const std::string name = testing::PrintToString(one.owned) + " wearing " + std::to_string(one.worn) + ", " + one.does;
        EXPECT_EQ(actor.RewardIDs[RewardType::Hat], one.then) << name;
        EXPECT_EQ(actor.GetEquipped(RewardType::Hat), one.wears) << name;
        EXPECT_EQ(actor.GetDisplaying(RewardType::Hat), one.shows) << name;
        // Nobody owns number 7, and what is not owned cannot be displayed.
        EXPECT_FALSE(actor.SetDisplayedReward(RewardType::Hat, 7));
    }
}

// With the game's own catalogue

class Progress : public testing::Test {
protected:
    Progress() {
        // The tests compare the whole log, so plain information is left out and any warning or
        // error counts.
        Log::SetSink([this](const Log::Line& line) { if (line.kind != Log::INFO) log.push_back(line.text); });
        world.resources.folders = {"build/content", "assets"};
        The<Host>().SetLanguage("English");
        // Locks and star pools are worked out from this time, so the expected hours hold on any
        // day.
        The<WallClock>().Set(DateTime(2027, 5, 1, 9, 30));
    }
    // The sink writes into log through this fixture, so it has to go before the members do.
    ~Progress() override { Log::SetSink({}); }
    std::vector<std::string> log;
    World world;
    // Members are built in the order they stand, so the world exists before the save is asked for.
    // A reference, not a copy: what a test changes here is what the rest of the game sees.
    SavableDatas::SavableData& save = DataManager::Instance().CachedGameData();
};

TEST_F(Progress, AnItemsNameTellsItsKind) {
    // The beginning of the name decides, and a bare number such as 18 is something still to come.
    const std::pair<const char*, StageCategory> cases[] = {{"GameTapBeats", StageCategory::Games}, {"JobGlacimo", StageCategory::Jobs},
        {"BookWeather", StageCategory::Books}, {"MiniBook01", StageCategory::MiniBook}, {"Tv", StageCategory::Tv}, {"18", StageCategory::ComingSoon}};
    for (const auto& [name, stage] : cases) EXPECT_EQ(MinigameTypeConstants::ConvertToStageCategory(Item(name)), stage) << name;
    std::vector<std::string> books;
    for (const MinigameType book : MinigameTypeConstants::AllBooks()) books.push_back(ToText(book));
    EXPECT_THAT(books, ElementsAre("BookTemperature", "BookColors", "BookLetters", "BookNumbers", "BookShapes", "BookWeather", "BookDaysOfWeek",
                                   "BookHappyAndSad"));
}

TEST_F(Progress, GamesShareOneStampCardAndJobsHaveTheirOwn) {
    // The games count on together, 1, 2, 3, although a job is played in between. JobBakery and
    // JobDoctor each count alone, so the second bakery is 2. A book earns no stamp, gives 0 and
    // leaves the one line in the log.
    const std::pair<const char*, int> played[] = {{"GameBalance", 1}, {"GameTangram", 2}, {"JobBakery", 1}, {"GameColors", 3}, {"JobDoctor", 1},
                                                  {"JobBakery", 2}, {"BookWeather", 0}};
    for (const auto& [game, stamps] : played) EXPECT_EQ(save.BeatGame(Item(game)), stamps) << game;
    // The shared card is kept under GamePiano and lists the games in the order they were beaten.
    EXPECT_THAT(save.FindGameRewardTicket(GameRewardPointType::GamePiano), ElementsAre(Item("GameBalance"), Item("GameTangram"), Item("GameColors")));
    EXPECT_THAT(log, ElementsAre("ERROR: Cannot find BookWeather in PlayableDatabase"));
    // GameMemory was never played here, yet clearing its points empties the card of all games. The
    // bakery keeps its two stamps and goes on to 3.
    save.ClearRewardPoints(Item("GameMemory"));
    EXPECT_EQ(save.BeatGame(MinigameType::GameColors), 1);
    EXPECT_EQ(save.BeatGame(Item("JobBakery")), 3);
}

TEST_F(Progress, WhatIsLockedOpensWhenItIsWon) {
    EXPECT_EQ(save.GetLockState(MinigameType::GameColors), LockState::Unlocked);
    EXPECT_EQ(save.GetLockState(Item("GamePanFlute")), LockState::Locked);
    EXPECT_EQ(save.GetLockState(MinigameType::Tv), LockState::Unlocked) << "has no record";
    // Four wins leave two records: GamePanFlute comes twice but counts once, and Tv is not in the
    // database, so it only leaves a line in the log.
    for (const auto won : {Item("GamePanFlute"), Item("BookWeather"), Item("GamePanFlute"), MinigameType::Tv})
        save.AddUnlockable(won);
    EXPECT_EQ(save.GetLockState(Item("GamePanFlute")), LockState::Unlocked);
    EXPECT_EQ(save.GetUnlockedUnlockableIDs().size(), 2u);
    EXPECT_EQ(save.FindUnlockableIndex(7), 1) << "the newest stands first";
    EXPECT_THAT(log, ElementsAre("Tv not in Unlockable database"));
}

TEST_F(Progress, EverybodyBeginsWithTheirOwnThings) {
    EXPECT_THAT(save.GetUnlockedActorRewardIDs(), testing::IsSupersetOf({20069, 20003})) << "also before anybody has dressed";
    // NONE is an item of its own in the list, so going round the hats also passes the bare head.
    EXPECT_THAT(save.GetRewardDatas(int(House::Actors::KIVO)).RewardIDs[RewardType::Hat], ElementsAre(NONE, 20069, 20003));
    // Records are found by the actor's number, 0 to 2, which is why 3 is out of range below.
    EXPECT_EQ(save.Rewards.size(), 3u);
    EXPECT_EQ(save.GetRewardDatas(int(House::Actors::MIBU)).GetEquipped(RewardType::Clothes), NONE);
    EXPECT_THROW(save.GetRewardDatas(3), std::out_of_range);
    EXPECT_GE(save.FindUnlockableIndex(9), 0) << "what is open to all counts as unlocked";

    const auto boxes = Resource::GameRewardDatabase();
    // GetRewardById searches by what a box holds, so 30014 is the hat itself. It lands with Mibu,
    // ready to be put on next. Content 12 takes the other way and unlocks a game.
    save.Reward(*boxes->GetRewardById(30014));
    save.Reward(*boxes->GetRewardById(12));
    EXPECT_EQ(save.GetRewardDatas(2).GetDisplaying(RewardType::Hat), 30014);
    EXPECT_EQ(save.GetLockState(Item("GamePuffyPinguin")), LockState::Unlocked);
    const auto owned = save.Rewards;
    // An entry that holds nothing must be refused whatever its type says, with one complaint each
    // time.
    House::Database::Base::GameRewardEntry nothing;
    for (const auto type : {GameRewardType::Unassigned, GameRewardType::ActorReward, GameRewardType::Unlockable}) {
        nothing.Type = type;
        save.Reward(nothing);
    }
    EXPECT_THAT(log, testing::Each("SavableData: Cannot Reward player"));
    EXPECT_EQ(log.size(), 3u);
}

TEST_F(Progress, AnOlderSaveGetsNewFurniture) {
    save.Rewards.resize(3);
    for (int actor = 0; actor < 3; ++actor) save.Rewards[std::size_t(actor)].ActorName = std::array{"Nobody", "Kivo", "Mibu"}[std::size_t(actor)];
    // A save from before some furniture existed: the list is there but lacks 20009, which
    // everybody should have.
    save.Rewards[1].RewardIDs[RewardType::Furniture] = {NONE, 20010};
    House::DefaultRewardsHelper::TrySetupDefaultRewards();
    // The missing piece is added and what was owned stays. Mibu has no furniture of her own and
    // gets only the empty place.
    EXPECT_THAT(save.Rewards[1].RewardIDs[RewardType::Furniture], testing::IsSupersetOf({NONE, 20010, 20009}));
    EXPECT_THAT(save.Rewards[2].RewardIDs[RewardType::Furniture], ElementsAre(NONE));
    EXPECT_EQ(save.Rewards.size(), 3u);
}

// One case: the step reached and the hours since the last finish, then what must be answered, and
// how many days of reward are recorded.
struct Adventure { int step; double hoursSinceFinish; bool isLocked, isFinished; std::size_t days; };

TEST_F(Progress, TheAdventureRestsForSixHours) {
    const DateTime now = DateTime::Now();
    // Step 9 completes the adventure and 8 does not yet. The rest lasts six hours: at 5.99, which
    // is 36 seconds short, it is locked, at 6.01 open. A finish that lies in the future, as after
    // a changed clock, locks as well. While locked, step 9 still answers finished but records no
    // day. Step 10 is locked even after 100 hours.
    for (const Adventure& one : {Adventure{8, 100, false, false, 0}, {9, 100, false, true, 1}, {9, 5.99, true, true, 0}, {9, 6.01, false, true, 1},
                                 {9, -1, true, true, 0}, {10, 100, true, true, 1}, {3, 1, true, false, 0}}) {
        AdventureData adventure;
        adventure.CurrentStep = one.step;
        // Not zero, so that the reset can be seen: recording a day clears it, any other outcome
        // leaves the 2.
        adventure.AbortCount = 2;
        // The cases use fractions of an hour, so the cast first goes through a double counted in
        // units of 3600 seconds.
        adventure.LastFinishTime = now - std::chrono::duration_cast<TimeSpan>(std::chrono::duration<double, std::ratio<3600>>(one.hoursSinceFinish));
        const std::string name = std::to_string(one.step) + ", " + std::to_string(one.hoursSinceFinish);
        // Asked before the adventure is finished, since finishing changes the record.
        EXPECT_EQ(adventure.IsLock(now, now), one.isLocked) << name;
        EXPECT_EQ(adventure.FinishAdventure(), one.isFinished) << name;
        // The second call must give the same answer without recording a second day, so calling it
        // again does no harm.
        EXPECT_EQ(adventure.FinishAdventure(), one.isFinished) << name;
        EXPECT_EQ(adventure.RewardDays.size(), one.days) << name;
        EXPECT_EQ(adventure.AbortCount, one.days ? 0 : 2) << name;
        // A recorded day opens the next adventure at 9:30 plus six hours and one minute, 15:31.
        // Without one, the time stays at the start of today.
        EXPECT_EQ(adventure.NextUnlockTime, one.days ? DateTime(2027, 5, 1, 15, 31, 0, DateTime::LOCAL) : DateTime(2027, 5, 1, 0, 0, 0, DateTime::LOCAL)) << name;
    }
}

TEST_F(Progress, AnEmptyStarPoolRefillsAfterGamesAndTime) {
    SavableDatas::Session session;
    const auto play = [&](MinigameType game) { return session.OnGameFinished(game, "Easy"); };
    session.RegisterStarsLimitsInGame({2, 24, 1}, MinigameType::GameColors, "Easy");
    // The same game and level are registered already, so these limits are ignored. Otherwise the
    // pool below would hold 9 and not 2.
    session.RegisterStarsLimitsInGame({9, 9, 9}, MinigameType::GameColors, "Easy");
    session.RegisterGameInIsland(MinigameType::GameColors, "Easy", "Main");
    EXPECT_EQ(session.UpdateIslandStarsPoolInfo("Main"), 2);
    // Each finished game takes one star from the pool of two. The third finds it empty, and
    // GameMemory was never registered, so it gives none either.
    EXPECT_TRUE(play(MinigameType::GameColors) && play(MinigameType::GameColors));
    EXPECT_FALSE(play(MinigameType::GameColors) || play(Item("GameMemory")));
    // An island that nobody registered has no stars, and asking for it is no error.
    EXPECT_FALSE(session.HasIslandStarsToCollect("Main") || session.HasIslandStarsToCollect("Nowhere"));
    EXPECT_EQ(session.UpdateIslandStarsPoolInfo("Main"), 0) << "enough games, too early";
    // This is 25 and a half hours after the start. Without another game played the same call now
    // fills the pool to two again.
    The<WallClock>().Set(DateTime(2027, 5, 2, 11, 0));
    EXPECT_EQ(session.UpdateIslandStarsPoolInfo("Main"), 2);
}

// Catalogue and session

TEST_F(Progress, AnItemIsFoundOnItsIsland) {
    // One entry serves all three searches, so each must overwrite what the one before has left.
    MinigameEntry entry;
    EXPECT_TRUE(Catalogue::World::TryFindMinigameEntry(Item("JobDoctor"), entry));
    EXPECT_EQ(entry.Path, "jobs/Doctor");
    EXPECT_EQ(entry.MenuCategory, GameMenuCategoryType::LifeSkills);
    EXPECT_EQ(entry.StageCategory, StageCategory::Jobs);
    EXPECT_TRUE(Catalogue::World::TryFindMinigameEntry(MinigameType::Tv, entry));
    EXPECT_EQ(entry.MenuCategory, GameMenuCategoryType::EmotionalLearning) << "not among the Chinese films, in English";
    EXPECT_FALSE(Catalogue::World::TryFindMinigameEntry(MinigameType::MenuMatch, entry));
    // The failed search has reset the entry. It does not keep what was found for Tv.
    EXPECT_EQ(entry.StageCategory, StageCategory::ComingSoon);
    EXPECT_THAT(log, ElementsAre("The minigame type MenuMatch was not found on the Island Data!"));
    EXPECT_EQ(Catalogue::World::CategoriesMinigameTypes().size(), 36u);
}

TEST_F(Progress, AWrongNameInTheCatalogueCostsThatItemAlone) {
    // The text in memory goes before the game's own file, so the catalogue now has just these
    // three items.
    world.resources.memory["texts/AccessibleContent.json"] =
        R"({ "Islands": [ { "IslandType": "Main", "Minigames": [ { "Type": "GameMemory" }, { "Type": "GameMemry" }, { "Type": "ComingSoon" } ] } ] })";
    // The misspelt item stays in its place as Unassigned, so the items after it do not move up.
    EXPECT_THAT(Catalogue::World::CategoriesMinigameTypes(), ElementsAre(Item("GameMemory"), MinigameType::Unassigned, MinigameType::ComingSoon));
    // The log gives the path down to the entry, counted from 0, so the second item is the one to
    // correct.
    EXPECT_THAT(log, ElementsAre(testing::HasSubstr("Minigames/1/Type")));
}

TEST_F(Progress, ASeriesIsCutIntoGroupsOfFive) {
    // The groups are kept outside the test, so they are emptied first.
    Catalogue::World::CategoriseVideoArgs() = {};
    TvEpisodes series;
    for (int i = 1; i <= 12; ++i) series.Episodes.emplace_back().Title = std::to_string(i);
    Catalogue::World::SetVideoArgs(series);
    std::string groups;
    // Each group goes by the title of its first episode: 1 to 5 under "1", 6 to 10 under "6", and
    // the remaining two under "11".
    for (const auto& [title, group] : Catalogue::World::CategoriseVideoArgs()) groups += title + ":" + std::to_string(group.Episodes.size()) + " ";
    EXPECT_EQ(groups, "1:5 6:5 11:2 ");
    // Episode 2 lies within the first group but does not begin it, so there is no group by that
    // title.
    EXPECT_EQ(Catalogue::World::GetVideoArgs("2"), nullptr);
}

TEST_F(Progress, ASessionHandsOutItsGames) {
    GameSession& session = GameSession::Instance();
    // No category has been entered yet, and then a session cannot start. Once one is set below,
    // calls like this go through.
    EXPECT_THROW(session.StartSession("minigames/Memory", ""), std::logic_error);
    GameSession::LastCategoryEntered() = GameMenuCategoryType::BrainTrainer;
    session.StartSession();
    // A set drops repeats, so the sizes agree only if as many different games came out as the
    // picked island holds.
    std::set<MinigameType> games;
    while (session.HasNextMinigame()) games.insert(GameSession::GetFirstMinigame()->Type);
    EXPECT_EQ(games.size(), GameSession::GetPickedIsland()->Minigames.size());

    session.StartSession("minigames/Memory", "hard");
    EXPECT_EQ(GameSession::SessionArgs(), "hard");
    // A named game makes a pool of one. The games of the session before must not linger in it.
    EXPECT_EQ(session.MinigamesPool().size(), 1u);
    EXPECT_EQ(GameSession::GetFirstMinigame()->Type, Item("GameMemory"));
    EXPECT_FALSE(session.HasNextMinigame());
    // With the one game handed out the pool is empty, and that is answered with nothing, not with
    // an exception.
    EXPECT_EQ(GameSession::GetFirstMinigame(), std::nullopt);

    session.StartSession("minigames/Nothing", "");
    EXPECT_EQ(GameSession::GetFirstMinigame(), std::nullopt) << "no empty game waits in the pool";

    session.StartJobSession("jobs/Bakery", Item("JobBakery"));
    session.EndSession();
    // Ending the session keeps the last game played, while the game entered and the started
    // session are forgotten.
    EXPECT_EQ(GameSession::LastMiniGamePlayed()->Type, Item("JobBakery"));
    EXPECT_FALSE(GameSession::LastMinigameEntered() || GameSession::SessionStarted());
    session.SetLoadingMinigame(MinigameType::GameColors);
    // Reading it also clears it: the first call gives the game, the second Unassigned. Whoever
    // needs it twice has to keep it.
    EXPECT_EQ(session.LoadingMinigame(), MinigameType::GameColors);
    EXPECT_EQ(session.LoadingMinigame(), MinigameType::Unassigned);
}
