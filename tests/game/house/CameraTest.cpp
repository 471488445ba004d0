// How a finger leads through the house.
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/camera/CameraController.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "tests/common/input/Playmat.h"

using namespace KivoWorld::House;
using namespace KivoWorld::Core::Messaging;

// The floors lie 23.6 apart with a gap between them, and their place in floorLevels is their
// index: Lower is 0, Upper is 1. The CameraBlocker on the Cup makes a drag that begins there leave
// the camera alone.
static constexpr const char* HOUSE = R"({ "name": "House", "CameraFloorLevelContainer": { "floorLevels": ["Lower", "Upper"] }, "children": [
    { "name": "Lower", "template": "floor" }, { "name": "Upper", "position": [0, 23.6], "template": "floor" },
    { "name": "Cup", "position": [0, -2], "BoxCollider": { "isTrigger": true }, "CameraBlocker": {} },
    { "name": "Eye", "CameraController": { "Camera": "Camera", "currentFloorLevel": "../Lower", "floorLevelContainer": ".." }, "children": [
        { "name": "Camera", "position": [0, 0, -10], "Camera": { "size": 3.6 } } ] } ] })";

/// Writes down what the camera says.
struct Listener : Tracked {
    std::string heard;
    Listener() {
        MessageCenter& center = MessageCenter::Instance();
        center.AddEventListener(MessageID::House_CameraVerticalMoveStart, this, &Listener::OnStart);
        center.AddEventListener(MessageID::House_CameraVerticalMoveEnd, this, &Listener::OnEnd);
        center.AddEventListener(MessageID::Gameplay_CameraChangedFloor, this, &Listener::OnFloor);
        center.AddEventListener(MessageID::Gameplay_CameraMovingEnds, this, &Listener::OnSettled);
    }
    void Note(const std::string& what) { heard += (heard.empty() ? "" : " ") + what; }
    void OnStart() { Note("up-or-down"); }
    void OnEnd(Ref<SceneObject>) { Note("done"); }
    void OnFloor() { Note("floor"); }
    void OnSettled(int floor) { Note("at" + std::to_string(floor)); }
    std::string Take() { return std::exchange(heard, {}); }
};

class HouseCamera : public Playmat {
protected:
    HouseCamera() {
        world.resources.memory["templates/floor.json"] =
            R"({ "BoxCollider": { "isTrigger": true, "size": [38.4, 7.2] }, "CameraFloorLevel": { "floorCollider": "." } })";
        world.resources.memory["templates/house.json"] = HOUSE;
        eye = world.Template("house").Instantiate()->GetBelow<CameraController>();
        Frame();
    }
    /// Slowly, and the finger rests before it lifts, unless it flicks.
    void Drag(Vec2 from, Vec2 to, bool flicks = false) {
        Down(from);
        for (int i = 1; i <= 10; ++i) Move(from + (to - from) * (float(i) / 10));
        // Resting lets the finger's speed die down; without it the release would count as a flick
        // and the camera would roll on.
        if (!flicks) Frame(20);
        Up(to);
        Frame(200);
    }
    Vec2 Place() const { return eye->Object().WorldPosition(); }

    // Subscribed before the constructor's body builds the house, so nothing the camera says during
    // set-up is lost.
    Listener listener;
    Ref<CameraController> eye;
};

TEST_F(HouseCamera, FollowsAFinger) {
    // The window is 1280 by 720, so half the view is 3.6 high and 6.4 wide. Half a floor is 19.2
    // wide, which lets the camera go as far as 19.2 - 6.4 = 12.8 to each side.
    constexpr float HEIGHT = 7.2f, UPSTAIRS = 23.6f, X = 0.4f;
    struct Case { const char* name; Vec2 from, to, rests; const char* heard; bool flicks = false; };
    // Each case starts where the last one came to rest. The camera goes against the finger, so 12
    // to the left leads from -2 to 10, the next 12 would reach 22 but stop at 12.8, and 12.4 back
    // ends at 0.4. Up or down, a fifth of the view's height decides: 0.19 * 7.2 = 1.37 springs
    // back, 0.21 * 7.2 = 1.51 changes the floor.
    for (const Case& c : {
        Case{"a tap", {0, 0}, {0, 0}, {0, 0}, ""},
        {"a tap that slips", {0, 0}, {0.1f, 0}, {0, 0}, ""},
        {"a pull to the left", {1, 0}, {-1, 0.3f}, {2, 0}, "at0"},
        {"a flick rolls on", {-1, 0}, {1, 0}, {-2, 0}, "at0", true},
        {"beyond the end", {6, 0}, {-6, 0}, {10, 0}, "at0"},
        {"and further", {6, 0}, {-6, 0}, {12.8f, 0}, "at0"},
        {"back", {-6.2f, 0}, {6.2f, 0}, {X, 0}, "at0"},
        {"from something that can be carried", {0, -2}, {3, -2}, {X, 0}, ""},
        {"down by less than a fifth", {0, 1}, {0, 1 - 0.19f * HEIGHT}, {X, 0}, "up-or-down done at0"},
        {"up, where no floor is", {0, -1}, {0, 2}, {X, 0}, "up-or-down done at0"},
        {"down by more", {0, 1}, {0, 1 - 0.21f * HEIGHT}, {X, UPSTAIRS}, "up-or-down done floor at1"},
        {"and down again", {0, 1}, {0, -1}, {X, UPSTAIRS}, "up-or-down done at1"},
        {"up", {0, -1}, {0, 1}, {X, 0}, "up-or-down done floor at0"}}) {
        SCOPED_TRACE(c.name);
        listener.Take();
        Drag(c.from, c.to, c.flicks);
        EXPECT_LT(distance(Place(), c.rests), 0.03f) << Place().x << " " << Place().y;
        EXPECT_EQ(c.heard, listener.Take());
        EXPECT_TRUE(eye->IsIdle());
    }
}

TEST_F(HouseCamera, FollowsOneFingerAtATime) {
    Down({0, 1});
    Down({3, 1}, 1);
    // The second finger goes 3 to the left while the first one rests, and the camera stays put.
    for (int i = 1; i <= 10; ++i) Move({3 - 0.3f * float(i), 1}, 1);
    Frame(100);
    EXPECT_EQ(Vec2(0), Place());
    Up({0, 1});
    Up({0, 1}, 1);
    // With both fingers up a new drag leads as usual, so nothing of the ignored finger lingers.
    Drag({1, 0}, {-1, 0});
    EXPECT_NEAR(2, Place().x, 0.03f);
}

TEST_F(HouseCamera, KnowsItsFloorWhereverItIsPut) {
    const auto told = [] { return Dialogue::GlobalVariables::Get<int>(KivoWorld::GlobalKeys::FloorIndex); };
    EXPECT_EQ(0, told()) << "though the last visit may have ended upstairs";
    // The snap is answered at once, without a frame, and -12.8 is as far left as the camera may
    // go. Nothing was taken from the listener before, so the check also shows that set-up said
    // nothing.
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraSnapToPosition, Vec3(-12.8f, 0, 0));
    EXPECT_EQ("at0", listener.Take()) << "the heroes follow";
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraSnapToPosition, Vec3(-2.2f, 23.6f, 0));
    EXPECT_EQ("floor at1", listener.Take());
    EXPECT_EQ("Upper", eye->CurrentFloorLevel().Object().name);
    EXPECT_EQ(1, told());
    // Frames after the snap must not draw the camera away from where it was put.
    Frame(60);
    EXPECT_LT(distance(Place(), Vec2(-2.2f, 23.6f)), 0.01f);
    listener.Take();
    eye->MoveToPreviousFloorLevel();
    Frame(5);
    EXPECT_TRUE(eye->IsMovingVertically());
    eye->MoveToNextFloorLevel();
    Frame(200);
    EXPECT_EQ("up-or-down done floor at0", listener.Take()) << "on its way it takes no other orders";
}

TEST_F(HouseCamera, KnowsWhereOnItsFloorAPointLies) {
    const auto floors = world.First<CameraFloorLevelContainer>();
    // The share counts from the lower left corner of the floor. Height 9 is nearer to Lower, whose
    // top is at 3.6, than to Upper, whose bottom is at 20, and gives (9 + 3.6) / 7.2 = 1.75:
    // shares are not held between 0 and 1. The depth of 5 changes nothing.
    struct { Vec3 point; Vec2 share; } cases[] = {{{0, 0, 0}, {0.5f, 0.5f}}, {{-19.2f, 3.6f, 0}, {0, 1}}, {{0, 23.6f, 5}, {0.5f, 0.5f}}, {{19.2f, 20, 0}, {1, 0}}, {{0, 9, 0}, {0.5f, 1.75f}}};
    for (const auto& one : cases) EXPECT_LT(distance(floors->WorldToClosestFloorportPoint(one.point), one.share), 0.001f) << one.point.y;
}

TEST_F(HouseCamera, StaysInsideEveryWindow) {
    // Twice 12 is more than the floor allows, so the camera ends at its right limit of 12.8.
    Drag({6, 0}, {-6, 0});
    Drag({6, 0}, {-6, 0});
    // The wider window shows 3.6 * 2340 / 1080 = 7.8 to each side. From 12.8 it would look past
    // the end of the floor, so the camera has to move in without a finger.
    The<Stage>().size = {2340, 1080};
    Frame(30);
    EXPECT_NEAR(19.2f - 7.8f, Place().x, 0.03f);
    The<Stage>().size = {1280, 720};
}
