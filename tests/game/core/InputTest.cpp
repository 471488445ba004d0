/*
 * Follows touches from the simulated fingers through KivInput to the listeners, and checks who may
 * hear them. Each finger helper runs a frame, and the listener writes what it is told as words, so
 * a whole gesture is compared as one string. Later tests cover the ways to switch input off, by
 * blocker bits and by canvas event systems, and the order in which ray hits are returned.
 */
#include "engine/canvas/PointerEvents.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/InputController.h"
#include "game/core/helpers/SortedRaycaster.h"
#include "game/core/input/SwipeDetector.h"
#include "tests/common/input/Playmat.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Core::Input;
using KivoWorld::Core::Helpers::InputController, KivoWorld::Core::Helpers::SortedRaycaster;

struct Owner : Tracked, IUserInputListener, ISwipeDetectorListner {
    std::string heard;
    void DoTouchDown(Vec2 position) override { heard += "down" + std::to_string(int(position.x)) + " "; }
    // Frames in which the finger rests are left out, so the expected strings hold real moves only.
    // Coordinates are cut to whole numbers.
    void DoTouching(Vec2 delta) override { if (delta != Vec2(0)) heard += std::to_string(int(delta.x)) + "," + std::to_string(int(delta.y)) + " "; }
    void DoTouchUp() override { heard += "up "; }
    void DoSwipe(Direction direction) override { heard += "swipe" + std::string(NameOf(direction)) + " "; }
    // Empties the record while returning it, so each check sees only what came after the last one.
    std::string Take() { return std::exchange(heard, {}); }
};

class OneFinger : public Playmat {
protected:
    void Land(float x, float y = 0, int finger = 0) { The<Fingers>().Down(finger, {x, y}); Frame(); }
    void Go(float x, float y = 0, int finger = 0) { The<Fingers>().Move(finger, {x, y}); Frame(); }
    void Lift(float x, float y = 0, int finger = 0) { The<Fingers>().Up(finger, {x, y}); Frame(); }
    Owner owner;
};

TEST_F(OneFinger, IsFollowedAndNoOther) {
    UserInput input(nullptr, std::make_shared<StandartTouchValidator>(0.0f));
    input.Listener = Ref(&owner);
    Land(10);
    // The second finger is ignored while the first is down, and it does not take over when the
    // first one lifts.
    Land(500, 0, 1);
    Go(30);
    Go(510, 0, 1);
    Lift(30);
    Go(520, 0, 1);
    Lift(520, 0, 1);
    EXPECT_EQ(owner.Take(), "down10 20,0 up ");
    Land(40);
    // Switching off in the middle of a touch tells the listener that it is up, so the real lift
    // afterwards adds nothing.
    input.Deactivate();
    Lift(40);
    Land(50);
    // A touch that began while the input was inactive stays unheard to its end, even though the
    // input is active again.
    input.Activate();
    Go(60);
    Lift(60);
    EXPECT_EQ(owner.Take(), "down40 up ");
    Land(70);
    // Disabling all input also ends the running touch for the listener. The same owner has to
    // enable it again.
    KivInput::Instance()->DisableInput(owner);
    EXPECT_EQ(owner.Take(), "down70 up ");
    KivInput::Instance()->EnableInput(owner);

    struct Ender : Tracked { void End(KivTouch&) { KivInput::Instance()->EndTouches(); } } ender;
    // Registered before the next UserInput is built, so this handler ends the touch before that
    // one is told of it.
    KivInput::Instance()->OnTouchDown.Add(&ender, &Ender::End);
    UserInput late(nullptr, std::make_shared<StandartTouchValidator>(0.0f));
    late.Listener = Ref(&owner);
    input.Deactivate();
    Land(80);
    Lift(80);
    EXPECT_EQ(owner.Take(), "") << "it had ended before its turn";
    KivInput::Instance()->OnTouchDown.Remove(&ender, &Ender::End);
    Land(90);
    Lift(90);
    EXPECT_EQ(owner.Take(), "down90 up ");
}

TEST_F(OneFinger, MayHaveToGoFarEnoughToTheSides) {
    // 0.1 of a screen 1000 wide means 100 to the sides. The climb to y 400 does not count. Going
    // 60 right and then 40 back adds up to 100, so the move of -40 is the first to be told.
    UserInput input(nullptr, std::make_shared<StandartTouchValidator>(0.1f));
    input.Listener = Ref(&owner);
    The<Stage>().size = {1000, 500};
    Land(100);
    Go(100, 400);
    Go(160, 400);
    Go(120, 400);
    Go(121, 400);
    Lift(121, 400);
    EXPECT_EQ(owner.Take(), "down100 -40,0 1,0 up ") << "what did not count is not told later";
}

TEST_F(OneFinger, LeavesWhatTouchableThingsTake) {
    UserInput early(nullptr, std::make_shared<KivRaycasterTouchValidator>(0.0f));         // hears of touches before the things do
    AddCamera(KivRaycastMode::Raycast2D);
    SceneObject& ball = Put("Ball");
    ball.Add<BoxCollider>();
    Diary diary;
    struct Noting : Tracked {
        Diary& diary;
        explicit Noting(Diary& diary) : diary(diary) {}
        void Touched(KivRaycastHit) { diary.Note("touch"); }
    } noting(diary);
    ball.Add<KivRaycastReceiver>()->OnTouch.Add(&noting, &Noting::Touched);
    Frame();
    // The listener is set only after the camera and the ball are in place, but its input was
    // registered before them. The touch on the ball must still go to the ball alone.
    early.Listener = Ref(&owner);
    Down({0, 0});
    Up({0, 0});
    EXPECT_EQ(owner.Take() + diary.Take(), "touch") << "told once";
    // Nothing touchable is here, so the listener gets the touch, with its place in screen pixels.
    Down({3, 0});
    EXPECT_EQ(owner.Take() + diary.Take(), "down940 ");
}

TEST_F(OneFinger, Swipes) {
    // The longer axis decides the direction, and an even diagonal counts as vertical. The first
    // way goes on after its swipe and must not report a second one. A move of 10 is too short to
    // count.
    const struct { std::vector<Vec2> way; const char* swipe; } cases[] = {
        {{{100, 100}, {200, 110}, {300, 110}}, "swipeRight "}, {{{300, 100}, {200, 110}}, "swipeLeft "}, {{{100, 100}, {200, 200}}, "swipeUp "},
        {{{100, 300}, {110, 200}}, "swipeDown "}, {{{100, 100}, {110, 100}}, ""}};
    for (const auto& one : cases) {
        SwipeDetector detector(0.5f, 0.05f, Ref(&owner));
        detector.TouchDown(one.way[0]);
        for (const Vec2& point : one.way) detector.Touching(point, 0.02f);
        detector.Touching(one.way.back(), 0);               // a frame in which time stands still
        detector.TouchUp(one.way.back(), 0.02f);
        EXPECT_EQ(owner.Take(), one.swipe);
    }
}

TEST_F(OneFinger, InputIsOffWhileAnybodyBlocksIt) {
    std::uint32_t first = 0, second = 0;
    InputController::GetAvailableBlockerAndBlockInput(first, "first", true);
    InputController::GetAvailableBlockerAndBlockInput(second, "second", true);
    // Each blocker is one bit of a mask, so the first two are 1 and 2. The name list is indexed by
    // the bit's position.
    EXPECT_EQ(first | second, 3u);
    EXPECT_EQ(InputController::SystemsUsingBlockers()[1], "second");
    InputController::ReturnBlockerAndUnblockInput(first);
    EXPECT_FALSE(KivInput::Instance()->IsEnableInput());
    // Input comes back although the second blocker is not returned, so its bit stays taken for the
    // count below.
    InputController::AllowUserInput(second, true);
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
    InputController::AllowUserInput(first | 8, false);
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput()) << "not handed out";

    int errors = 0;
    Log::SetSink([&](const Log::Line&) { ++errors; });
    // A 32-bit mask has 32 blockers and one is still held. The first 31 requests succeed, while
    // the last logs an error and gets 0.
    std::array<std::uint32_t, 32> all{};
    for (auto& blocker : all) InputController::GetAvailableBlockerAndBlockInput(blocker, "", false);
    Log::SetSink({});
    EXPECT_EQ(errors, 1);
    EXPECT_EQ(all[31], 0u);
}

TEST_F(OneFinger, CanvasesAreSwitchedOffInScenesToComeToo) {
    const Ref<PointerEvents> one = Put("One").Add<PointerEvents>(), two = Put("Two").Add<PointerEvents>();
    InputController::ToggleEventSystems(false);
    EXPECT_FALSE(PointerEvents::Current());
    world.resources.memory["scenes/Next.json"] = R"({ "PointerEvents": {} })";
    world.OpenBeside("Next");
    Frame();
    EXPECT_FALSE(PointerEvents::Current());
    InputController::Lock();
    // While locked, a request to switch on is ignored, so it has to be made again after unlocking.
    InputController::ToggleEventSystems(true);
    EXPECT_FALSE(PointerEvents::Current());
    InputController::Unlock();
    InputController::ToggleEventSystems(true);
    EXPECT_EQ(PointerEvents::Current(), one);
    EXPECT_TRUE(two->IsEnabled());
}

/// Drawn at a depth that the case chooses.
class Layered : public Component, public IKivRaycastReceiverSortingProxy {
public:
    // Layers are compared first and the order only within a layer. In both, the larger value is in
    // front.
    int layer = 0, order = 0;
    int GetLayerValue() override { return layer; }
    int GetSortingOrder() override { return order; }
    BOOST_DESCRIBE_CLASS(Layered, (Component), (), (), ())
};
COMPONENT(Layered);

TEST_F(OneFinger, SortedHitsComeFrontToBack) {
    const auto put = [&](const char* name, int layer, int order, Vec2 place) {
        SceneObject& object = Put(name, place);
        object.Add<BoxCollider>();
        const auto depth = object.Add<Layered>();
        depth->layer = layer;
        depth->order = order;
    };
    put("back", 1, 9, {0, 0});
    put("front", 2, 5, {0.4f, 0});
    put("higher", 2, 7, {0.4f, 0});
    put("near", 1, 9, {0.1f, 0});
    Put("plain").Add<BoxCollider>();
    const auto names = [](const auto& found) {
        std::string all;
        // Hits and targets are parallel lists, so sorting has to move both together.
        for (std::size_t i = 0; i < found.targets.size(); ++i) {
            EXPECT_EQ(&found.hits[i].collider->Object(), &found.targets[i]->Object());
            all += found.targets[i]->Object().name + " ";
        }
        return all;
    };
    Log::SetSink([](const Log::Line&) {});
    // The plain box is hit too but has no Layered, so only four of the five boxes are returned.
    EXPECT_EQ(SortedRaycaster::RaycastForwardUnsorted<Layered>({0.2f, 0}, {}).targets.size(), 4u);
    world.Named("plain")->Destroy();
    // The near and back boxes have the same layer and order. The one whose centre is 0.1 from the
    // ray comes before the one at 0.2.
    EXPECT_EQ(names(SortedRaycaster::RaycastForwardSorted<Layered>({0.2f, 0}, {})), "higher front near back ");
    Log::SetSink({});
    EXPECT_FALSE(SortedRaycaster::RaycastForwardSorted<Layered>({5, 0}, {}));
    // At x -0.45 only the back box is in the way. Cast up from -2 the ray ends at -1, below the
    // box.
    EXPECT_EQ(SortedRaycaster::RaycastDownUnsorted<Layered>({-0.45f, 1}, {}).targets.size(), 1u);
    EXPECT_EQ(SortedRaycaster::RaycastUpUnsorted<Layered>({-0.45f, -2}, {}).targets.size(), 0u) << "one unit far";
    const Vec2 points[] = {{-0.45f, 0}, {-0.45f, 0.1f}};
    // Each point casts its own ray and the results are joined, so a box hit by both is listed
    // twice.
    EXPECT_EQ(names(SortedRaycaster::RaycastForwardSorted<Layered>(points, {})), "back back ");
}
