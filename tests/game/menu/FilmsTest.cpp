// Films, from their tile on the page of an island to the screen, and the buttons of the pages.
#include "TheMenu.h"
#include "engine/draw/Stage.h"
#include "game/menu/bar/MenuBarManager.h"
#include "game/menu/videos/VideoMenuTileGroup.h"
#include "game/playables/films/FilmPlayer.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"

struct Films : TheMenu {
    Films() { Open("EmotionalLearning"); }
    void Tap(const Component& tile) {
        // Taps the tile's own origin; the tile must have a place on the screen by then. The wait
        // lets the pages come to rest.
        player.Tap(*The<Stage>().ToPixels(tile.Object(), {0, 0, 0}));
        player.Wait(0.8);
    }
    // Series tiles stand in the row of pages, film tiles under Canvas/Series. Both are looked up
    // anew at each call, for the film tiles come and go.
    Ref<VideoSubMenuTile> Series() { return player.Find("Row/EmotionalLearning")->GetBelow<VideoSubMenuTile>(); }
    std::vector<Ref<VideoMenuTile>> Tiles() { return player.Find("Canvas/Series")->GetAllBelow<VideoMenuTile>(); }
    static std::string Title(const Component& tile) { return tile.Object().Find("Bounce/Label")->Get<Text>()->source; }
};

TEST_F(Films, OfASeriesStandOnAPageOfTheirOwn) {
    // The second round shows that the page can be opened again after Back.
    for (int visit = 1; visit <= 2; ++visit) {
        EXPECT_EQ("Kivo and Mibu", Title(*Series()));
        Tap(*Series());
        ASSERT_EQ(5u, Tiles().size());
        std::string titles;
        for (const auto& tile : Tiles()) titles += Title(*tile) + ", ";
        EXPECT_EQ("1. Bubbles, 2. The Melon, 3. The Hat, 4. The Band, 5. Good Night, ", titles);
        const Vec3 first = Tiles()[0]->Object().position, second = Tiles()[1]->Object().position;
        EXPECT_TRUE(second.x > first.x && second.y == first.y) << "as one reads";
        // The fourth child is the empty place, so not every child beside the tiles is a film.
        EXPECT_FALSE(Tiles().front()->Object().Parent()->Children()[3]->Get<VideoMenuTile>()) << "five stand round an empty place";
        EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
        for (int tap = 0; tap < 2; ++tap) player.Tap("Back");   // a double tap leads no further than one
        player.Wait(0.8);
        EXPECT_TRUE(Tiles().empty());
    }
    Tap(*Series());
    Tap(*Tiles()[1]);
    player.Until([&] { return player.world.Scene("Playables") && !KwLoader::IsLoading(); });
    // The order carries the bare title: the number in "2. The Melon" belongs to the tile.
    EXPECT_EQ(R"({"VideoUrl":"videos/friends/melon","Title":"The Melon"})", Data::Manager::GameSession::SessionArgs());
}

/// The page of the last one still slides away.
TEST_F(Films, OfTheSeriesThatWasTapped) {
    // The catalogue gets its second series before the menu is opened anew, so that the page has a
    // tile for it.
    TvEpisodes& more = Catalogue::World::CategoriseVideoArgs()["More"];
    more.Title = "More";
    more.Episodes.emplace_back().Title = "Once More";
    player.world.Open("Menu");
    player.Wait(2);
    Open("EmotionalLearning");
    const auto series = player.Find("Row/EmotionalLearning")->GetAllBelow<VideoSubMenuTile>();
    ASSERT_EQ(2u, series.size());
    Tap(*series[0]);
    player.Tap("Back");
    player.Wait(0.3);
    Tap(*series[1]);
    // The page that slides away held five films and this series has one, so a tile left over from
    // it would show in the count.
    ASSERT_EQ(1u, Tiles().size());
    EXPECT_EQ("1. Once More", Title(*Tiles().front()));
}

TEST_F(Films, NewOnesLoseTheirTag) {
    // Entry() hands out the tile's own record, not a copy: the changes made here reach the tile,
    // and what the tap changes can be read here.
    const auto record = std::dynamic_pointer_cast<VideoMenuTileEntry>(Series()->Entry());
    record->IsNew = true;
    record->NewTagIcon = "menu/tile/new";
    Tap(*Series());
    EXPECT_TRUE(record->NewTagIcon.empty());
    EXPECT_TRUE(Data::Manager::DataManager::Instance().CachedGameData().GameIsNewData.IsOldVideo(record->TvEpisodes->IconUrl));
}

TEST_F(Films, TellAPopUpWhatTheyAre) {
    struct Ear : Tracked {
        Menu::ValuePopupData heard;
        void Hear(Menu::ValuePopupData data) { heard = data; }
    } ear;
    MessageCenter::Instance().AddEventListener(MessageID::Menu_Appear_ValuePopup, &ear, &Ear::Hear);
    // The place is taken once, before the pop-up appears, so the second tap lands on the same
    // pixel but must not reach the tile behind.
    const Vec2 about = *The<Stage>().ToPixels(*Series()->Object().Find("About"), Vec3(0));
    for (int tap = 0; tap < 2; ++tap) player.Tap(about);
    player.Wait(0.8);
    EXPECT_EQ("Little films of two friends", player.Find("Value/Card/Box/Description")->Get<Text>()->source);
    EXPECT_TRUE(player.Find("Value/Card")->IsActive());
    player.Tap(Vec2(640, 360));
    EXPECT_FALSE(player.Find("Value/Card")->IsActive());
    EXPECT_TRUE(Tiles().empty()) << "nothing behind it is tapped";
    Tap(*Series());
    EXPECT_FALSE(Tiles()[1]->Object().Find("About")->IsActive()) << "only the Chinese films say more";
    // The button is hidden on this tile, so the pop-up is asked for directly, to see what the
    // message carries.
    Tiles()[1]->AppearValuePopup();
    EXPECT_EQ("The Melon", ear.heard.TileName);
    EXPECT_EQ("", ear.heard.Title) << "but among the Chinese films";
    EXPECT_FALSE(ear.heard.Picture.empty());
}

TEST_F(Films, WidthsOfTheirGroups) {
    const auto group = player.world.Template("menu/tiles/Films").Get<VideoMenuTileGroup>();
    // A column holds two films and is 272 wide, with 50 added once: five films need three columns,
    // 50 + 816 = 866.
    for (const auto& [films, columns] : {std::pair{1, 1}, {2, 1}, {3, 2}, {5, 3}, {6, 3}, {7, 4}}) EXPECT_FLOAT_EQ(50 + 272.0f * float(columns), group->CalculateSize(films)) << films;
}

TEST_F(Films, TheButtonOfAPage) {
    struct Ear : Tracked {
        std::string heard;
        void Hear(Data::MinigameEntry entry) { heard += ToText(entry.MenuCategory) + " "; }
    } ear;
    MessageCenter::Instance().AddEventListener(MessageID::Common_Switch_Menu, &ear, &Ear::Hear);
    const auto bar = player.world.First<MenuBarManager>();
    // A button at rest has the scale 0.78. Divided by that, 1 means at rest and 1.1 the button of
    // the shown page.
    const auto size = [&](const char* page) { return player.Find("Buttons/" + std::string(page) + "/Bounce")->scale.x / 0.78f; };
    // Going to sleep and waking must leave the enlarged button as it is.
    for (const bool sleeps : {true, false}) player.app.Pause(sleeps);
    EXPECT_NEAR(1.1f, size("EmotionalLearning"), 1e-3);
    struct Case { const char* name; std::function<void()> begin, end; const char* button; std::string heard; };
    // The order matters: the last case really changes the page, which the check after the loop
    // needs. An empty text means that the press must be refused.
    for (const Case& c : std::vector<Case>{
        {"of the shown page", [] {}, [] {}, "EmotionalLearning", "EmotionalLearning "},
        {"while pages are pushed", [&] { bar->SetBarClickState(false); }, [&] { bar->SetBarClickState(true); }, "BrainTrainer", ""},
        {"while touches are off", [&] { KivInput::Instance()->DisableInput(ear); }, [&] { KivInput::Instance()->EnableInput(ear); }, "BrainTrainer", ""},
        {"of another page", [] {}, [] {}, "BrainTrainer", "BrainTrainer "}}) {
        c.begin();
        player.Press("Buttons/" + std::string(c.button));
        EXPECT_EQ(c.heard, std::exchange(ear.heard, "")) << c.name << ": at once, not when the finger lifts";
        player.Lift();
        player.Wait(0.5);
        c.end();
        EXPECT_NEAR(c.heard.empty() ? 1 : 1.1f, size(c.button), 1e-3) << c.name;
    }
    EXPECT_NEAR(1, size("EmotionalLearning"), 1e-3);
}

// ---

struct Cinema : testing::Test, Tracked {
    void GoBack() { ++returns; }
    int returns = 0;
};

TEST_F(Cinema, LeadsBackToTheMenuWhateverIsShown) {
    struct Case { const char *name, *args; double seconds; };
    // The film is given 10 seconds: nothing may come by 9.5, and exactly one return by 10.5. The
    // other orders have nothing to play and must lead back within one second.
    for (const Case& c : std::vector<Case>{{"a film", R"({"VideoUrl":"videos/friends/hat","Title":"The Hat"})", 10}, {"a missing one", R"({"VideoUrl":"videos/none"})", 0}, {"nothing", "", 0}, {"a broken order", "{", 0}}) {
        Player player("Balls");
        player.goesOn = true;
        // In the body of a test, this has the type of the class that TEST_F makes; the cast turns
        // it into the class that GoBack() belongs to.
        MessageCenter::Instance().AddEventListener(MessageID::Common_GotoMenu, static_cast<Cinema*>(this), &Cinema::GoBack);
        const auto cinema = player.world.Template("videos/Player").Instantiate();
        cinema->Get<Playables::MinigameArgsHandler>()->HandleArgs(c.args);
        if (c.seconds > 0) {
            player.Wait(c.seconds - 0.5);
            EXPECT_EQ(0, returns) << c.name;
        }
        player.Wait(1);
        // The exchange also sets the count back to zero for the next case.
        EXPECT_EQ(1, std::exchange(returns, 0)) << c.name;
    }
}
