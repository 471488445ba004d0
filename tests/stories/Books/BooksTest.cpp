// A child has books read aloud: pages that are turned by a finger, and mini-books whose pages slide by.
#include "game/books/BookHandler.h"
#include "game/books/BookModelController.h"
#include "game/books/MiniBook.h"
#include "game/books/TapPlace.h"
#include "game/playables/blocks/BcTappable.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/languages/LanguageUtility.h"
#include "tests/tools/GameStory.h"
#include "tests/tools/Item.h"
#include "tests/tools/Travel.h"

using namespace KivoWorld;
using namespace KivoWorld::Books;
using Core::Localization::LanguageUtility;

/// How many letters of a text are blue, because they have been read.
static int Lit(::Text& text) {
    // Both limits are needed: white letters have much blue but also much red, and black ones have
    // no blue. Only a letter such as (0, 0.4, 1) counts.
    return int(std::ranges::count_if(text.Letters(), [](const Letter& letter) { return letter.color.b > 0.5f && letter.color.r < 0.2f; }));
}

static void TapWord(Player& player, ::Text& text, std::size_t number) {
    // The finger aims at the middle of the word's first letter. The text must be on the stage,
    // since the pixel is used without a check, and the number must be below the count of words.
    player.Tap(*The<Stage>().ToPixels(text.Object(), Vec3(text.Letters()[std::size_t(text.Words()[number].first)].cell.Middle(), 0)));
}

/// In a high window the words stand below the book, too: as large as fingers need them.
static void ReadsBelow(Player& player, const std::string& lastWord) {
    EXPECT_FALSE(player.Find("Caption/Card")->IsActive());
    player.app.Resize({720, 1280});
    player.Until("Caption/Card", 20);
    ::Text& words = *player.Find("Caption/Card/Words")->Get<::Text>();
    // More than five lit letters prove that the reading has begun, so the tap on the last word
    // comes in the midst of it.
    player.Until([&] { return Lit(words) > 5; });
    TapWord(player, words, words.Words().size() - 1);
    EXPECT_TRUE(Presentation::SoundManagerGame::Instance()->IsSoundPlaying(lastWord));
    // The text is copied, because the same object shows the words of the next page after the
    // swipe.
    const std::string page = words.source;
    player.Drag(Vec2(600, 344), Vec2(230, 344), 0.3);
    player.Wait(1.2);
    EXPECT_NE(page, words.source) << "a swipe on them turns the page, too";
    player.app.Resize({1280, 720});
    player.Frame();
    EXPECT_FALSE(player.Find("Caption/Card")->IsActive());
}

/// The folded corners at the foot of an open book turn its pages, one at a time, also when the finger slips a little.
static void TapCorners(Player& player, const std::function<int()>& page) {
    struct Tap { float corner; int page; };
    // The left corner at 130 goes back and the right one at 1150 goes on. From page 0 the five
    // rounds give 0, 1, 2, 1, 0, so the book must be on its first page and is there again at the
    // end. The slip of 40 pixels and the tap soon after it may together turn only one page.
    for (const Tap& tap : {Tap{130, 0}, {1150, 1}, {1150, 2}, {130, 1}, {130, 0}}) {
        player.Drag(Vec2(tap.corner, 90), Vec2(tap.corner, 130), 0.1);
        player.Wait(0.2);
        player.Tap(Vec2(tap.corner, 90));
        player.Wait(1);
        EXPECT_EQ(tap.page, page()) << tap.corner;
    }
}

// The tests run at 30 and at 60 frames per second. Reader() and Model() look up their parts in the
// present level at each call, so nothing is kept here.
class BookStory : public GameStory {
protected:
    BookStory() : GameStory("Book") {}
    static BookHandler& Reader() { return *Level().Get<BookHandler>(); }
    static BookModelController& Model() { return *Level().Get<BookModelController>(); }
    /// From the right to the left by a share of the way to the far margin.
    void Turn(double share, float from = 1000) { player->Drag(Vec2(from, 400), Vec2(from - float(share) * (from - 0.08f * 1280), 400), 0.4); }
};
INSTANTIATE_TEST_SUITE_P(Fps, BookStory, testing::Values(30, 60));

TEST_P(BookStory, IsTurnedTappedAndReadToItsEnd) {
    // Returns the colour of the word's first letter right after the tap, to be compared with other
    // letters later.
    const auto tap = [&](std::size_t number) {
        ::Text& text = *Model().TextInSight();
        TapWord(*player, text, number);
        return text.Letters()[std::size_t(text.Words()[number].first)].color;
    };
    player->Until([] { return Lit(*Model().PreviousText()) > 5; });
    const Color glow = tap(0);
    player->Wait(1);
    EXPECT_TRUE(glow == Model().TextInSight()->Letters().front().color) << "the page is silent, so none of its words lights up";
    // The way from 1000 to the margin at 102.4 is 897.6 pixels. A share of 0.3 ends at about 731
    // and falls back, while 0.6 ends at about 461 and turns the page.
    Turn(0.3);
    player->Wait(0.6);
    EXPECT_EQ(0, Reader().CurrentPage()) << "it falls back";
    Turn(0.6);
    player->Wait(0.8);
    EXPECT_EQ(1, Reader().CurrentPage());

    // The tapped word 1 has the colour that the tapped word had on the page before, while word 0,
    // which nobody touched here, differs from it.
    EXPECT_TRUE(glow == tap(1));
    EXPECT_FALSE(glow == Model().TextInSight()->Letters().front().color);
    EXPECT_TRUE(Presentation::SoundManagerGame::Instance()->IsSoundPlaying("runs"));

    player->Drag(Vec2(200, 400), Vec2(900, 400), 0.4);
    player->Wait(0.8);
    EXPECT_EQ(0, Reader().CurrentPage());
    TapCorners(*player, [] { return Reader().CurrentPage(); });
    player->Drag(Vec2(700, 400), Vec2(1200, 400), 0.4);
    EXPECT_EQ(1, Reader().CurrentPage()) << "a long way to the wrong side counts, too";
    // The book is at page 1, so the next turn must lead to 2. After the loop the number is one
    // past the last page: if that is 7, page is 8, and turning back leads to page - 2, which is 6.
    int page = 2;
    for (; Reader().GetGamePercentage() < 1; ++page) {
        player->Wait(0.8);
        Turn(0.6);
        ASSERT_EQ(page, Reader().CurrentPage());
    }
    player->Wait(0.8);
    player->Drag(Vec2(200, 400), Vec2(900, 400), 0.4);
    EXPECT_EQ(page - 2, Reader().CurrentPage()) << "the last page can be turned back, too";
    player->Wait(0.8);
    Turn(0.6);
    player->Wait(3);
    EXPECT_TRUE(Reader().IsOpen());
    Turn(0.6);                                          // there is no more
    player->Wait(0.5);
    EXPECT_FALSE(Reader().IsOpen());
    EXPECT_TRUE(Presentation::SoundManagerGame::Instance()->IsSoundPlaying("clapping"));
    // The book is closing already. If this second call counted, the goal or the end would be heard
    // twice, and the comparison from the first "goal" on would fail.
    Reader().ExitBook();                                // once is enough
    player->Until([&] { return heard.ends_with("all "); }, 30);
    EXPECT_EQ("goal end all ", heard.substr(heard.find("goal")));
    EXPECT_EQ(1, Played(Item("BookHappyAndSad")));
}

/// While it begins to read its first page, the child already turns that.
TEST_P(BookStory, ForgetsAPageThatIsTurned) {
    // The finger goes down before any letter is lit and moves only when the reading has begun, so
    // the page is turned in the midst of it.
    player->Until([] { return Model().GetCurrentAnimLength() > 0.8f; });
    player->Press(Vec2(1000, 400));
    player->Until([] { return Lit(*Model().PreviousText()) > 5; });
    player->Move(Vec2(300, 400));
    player->Lift();
    player->Wait(0.8);
    Turn(0.6);
    player->Wait(0.8);
    // A fifth of the way falls back, so the book stays at page 2. Its text must be the one in
    // sight, not that of the page which was left while it was read.
    Turn(0.2);
    player->Wait(0.8);
    EXPECT_EQ(2, Reader().CurrentPage());
    EXPECT_THAT(Model().TextInSight()->source, testing::HasSubstr("hides"));
}

TEST_P(BookStory, ChangesItsLanguageWhileAPageIsHeld) {
    player->Until([] { return Lit(*Model().PreviousText()) > 5; });
    player->Press(Vec2(1000, 400));
    player->Move(Vec2(300, 400));
    player->Wait(0.5);
    // The page is held far over but not let go, so the coming text is already in sight. The new
    // language has to reach this one as well, and the turn must still end when the finger lifts.
    EXPECT_EQ(Model().TextInSight(), Model().NextText());
    LanguageUtility::ChangeLanguage(KivBaseLanguage::German);
    player->Wait(0.5);
    EXPECT_EQ("German", Model().TextInSight()->language);
    player->Lift();
    player->Wait(0.8);
    EXPECT_EQ(1, Reader().CurrentPage());
    // The language belongs to the whole program, not to this level, so it is set back for the
    // tests that follow.
    LanguageUtility::ChangeLanguage(KivBaseLanguage::English);
}

TEST_P(BookStory, IsReadInAHighWindow) { ReadsBelow(*player, "drip"); }

class TaleStory : public GameStory {
protected:
    TaleStory() : GameStory("Tale") {}
    // The swipe lies evenly around x 640: -150 goes from 715 to 565 and leads on, 150 goes back.
    // -99 is too short to turn a page.
    void Swipe(float way) {
        player->Drag(Vec2(640 - way / 2, 300), Vec2(640 + way / 2, 300), 0.2);
        player->Wait(1);
    }
    static ::Text& Words() { return *Level().GetBelow<::Text>(); }
};
INSTANTIATE_TEST_SUITE_P(Fps, TaleStory, testing::Values(30, 60));

TEST_P(TaleStory, GoesBothWaysAndChangesItsLanguage) {
    Swipe(150);
    EXPECT_EQ(0, MiniBooksLevelGenerator::PageIndex()) << "nothing is before the first page";
    Swipe(-99);
    EXPECT_EQ(0, MiniBooksLevelGenerator::PageIndex());
    // The fingers are 600 pixels apart and neither moves. The step from one to the other must not
    // be taken for a way that a finger has gone.
    player->Press(Vec2(300, 300), 0);
    player->Press(Vec2(900, 300), 1);
    for (const int finger : {0, 1}) player->Lift(finger);
    player->Wait(1);
    EXPECT_EQ(0, MiniBooksLevelGenerator::PageIndex()) << "two fingers that rest are no swipe";
    // This needs page 0, where the short swipe and the resting fingers have left the book, and
    // ends there, too.
    TapCorners(*player, MiniBooksLevelGenerator::PageIndex);
    Swipe(-150);
    Swipe(-150);
    EXPECT_EQ(2, MiniBooksLevelGenerator::PageIndex());
    Swipe(150);
    EXPECT_EQ(1, MiniBooksLevelGenerator::PageIndex());
    player->Until([] { return Lit(Words()) > 5; });
    EXPECT_THAT(Words().source, testing::HasSubstr("feet"));
    LanguageUtility::ChangeLanguage(KivBaseLanguage::Spanish);
    EXPECT_THAT(Words().source, testing::HasSubstr("patitas"));
    // A new language starts the text afresh, so no letter may still be lit from the one before.
    EXPECT_EQ(0, Lit(Words()));
    player->Until([] { return Lit(Words()) > 5; });

    TapWord(*player, Words(), 3);
    const std::string word = Words().Words()[3].text;
    EXPECT_TRUE(Presentation::SoundManagerGame::Instance()->IsSoundPlaying(word)) << word;
    player->Wait(1);
    EXPECT_EQ(0, Lit(Words())) << "the word speaks in place of the page";
    // From page 1 three swipes lead to page 4, the last of five. One more leaves the book.
    for (int page = 2; page < 5; ++page) Swipe(-150);
    EXPECT_EQ(4, MiniBooksLevelGenerator::PageIndex());
    Swipe(-150);
    player->Until([&] { return heard.ends_with("all "); });
}

TEST_P(TaleStory, IsReadInAHighWindow) { ReadsBelow(*player, "there"); }

/// All books from the menu: on each page something answers a tap, and after the last they lead back.
struct FromTheMenu : testing::TestWithParam<const char*> {
    /// Taps the things of the page until stars fly.
    static bool FindsWhatAnswers(Player& player) {
        // Places are tried in turn until the effect on the parent of one plays. A place without
        // such an effect is tapped as well, but doesn't count as an answer.
        for (const auto& place : player.world.All<TapPlace>()) {
            const auto pixel = The<Stage>().ToPixels(place->Object(), Vec3(0));
            if (!pixel || !Box{{0, 0}, The<Stage>().size}.Has(*pixel)) continue;           // on a page that is not open
            const auto stars = place->Object().Parent()->Get<Presentation::EffectController>();
            player.Tap(*pixel);
            if (stars && stars->IsPlaying()) return true;
        }
        return false;
    }
    /// Whoever is ticklish; a sound that is missing fails the story.
    static void TickleEverybody(Player& player) {
        // A tap can remove things that are still in this list, so each reference is checked before
        // it is used. Whatever is out of the window is left alone.
        for (const auto& one : player.world.All<Playables::BcTappable>())
            if (const auto pixel = one ? The<Stage>().ToPixels(one->Object(), Vec3(0)) : std::nullopt; pixel && Box{{0, 0}, The<Stage>().size}.Has(*pixel)) player.Tap(*pixel);
    }
};
INSTANTIATE_TEST_SUITE_P(Books, FromTheMenu, testing::Values("BookHappyAndSad", "BookShapes", "BookNumbers", "BookColors", "BookDaysOfWeek", "BookLetters",
    "BookTemperature", "BookWeather", "MiniBook01", "MiniBook02", "MiniBook03"), [](const auto& one) { return std::string(one.param); });

TEST_P(FromTheMenu, IsReadToItsEnd) {
    // These tests make a player of their own that starts in the menu, so the way into each book is
    // tried along with it.
    Start start;
    start.scene = "Menu";
    start.headless = true;
    start.fps = 30;
    Player player(start);
    player.shots = std::string("build/shots/Books/") + GetParam();
    EnterFromMenu(player, Item(GetParam()));
    const bool isMini = std::string_view(GetParam()).starts_with("Mini");
    const int pages = isMini ? 5 : 8;
    // Looks at all texts of the world, so it holds for both kinds of books, wherever they keep
    // their words.
    const auto isRead = [] { return std::ranges::any_of(World::Get().All<::Text>(), [](const auto& text) { return Lit(*text) > 2; }); };
    for (int page = 1; page <= pages; ++page) {
        player.Until(isRead, 40);
        player.Wait(1);
        player.Shoot(std::to_string(page));
        EXPECT_TRUE(FindsWhatAnswers(player)) << page;
        TickleEverybody(player);
        // The last page isn't turned here, as the two kinds of books end differently.
        if (page == pages) break;
        player.Drag(Vec2(1000, 400), Vec2(300, 400), 0.2);
        player.Wait(1);
    }
    if (isMini) player.Drag(Vec2(1000, 400), Vec2(300, 400), 0.2);     // a long book closes by itself
    Come(player, "Menu");
}
