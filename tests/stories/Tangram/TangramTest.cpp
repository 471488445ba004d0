// A picture falls apart, and children put it together: piece by piece, wrongly, and out again.
#include "game/minigames/tangram/Tangram.h"
#include "engine/physics/Shapes.h"
#include "tests/tools/GameStory.h"
#include <fstream>
#include <set>

using namespace KivoWorld::Playables::CategoryGames::Tangram;

class TangramStory : public GameStory {
protected:
    TangramStory() : GameStory("Tangram") { player->Wait(3); }

    // The places that have no piece yet. The list is a snapshot: one that was taken earlier still
    // holds its places after they are filled.
    static std::vector<Ref<TangramSlotLoader>> Open() {
        auto places = Level().GetAllBelow<TangramSlotLoader>();
        std::erase_if(places, [](const auto& place) { return place->HasReceiveShape(); });
        return places;
    }
    // Carries the piece that belongs to the place right now. Alike pieces may change places, so
    // Shape() is asked at the time of laying. The wait lets the piece settle before anything is
    // checked.
    void Lay(TangramSlotLoader& place) {
        Carry(place.Shape()->Object(), place.Object());
        player->Wait(0.8);
    }
    // Asks for the open places anew in each round, as every piece laid shortens the list. The loop
    // relies on Lay filling the place it is given.
    void Solve() {
        while (!Open().empty()) Lay(*Open().front());
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, TangramStory, testing::Values(30, 60));

TEST_P(TangramStory, ThreePicturesWithAMistake) {
    PlayThreeLevels([&](int level) {
        // The constructor has already waited for the first picture. The later ones need their own
        // time to fall apart.
        player->Wait(level == 1 ? 0 : 1.5);
        const auto open = Open();
        EXPECT_EQ(int(open.size()), Tracker().Goal());
        player->Shoot("apart" + std::to_string(level));
        if (level == 2) {
            TangramShape& piece = *open[0]->Shape();
            // The next place in the list won't do, because an alike piece might fit there and
            // would stay. Only a place that refuses this piece shows a mistake.
            const auto other = std::ranges::find_if(open, [&](const auto& place) { return !place->Fits(piece); });
            // Copied before the piece is moved, so both flights back can be measured against it.
            const Vec3 home = piece.Object().position;
            Carry(piece.Object(), (*other)->Object());
            player->Wait(1);
            EXPECT_LT(distance(home, piece.Object().position), 1e-3f) << "it flies back";
            EXPECT_EQ(0, Tracker().Score());

            Lay(*open[0]);
            EXPECT_EQ(1, Tracker().Score());
            // Piece and place have different parents, perhaps, so world positions are compared,
            // and without their depth.
            EXPECT_LT(distance(Vec2(piece.Object().WorldPosition()), Vec2(open[0]->Object().WorldPosition())), 1e-3f);
            player->Drag(PixelOf(piece.Object()), Vec2(60, 60), 0.4);
            player->Wait(1);
            EXPECT_EQ(0, Tracker().Score()) << "taken out again";
            EXPECT_LT(distance(home, piece.Object().position), 1e-3f);
            EXPECT_FALSE(open[0]->HasReceiveShape());
        }
        Solve();
        player->Wait(1.6);
        player->Shoot("awake" + std::to_string(level));
    });
    EXPECT_GT(Played(Item("GameTangram")), 0);
}

TEST_P(TangramStory, AHandHelpsTheIdle) { WatchTheHand({30, 30}); }

TEST_P(TangramStory, EveryPictureCanBeLaidWithAllItsPieces) {
    // The suite runs with 30 and 60 frames per second. These 48 layouts, twelve pictures in four
    // windows, are gone through with 60 only.
    if (GetParam() == 30) return;
    for (const Vec2& window : {Vec2(1280, 720), Vec2(1024, 768), Vec2(720, 1280), Vec2(768, 1024)}) {
        player->app.Resize(window);
        player->Frame();
        // Begins empty for each window, so a picture is compared with the eleven others in the
        // same window and not with itself in another.
        std::set<std::set<std::pair<int, int>>> shapes;
        for (const char* name : {"House", "Cat", "Fish", "Boat", "Fox", "Car", "Tree", "Duck", "Rocket", "Whale", "Mushroom", "Turtle"}) {
            const auto level = World::Get().Template("tangram/Pictures: " + std::string(name)).Instantiate(&*Level().Parent());
            // All places are initialized in a pass of their own, before the next loop asks any of
            // them for its piece.
            for (const auto& place : level->GetAllBelow<TangramSlotLoader>()) place->Initialize();
            for (const auto& place : level->GetAllBelow<TangramSlotLoader>()) {
                EXPECT_TRUE(place->Fits(*place->Shape())) << name;
                EXPECT_TRUE(IsWhole(*place->Shape()->Get<PolygonCollider>())) << name << " in a window of " << window.x;
            }
            std::set<std::pair<int, int>> shape;
            // Rounds each place to tenths, so tiny differences don't make two pictures distinct:
            // (1.23, -0.48) becomes (12, -5). Being a set, the result doesn't depend on the order
            // of the places.
            for (const auto& place : level->GetAllBelow<TangramSlotLoader>()) shape.emplace(std::lround(place->Object().position.x * 10), std::lround(place->Object().position.y * 10));
            // The insertion fails exactly when an equal set of places is already there.
            EXPECT_TRUE(shapes.insert(shape).second) << name << " is laid like another one";
            // Goes before the next picture comes, as all of them are hung below the same parent.
            level->Destroy();
            player->Frame();
        }
    }
}

TEST_P(TangramStory, TheWindowIsTurned) {
    const auto open = Open();
    Lay(*open[0]);
    player->app.Resize({720, 1280});
    player->Wait(0.5);
    // The place has moved with the new layout, and the piece must have moved along with it.
    EXPECT_LT(distance(Vec2(open[0]->Shape()->Object().WorldPosition()), Vec2(open[0]->Object().WorldPosition())), 1e-3f) << "it stays in the picture";
    for (const auto& place : Open()) EXPECT_TRUE(IsWhole(*place->Shape()->Get<PolygonCollider>()));
    Solve();
    UntilNext("goal ");
}

/// Else the hand pulls out the one that lies right.
TEST_P(TangramStory, AlikePiecesMayChangePlaces) {
    start.scene = folder / "alike.json";
    // The stream is a temporary and closes at the end of this statement, so the whole file is on
    // the disk before Begin starts the game with it. The only picture in it is the one with the
    // two small pieces that are looked up below.
    std::ofstream(start.scene) << R"({ "name": "Alike", "template": "workbench/Stage", "GameStage": { "game": { "name": "Game", "template": "minigames/Tangram",
        "MinigameController": { "levelGetter": { "difficultySettings": [ { "levelGeneratorPool": { "levelGenerators": [
            { "LevelPrefabs": ["tangram/Pictures: Mushroom"], "hint": { "toggle": false } } ] } } ] } } } } })";
    Begin();
    player->Wait(3);
    const auto places = Open();
    // Finds a place by the name of the object above its piece. This has to happen before the
    // carrying, since the pieces are exchanged then.
    const auto of = [&](const char* name) { return *std::ranges::find_if(places, [&](const auto& one) { return one->Shape()->Object().Parent()->name == name; }); };
    const auto first = of("Small1"), second = of("Small2");
    const auto moved = first->Shape(), left = second->Shape();
    Carry(moved->Object(), second->Object());
    player->Wait(1);
    EXPECT_TRUE(second->HasReceiveShape());
    EXPECT_EQ(moved, second->Shape());
    // The places have swapped their pieces: the first one now waits for the piece that the second
    // one had. Otherwise two places would claim the same piece and the other would belong nowhere.
    EXPECT_EQ(left, first->Shape());
}
