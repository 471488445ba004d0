// Swipes, taps and holds.
#include "Playmat.h"
#include "common/input/KivHold.h"
#include "common/input/KivSwipe.h"
#include "common/input/KivTap.h"
#include "engine/data/Enum.h"
#include "engine/device/Device.h"

class Gestures : public Playmat {
protected:
    struct Ears : Diary {
        void Swipe(KivSwipeResult result) { Note(ToText(result.swipeDirection)); velocity = result.velocity; }
        void Tap(int count) { Note("tap" + std::to_string(count)); }
        void Hold(float) { Note("hold"); }
        void HoldEnd(float seconds) { Note("held" + std::to_string(std::lround(seconds * 10))); }
        float velocity = 0;
    };
    Ears ears;
};

TEST_F(Gestures, SwipesTellTheirDirection) {
    EXPECT_NEAR(62.992126f, KivGestureRecognizer::ScreenPixelsPerCm(), 1e-4f);
    The<Device>().dotsPerInch = 254;                        // 100 pixels a centimetre
    KivSwipe swipe(2, 0.5f);
    swipe.OnSwipe.Add(&ears, &Ears::Swipe);
    KivGestureRecognizer::AddGesture(swipe);
    struct Case { const char* name; std::vector<Vec2> way; int pause; std::string expected; };
    for (const Case& c : std::vector<Case>{
        {"right", {{0, 0}, {1, 0}, {2, 0}}, 0, "Right"},
        {"left", {{0, 0}, {-1, 0}, {-2, 0.2f}}, 0, "Left"},
        {"up", {{0, 0}, {0, 2}}, 0, "Up"},
        {"down", {{0, 0}, {0.3f, -2}}, 0, "Down"},
        {"up right", {{0, 0}, {2, 2}}, 0, "UpRight"},
        {"down right", {{0, 0}, {2, -1.5f}}, 0, "DownRight"},
        {"up left", {{0, 0}, {-2, 2}}, 0, "UpLeft"},
        {"down left", {{0, 0}, {-2, -2}}, 0, "DownLeft"},
        {"too short", {{0, 0}, {1.9f, 0}}, 0, ""},
        {"too slow", {{0, 0}, {1, 0}, {3, 0}}, 40, ""},
        {"not straight", {{0, 0}, {1, 1}, {2.1f, 0}}, 0, ""}}) {
        Down(c.way[0]);
        for (std::size_t i = 1; i < c.way.size(); ++i) {
            Frame(c.pause);
            Move(c.way[i]);
        }
        Up(c.way.back());
        EXPECT_EQ(c.expected, ears.Take()) << c.name;
    }
    Down({0, 0});
    Move({1, 0});
    Move({2, 0});
    EXPECT_NEAR(60, ears.velocity, 1) << "2 cm in 2 frames";
}

TEST_F(Gestures, TapsAndHolds) {
    KivTap one(1, 0.3f, 0.2f), two(2, 0.5f, 0.2f);
    KivHold hold(1, 0.5f, 10);
    for (KivTap* tap : {&one, &two}) {
        tap->OnTap.Add(&ears, &Ears::Tap);
        KivGestureRecognizer::AddGesture(*tap);
    }
    hold.OnHold.Add(&ears, &Ears::Hold);
    hold.OnHoldEnd.Add(&ears, &Ears::HoldEnd);
    KivGestureRecognizer::AddGesture(hold);
    Down({0, 0}); Up({0, 0}); Frame(3); Down({0, 0}); Up({0, 0});
    EXPECT_EQ("tap1 tap1 tap2", ears.Take());
    Down({0, 0}); Frame(60); Up({0, 0});
    EXPECT_EQ("hold held10", ears.Take());
    Down({0, 0}); Move({1, 0}); Frame(60); Up({1, 0});
    EXPECT_EQ("", ears.Take()) << "moved too far for either";
    {
        KivTap brief(1, 1, 1);
        KivGestureRecognizer::AddGesture(brief);
    }
    KivGestureRecognizer::RemoveGesture(two);
    Down({0, 0}); Up({0, 0});
    EXPECT_EQ("tap1", ears.Take()) << "what is gone is forgotten";
}
