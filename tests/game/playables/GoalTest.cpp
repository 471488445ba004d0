// What a level asks for, and what it is dressed in.
#include "Bench.h"
#include "game/playables/blocks/BcAssetRenderer.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/playables/blocks/LocalizeSelector.h"
#include "game/playables/blocks/MatchUpdater.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/languages/LanguageUtility.h"

using namespace KivoWorld::Playables;
using testing::ElementsAre, testing::UnorderedElementsAre;

/// A game of one level, made of what the case says.
class Goals : public Bench {
protected:
    // Writes a chain of files in which each names the next: game, pool, levels, level. The text
    // given is set into the level's list of children, so it must be one or more JSON objects
    // divided by commas. Loading the level creates the tracker's goals, which can be read on
    // return.
    LevelGoalTracker& Play(const std::string& level) {
        auto& files = world.resources.memory;
        files["templates/level.json"] = R"({ "name": "Level", "LevelController": {}, "PrefabComponentsCache": { "MatchUpdater": ["Themes"] }, "children": [ )" + level + " ] }";
        files["levels.json"] = R"({ "type": "LevelGenerator", "LevelPrefabs": ["level"], "hint": { "toggle": false } })";
        files["pool.json"] = R"({ "type": "LevelGeneratorPool", "levelGenerators": ["levels"] })";
        files["game.json"] = R"({ "type": "DifficultyPool", "difficultySettings": [ { "levelGeneratorPool": "pool" } ] })";
        const auto game = Make(R"({ "name": "Game", "MinigameController": { "saveId": "GameColors", "levelGetter": "game" },
            "LevelBackgroundController": { "enableMoveTrasition": false, "backgroundsRoots": ["Ground"] }, "children": [ { "name": "Ground" } ] })").Get<MinigameController>();
        game->Initialize();
        EXPECT_TRUE(game->LoadLevel());
        return *LevelGoalTracker::Instance();
    }
    // Searches the whole world by name, so the names of goals must be unique in a level.
    static Ref<BcUpdateGoal> Goal(const char* name) { return World::Get().Named(name)->Get<BcUpdateGoal>(); }
    std::vector<std::string> Names(const char* list) const {
        std::vector<std::string> names;
        for (const auto& child : world.Named(list)->Children()) names.push_back(child->name);
        return names;
    }
};

// Begins inside an updater's braces and closes them, so the caller opens both the object and the
// updater. "Filters" points to the FilterPool on the same object. There are three pieces for two
// slots, and of the slots only x has a BcUpdateGoal of its own.
static const std::string THEMES = R"("Filters": ".", "Objects": ["../Pieces/a", "../Pieces/b", "../Pieces/c"], "Slots": ["../Slots/x", "../Slots/y"] },
    "FilterPool": { "Filters": ["apple", "pear", "plum"] } },
    { "name": "Pieces", "children": [ { "name": "a" }, { "name": "b" }, { "name": "c" } ] }, { "name": "Slots", "children": [ { "name": "x", "BcUpdateGoal": {} }, { "name": "y" } ] })";

TEST_F(Goals, AreWhatIsSwitchedOn) {
    LevelGoalTracker& tracker = Play(R"({ "name": "Themes", "MatchUpdater": { "AddGoalOnSlots": true, )" + THEMES + R"(, { "name": "a1", "BcUpdateGoal": {} }, { "name": "a2", "BcUpdateGoal": {} },
        { "name": "a3", "BcUpdateGoal": {} }, { "name": "off", "active": false, "BcUpdateGoal": {} })");
    // a1, a2 and a3 make three. AddGoalOnSlots gives y a goal but does not count x twice, which
    // makes five, and the inactive one is left out.
    EXPECT_EQ(5, tracker.Goal()) << "three things and two slots, one of which counted already";
    World::Get().Named("off")->SetActive(true);
    EXPECT_EQ(5, tracker.Goal()) << "too late for this level";
    Goal("a1")->OnReceiveTap();
    // A goal scores only for its own object, so the score stays at the 1 that the tap gave.
    Goal("a2")->OnSlotReceiveObject(Goal("a3")->Object());
    EXPECT_EQ(1, tracker.Score()) << "another one's piece";
    Goal("a2")->OnSlotReceiveObject(Goal("a2")->Object());
    Goal("a3")->OnCollectItem();
    // The collected piece is gone only after a frame, so this has to come before the last check.
    world.Frame();
    EXPECT_EQ(3, tracker.Score());
    EXPECT_FALSE(world.Named("a3"));
}

TEST_F(Goals, OneThemeForAll) {
    Play(R"({ "name": "Themes", "MatchUpdater": { )" + THEMES);
    // Pieces and slots are renamed after the theme they were given, so their names show the
    // choice. It is random, and any of the three will do.
    const std::string theme = Names("Slots")[0];
    EXPECT_THAT(theme, testing::AnyOf("apple", "pear", "plum"));
    EXPECT_THAT(Names("Pieces"), ElementsAre(theme, theme, theme));
}

TEST_F(Goals, AThemeForEachPair) {
    Play(R"({ "name": "Themes", "RandomMultipleMachUpdater": { )" + THEMES);
    const auto pieces = Names("Pieces"), slots = Names("Slots");
    EXPECT_NE(slots[0], slots[1]);
    // The first two pieces follow the slots in order. The third has no slot left to pair with and
    // takes the theme of either, so that every piece still has a place to go.
    EXPECT_THAT(pieces, ElementsAre(slots[0], slots[1], testing::AnyOf(slots[0], slots[1])));
}

TEST_F(Goals, WhatIsMadeForTheLanguageIsShown) {
    world.resources.folders = {"build/content", "assets"};      // which know the languages
    SceneObject& top = Make(R"({ "name": "Signs", "LocalizeSelector": { "configs": [
        { "Language": "English", "Node": "Hello" }, { "Language": "German", "Node": "Hallo" }, { "Language": "English", "Node": "Welcome" } ] },
        "children": [ { "name": "Hello" }, { "name": "Hallo" }, { "name": "Welcome" } ] })");
    // English has two entries and shows both. Chinese has none, so the first entry steps in alone,
    // not every English one. Each name ends in a space because of how the names are joined below.
    for (const auto& [language, shown] : {std::pair(KivBaseLanguage::German, "Hallo "), {KivBaseLanguage::English, "Hello Welcome "}, {KivBaseLanguage::ChineseSimplified, "Hello "}}) {
        KivoWorld::Core::Localization::LanguageUtility::SetLanguage(language);
        top.Get<LocalizeSelector>()->InvokeAction();
        std::string names;
        top.EachActive([&](const SceneObject& sign) { names += sign.name + " "; });
        EXPECT_EQ(shown, names) << ToText(language);
    }
}

TEST_F(Goals, APieceShowsAnEntryOfALibrary) {
    const auto piece = Make(R"({ "name": "Piece", "Sprite": { "art": "pear" }, "BcAssetRenderer": {} })").Get<BcAssetRenderer>();
    const auto sprite = piece->Get<Sprite>();
    piece->Initialize();
    piece->UpdateAsset({"apple", "red-apple", ""}, false);
    EXPECT_EQ("red-apple", sprite->art);
    // The last argument of UpdateAsset was false, which dims the sprite to half until its
    // brightness is switched on.
    EXPECT_EQ(0.5f, sprite->color.r);
    piece->ToggleAssetBrightness(true);
    EXPECT_EQ(1, sprite->color.r);
    piece->UpdateAsset({}, true);
    // An empty entry hides the sprite, even though brightness is asked for, and leaves the name of
    // the last art in place.
    EXPECT_FALSE(sprite->IsEnabled());
    EXPECT_EQ("red-apple", sprite->art);
}
