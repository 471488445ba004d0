// The menu as a child meets it, in the scene that is shipped.
#include "TheMenu.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Describe.h"
#include "engine/device/Files.h"
#include "engine/draw/Stage.h"
#include "framework/services/KivParentsLockManager.h"
#include "game/menu/tiles/AdventureButton.h"
#include "game/menu/tiles/GameMenuBaseTile.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"
#include "tests/tools/Item.h"
#include "tests/tools/OwnFolder.h"

using Direction = MenuScrollView::ScrollDirection;

TEST(MenuPage, FillsItsColumns) {
    struct Case { const char* name; std::vector<Vec2> tiles; int rows; std::vector<Vec2> places; float width; };
    // Places are the middles of the tiles, x from the left edge and y upwards from the middle of
    // the grid. Tiles fill a column from the top and keep to its left: in the third case the first
    // column is 300 wide, so the tile of 200 has its middle at 100, the one of 300 at 150, and the
    // third, 250 wide, at 300 + 125 = 425.
    for (const Case& c : std::vector<Case>{
        {"nothing", {}, 2, {}, 0},
        {"a single one stands in the middle", {{200, 100}}, 2, {{100, 0}}, 200},
        {"a column is as wide as its widest", {{200, 100}, {300, 100}, {250, 100}}, 2, {{100, 50}, {150, -50}, {425, 50}}, 550},
        {"three rows on a high screen", {{100, 90}, {100, 90}, {100, 90}, {100, 90}}, 3, {{50, 90}, {50, 0}, {50, -90}, {150, 90}}, 200}}) {
        const TileGrid grid(c.tiles, c.rows);
        EXPECT_EQ(c.places, grid.places) << c.name;
        EXPECT_EQ(c.width, grid.size.x) << c.name;
    }
    TileGrid grid({{100, 90}, {100, 90}, {100, 90}}, 2);
    // Two columns have three gaps, so 90 gives 30 to each, and the second column moves from 150 to
    // 180. In height 60 gives 20 to each, so the rows go from 45 to 55. The outer gap is not part
    // of a place: the first column stays at 50.
    grid.Spread({90, 60});
    EXPECT_EQ((std::vector<Vec2>{{50, 55}, {50, -55}, {180, 55}}), grid.places) << "free room lies around them and between";
}

TEST(MenuPage, ShowsItsTilesAsLargeAsItCan) {
    struct Case { const char* name; int tiles; Vec2 room; float most; int rows; };
    // Tiles are 252 by 256. Six in three rows are 504 wide and fill 700 at about 1.39, just below
    // the most allowed; in two rows they would be 756 wide and have to shrink to 0.93. Thirteen in
    // five rows need 756 by 1280 and are all seen at about 0.9. Forty keep to four rows, ten
    // columns or 2520 wide, far beyond the room.
    for (const Case& c : std::vector<Case>{
        {"nothing", 0, {1260, 596}, 1, 2}, {"one", 1, {1260, 596}, 1, 2}, {"a wide window", 9, {1260, 596}, 1, 2}, {"a square one", 9, {1260, 836}, 1, 3}, {"an upright one", 6, {700, 1156}, 1.4f, 3},
        {"a little smaller, so that all are seen", 13, {700, 1156}, 1.4f, 5}, {"too many", 13, {1260, 596}, 1, 2}, {"far too many", 40, {700, 1156}, 1.4f, 4}})
        EXPECT_EQ(c.rows, TileGrid::RowsFor(std::vector(std::size_t(c.tiles), Vec2(252, 256)), c.room, c.most)) << c.name;
}

TEST(MenuPage, CountsWhenItsEdgeIsFarEnoughInTheView) {
    struct Case { const char* name; float left, right, offset; Direction expected; };
    // The view goes from -100 to 100. A page counts when one of its edges is inside the view and
    // has come past 100 times the offset: with 0.85 the limit is 85, so 84 counts and 90 does not.
    // With 0 the edge has to pass the middle. The direction is the one the page moves in, so Left
    // comes in from the right.
    for (const Case& c : std::vector<Case>{                             // half the view is 100 wide
        {"fills the view", -100, 100, 0.85f, Direction::Unassigned},
        {"wider than the view", -150, 130, 0.85f, Direction::Unassigned},
        {"peeps in from the right", 90, 290, 0.85f, Direction::Unassigned},
        {"comes in from the right", 84, 284, 0.85f, Direction::Left},
        {"comes in from the left", -284, -84, 0.85f, Direction::Right},
        {"peeps in from the left", -290, -90, 0.85f, Direction::Unassigned},
        {"has to pass the middle", 84, 284, 0, Direction::Unassigned},
        {"has passed the middle", -1, 199, 0, Direction::Left},
        {"a wide one shows its end", -300, 20, 0, Direction::Right}})
        EXPECT_EQ(c.expected, MenuScrollView::CheckCategoryPosition(c.left, c.right, 100, c.offset)) << c.name;
}

// The empty OnCreate() keeps the base class from setting itself up, yet the object still is a
// KivParentsLockManager.
struct Gate : KivParentsLockManager { void OnCreate() override {} BOOST_DESCRIBE_CLASS(Gate, (KivParentsLockManager), (), (), ()) };
COMPONENT(Gate);

TEST(FirstVisit, LeadsToTheBalloon) {
    Player player("Menu");
    player.Wait(2);
    const auto place = [&] { return player.Find("Pages/Row")->position.x; };
    const auto page = [&] { return player.world.First<MenuManager>()->CurrentCategoryType(); };
    const auto swipe = [&] { player.Drag(Vec2(900, 500), Vec2(300, 500), 0.2); };
    const float before = place();
    swipe();
    player.Tap("Bar/Block");
    player.Wait(0.1);
    EXPECT_NE(player.Find("Adventure/Bounce")->rotation.z, 0.0f) << "it answers";
    player.Wait(1);
    EXPECT_EQ(place(), before);
    player.app.Resize({1024, 768});
    player.Wait(0.3);
    swipe();
    player.Wait(1);
    EXPECT_EQ(place(), before) << "a turned device opens nothing";
    player.app.Resize({1280, 720});

    player.Tap("Seen/LifeSkills");
    player.Wait(1);
    swipe();
    player.Wait(1);
    EXPECT_EQ(page(), GameMenuCategoryType::EmotionalLearning) << "who has opened a page is free";

    KwLoader::UseLoaderType() = Core::SceneManagment::LoaderType::From_AnyTypeGames_To_Menu;            // a game leads to its own page
    // This and the loader type have to be set before the menu is opened, for they decide which
    // page it begins with.
    Data::Manager::GameSession::LastCategoryEntered() = GameMenuCategoryType::LifeSkills;
    player.world.Open("Menu");
    player.Wait(2);
    ASSERT_EQ(page(), GameMenuCategoryType::LifeSkills);
    EXPECT_LT(player.Find("Buttons/BrainTrainer/Bounce/Sign")->Get<Picture>()->color.r, 0.8f) << "what is closed looks so";
    // The bar is closed on this visit too, although a page is open; a tap on it leads to Main.
    player.Tap("Bar/Block");
    player.Wait(0.6);
    EXPECT_EQ(page(), GameMenuCategoryType::Main) << "where the balloon is";
}

TEST_F(TheMenu, TurnsItsPagesWithASwipe) {
    struct Case { const char* name; std::string from; float way; double seconds; std::string to; };
    for (const Case& c : std::vector<Case>{
        {"to the next", "Main", -300, 0.2, "LifeSkills"}, {"slowly", "Main", -300, 1.5, "LifeSkills"}, {"back, round the ring", "Main", 300, 0.2, "Featured"},
        {"too short", "Main", -60, 0.2, "Main"}, {"too short, and slow", "Main", 60, 1, "Main"}, {"upwards", "Main", 0, 0.3, "Main"},
        {"through a wide page", "Featured", -300, 0.8, "Featured"}, {"a wide page, from its beginning", "Featured", 300, 0.3, "BrainTrainer"},
        {"not past the end of a wide page", "Featured", -900, 0.3, "Featured"}}) {
        Open(c.from);
        // The path has its middle at 640: a way of -300 goes from 790 to 490 and pulls in the next
        // page. A way of 0 changes the height alone, from 330 to 600, and must turn nothing.
        player.Drag(Vec2(640 - c.way / 2, 330), Vec2(640 + c.way / 2, c.way == 0 ? 600 : 340), c.seconds);
        player.Wait(2);
        EXPECT_EQ(c.to, Page()) << c.name;
        EXPECT_TRUE(player.Find("Row/" + c.to + "/Seen")->IsActive()) << c.name;
        const SceneObject& page = *player.Find("Row/" + c.to);
        // At rest the page must cover the whole width of 1280, give or take a pixel. A wide page
        // may stop anywhere within itself, which is why both edges are checked and not one fixed
        // place.
        const float left = Scrolled() + page.position.x, right = left + page.Extent().x;
        EXPECT_TRUE(left < 1 && right > 1279) << c.name << ": rests between two pages, from " << left << " to " << right;
    }
    Open("Main");
    player.Drag(Vec2(500, 330), Vec2(800, 330), 0.2);
    player.Wait(1);
    // No wait stands between this drag and the next, so the second one meets the pages while they
    // still move.
    player.Drag(Vec2(800, 330), Vec2(500, 330), 0.2);
    player.Drag(Vec2(300, 330), Vec2(1000, 330), 0.2);
    player.Wait(2);
    EXPECT_EQ("Featured", Page()) << "the next page was caught as it came in, and pushed out again";

    Open("Main");
    Open("Featured");
    player.Press(Vec2(700, 330));
    // The finger ends 2 pixels left of where it pressed, but its last move goes 8 to the right.
    // The slow roll that follows must not leave a gap at the left edge.
    for (const float to : {660.0f, 690.0f, 698.0f}) player.Move(Vec2(to, 330));
    player.Wait(0.05);
    player.Lift();
    player.Wait(2);
    EXPECT_LT(Scrolled() + player.Find("Row/Featured")->position.x, 1) << "it rolled slowly over the page's edge";

    player.Drag(Vec2(900, 330), Vec2(600, 330), 0.2);
    player.Drag(Vec2(300, 330), Vec2(1200, 330), 0.2);
    player.Wait(2);
    EXPECT_EQ("Featured", Page()) << "a wide page was caught while it rolled, and pushed back beyond its edge";
}

TEST_F(TheMenu, BlendsTheColoursOfTwoPages) {
    const auto color = [&] { return player.Find("Canvas/Background")->Get<Picture>()->color; };
    const auto own = [&](const char* page) { return player.Find(std::string("Row/") + page)->Get<MenuCategoryBase>()->BackgroundColor(); };
    EXPECT_EQ(own("Main"), color());
    player.Press(Vec2(900, 330));
    player.Move(Vec2(860, 330));
    for (const float to : {580.0f, 260.0f}) {
        player.Move(Vec2(to, 330));
        player.Frame();
        // The share is taken from where the row really stands, not from the finger, so pixels lost
        // at the start of a drag do not matter. At -320 it is 0.25, a quarter of the way to
        // LifeSkills.
        const Color expected = Blend(own("Main"), own("LifeSkills"), -Scrolled() / 1280);
        EXPECT_NEAR(expected.r, color().r, 0.01) << to;
        EXPECT_NEAR(expected.b, color().b, 0.01) << to;
    }
}

TEST_F(TheMenu, LaunchesOneGameAtATime) {
    EXPECT_EQ(player.Find("Seen/Wish")->Get<GameMenuTile>()->MinigameEntry().MinigameName, "GamePickCorrect") << "also of what was never scrolled into view";
    // Both fingers are down before either lifts. The first to lift wins, and the other tap must be
    // lost.
    player.Press("Seen/Wish", 0);
    player.Press("Seen/LifeSkills", 1);
    player.Lift(0);
    player.Lift(1);
    player.Wait(0.1);
    EXPECT_THAT(launched, testing::ElementsAre(Item("GamePickCorrect")));
    EXPECT_EQ("Main", Page()) << "the second tap went nowhere";
    player.Until([&] { return player.world.Scene("Playables") && !KwLoader::IsLoading(); });
}

TEST_F(TheMenu, StaysOnAnIslandThatWasTappedTwice) {
    for (const std::string page : {"LifeSkills", "EmotionalLearning", "BrainTrainer", "Featured"}) {
        // The pixel is measured on Main. The later taps hit whatever the opened page has there,
        // and must launch no game.
        const Vec2 island = *The<Stage>().ToPixels(*player.Find("Seen/" + page), Vec3(0));
        for (int tap = 0; tap < 3; ++tap) {
            player.Tap(island);
            player.Wait(0.2);
        }
        player.Wait(1);
        EXPECT_EQ(page, Page());
        EXPECT_TRUE(launched.empty()) << page;
        Open("Main");
        player.Wait(0.5);
    }
}

TEST_F(TheMenu, StaysAliveWhenAGameCanNotBeBrought) {
    // The text in memory goes before the shipped scene. Two rounds show that a failed loading
    // leaves the menu able to launch again, once for each tap.
    player.world.resources.memory["scenes/Playables.json"] = "{ broken";
    player.goesOn = true;
    for (int tap = 1; tap <= 2; ++tap) {
        player.Tap("Seen/Wish");
        player.Until([&] { return !KwLoader::IsLoading(); });
        EXPECT_EQ(tap, int(launched.size()));
    }
    Open("LifeSkills");
    EXPECT_EQ("LifeSkills", Page());
}

TEST(DamagedMenu, LeadsOn) {
    const OwnFolder folder;
    for (const char* file : {"Home.json", "places/House.json", "places/Adventure.json", "MainPage.json", "BarButton.json"}) {
        // The folder is emptied first, so that each round has one damaged file and not those of
        // the earlier rounds as well.
        Files::Delete(folder);
        Files::Write(folder / "templates/menu" / file, "");
        Start start;
        start.scene = "Menu";
        start.headless = true;
        start.assets = {folder};
        Player player(start);
        player.goesOn = true;
        Playables::AdventureDatabase::SetFirstClickButton(true);
        player.world.Open("Menu");
        player.Wait(3);
        EXPECT_TRUE(player.Find("Main/Seen")->GetBelow<AdventureButton>() || player.Find("Main/Seen")->GetBelow<HouseTile>()) << file;
        player.Tap(player.Find("Seen/LifeSkills") ? "Seen/LifeSkills" : "Buttons/LifeSkills");      // of the main page little is left
        player.Wait(0.6);
        EXPECT_EQ(GameMenuCategoryType::LifeSkills, player.world.First<MenuManager>()->CurrentCategoryType()) << file;
    }
}

TEST_F(TheMenu, RefusesTapsOnlyWhileSomethingElseHasThem) {
    // The gate is there from the start, and the end of the first case hides it. So the order of
    // the cases matters: were it still active, the second case could not show that taps work
    // again.
    const auto blocker = player.world.MakeObject(player.world.Scene(), "Blocker").Add<Gate>();
    struct Case { const char* name; std::function<void()> begin, end; };
    for (const Case& c : std::vector<Case>{
        {"the grown-ups' gate", [] {}, [&] { blocker->Object().SetActive(false); }},
        {"touches are off", [&] { KivInput::Instance()->DisableInput(*this); }, [&] { KivInput::Instance()->EnableInput(*this); }}}) {
        c.begin();
        player.Tap("Seen/LifeSkills");
        player.Wait(0.3);
        EXPECT_EQ("Main", Page()) << c.name;
        c.end();
        player.Tap("Seen/LifeSkills");
        player.Wait(0.5);
        EXPECT_EQ("LifeSkills", Page()) << "after " << c.name;
        Open("Main");
    }
}

TEST_F(TheMenu, SaysWhichPageOpens) {
    for (const auto& [button, name] : {std::pair{"Seen/LifeSkills", "LifeSkills"}, {"Buttons/BrainTrainer", "BrainTrainer"}, {"Buttons/Main", "Main"}}) {
        player.Tap(button);
        player.Wait(0.2);
        EXPECT_EQ(name, Page());
        EXPECT_TRUE(Presentation::SoundManagerGame::Instance()->IsSoundPlaying(name)) << button;
    }
}

TEST_F(TheMenu, SaysWhatIsStillToCome) {
    Open("BrainTrainer");
    const auto tiles = player.Find("Row/BrainTrainer/Seen/Tiles")->GetAllBelow<GameMenuTile>();
    ASSERT_EQ(6u, tiles.size());
    const SceneObject& sleeping = tiles.front()->Object();
    // The record is shared with the tile and changed after the tile was made, so the tap has to go
    // by its present state.
    tiles.front()->Entry()->IsComingSoon = true;
    const Vec2 place = *The<Stage>().ToPixels(sleeping, {0, 0, 0});
    for (int tap = 0; tap < 2; ++tap) {
        player.Tap(place);
        // Two angles taken 0.05 seconds apart must differ, which shows movement; a single one
        // could happen to be zero in the middle of a shake.
        const float turned = sleeping.Find("Bounce")->rotation.z;
        player.Wait(0.05);
        EXPECT_NE(turned, sleeping.Find("Bounce")->rotation.z) << "it shakes itself";
        player.Wait(0.8);
    }
    EXPECT_TRUE(launched.empty());
    Open("Main");
    EXPECT_EQ("Main", Page());
}

TEST_F(TheMenu, FitsTheWindowWheneverThatChanges) {
    Open("LifeSkills");
    for (const Vec2& size : {Vec2(720, 1280), Vec2(1024, 768), Vec2(2560, 1080), Vec2(1280, 720)}) {
        player.app.Resize(size);
        player.Wait(0.3);
        // The width comes from the canvas, as the pages' own does, not from the window's pixels. A
        // page narrower than the view would let its neighbour peep in.
        const float view = player.Find("Canvas/Pages")->Extent().x;
        for (const auto& page : player.Find("Pages/Row")->Children()) EXPECT_GE(page->Extent().x, view) << page->name << " at " << size.x;
        EXPECT_EQ("LifeSkills", Page());
        EXPECT_NEAR(0, Scrolled() + player.Find("Row/LifeSkills")->position.x, 1) << size.x;
    }
}

TEST_F(TheMenu, HasItsBackButton) {
    Open("BrainTrainer");
    player.Tap("Back");
    player.Wait(0.3);
    EXPECT_EQ("Main", Page());
    // This comes 0.3 seconds after the first Back and is ignored; the third, about 2.1 seconds
    // after the first, leaves the menu.
    player.Tap("Back");
    player.Wait(0.3);
    EXPECT_FALSE(KwLoader::IsLoading()) << "a child that taps twice does not fall out of the menu";
    player.Wait(1.5);
    player.Tap("Back");
    player.Until([&] { return player.world.Scene("SplashScreen") && !KwLoader::IsLoading(); });
}

TEST_F(TheMenu, HandsOutThePresentsThatWait) {
    // The presents are put in before the menu is opened again, so that it finds them waiting when
    // it starts.
    auto& waiting = Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData;
    for (const int present : {20004, 20005}) waiting.AddRemainRewardId(present);
    House::Dialogue::GlobalVariables::Set(GlobalKeys::HasGift, true);
    player.world.Open("Menu");
    player.Wait(2);
    ASSERT_TRUE(player.Find("RewardPopUp/Block")->IsActive());
    const auto balloon = player.Find("Seen/Adventure")->Get<AdventureButton>();
    // More than a question: it makes the balloon invite, then asks whether the sound of that is
    // playing.
    const auto invites = [&] {
        balloon->Invite();
        return Presentation::SoundManagerGame::Instance()->IsSoundPlaying("Adventure");
    };
    EXPECT_FALSE(invites()) << "a present goes before the balloon";
    for (const char* count : {"1", "2"}) {
        // Each tap in the middle hands out one present, and after two seconds the number at the
        // house has grown by one.
        player.Tap(Vec2(640, 360));
        player.Wait(2);
        EXPECT_EQ(count, player.Find("House/Bounce/Gifts/Count/Number")->Get<Text>()->source);
    }
    EXPECT_TRUE(invites());
    // Whether the house is still to come is read from the menu's own data, so the test holds for
    // either setting.
    const bool canEnter = player.Read("Home/House/HouseTile.isComingSoon") == "false";
    EXPECT_EQ(canEnter, player.Find("House/Bounce/Gifts")->IsActive()) << "they are opened in the house";
    player.Tap("Seen/LifeSkills");
    player.Wait(0.5);
    EXPECT_EQ("LifeSkills", Page()) << "the menu is free again";
}

TEST_F(TheMenu, TakesTheTagOffANewGameWhereverItStands) {
    const auto wish = player.Find("Seen/Wish")->Get<GameMenuTile>();
    const TileEntry record = wish->Entry();
    record->IsNew = true;
    record->NewTagIcon = "menu/tile/new";
    Open("Featured");
    const auto tiles = player.Find("Row/Featured/Seen/Tiles")->GetAllBelow<GameMenuTile>();
    // The records themselves are compared, not their contents: the tile on the other page must
    // share the very one that was marked above.
    const auto twin = std::ranges::find_if(tiles, [&](const auto& tile) { return tile->Entry() == record; });
    ASSERT_NE(tiles.end(), twin) << "one record for each item";
    const auto tag = (*twin)->Object().Find("Bounce/New");
    EXPECT_TRUE(tag->IsActive());
    player.Tap(*The<Stage>().ToPixels((*twin)->Object(), {0, 0, 0}));
    // No wait stands between the tap and this check, so the tag has to go with the tap itself.
    EXPECT_FALSE(tag->IsActive());
    EXPECT_TRUE(Data::Manager::DataManager::Instance().CachedGameData().GameIsNewData.IsOldGame(Item("GamePickCorrect")));
    EXPECT_THAT(launched, testing::ElementsAre(Item("GamePickCorrect")));
}
