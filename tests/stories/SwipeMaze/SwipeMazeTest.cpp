// Ways are drawn from insect to insect: through a whole session, cut back, taken over, and lost outside.
#include "engine/core/Random.h"
#include "game/minigames/maze/SwipeMazeController.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables::CategoryGames::SwipeMaze;
using Way = std::vector<GridIndex>;

class SwipeMaze : public GameStory {
protected:
    SwipeMaze() : GameStory("SwipeMaze") { player->Wait(1); }

    static SwipeMazeController& Maze() { return *Level().GetBelow<SwipeMazeController>(); }
    // The cast is to a reference, so a generator of another type throws std::bad_cast here instead
    // of giving a null pointer.
    static std::vector<Way> Solution() { return dynamic_cast<SwipeMazeLevelBuilder&>(*Game().LevelGenerator()).Maze().Solution(); }
    static Vec2 PixelOfCell(GridIndex index) { return PixelOf(Maze().Cells().At(index)->Object()); }
    // Finds the line by way of the cell: its clue and insect numbers name the insect that stands
    // there, and that one owns the line. The index therefore has to be an end of a way.
    static NeonLine& LineFrom(GridIndex index) {
        const CellBasicProperty& cell = Maze().Cells().At(index)->Property();
        return Maze().Insects().GetInsect(cell.ClueId, cell.InsectId)->NeonRenderingLine();
    }
    // Moves in eight steps with a frame after each, so the game sees the finger between the cells,
    // too. The start is copied first because _finger changes in the loop: step 4 lies halfway from
    // the old place, not from the last step.
    void Glide(Vec2 to) {
        const Vec2 from = _finger;
        for (int i = 1; i <= 8; ++i) {
            player->Move(_finger = Blend(from, to, float(i) / 8));
            player->Frame();
        }
    }
    void Begin(GridIndex index) {
        player->Press(_finger = PixelOfCell(index));
        player->Frame();
    }
    // Presses on the first cell, glides through the others in their order and lifts on the last.
    // The pixels are asked for cell by cell, so a way found before the window was turned can still
    // be drawn after it.
    void Draw(const Way& way) {
        Begin(way.front());
        for (std::size_t i = 1; i < way.size(); ++i) Glide(PixelOfCell(way[i]));
        player->Lift();
        player->Wait(0.2);
    }

private:
    // Where the finger was last, shared by Begin and Glide. A Glide goes on from there, so a Begin
    // has to come before the first one.
    Vec2 _finger{0};
};
INSTANTIATE_TEST_SUITE_P(Fps, SwipeMaze, testing::Values(30, 60));

TEST_P(SwipeMaze, ThreeLevels) {
    PlayThreeLevels([&](int level) {
        const auto ways = Solution();
        // Each way joins one pair and is worth one point, so the solution has as many ways as the
        // goal has points.
        ASSERT_EQ(int(ways.size()), Tracker().Goal());
        for (const Way& way : ways) {
            EXPECT_TRUE(KivoWorld::Playables::HintSystem::Instance()->CanHint()) << "what is left to do";
            Draw(way);
        }
        player->Wait(1);
        player->Shoot("joined" + std::to_string(level));
    });
    EXPECT_EQ(3, Played(Item("GameSwipeMaze")));
}

TEST_P(SwipeMaze, AHandHelpsTheIdle) { WatchTheHand<KivoWorld::Playables::HintTraceVisual>({640, 710}); }

TEST_P(SwipeMaze, HarderMazesCanBeWon) {
    for (const int points : {10, 20}) {
        BeginAt(points);
        for (const Way& way : Solution()) Draw(way);
        player->Shoot("hard" + std::to_string(points));
        UntilNext("start ");
    }
}

/// The maze lies on its side in an upright window, and ways follow fingers there, too.
TEST_P(SwipeMaze, TheWindowIsTurned) {
    BeginAt(20);
    const auto ways = Solution();
    // One way is already drawn when the window turns, so the turn meets a maze that is partly
    // done.
    Draw(ways.front());
    // Upright comes twice, so the maze is turned in both directions, and the rest is played
    // upright.
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
        player->app.Resize(window);
        player->Wait(0.2);
        for (const Way& way : ways)
            for (const GridIndex& index : way) EXPECT_TRUE(IsWhole(*Maze().Cells().At(index)->Get<Collider>())) << window.x;
    }
    Draw(ways[1]);
    player->Shoot("upright");
    for (std::size_t i = 2; i < ways.size(); ++i) Draw(ways[i]);
    player->Wait(1);
    player->Shoot("feast upright");
    UntilNext("start ");
}

TEST_P(SwipeMaze, WaysAreCutBackTakenOverAndLost) {
    BeginAt(20);
    const auto ways = Solution();
    // The longest way is taken because the steps below go as far as way[4], which needs at least
    // five cells.
    const Way& way = *std::ranges::max_element(ways, {}, &Way::size);
    ASSERT_GT(way.size(), 4u);

    // Back over the own way: what lies behind is gone. Back at the beginning: all of it.
    NeonLine& line = LineFrom(way[0]);
    Begin(way[0]);
    for (std::size_t i = 1; i < 5; ++i) Glide(PixelOfCell(way[i]));
    EXPECT_TRUE(line.IsContainIndex(way[3]));
    // The finger stood on way[4] and goes back over 3, 2 and 1. So way[1] is the last cell that
    // remains.
    for (std::size_t i = 3; i > 0; --i) Glide(PixelOfCell(way[i]));
    EXPECT_EQ(line.LastSegment(), way[1]);
    player->Shoot("cut");
    Glide(PixelOfCell(way[0]));
    EXPECT_FALSE(line.IsRenderringLine());
    player->Lift();
    player->Wait(0.2);

    // A joined pair that is touched again is apart, and the score drops.
    Draw(way);
    EXPECT_EQ(1, Tracker().Score());
    // The touch is at the other end than the one the way was drawn from. It still parts the pair:
    // the point goes, and so does the line that began at way[0].
    Begin(way.back());
    EXPECT_EQ(0, Tracker().Score());
    EXPECT_FALSE(line.IsRenderringLine());

    // Off the board the walls are seen, and a way that leads nowhere is lost.
    Glide({640, 705});
    player->Wait(0.4);
    player->Shoot("outside");
    player->Lift();
    player->Wait(0.2);
    // This drag began at way.back(), so it is that insect's line that has to be gone, not the one
    // checked before.
    EXPECT_FALSE(LineFrom(way.back()).IsRenderringLine());
}

TEST_P(SwipeMaze, WildHandsLockNothing) {
    BeginAt(10);
    Scribble(15);
    // The scribbling may already have moved the game on. Only if nothing was heard is the solution
    // drawn, over whatever the wild ways have left.
    if (heard.empty())
        for (const Way& way : Solution()) Draw(way);
    player->Until([&] { return !heard.empty(); });
}
