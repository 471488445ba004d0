// How a table is laid for a sum, and that no sum comes twice.
#include "game/minigames/dumplings/DumplingDashLevelBuilder.h"
#include "game/minigames/dumplings/BcSlotCalculate.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/loop/HintEntry.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::DumplingDash;
using Sum = KivoWorld::Playables::CategoryGames::DumplingDash::DumpDashValues;

class Sums : public testing::Test {
protected:
    Sums() {
        world.resources.folders = {"build/content", "assets"};
        world.LoadProject();
    }
    // The values are the entries of the list, already joined by commas; with none the list is
    // empty, which is enough when a test passes its own parameters to ConfigureLevel.
    DumplingDashLevelBuilder& Builder(const std::string& values) {
        world.resources.memory["sums.json"] = R"({ "type": "DumplingDashLevelBuilder", "foodLibrary": "data/dumplings/Food", "possiblesValues": [)" + values + "] }";
        return world.Load<DumplingDashLevelBuilder>("sums");
    }
    World world;
};

TEST_F(Sums, LayTheTable) {
    struct Case { std::vector<int> wanted, plates; std::string card; bool isWide; std::size_t hints; };
    DumplingDashLevelBuilder& builder = Builder("");
    // The hints follow from the sums: 2+3 is met by the plate of 5 alone, 4 by the plate of 4, but
    // 1+2 needs both plates, so two hints.
    for (const Case& c : std::vector<Case>{{{2, 3}, {5, 1, 4}, "2+3", true, 1}, {{4}, {2, 4}, "4", false, 1}, {{1, 2}, {1, 2}, "1+2", true, 2}}) {
        SCOPED_TRACE(c.card);
        // Made before the level is configured, because the hints that ConfigureLevel adds are
        // looked for below this object.
        const auto hints = world.MakeObject(world.Root(), "Hints").Add<HintSystem>();
        hints->InitHint({true, 5, world.Template("hints/Drag"), nullptr, nullptr, nullptr});
        const auto level = world.Template("dumplings/Level").Instantiate();
        builder.ConfigureLevel(*level->Get<PrefabComponentsCache>(), std::make_shared<DumplingDashParameters>(Sum(c.wanted, c.plates)));
        const CountUpdater& table = *level->Get<CountUpdater>();
        SceneObject& slot = *table.Slots.front();
        EXPECT_EQ(slot.name, c.card);
        EXPECT_EQ(slot.Get<BcSlotCalculate>()->GetSlotValuesCount(), int(c.wanted.size()));
        EXPECT_FLOAT_EQ(slot.Find("Card/Paper")->scale.x, c.isWide ? 1.2f : 0.6f);
        for (std::size_t i = 0; i < table.Objects.size(); ++i) {
            const SceneObject& plate = *table.Objects[i];
            // The table can have more plates than the case uses; those left over must be switched
            // off.
            ASSERT_EQ(plate.IsActive(), i < c.plates.size());
            if (!plate.IsActive()) continue;
            EXPECT_EQ(plate.name, std::to_string(c.plates[i]));
            int dumplings = 0;
            // Counts the children of whatever is active below Food, so that the food that is shown
            // agrees with the number in the plate's name.
            plate.Find("Food")->EachActive([&](const SceneObject& shown) { dumplings += int(shown.Children().size()); });
            EXPECT_EQ(dumplings, c.plates[i]);
        }
        EXPECT_EQ(hints->Object().GetAllBelow<HintDrag>().size(), c.hints) << "one for each plate that is needed";
        level->Destroy();
        hints->Object().Destroy();
        world.Frame();
    }
}

TEST_F(Sums, ComeOnceEach) {
    // Two entries ask for a slot of 2 and one for 1 and 1. Whichever comes first, the second draw
    // can therefore change to other slot values.
    DumplingDashLevelBuilder& builder = Builder(R"({ "slotValues": [2], "plateValues": [1, 2] }, { "slotValues": [1, 1], "plateValues": [1, 2] }, { "slotValues": [2], "plateValues": [2, 1] })");
    PlayedMinigame played;
    std::vector<Sum> drawn;
    for (int i = 0; i < builder.ConfigurationCount(); ++i) {
        // Each draw goes into played at once, because the next draw is chosen by what stands
        // there; after the last one the builder must give null.
        played.MinigameParameters.push_back(builder.GetRandomParameters(played));
        const auto& values = dynamic_cast<const DumplingDashParameters&>(*played.MinigameParameters.back()).DashValues;
        EXPECT_EQ(std::ranges::count(drawn, values), 0);
        drawn.push_back(values);
    }
    EXPECT_NE(drawn[0].SlotValues(), drawn[1].SlotValues()) << "the same sum only when there is no other";
    EXPECT_EQ(builder.GetRandomParameters(played), nullptr);
}
