/*
 * Tests scrolling on its own and in a world, and the events of things that collide. A Scroller
 * moves nothing itself: DoUpdate returns the way for one frame and the caller adds it up. DoTouch
 * begins a drag, DoUntouch ends it, and DoUpdate has to go on being called until the state is
 * Idle. The later tests load or build objects, move fingers through Playmat and look at where
 * things end up.
 */
#include "common/scrolling/ColliderEventListener.h"
#include "common/scrolling/Scroller.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Shapes.h"
#include "tests/common/input/Playmat.h"

using KivCommon::ColliderEventListener, KivCommon::Scroller;

// The strip is 200 wider than the window, so it may rest anywhere from -200 to 0.
static constexpr Box WINDOW{{0, 0}, {100, 10}}, STRIP{{0, 0}, {300, 10}};

/// A finger that goes these ways, one a frame, then lifts: where the strip stands when it does, and where it comes to rest.
TEST(Scrolling, FollowsRollsOnAndComesBack) {
    constexpr Scroller::Padding FREE, GAP{-1, 50, -1, -1}, NONE{0, 0, 0, 0};
    // Beyond an end the strip goes a quarter of the finger's way, so 40 gives 10. With GAP the
    // finger goes 800 to the left: 200 reach the end, a quarter of the other 600 would be 150, but
    // the padding stops it 50 beyond, at -250. The short strip starts at 10 and so can move by -10
    // before it meets the window's edge.
    const struct { const char* what; Box content; Scroller::Padding padding; std::vector<float> ways; float lifted, rest; } cases[] = {
        {"follows and stands", STRIP, FREE, {-20, -30, 0, 0, 0, 0, 0}, -50, -50},
        {"rolls on", STRIP, FREE, {-1, -1, -1, -1, -1}, -5, -23},
        {"never too fast", STRIP, FREE, {-20, -20, -20}, -60, -109},
        {"a quarter of the way beyond the end, and back", STRIP, FREE, {40, 0, 0, 0, 0, 0}, 10, 0},
        {"no further than the gap", STRIP, GAP, {-200, -100, -100, -200, -200, 0, 0, 0, 0, 0}, -250, -200},
        {"no gap at all", STRIP, NONE, {40, 40}, 0, 0},
        {"a short strip stays inside", {{10, 0}, {30, 10}}, NONE, {-30, 0, 0, 0, 0, 0}, -10, -10},
    };
    for (const auto& one : cases) {
        Scroller scroller(WINDOW, one.content, one.padding, 100, 100);
        float finger = 50, place = 0;
        scroller.DoTouch({finger, 0});
        for (const float way : one.ways) place += scroller.DoUpdate({finger += way, 0}, 1 / 60.0f).x;
        EXPECT_NEAR(place, one.lifted, 0.01f) << one.what;
        scroller.DoUntouch();
        EXPECT_EQ(scroller.DoUpdate({0, 0}, 0), Vec2(0)) << "while time stands still";
        // 600 frames are ten seconds. The limit makes a strip that never rests fail the next check
        // instead of running forever.
        for (int i = 0; i < 600 && scroller.State() != Scroller::ScrollerState::Idle; ++i) place += scroller.DoUpdate({0, 0}, 1 / 60.0f).x;
        EXPECT_EQ(scroller.State(), Scroller::ScrollerState::Idle) << one.what;
        EXPECT_NEAR(place, one.rest, 1) << one.what;
    }
}

class ScrollingThings : public Playmat {
protected:
    struct Ears : Diary {
        void Hit(const Contact& contact) { Note("hit " + contact.other.Object().name); }
        void Meet(Ref<Collider> other) { Note("met " + other->Object().name); }
        void Part(Ref<Collider> other) { Note("left " + other->Object().name); }
    };
};

TEST_F(ScrollingThings, RollUnderFingers) {
    world.resources.memory["scenes/Scrolling.json"] = R"({ "children": [
        { "name": "Camera", "position": [0, 0, -10], "Camera": { "size": 3.6 } },
        { "name": "Fence", "BoxCollider": { "size": [40, 2] }, "ColliderScroller": { "camera": "../Camera" } },
        { "name": "Screen", "active": false, "Canvas": {}, "PointerEvents": {}, "children": [
            { "name": "Window", "size": [600, 100], "Picture": {}, "UIScrollView": { "viewport": ".", "container": "Row" }, "children": [
                { "name": "Row", "size": [2000, 100] } ] } ] } ] })";
    world.Open("Scrolling");
    Frame(2);
    const auto fence = world.Named("Fence"), row = world.Scene().Find("Screen/Window/Row");
    Down({0, 2});
    Move({-1, 3});
    EXPECT_NEAR(fence->position.x, -1, 1e-3f);
    EXPECT_NEAR(fence->position.y, 1, 1e-3f);
    Up({-1, 3});
    Frame(200);
    EXPECT_LT(fence->position.x, -2);
    fence->Destroy();

    world.Scene().Find("Screen")->SetActive(true);
    Frame(2);
    Down({0, 2});
    Move({-1, 2});
    Up({-1, 2});
    EXPECT_EQ(row->position.x, 0) << "beside the window";
    Down({0, 0});
    Move({-1, 0});
    Move({-2, 0});
    // The first 100 pixels only set the drag off, so the row follows for 100 of the finger's 200.
    EXPECT_NEAR(row->position.x, -100, 1) << "from where the drag began";
    Up({-2, 0});
    Frame(300);
    EXPECT_LT(row->position.x, -300);
    // Row and window share their middle, so the row can go (2000 - 600) / 2 = 700 before its right
    // end meets that of the window.
    EXPECT_GE(row->position.x, -700.1f);
}

TEST_F(ScrollingThings, TellWhatTheyTouch) {
    Ears ears;
    const auto put = [&](const char* name, float height, bool isTrigger) -> SceneObject& {
        SceneObject& object = Put(name, {0, height});
        object.Add<BoxCollider>()->isTrigger = isTrigger;
        return object;
    };
    put("floor", -4, false);
    put("mist", 0, true);
    SceneObject& ball = put("ball", 2, false);
    ball.Add<RigidBody>();
    const auto events = ball.Add<ColliderEventListener>();
    events->CollisionEnterEvent.Add(&ears, &Ears::Hit);
    events->TriggerEnterEvent.Add(&ears, &Ears::Meet);
    events->TriggerExitEvent.Add(&ears, &Ears::Part);
    Frame(120);
    // The ball falls from 2 through the trigger at 0 to the floor at -4. The trigger tells of
    // coming and going but never of a hit.
    EXPECT_EQ(ears.Take(), "met mist left mist hit floor");
}
