// One child looks for pairs and errs once; another one only looks on for a while.
#include "game/minigames/memory/MemoryCell.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::Memory;
using State = MemoryCellState;

// Runs each story at 30 and at 60 frames a second. A level goes from Board, which waits for the
// cards, to FindAll, which opens them pair by pair with Partner and TurnUp.
class Memory : public GameStory {
protected:
    using Cards = std::vector<Ref<MemoryCell>>;

    Memory() : GameStory("Memory") {}
    /// Once they can be tapped.
    Cards Board() {
        const Cards cards = Level().GetAllBelow<MemoryCell>();
        // The state alone doesn't say that a card takes taps, so its collider has to be enabled as
        // well.
        player->Until([&] { return std::ranges::all_of(cards, [](const auto& card) { return card->CellState == State::Normal && card->TapCollider()->IsEnabled(); }); });
        return cards;
    }
    static MemoryCell& Partner(const Cards& cards, const MemoryCell& card, bool isRight = true) {
        // The card itself is left out by its InstanceId, as it would match its own id. The result
        // is used unchecked: the board must hold a partner, or for isRight = false a card of
        // another pair.
        return **std::ranges::find_if(cards, [&](const auto& other) { return other->InstanceId() != card.InstanceId() && other->MatchCell(card.CellId()) == isRight; });
    }
    void TurnUp(MemoryCell& card) {
        Tap(card.Object());
        player->Wait(0.6);
    }
    void FindAll(const Cards& cards) {
        // Solved cards are passed over, so a board that is partly done is fine. With A B A B the
        // first two cards find their partners and the last two are skipped. No single card may lie
        // open at the start.
        for (const auto& card : cards) {
            if (card->CellState == State::Correct) continue;
            TurnUp(*card);
            TurnUp(Partner(cards, *card));
            EXPECT_EQ(State::Correct, card->CellState);
        }
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, Memory, testing::Values(30, 60));

TEST_P(Memory, ThreeLevelsWithOneMistake) {
    PlayThreeLevels([&](int level) {
        const Cards cards = Board();
        // The goal counts pairs: a goal of 3 needs 6 cards.
        EXPECT_EQ(int(cards.size()), 2 * Tracker().Goal());
        if (level == 2) {
            MemoryCell &card = *cards.front(), &wrong = Partner(cards, card, false);
            TurnUp(card);
            TurnUp(card);
            EXPECT_EQ(State::FilpUp, card.CellState) << "a second tap on it is none";
            TurnUp(wrong);
            // Both cards must have turned back before FindAll begins, or its first tap would meet
            // an open card.
            player->Until([&] { return card.CellState == State::Normal && wrong.CellState == State::Normal; }, 2);
            EXPECT_EQ(0, Tracker().Score());
        }
        if (level == 3) {
            // All three fingers are down before the first is lifted, so the third card is touched
            // while two are already chosen.
            for (int finger = 0; finger < 3; ++finger) player->Press(PixelOf(cards[std::size_t(finger)]->Object()), finger);
            for (int finger = 0; finger < 3; ++finger) player->Lift(finger);
            EXPECT_EQ(State::Normal, cards[2]->CellState) << "two at a time";
            // The two open cards may be a pair or not. Either way they have to come to rest first;
            // FindAll skips them if they are Correct.
            player->Until([&] { return std::ranges::none_of(cards, [](const auto& card) { return card->CellState == State::FilpUp || card->CellState == State::FilpDown; }); });
        }
        FindAll(cards);
    });
    Begin();
    // Each of the three levels gives 4, and the mistake in the second takes nothing away.
    EXPECT_EQ(3 * 4, Skill("GameMemory"));
    EXPECT_EQ(3, Played(Item("GameMemory")));
}

TEST_P(Memory, AHandHelpsTheIdle) {
    // Looks the finger up on each call, so nothing is kept from before BeginAt starts the game
    // anew.
    const auto finger = [] { return HintSystem::Instance()->Object().GetBelow<HintTapVisual>()->_finger; };
    const auto isShown = [&] { return finger()->IsActive(); };
    Board();
    player->Until(isShown, 2);                          // it never played before

    BeginAt(0);
    const Cards cards = Board();
    EXPECT_FALSE(isShown());
    player->Until(isShown, 8);
    player->Press(Vec2(640, 40));
    EXPECT_FALSE(isShown());
    player->Lift();
    TurnUp(*cards.front());
    player->Until(isShown, 8);
    EXPECT_LT(distance(finger()->WorldPosition(), Partner(cards, *cards.front()).Object().WorldPosition()), 0.01f) << "at its partner";
    TurnUp(Partner(cards, *cards.front()));
    FindAll(cards);
    UntilNext("start ");
    // One level is worth 4 and each hint costs 1. The hand seen before BeginAt isn't among the
    // two.
    EXPECT_EQ(4 - 2, Skill("GameMemory")) << "two hints";
}

TEST_P(Memory, TheWindowIsTurned) {
    for (const int points : {0, 130}) {
        BeginAt(points);
        const Cards cards = Board();
        const float wide = cards.front()->TapCollider()->Bounds().Size().x;
        player->app.Resize({720, 1280});
        player->Wait(0.1);
        for (const auto& card : cards) {
            const Box bounds = card->TapCollider()->Bounds();
            EXPECT_TRUE(IsWhole(*card->TapCollider()));
            EXPECT_GT(bounds.Size().x, 1.2f * wide);
            // Compares middles, not edges: with cards 150 wide, each other middle must be more
            // than 150 away. The card itself is let through, as its distance is 0.
            const auto isFree = [&](const auto& other) { return other == card || distance(bounds.Middle(), other->TapCollider()->Bounds().Middle()) > bounds.Size().x; };
            EXPECT_TRUE(std::ranges::all_of(cards, isFree));
        }
        player->Shoot("upright " + std::to_string(cards.size()));
        player->app.Resize({1280, 720});
        player->Wait(0.1);
        EXPECT_NEAR(wide, cards.front()->TapCollider()->Bounds().Size().x, 0.01f);
        // Turned upright once more, so that the pairs are found in the window with the larger
        // cards.
        player->app.Resize({720, 1280});
        player->Wait(0.1);
        FindAll(cards);
    }
}
