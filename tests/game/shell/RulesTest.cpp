// What the check of all assets finds in the databases.
#include "engine/core/World.h"
#include "engine/data/Check.h"
#include <gtest/gtest.h>

/// Those of one round are made together.
struct Slip { int round; const char *file, *from, *to, *fault; };

// Each slip changes one place in a file, in memory only, and names the fault that CheckAssets must
// then report. Every fault is looked for in both rounds: it must be there in its own and absent in
// the other, which shows that it comes from its slip and not from the assets themselves.
TEST(Rules, FindEachSlip) {
    // Slips that want to change the same place in different ways need different rounds, as 20004
    // in the reward lists, which becomes 20010 in round 0 and 4 in round 1. An edit is listed
    // twice where it has two faults to show. The space behind "12 " ends the number, so that no
    // longer one that begins with 12 is hit.
    const Slip slips[] = {
        {0, "data/reward_database.json", "\"ID\": 20004", "\"ID\": 20003", "reward 20003 stands there twice"},
        {0, "data/reward_database.json", "\"ID\": 30014", "\"ID\": 20014", "reward 20014: the id is not one of Mibu"},
        {1, "data/reward_database.json", "\"ActorId\": 1", "\"ActorId\": 2", "rewards of Kivo: the actor id is not his place in the actor database"},
        {0, "data/gamereward_database.json", "\"ContentID\": 20004", "\"ContentID\": 20010", "reward list ChineseNewYearMiniGame: 20010 lies in two boxes"},
        {1, "data/gamereward_database.json", "\"ContentID\": 20004", "\"ContentID\": 4", "reward list ChineseNewYearMiniGame: a box holds 4, which does not exist"},
        {1, "data/gamereward_database.json", "\"ContentID\": 20004", "\"ContentID\": 4", "reward 20004 lies in no reward box"},
        {1, "data/reward_database.json", "\"pictures/top-hat\"", "\"pictures/house\"", "reward 20005: art/characters/hats.json does not say how pictures/house sits"},
        {0, "data/gamereward_database.json", "\"ContentID\": 12 ", "\"ContentID\": 1 ", "GamePuffyPinguin is locked, but lies in no reward box"},
        {1, "data/gamereward_database.json", "\"rewards/Ending\"", "\"rewards/Endng\"", "reward list MiniGame: there is no template rewards/Endng"},
        {1, "data/gamereward_database.json", "Type\": \"JobDoctor\"", "Type\": \"JobBakery\"", "two reward lists for JobBakery"},
        {0, "data/playable_database.json", "\"JobDoctor\", \"GameRewardPointType\": \"JobDoctor\"", "\"JobDoctor\", \"GameRewardPointType\": \"None\"", "JobDoctor: no reward list for None"},
        {0, "data/playable_database.json", "\"GameMemory\"", "\"GameColors\"", "GameColors: two playable entries"},
        {0, "data/unlockable_database.json", "\"GameMemory\"", "\"GameColors\"", "GameMemory has no unlockable record"},
        {0, "data/unlockable_database.json", "\"GameMemory\"", "\"GameColors\"", "GameColors has two unlockable records"},
        {0, "data/unlockable_database.json", "\"menu/items/GameTapBeats\"", "\"menu/items/GameTapBeatsm\"", "data/unlockable_database.json: Database/28/Icon: no such drawing"},
        {1, "data/unlockable_database.json", "\"menu/items/GameTapBeats\"", "\"\"", "GameTapBeats has no picture"},
        {1, "texts/AccessibleContent.json", "minigames/FindConnections", "minigames/FindConection", "GameFindConnections can be opened, but there is no template minigames/FindConection"},
        {1, "texts/AccessibleContent.json", "\"GameMemory\"", "\"GameColors\"", "GameMemory is on no island"},
        {1, "data/language_database.json", "\"English\", \"Enabled\": true", "\"English\", \"Enabled\": false", "the fallback language is not enabled"},
        {0, "texts/ContentLocalization/German.po", "msgid \"GameMemory\"", "msgid \"GameMemry\"", "German lacks the text 'GameMemory'"},
        {0, "texts/ContentLocalization/German.po", "msgid \"GameMemory\"", "msgid \"GameMemry\"", "the fallback language lacks the text 'GameMemry'"},
        {0, "texts/ContentLocalization/German.po", "\"Tangram\"", "\"Puzzle\"", "German says 'GameTangram' in other words than it writes"},
        {0, "data/barks_database.json", "house/kivo/tickles", "house/kivo/tickls", "bark Kivo greets: no line 'house/kivo/tickls'"},
        {0, "data/event_database.json", "\"BarkId\": 3", "\"BarkId\": 30", "events Mibu is tapped: 'is happy' leads nowhere"},
        {0, "data/misc_database.json", "PlayableLocked", "PlayableOpen", "there is no message PlayableLocked"},
    };
    for (int round = 0; round < 2; ++round) {
        // A new world each round, because the edits lie in its resources and would otherwise reach
        // into the next round.
        World world;
        world.resources.folders = {"build/content", "assets"};
        // Comes before the edits, so the project itself is loaded from whole files.
        world.LoadProject();
        for (const Slip& slip : slips) {
            if (slip.round != round) continue;
            // The first slip on a file copies its text into memory. try_emplace keeps an entry
            // that is already there, so later slips of the round build on the earlier ones. A file
            // that can't be read counts as empty, and nothing is found in it.
            std::string& text = world.resources.memory.try_emplace(slip.file, world.resources.Read(slip.file).value_or("")).first->second;
            // Replaces the first find only. If there is none the text stays as it is, and the slip
            // fails below unless an earlier one has brought about its fault.
            if (const auto at = text.find(slip.from); at != text.npos) text.replace(at, std::strlen(slip.from), slip.to);
        }
        const std::vector<std::string> faults = CheckAssets();
        // One find is enough, since an edit may raise the same fault more than once; further
        // faults that follow from an edit are not looked at. In round 0, for example,
        // "GameTapBeats has no picture" must be absent, because only round 1 empties that icon.
        for (const Slip& slip : slips) EXPECT_EQ(std::ranges::count(faults, slip.fault) > 0, slip.round == round) << slip.fault;
    }
}
