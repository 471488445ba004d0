// What each step of a finger does in the maze, and which mazes can be won.
#include "engine/draw/Camera.h"
#include "game/minigames/maze/SwipeMazeController.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables::CategoryGames::SwipeMaze;

// The events add a word with a blank before it, so heard tells both which came and in what order,
// as in " joined parted".
class Maze : public testing::Test, public Tracked {
public:
    void Joined() { heard += " joined"; }
    void Parted() { heard += " parted"; }

protected:
    Maze() {
        world.resources.folders = {"build/content", "assets"};
        world.LoadProject();
        world.MakeObject(world.Root(), "Camera").Add<Camera>();
    }
    SwipeMazeConfig& Config(const std::string& picture) {
        std::string rows;
        // Cuts the picture at each bar and quotes the pieces. For "a..A|b..B" the first piece is 0
        // to 4, then from is 5 and no bar is left, so the end at 9 is used; from becomes 10 and
        // the loop ends.
        for (std::size_t from = 0; from <= picture.size(); from = std::min(picture.find('|', from), picture.size()) + 1)
            rows += (rows.empty() ? "\"" : ", \"") + picture.substr(from, std::min(picture.find('|', from), picture.size()) - from) + "\"";
        const std::string name = "maze" + std::to_string(++made);
        world.resources.memory[name + ".json"] = R"({ "type": "SwipeMazeConfig", "picture": [)" + rows + "] }";
        return world.Load<SwipeMazeConfig>(name);
    }
    World world;
    std::string heard;
    int made = 0;
};

/// A finger goes from cell to cell, row and line: "00 10 20", and lifts at "-". Then the lines from a and b are so many cells long.
struct Steps { const char *name, *picture, *way; int a, b; const char* heard; };
class MazeSteps : public Maze, public testing::WithParamInterface<Steps> {};

TEST_P(MazeSteps, FollowTheTables) {
    const Steps& c = GetParam();
    const auto level = world.Template("maze/Level").Instantiate();
    SwipeMazeController& maze = *level->GetBelow<SwipeMazeController>();
    maze.Setup(Config(c.picture));
    maze.OnConnected.Add(this, &Maze::Joined);
    maze.OnDisconnected.Add(this, &Maze::Parted);
    KivTouch touch;
    touch.fingerId = 1;
    // Empty while the finger is up. It holds the cell the finger was last on, which a release
    // needs, so a way may not begin with "-".
    std::optional<GridIndex> last;
    std::istringstream way(c.way);
    for (std::string step; way >> step;) {
        if (step == "-") {
            maze.Cells().At(*last)->OnCellRelease(touch);
            last.reset();
            continue;
        }
        // The first digit counts from the left, the second from the bottom: in "a..A|b..B" the a
        // stands at 01 and the b at 00. Each is a single digit, so a way reaches no further than
        // 9.
        const GridIndex index{step[0] - '0', step[1] - '0'};
        Cell& cell = *maze.Cells().At(index);
        if (!last) cell.OnCellTouch(touch, index);
        // The last argument points the way the finger moved: from 01 to 11 it is (0.3, 0), and on
        // the first cell it is zero.
        cell.OnCellTouching(touch, index, last ? 0.3f * Vec2(index - *last) : Vec2(0));
        last = index;
    }
    EXPECT_EQ(maze.Insects().GetInsect(0, 0)->NeonRenderingLine().IsRenderringLine(), c.a > 1);
    // An insect's own cell counts as part of its line, so a length of 1 means that nothing is
    // drawn.
    const auto length = [&](int clue) {
        int cells = 0;
        maze.Cells().Each([&](const Cell& cell) { cells += maze.Insects().GetInsect(clue, 0)->NeonRenderingLine().IsContainIndex(cell.Property().CellIndex); });
        return cells;
    };
    EXPECT_EQ(length(0), c.a);
    EXPECT_EQ(length(1), c.b);
    EXPECT_EQ(heard, c.heard);
}
// In "through another way" b is joined first, by 22, 21 and 20. Then a crosses 21, which sets b
// back to 1 cell and leaves a with 02, 01, 11 and 21. The names get underscores for their blanks,
// because GoogleTest takes only letters, digits and underscores there.
INSTANTIATE_TEST_SUITE_P(All, MazeSteps, testing::Values(
    // From a way
    Steps{"on to a free cell", "a..A|b..B", "01 11 21", 3, 1, ""},
    Steps{"to the partner", "a..A|b..B", "01 11 21 31", 4, 1, " joined"},
    Steps{"to another kind", "a..A|bB..", "01 11 10", 2, 1, ""},
    Steps{"back to the insect", "a..A|b..B", "01 11 21 11 01", 1, 1, ""},
    Steps{"back on its way", "a..A|b..B", "01 11 21 11", 2, 1, ""},
    Steps{"through another way", "a.b.|...A|..B.", "22 21 20 - 02 01 11 21", 4, 1, " joined parted"},
    Steps{"against a stone", "a.0A|b..B", "01 11 21", 1, 1, ""},
    Steps{"over a cell", "a..A|b..B", "01 11 31", 1, 1, ""},
    Steps{"round a corner", "a..A|b..B", "01 11 20", 3, 1, ""},
    Steps{"lifted too soon", "a..A|b..B", "01 11 21 -", 1, 1, ""},
    // From an insect
    Steps{"beside its partner", "aA..|b..B", "01 11 -", 2, 1, " joined"},
    Steps{"beside another kind", "ab..|A..B", "01 11", 1, 1, ""},
    Steps{"against a stone at once", "a0.A|b..B", "01 11", 1, 1, ""},
    Steps{"into another way at once", "b.B|.a.|A..", "02 12 22 - 11 12", 2, 1, " joined parted"},
    Steps{"touched again", "a..A|b..B", "01 11 21 31 - 31", 1, 1, " joined parted"},
    Steps{"a free cell begins nothing", "a..A|b..B", "11 21", 1, 1, ""}),
    [](const auto& info) { std::string name = info.param.name; std::ranges::replace(name, ' ', '_'); return name; });

TEST_F(Maze, IsTestedForWays) {
    // All pairs must meet at once: in "a.b|B.A" either could be joined alone, but both need the
    // middle column, so there are no ways, not one.
    for (const auto& [picture, ways] : {std::pair{"a..A", 1}, {"a.0A", 0}, {"a.b|B.A", 0}, {"a.b|...|A.B", 2}, {"a A", 0}, {"a..", 0}})
        EXPECT_EQ(int(Config(picture).Solution().size()), ways) << picture;
}

/// Where not all can meet, the hand still says that an insect wants to its partner, or for a walk.
TEST_F(Maze, HasAHandWithoutASolution) {
    for (const auto& [picture, target] : {std::pair{"a0A", CellStateEnum::Insect}, {".a.", CellStateEnum::Available}}) {
        const auto level = world.Template("maze/Level").Instantiate();
        SwipeMazeController& maze = *level->GetBelow<SwipeMazeController>();
        maze.Setup(Config(picture));
        ASSERT_TRUE(maze.HintCollider() && maze.HintTargetTransform()) << picture;
        EXPECT_EQ(CellStateEnum::Insect, maze.HintCollider()->Object().GetAbove<Cell>()->Property().CellState);
        const auto cell = maze.HintTargetTransform()->Get<Cell>();
        // The target needn't be a cell: when no Cell is found on it, it is taken for an insect.
        EXPECT_EQ(target, cell ? cell->Property().CellState : CellStateEnum::Insect) << picture;
    }
}

TEST_F(Maze, BeginsWithFreeCells) {
    world.resources.memory["new.json"] = R"({ "type": "SwipeMazeConfig" })";
    // A config without a picture starts with 7 rows, and the first is checked for its 5 cells and
    // a free cell at its beginning.
    const auto rows = world.Load<SwipeMazeConfig>("new").CellsInfos();
    ASSERT_EQ(7u, rows.size());
    EXPECT_EQ(5u, rows.front().CellsProperties.size());
    EXPECT_EQ(CellStateEnum::Available, rows.front().CellsProperties.front().CellState);
}
