// What lies on the cards, and where they lie.
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"
#include "game/minigames/memory/MemoryMapController.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::Memory;

// Checks the memory game from the dealt cards to the finished board: which pairs are dealt, where
// the cards stand, what happens when a size comes up again, and how pictures are scaled. The
// fixture gives each test a fresh World with the project loaded. Some tests use the project's own
// data under data/memory, others put small JSON texts into world.resources.memory. Such a text has
// to be stored before the Load that names it, and Load takes the name without its ending.
class MemoryBoard : public testing::Test {
protected:
    MemoryBoard() {
        world.resources.folders = {"build/content", "assets"};
        // Time is counted, not measured: each reading is one World::STEP after the last, so the
        // speed of the machine plays no part.
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        world.LoadProject();
    }
    // A sink set by a test may refer to its local variables, which are gone by now. It is replaced
    // before the member world is torn down, so late log lines can't reach it.
    ~MemoryBoard() override { Log::SetSink({}); }
    World world;
};

struct Deal { int limit, cells; std::vector<int> ids; };

TEST_F(MemoryBoard, DealsPairs) {
    // Pairs go round the ids until the cells are full. With limit 3, 16 cells are 8 pairs: ids 1
    // and 2 get three pairs, id 3 gets two. Limit 8 with 6 cells needs just three ids, and limit 0
    // puts id 0 on each card.
    const Deal deals[] = {
        {3, 16, {1, 1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 2, 3, 3, 3, 3}},
        {8, 6, {1, 1, 2, 2, 3, 3}},
        {3, 4, {1, 1, 2, 2}},
        {0, 4, {0, 0, 0, 0}},
    };
    for (const Deal& deal : deals) {
        world.resources.memory["lib" + std::to_string(deal.limit) + ".json"] = R"({ "type": "MemoryCellLibrary", "cellSVG": ["pictures/frog", "pictures/bear"], "limitCount": )" + std::to_string(deal.limit) + "}";
        MemoryCellDataManager cards;
        cards.SetCellDatas(world.Load<MemoryCellLibrary>("lib" + std::to_string(deal.limit)), deal.cells);
        std::vector<int> ids;
        std::map<int, std::string> pictures;
        for (int i = 0; i < deal.cells; ++i) {
            const MemoryCellData card = cards.GetRandomCellData();
            ids.push_back(card.CellId);
            // try_emplace keeps the first picture seen with an id and hands it back, so later
            // cards of that id are compared with it.
            EXPECT_EQ(card.CellSVG, pictures.try_emplace(card.CellId, card.CellSVG).first->second);
        }
        EXPECT_THAT(ids, testing::UnorderedElementsAreArray(deal.ids));
    }
}

TEST_F(MemoryBoard, LaysThemOutAroundTheMiddle) {
    const auto& pool = world.Load<KivoWorld::Playables::DifficultyPool>("data/memory/Difficulties");
    std::vector<Ref<KivoWorld::Playables::LevelGenerator>> boards;
    int most = 2;                                       // pairs so far
    for (int i = 0; i < pool.DifficultyCount(); ++i) {
        int pairs = 0;
        for (const auto& board : pool.GetDifficultySettings(i).GetLevelGenerators()) {
            boards.push_back(board);
            const MapInfo& map = dynamic_cast<MemoryLevelBuilder&>(*board).Parameters().MapInfo();
            pairs = std::max(pairs, map.LineCount * map.RowCount / 2);
        }
        // exchange returns the old value while storing the new one. Starting from 2, the largest
        // board of the first difficulty must have 3 pairs, that of the next one 4.
        EXPECT_EQ(std::exchange(most, pairs) + 1, pairs) << "one pair more at a time";
    }
    for (const auto& board : boards) {
        SCOPED_TRACE(board->Name());
        auto& builder = dynamic_cast<MemoryLevelBuilder&>(*board);
        const auto level = world.Template(builder.LevelPrefabs.front()).Instantiate();
        builder.ConfigureLevel(*level->Get<PrefabComponentsCache>(), builder.GetRandomParameters({}));
        const MapInfo& map = builder.Parameters().MapInfo();
        const auto cards = level->GetAllBelow<MemoryCell>();
        ASSERT_EQ(map.LineCount * map.RowCount, int(cards.size()));
        EXPECT_EQ(0u, cards.size() % 2);
        const SceneObject &first = cards.front()->Object(), &last = cards.back()->Object();
        EXPECT_EQ("Cell_0_0", first.name);
        EXPECT_EQ("Cell_" + std::to_string(map.LineCount - 1) + "_" + std::to_string(map.RowCount - 1), last.name);
        // Opposite corners mirror each other, so the middle of the board lies at the origin.
        EXPECT_LT(distance(first.position, -last.position), 1e-5f);
        EXPECT_LT(last.position.x + last.scale.x / 2, 4.8f) << "room for those who look on";
        EXPECT_LT(last.position.y + last.scale.y / 2, 3);
        level->Destroy();
        world.Frame();
    }
}

TEST_F(MemoryBoard, ASizeThatWasPlayedIsPlayedAgainWithAComplaint) {
    int errors = 0;
    // A found text adds 1 and other log lines add 0.
    Log::SetSink([&](const Log::Line& line) { errors += line.text.find("DUPLICATED memory configuration on the same session!!") != std::string::npos; });
    world.resources.memory["boards.json"] = R"({ "Four": { "template": "data/memory/Parts: Board" }, "Six": { "template": "data/memory/Parts: Board" } })";
    auto& builder = world.Load<MemoryLevelBuilder>("boards: Four"), &other = world.Load<MemoryLevelBuilder>("boards: Six");
    const auto mine = builder.GetRandomParameters({}), others = other.GetRandomParameters({});
    // Two of the three played entries are this builder's own size, which matches the two
    // complaints. The entry of the other builder adds none.
    EXPECT_EQ(mine, builder.GetRandomParameters({"memory/Level", {mine, others, mine}}));
    EXPECT_EQ(2, errors);
}

TEST_F(MemoryBoard, EvensOutPicturesByTheFirstEntry) {
    world.resources.memory["sizes.json"] = R"({ "type": "SVGResizeManager", "SVGSizeDatas": [
        { "Asset": "pictures/frog", "Size": 0.5 }, { "Asset": "pictures/frog", "Size": 3 } ] })";
    const auto sprite = world.MakeObject(world.Scene(), "Picture").Add<Sprite>();
    for (const auto& [art, size] : {std::pair("pictures/frog", 1.0f), std::pair("pictures/bear", 2.0f)}) {
        sprite->art = art;
        sprite->Object().scale = Vec3(2);
        world.Load<SVGResizeManager>("sizes").UpdateSVGSize(*sprite);
        // The frog's first entry counts: 2 * 0.5 is 1, where the second would give 6. The bear has
        // no entry and keeps its 2.
        EXPECT_EQ(size, sprite->Object().scale.x);
    }
}
