// Things are picked up, follow the finger, and are let go, whatever happens in between.
#include "Playmat.h"

using namespace KivCommon;

// Each test runs twice, flat and in space. Make, Velocity and HasGravity hide which collider, body
// and drag class is in use, so the tests themselves are written once.
class Dragging : public Playmat, public testing::WithParamInterface<bool> {
protected:
    struct Ears : Diary {
        void Start(KivDrag&) { Note("start"); }
        // Drags in a row are noted once, so the expected texts do not depend on how many frames a
        // drag lasts.
        void Drag(KivDrag&) { if (!text.ends_with("drag")) Note("drag"); }
        void End(KivDrag&) { Note("end"); }
        // Emptied before it is called, so it acts on one landing and not on later ones.
        void Land(KivTouch&) { if (onLanding) std::exchange(onLanding, nullptr)(); }
        std::function<void()> onLanding;
    };
    Dragging() { AddCamera(Is3D() ? KivRaycastMode::Raycast3D : KivRaycastMode::Raycast2D); }
    static bool Is3D() { return GetParam(); }

    // Only the physics modes get a body, so Velocity and HasGravity may be asked of such toys
    // alone. The frame at the end passes before a test touches the toy.
    KivDrag& Make(const char* name = "Toy", Vec2 place = Vec2(0), KivDragModeType mode = KivDragModeType::MoveTransform) {
        SceneObject& object = Put(name, place);
        if (Is3D()) object.Add<MeshCollider>();
        else object.Add<BoxCollider>()->isTrigger = true;
        if (mode == KivDragModeType::MovePhysics || mode == KivDragModeType::RotatePhysics) object.Add(Is3D() ? typeid(SpaceBody) : typeid(RigidBody));
        object.Add<KivRaycastReceiver>();
        KivDrag& drag = Is3D() ? static_cast<KivDrag&>(*object.Add<KivDrag3D>()) : *object.Add<KivDrag2D>();
        drag.InstantiateDragPlane();
        drag.DragAreaController().fallbackPlane->Object().position = Vec3(0);
        drag.DragAreaController().dragOnPlane = true;
        drag.SetMode(mode);
        drag.OnDragStart.Add(&ears, &Ears::Start);
        drag.OnDragging.Add(&ears, &Ears::Drag);
        drag.OnDragEnd.Add(&ears, &Ears::End);
        Frame();
        return drag;
    }
    static Vec2 PlaceOf(const KivDrag& drag) { return Vec2(drag.Object().WorldPosition()); }
    static Vec2 Velocity(const KivDrag& drag) { return Is3D() ? Vec2(drag.Get<SpaceBody>()->velocity) : drag.Get<RigidBody>()->velocity; }
    static bool HasGravity(const KivDrag& drag) { return Is3D() ? drag.Get<SpaceBody>()->hasGravity : drag.Get<RigidBody>()->gravityScale == 1; }
    Ears ears;
};
INSTANTIATE_TEST_SUITE_P(Kinds, Dragging, testing::Bool(), [](const auto& info) { return info.param ? "InSpace" : "Flat"; });

TEST_P(Dragging, FollowsTheNewestFinger) {
    KivDrag& toy = Make();
    toy.Settings().startDistanceThreshold = 0.5f;           // 31.5 pixels
    toy.Settings().maxTouches = 2;
    Down({0, 0});
    // 0.3 is still below the threshold and 0.4 is beyond it, so the start is noted at the second
    // move.
    Move({0.3f, 0});
    EXPECT_EQ("", ears.Take());
    Move({0.4f, 0});
    EXPECT_EQ("start", ears.Take());
    Move({1, 1});
    EXPECT_LT(distance(PlaceOf(toy), Vec2(1, 1) / 6.0f), 1e-4f) << "a sixth of the way each frame";
    // If a sixth of the rest is covered each frame, 60 frames leave (5/6)^60 of it, about 0.00002,
    // which is far below the tolerance.
    Frame(60);
    EXPECT_LT(distance(PlaceOf(toy), Vec2(1, 1)), 1e-3f);
    Down({1.2f, 1}, 1);                                     // a second one takes over, a third is ignored
    Down({1, 1.2f}, 2);
    Move({-1, 0}, 1);
    Frame(60);
    EXPECT_LT(distance(PlaceOf(toy), Vec2(-1, 0)), 1e-3f);
    Up({-1, 0}, 1);
    Frame(60);
    EXPECT_LT(distance(PlaceOf(toy), Vec2(1, 1)), 1e-3f) << "back to the first";
    // The ignored finger leaves without an end, as the first one still holds the toy. The start
    // was taken from the diary earlier, so a single "drag" remains.
    Up({1, 1.2f}, 2);
    EXPECT_EQ("drag", ears.Take());
    Up({1, 1});
    EXPECT_EQ("end", ears.Take());
}

TEST_P(Dragging, StaysInItsBounds) {
    KivDrag& toy = Make();
    toy.Settings().keepInitialTouchScreenOffset = true;
    toy.DragAreaController().fallbackPlane->width = 4;
    Down({0.4f, 0.2f});
    Move({1.4f, 1.2f});
    Frame(60);
    EXPECT_LT(distance(PlaceOf(toy), Vec2(1, 1)), 1e-3f) << "does not jump under the finger";
    // The finger holds the toy 0.4 right of and 0.2 above its middle, so it would pull it to (2.6,
    // -1.2). A plane 4 wide around 0 ends at x = 2, which leaves (2, -1.2).
    Move({3, -1});
    Frame(60);
    EXPECT_LT(distance(PlaceOf(toy), Vec2(2, -1.2f)), 1e-3f);
}

TEST_P(Dragging, IsThrownWithCappedSpeed) {
    KivDrag& toy = Make("Toy", {}, KivDragModeType::MovePhysics);
    toy.Settings().maxReleaseSpeed = 3;
    EXPECT_TRUE(HasGravity(toy));
    Down(PlaceOf(toy));
    EXPECT_FALSE(HasGravity(toy));
    // A step of 0.1 in each frame, at 60 frames a second, makes a speed of 6. The cap of 3 applies
    // only on release.
    for (int i = 1; i <= 20; ++i) Move({i * 0.1f, 0});
    EXPECT_NEAR(6, Velocity(toy).x, 0.5f);
    Up({2, 0});
    EXPECT_TRUE(HasGravity(toy));
    EXPECT_NEAR(3, length(Velocity(toy)), 0.01f);
    const float x = PlaceOf(toy).x;
    // 30 frames are half a second, so at speed 3 the toy gets 1.5 further. Only x is compared,
    // because gravity is back and pulls at y.
    Frame(30);
    EXPECT_NEAR(x + 1.5f, PlaceOf(toy).x, 0.1f);
}

TEST_P(Dragging, TurnsWithTheFinger) {
    for (const KivDragModeType mode : {KivDragModeType::RotateTransform, KivDragModeType::RotatePhysics}) {
        KivDrag& toy = Make("Toy", {}, mode);
        if (mode == KivDragModeType::RotatePhysics) {
            if (Is3D()) toy.Get<SpaceBody>()->hasGravity = false;
            else toy.Get<RigidBody>()->gravityScale = 0;
        }
        // Make has already let a frame pass, in which a body with gravity may have begun to fall.
        // So the place is set again after gravity is off.
        toy.Object().position = Vec3(0);
        Down({0.4f, 0});
        // The finger goes once around in 61 moves, 6 degrees apart. The toy is expected to turn by
        // 72 degrees, a fifth of that round.
        for (int angle = 0; angle <= 360; angle += 6) Move({2 * std::cos(glm::radians(float(angle))), 2 * std::sin(glm::radians(float(angle)))});
        Frame(60);
        EXPECT_NEAR(72, toy.Object().rotation.z, 1.5f);
        Up({2, 0});
        // Destroyed, with a frame to follow, so that the toy of the next mode does not share its
        // place with this one.
        toy.Object().Destroy();
        Frame();
    }
}

// Each case breaks into a drag in its own way and compares the whole diary. Then a fresh finger
// has to be able to drag the toy, unless the case has destroyed it.
TEST_P(Dragging, EndsWellWhateverHappens) {
    const auto input = KivInput::Instance();
    input->OnTouchDown.Add(&ears, &Ears::Land);
    // ears is handed over here and again to EnableInput after each case, so that the next one
    // begins with input on.
    const auto off = [&] { input->DisableInput(ears); };
    const auto pause = [&] { world.Pause(true); world.Pause(false); };
    struct Case { const char* name; std::function<void(KivDrag&)> play; std::string expected; KivDragModeType mode = KivDragModeType::MoveTransform; };
    // In the first two cases the break comes from within OnTouchDown, before any drag has begun,
    // so nothing may be noted. A destroyed toy notes no end, while one put to sleep does.
    for (const Case& c : std::vector<Case>{
        {"input off in the landing frame", [&](KivDrag&) { ears.onLanding = off; Down({0, 0}); Frame(3); }, ""},
        {"paused in the landing frame", [&](KivDrag&) { ears.onLanding = pause; Down({0, 0}); Frame(3); }, ""},
        {"input off in the middle", [&](KivDrag&) { Down({0, 0}); Move({1, 0}); Frame(); off(); }, "start drag end"},
        {"input off by the drag itself while another finger lands", [&](KivDrag&) { ears.on["start"] = off; The<Fingers>().Down(1, Pixel({0, 0})); Down({0, 0}); }, "start end"},
        {"paused in the middle", [&](KivDrag&) { Down({0, 0}); Frame(2); pause(); Frame(3); }, "start drag end"},
        {"destroyed", [&](KivDrag& toy) { Down({0, 0}); Frame(2); toy.Object().Destroy(); Frame(2); }, "start drag"},
        {"put to sleep", [&](KivDrag& toy) { Down({0, 0}); toy.Object().SetActive(false); Frame(2); Up({0, 0}); toy.Object().SetActive(true); }, "start end"},
        {"stopped by force", [&](KivDrag& toy) { Down({0, 0}); Frame(2); toy.ForceStopDragging(); Frame(3); }, "start drag end"},
        {"stopped with the finger down: it starts again", [&](KivDrag& toy) { Down({0, 0}); toy.StopDragging(); Frame(); Up({0, 0}); }, "start end start end"},
        {"time stands still", [&](KivDrag&) { world.time.scale = 0; Down({0, 0}); Move({1, 1}); Frame(3); world.time.scale = 1; Up({0, 0}); }, "start drag end"},
        {"another mode in the middle", [&](KivDrag& toy) { Down({0, 0}); toy.SetMode(KivDragModeType::Idle); Frame(3); Up({0, 0}); }, "start end", KivDragModeType::MovePhysics}}) {
        SCOPED_TRACE(c.name);
        // A Ref and not a plain reference, because one case destroys the toy and the test below
        // has to notice it.
        const Ref<KivDrag> toy = Make("Toy", {}, c.mode);
        toy->Object().position = Vec3(0);
        ears.Take();
        c.play(*toy);
        // Some cases leave a finger down. It is cancelled before the diary is read, so that an end
        // too many would show up there.
        The<Fingers>().Cancel();
        Frame(2);
        input->EnableInput(ears);
        EXPECT_EQ(c.expected, ears.Take());
        EXPECT_EQ(0, KivInput::TouchCount());
        if (toy) {
            EXPECT_EQ(KivDrag::DragState::Idle, toy->State());
            EXPECT_LT(length(PlaceOf(*toy)), 3) << "did not fly away";
            if (toy->Get<RigidBody>() || toy->Get<SpaceBody>()) {
                EXPECT_TRUE(HasGravity(*toy));
            }
            // The case may have left the toy in another mode, even Idle, in which the next finger
            // could not prove anything.
            toy->SetMode(KivDragModeType::MoveTransform);
            toy->Object().position = Vec3(0);
            Down({0, 0});
            Frame(2);
            EXPECT_EQ(KivDrag::DragState::Dragging, toy->State()) << "the next finger works";
            Up({0, 0});
            toy->Object().Destroy();
        }
        Frame();
        // Throws away what the second drag has noted, which belongs to no case.
        ears.Take();
    }
}
