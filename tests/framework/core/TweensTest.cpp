/*
 * Checks the easing curves and the motions that move, turn, scale and shake scene objects. A
 * motion joins the KivTweenObjManager of its object, where motions run one after another and call
 * back when they end; stopping them can make that call or leave it out. The Tweens fixture owns
 * the clock, and Wait turns seconds into frames. Callbacks append to heard, so the order of the
 * endings can be read from one string.
 */
#include "framework/core/tweens/KivTweenTransform.h"
#include <gtest/gtest.h>

using enum KivTweenEaseType;
using Tween = KivTweenTransform;

TEST(Easing, FollowsItsEquations) {
    // At 0, 1/4, 1/2, 3/4 and 1.
    static constexpr struct { KivTweenEaseType type; float values[5]; } CURVES[] = {
        {LinearNone, {0, 0.25f, 0.5f, 0.75f, 1}}, {LinearEaseIn, {0, 0.25f, 0.5f, 0.75f, 1}}, {LinearEaseOut, {0, 0.25f, 0.5f, 0.75f, 1}},
        {LinearEaseInOut, {0, 0.25f, 0.5f, 0.75f, 1}},
        {BounceIn, {0, 0.02734375f, 0.234375f, 0.52734375f, 1}}, {BounceOut, {0, 0.47265625f, 0.765625f, 0.97265625f, 1}},
        {BounceInOut, {0, 0.1171875f, 0.5f, 0.8828125f, 1}},
        {BackIn, {0, -0.06413656f, -0.0876975f, 0.1825903f, 1}}, {BackOut, {0, 0.8174097f, 1.0876975f, 1.0641366f, 1}},
        {BackInOut, {0, -0.0996818f, 0.5f, 1.0996818f, 1}},
        {CircularIn, {0, 0.0317542f, 0.1339746f, 0.3385622f, 1}}, {CircularOut, {0, 0.6614378f, 0.8660254f, 0.9682458f, 1}},
        {CircularInOut, {0, 0.0669873f, 0.5f, 0.9330127f, 1}},
        {CubicIn, {0, 0.015625f, 0.125f, 0.421875f, 1}}, {CubicOut, {0, 0.578125f, 0.875f, 0.984375f, 1}}, {CubicInOut, {0, 0.0625f, 0.5f, 0.9375f, 1}},
        {ElasticIn, {0, -0.0055243f, -0.015625f, 0.0883883f, 1}}, {ElasticOut, {0, 0.9116117f, 1.015625f, 1.0055243f, 1}},
        {ElasticInOut, {0, 0.0119694f, 0.5f, 0.9880306f, 1}},
        {ExpoIn, {0, 0.0045243f, 0.03025f, 0.1757767f, 0.999f}}, {ExpoOut, {0, 0.8232233f, 0.96875f, 0.9944757f, 1}}, {ExpoInOut, {0, 0.015625f, 0.5f, 0.984375f, 1}},
        {QuadIn, {0, 0.0625f, 0.25f, 0.5625f, 1}}, {QuadOut, {0, 0.4375f, 0.75f, 0.9375f, 1}}, {QuadInOut, {0, 0.125f, 0.5f, 0.875f, 1}},
        {QuartIn, {0, 0.00390625f, 0.0625f, 0.31640625f, 1}}, {QuartOut, {0, 0.68359375f, 0.9375f, 0.99609375f, 1}}, {QuartInOut, {0, 0.03125f, 0.5f, 0.96875f, 1}},
        {QuintIn, {0, 0.00097656f, 0.03125f, 0.2373047f, 1}}, {QuintOut, {0, 0.7626953f, 0.96875f, 0.9990234f, 1}}, {QuintInOut, {0, 0.015625f, 0.5f, 0.984375f, 1}},
        {SineIn, {0, 0.0761205f, 0.2928932f, 0.6173166f, 1}}, {SineOut, {0, 0.3826834f, 0.7071068f, 0.9238795f, 1}}, {SineInOut, {0, 0.1464466f, 0.5f, 0.8535534f, 1}},
        {StrongIn, {0, 0.00097656f, 0.03125f, 0.2373047f, 1}}, {StrongOut, {0, 0.7626953f, 0.96875f, 0.9990234f, 1}}, {StrongInOut, {0, 0.015625f, 0.5f, 0.984375f, 1}},
    };
    // A new ease type without a row in the table fails here.
    ASSERT_EQ(std::size(CURVES), NamesOf<KivTweenEaseType>().size());
    for (const auto& [type, values] : CURVES)
        for (int i = 0; i < 5; ++i) EXPECT_NEAR(KivTweenEasing::GetEasingFactor(type, float(i) / 4, 0, 1, 1), values[i], 1e-6) << ToText(type) << " at " << i << "/4";
    EXPECT_EQ(KivTweenEasing::GetEasingFactor(ElasticOut, 1, 0, 1, 1), 1);
    EXPECT_EQ(KivTweenEasing::GetEasingFactor(KivTweenEaseType(99), 0.5f, 0, 1, 1), 0);
    // Time 2 of 4 is one half, squared 0.25, times the change 3 is 0.75, on top of 10. With change
    // and duration swapped it would be about 11.78.
    EXPECT_FLOAT_EQ(KivTweenEasing::GetEasingFactor(QuadIn, 2, 10, 3, 4), 10.75f) << "change before duration";
    // Amplitude 2 and period 0.5 at time 0.5: the swing is 2 * 2^-5 = 1/16, and the phase is
    // period / 2 pi * asin(1 / 2).
    EXPECT_NEAR(CsElastic::EaseOut(0.5, 0, 1, 1, 2, 0.5), 1 + std::sin((0.5 - 0.5 / CsEase::TWO_PI * std::asin(0.5)) * 4 * CsEase::TWO_PI / 2) / 16, 1e-9);
}

struct Tweens : testing::Test {
    Tweens() {
        world.clock = [this] { return now; };
        world.Frame();
    }
    void Wait(double seconds) {
        // The 0.01 keeps rounding from adding a frame: Wait(0.5) at time 0 has its end at 0.49 and
        // so runs five frames.
        for (const double end = now + seconds - 0.01; now < end;) {
            now += 0.1;
            world.Frame();
        }
    }
    World world;
    double now = 0;
    SceneObject& box = world.MakeObject(world.Scene(), "Box");
    std::string heard;
    std::function<void()> Say(const char* word) { return [this, word] { heard += word; }; }
};

TEST_F(Tweens, RunOneAfterAnother) {
    Tween::KivMoveLocal(box, Vec3(10, 0, 5), 1, LinearNone, Say("moved "));
    Tween::KivMoveLocal(box, Vec2(10, 20), Say("risen "));
    Tween::KivRotate(box, Vec3(0, 0, 10), 0.5f, LinearNone, Say("turned "));
    // This is set after the turn was queued, yet the turn starts from it, as a motion reads its
    // start when it begins. From 350 to 10 it runs down through the angles between, not across
    // 360.
    box.rotation = Angles(350);
    Wait(0.5);
    EXPECT_NEAR(box.position.x, 5, 1.1);
    EXPECT_EQ(box.position.y, 0);
    Wait(0.7);
    EXPECT_EQ(heard, "moved ");
    EXPECT_EQ(box.position.x, 10);
    Wait(1.2);
    EXPECT_EQ(heard, "moved risen ");
    // The depth of 5 comes from the first move, as a Vec2 target leaves it alone.
    EXPECT_EQ(box.position, Vec3(10, 20, 5));
    EXPECT_GT(box.rotation.z, 20) << "it goes the long way";
    EXPECT_LT(box.rotation.z, 340);
    Wait(1);
    EXPECT_EQ(heard, "moved risen turned ");
    EXPECT_EQ(box.rotation.z, 10);
}

TEST_F(Tweens, CanBeStopped) {
    for (int i = 1; i <= 3; ++i) Tween::KivMove(box, Vec3(i * 10, 0, 0), 1, LinearNone, Say("done "));
    const auto manager = box.Get<KivTweenObjManager>();
    Wait(0.5);
    // With true the callback of the first move is made and the second begins; Stop(false) below
    // holds the box where it is and tells nobody.
    manager->StopCurrent(true);
    EXPECT_EQ(heard, "done ");
    EXPECT_TRUE(manager->IsRunning());
    manager->Stop(false);
    const float x = box.position.x;
    Wait(1);
    EXPECT_EQ(box.position.x, x);
    Tween::KivMove(box, Vec3(0), 1, LinearNone);               // lets the second begin anew
    Wait(0.9);
    EXPECT_NEAR(box.position.x, 20, 0.01);
    Tween::StopAll(box);
    Wait(3);
    EXPECT_NEAR(box.position.x, 20, 0.01);
    EXPECT_EQ(heard, "done ");
    // StopAll(true) makes the callback, and the callback queues a new move; what it queues must
    // outlive the stop.
    Tween::KivMove(box, Vec3(0), 1, LinearNone, std::function<void()>([&] { Tween::KivMove(box, Vec3(30, 0, 0), 1, LinearNone); }));
    manager->StopAll(true);
    Wait(1.1);
    EXPECT_NEAR(box.position.x, 30, 0.01) << "asked for by who heard of the end";
}

TEST_F(Tweens, WithoutTimeAreAtTheirTarget) {
    Tween::KivScale(box, Vec3(2), 0, ExpoIn, Say("done"));
    EXPECT_EQ(box.scale, Vec3(2));
    // The scale is set within the call, but the callback waits for the next frame.
    EXPECT_EQ(heard, "");
    Wait(0.1);
    EXPECT_EQ(heard, "done");
    Tween::KivShake(box, KivTweenAxis::Horizontal, 5, 0, LinearNone);
    EXPECT_EQ(box.position, Vec3(0));
}

TEST_F(Tweens, ScalingARectangleSetsItsSize) {
    SceneObject& panel = world.MakeObject(box, "Panel");
    box.size = {100, 100};
    panel.anchor = {{0, 0}, {1, 1}};
    panel.scale = Vec3(3);
    // A Vec2 sets the extent and leaves the scale at 3, though the anchors stretch the panel over
    // its parent of 100 by 100.
    Tween::KivScale(panel, Vec2(200, 50));
    Wait(1.2);
    EXPECT_NEAR(panel.Extent().x, 200, 0.01);
    EXPECT_NEAR(panel.Extent().y, 50, 0.01);
    EXPECT_EQ(panel.scale, Vec3(3));
}

TEST_F(Tweens, AShakeComesHome) {
    const auto home = Vec3(3, 4, 5);
    box.position = home;
    const auto manager = box.Add<KivTweenObjManager>();
    for (const auto& prepare : {&Tween::PrepareShakeMotion, &Tween::PrepareRectShakeMotion}) {
        manager->RunMotion(prepare(KivTweenAxis::Horizontal, 2, {}));
        // The largest distance over nine frames, since a single frame may find the box near home.
        // Afterwards it has to be home exactly.
        float furthest = 0;
        for (int i = 0; i < 9; ++i) {
            Wait(0.1);
            furthest = std::max(furthest, std::abs(box.position.x - home.x));
            EXPECT_EQ(box.position.y, home.y);
        }
        EXPECT_GT(furthest, 0.1f);
        EXPECT_LE(furthest, 2);
        Wait(0.2);
        EXPECT_EQ(box.position, home);
    }
}

TEST_F(Tweens, MoveAndTurnRectanglesInTheWorld) {
    SceneObject& panel = world.MakeObject(box, "Panel");
    box.position = {1, 2, 0};
    panel.position = {0, 0, 7};
    const auto manager = panel.Add<KivTweenObjManager>();
    // The parent stands at (1, 2), so the world's (4, 6) is the local (3, 4).
    manager->RunMotion(Tween::PrepareGlobalRectMoveMotion({4, 6}, {}));
    manager->RunMotion(Tween::PrepareRectRotateMotion({0, 0, 90}, {}));
    Wait(2.4);
    EXPECT_EQ(panel.position, Vec3(3, 4, 0)) << "on the canvas, whatever its depth was";
    EXPECT_EQ(panel.rotation.z, 90);
}
