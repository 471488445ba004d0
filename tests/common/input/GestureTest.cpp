// Swipes, taps and holds.
#include "Playmat.h"
#include "common/input/KivFingerRotate.h"
#include "common/input/KivHold.h"
#include "common/input/KivPinch.h"
#include "common/input/KivSwipe.h"
#include "common/input/KivTap.h"
#include "common/input/KivTwist.h"
#include "common/input/TouchSimulators.h"
#include "engine/data/Enum.h"
#include "engine/device/Device.h"
#include "engine/device/Host.h"

// Each test adds its gestures to the recognizer, moves fingers with Playmat's Down, Move and Up,
// and compares the text that ears has collected. Every one of those calls runs a frame, so a
// gesture has seen the change before the next step.
class Gestures : public Playmat {
protected:
    struct Ears : Diary {
        void Swipe(KivSwipeResult result) { Note(ToText(result.swipeDirection)); velocity = result.velocity; }
        void Tap(int count) { Note("tap" + std::to_string(count)); }
        void Hold(float) { Note("hold"); }
        // Tenths of a second, rounded, so that a frame more or less does not change the text: 61
        // frames are 1.017 s and give held10.
        void HoldEnd(float seconds) { Note("held" + std::to_string(std::lround(seconds * 10))); }
        float velocity = 0;
    };
    Ears ears;
};

TEST_F(Gestures, SwipesTellTheirDirection) {
    EXPECT_NEAR(62.992126f, KivGestureRecognizer::ScreenPixelsPerCm(), 1e-4f);
    // 254 dots an inch divided by 2.54 is the same scale as Playmat's 100 pixels a unit, so the
    // places below can be read as centimetres.
    The<Device>().dotsPerInch = 254;                        // 100 pixels a centimetre
    KivSwipe swipe(2, 0.5f);
    swipe.OnSwipe.Add(&ears, &Ears::Swipe);
    KivGestureRecognizer::AddGesture(swipe);
    struct Case { const char* name; std::vector<Vec2> way; int pause; std::string expected; };
    // The limits show in the rows: 2 cm are enough and 1.9 are not, 0.2 aside on 2 along still
    // counts as Left, and two pauses of 40 frames go far beyond the half second.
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
    // The finger is still down when the speed is read, since the swipe is told as soon as 2 cm are
    // reached. Two frames of 1/60 s give 2 / (2 / 60) = 60 cm a second.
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
    // Both taps stay well within the limits, so one answers to each of them and two only to the
    // second.
    Down({0, 0}); Up({0, 0}); Frame(3); Down({0, 0}); Up({0, 0});
    EXPECT_EQ("tap1 tap1 tap2", ears.Take());
    Down({0, 0}); Frame(60); Up({0, 0});
    EXPECT_EQ("hold held10", ears.Take());
    Down({0, 0}); Move({1, 0}); Frame(60); Up({1, 0});
    EXPECT_EQ("", ears.Take()) << "moved too far for either";
    {
        // Goes out of scope while it is still added, with no call to RemoveGesture. The tap below
        // must not reach for the dead object.
        KivTap brief(1, 1, 1);
        KivGestureRecognizer::AddGesture(brief);
    }
    KivGestureRecognizer::RemoveGesture(two);
    Down({0, 0}); Up({0, 0});
    EXPECT_EQ("tap1", ears.Take()) << "what is gone is forgotten";
}

TEST_F(Gestures, TwoFingersPinchAndTwist) {
    struct Hands : Diary {
        void Scale(KivPinchResult result) { scale = result.accumulatedScale; }
        void Turn(KivTwistResult result) { angle = result.accumulatedAngle; }
        void PinchEnd(KivPinchResult) { Note("pinched"); }
        void TwistEnd(KivTwistResult) { Note("twisted"); }
        float scale = 0, angle = 0;
    } hands;
    KivPinch pinch(0.5f);
    KivTwist twist(15);
    pinch.OnPinch.Add(&hands, &Hands::Scale);
    pinch.OnPinchEnd.Add(&hands, &Hands::PinchEnd);
    twist.OnTwist.Add(&hands, &Hands::Turn);
    twist.OnTwistEnd.Add(&hands, &Hands::TwistEnd);
    KivGestureRecognizer::AddGesture(pinch);
    KivGestureRecognizer::AddGesture(twist);
    Down({0, 0});
    Down({0, 1}, 1);
    Move({0, 2}, 1);                                        // from here on it counts
    Move({0, 4}, 1);
    // The first change of distance, from 1 to 2, only gets the pinch going, and the scale is
    // measured from there: 4 / 2 = 2, not 4 / 1.
    EXPECT_NEAR(2, hands.scale, 1e-3f);
    EXPECT_EQ(0, hands.angle);
    const auto turn = [&](int from, int to) {
        // 0 degrees is straight up and larger angles go clockwise. The radius stays 4, so the
        // fingers keep their distance and only the twist changes.
        for (int angle = from; angle <= to; angle += 10) Move({4 * std::sin(glm::radians(float(angle))), 4 * std::cos(glm::radians(float(angle)))}, 1);
    };
    turn(0, 120);
    EXPECT_NEAR(100, hands.angle, 0.1f) << "clockwise, since it began at 20";
    turn(130, 220);
    // 220 - 20 = 200 degrees is more than half a turn and comes out as 200 - 360 = -160.
    EXPECT_NEAR(-160, hands.angle, 0.1f);
    Up({0, 0});
    EXPECT_EQ("pinched twisted", hands.Take());
}

TEST_F(Gestures, OneFingerDrawsCircles) {
    struct Hand : Diary {
        void Start(KivFingerRotateResult result) { Note("start " + ToText(result.rotateDirection)); }
        void Turn(KivFingerRotateResult result) { angle = result.accumulatedAngle; }
        void End(KivFingerRotateResult) { Note("end"); }
        float angle = 0;
    } hand;
    for (const int way : {1, -1}) {
        KivFingerRotate rotate(0.5f, 10, 20, way > 0 ? RotateDirection::Left : RotateDirection::Right);
        rotate.OnRotateStart.Add(&hand, &Hand::Start);
        rotate.OnRotate.Add(&hand, &Hand::Turn);
        rotate.OnRotateEnd.Add(&hand, &Hand::End);
        KivGestureRecognizer::AddGesture(rotate);
        Down({2, 0});
        for (int angle = 10; angle <= 360; angle += 10) Move({2 * std::cos(glm::radians(float(angle * way))), 2 * std::sin(glm::radians(float(angle * way)))});
        Frame(5);
        Up({2, 0});
        EXPECT_EQ(way > 0 ? "start Left end" : "start Right end", hand.Take());
        // Clockwise is positive, so the counterclockwise circle of way 1 gives -350. The missing
        // 10 of the 360 degrees go into getting the gesture started.
        EXPECT_NEAR(-350 * way, hand.angle, 1);
    }
}

TEST_F(Gestures, KeysAndMouseStandInForFingers) {
    The<Host>().platform = Platform::Desktop;
    Put("Keys").Add<KivKeyboardTouchSimulator>();
    Put("Mirror").Add<KivDoubleTouchSimulator>();
    Frame();
    Device& device = The<Device>();
    device.Press(Key::RightAlt);
    device.Press(Key::Right);
    Frame(61);
    ASSERT_EQ(1, KivInput::TouchCount());
    EXPECT_NEAR(203, KivInput::Touches()[0]->touchPosition.x, 1);
    device.Release(Key::RightAlt);
    Frame();
    EXPECT_EQ(0, KivInput::TouchCount());
    device.pointer = {100, 100};
    device.Press(Key::LeftAlt);
    Frame();
    device.pointer = {110, 105};
    The<Fingers>().Down(KivInput::MouseFingerId, device.pointer);
    Frame();
    ASSERT_EQ(2, KivInput::TouchCount());
    // The second touch mirrors the pointer about the place it had in the frame that saw LeftAlt go
    // down: 2 * 100 - 110 = 90 and 2 * 100 - 105 = 95.
    EXPECT_EQ(Vec2(90, 95), KivInput::Touches()[1]->touchPosition);
    The<Fingers>().Up(KivInput::MouseFingerId, device.pointer);
    Frame();
    EXPECT_EQ(0, KivInput::TouchCount());
}
