// Bodies below moving parents, moved by hand, growing from nothing, changing their kind.
#include "Playground.h"

class Bodies : public Playground {};

TEST_F(Bodies, RideOnTheirParentAndKeepTheirVelocity) {
    // A mirrored and an unevenly scaled parent must not change the path, since velocity counts in
    // units of the world.
    for (const Vec2& scale : {Vec2(1, 1), Vec2(-2, 2), Vec2(0.5f, -3)}) {
        SceneObject &camera = Put({{0, 0}, 17, scale}), &ball = Put({{1, 2}}, &camera);
        RigidBody& body = Body(ball);
        Ball(ball, 0.2f);
        Vec2 expected = Place(ball), velocity(1, 4);
        body.velocity = velocity;
        Run(120, [&] {
            camera.position.x += 0.1f;
            // Velocity first, then place, as the simulation does it. The other order would be off
            // by 120 * 9.81 * STEP², about 0.33, far beyond the tolerance.
            velocity.y -= 9.81f * STEP;
            expected += Vec2(0.1f, 0) + velocity * STEP;
        });
        EXPECT_LT(distance(Place(ball), expected), 4e-3f);
        EXPECT_LT(distance(body.velocity, velocity), 1e-3f);
        camera.Destroy();
    }
}

TEST_F(Bodies, BelowABodyTheyMoveOnTheirOwn) {
    SceneObject &parent = Put({{1, 0}, 57}), &child = Put({{2, 0}}, &parent);
    const Vec2 start = Place(child);
    Body(child).velocity = {0, 3};                          // made first
    Body(parent).velocity = {4, 0};
    physics.gravity = Vec2(0);
    Run(60);
    EXPECT_LT(distance(Place(parent), Vec2(5, 0)), 1e-3f);
    // The child goes straight up by 3. Neither the parent's angle of 57 nor its way of 4 to the
    // right carries it along.
    EXPECT_LT(distance(Place(child), start + Vec2(0, 3)), 1e-3f);
}

TEST_F(Bodies, TurnTheWayTheyAreSeen) {                    // a growing rotation turns clockwise below a mirror
    for (const Spot& pose : {Spot{}, Spot{{3, 0}, 30, {-1, 1}}}) {
        SceneObject &parent = Put(pose), &wheel = Put({{1, 1}, 20}, &parent);
        RigidBody& body = Body(wheel);
        body.gravityScale = 0;
        body.spin = 1;
        const auto angle = [&] { const Vec2 x = wheel.ToWorld()[0]; return std::atan2(x.y, x.x); };
        const float before = angle();
        Run(60);
        // One radian a second for 60 steps, which are one second. The remainder is needed because
        // atan2 jumps from pi to -pi, which could put the difference a full turn off.
        EXPECT_NEAR(1, std::remainder(angle() - before, 2 * std::numbers::pi_v<float>), 1e-3f);
        parent.Destroy();
    }
}

TEST_F(Bodies, GrowFromNothing) {                           // Box2D aborts when it is given a tiny or thin polygon
    // The corner at (0, 0) makes a notch, so this outline is not convex.
    const Path arrow{{-1, -1}, {0, 0}, {1, -1}, {0, 2}};
    const std::function<void(SceneObject&)> shapes[] = {
        [](SceneObject& o) { Box(o); }, [](SceneObject& o) { Ball(o); }, [](SceneObject& o) { o.Add<CapsuleCollider>(); },
        [&](SceneObject& o) { o.Add<PolygonCollider>()->SetPaths({arrow}); }, [](SceneObject& o) { o.Add<LineCollider>()->SetPoints({{0, 0}, {1, 0}, {1, 1}}); }};
    for (const auto& add : shapes) {
        SceneObject& thing = Put({{3, 3}, 23, {0, 0}});
        const RigidBody& body = Body(thing);
        add(thing);
        Run(10);
        EXPECT_EQ(3, thing.position.y) << "waits while it is scaled to nothing";
        // Grows by a twentieth each time, about 345 sizes from almost nothing to 2. Each is tried
        // evenly, mirrored and thin, and without any width.
        for (float size = 1e-7f; size < 2; size *= 1.05f)
            for (const Vec2& scale : {Vec2(size, size), Vec2(-1, size), Vec2(size, 3), Vec2(0, size)}) {
                thing.scale = Vec3(scale, 1);
                Run(1);
            }
        EXPECT_LT(body.velocity.y, -0.5f);
        thing.Destroy();
    }
}

TEST_F(Bodies, EndureAnyNumber) {                           // Box2D aborts over corners that a damaged file has thrown far away
    world.resources.folders = {"build/content", "assets"};
    world.LoadProject();
    // 1e38 still fits into a float, whose limit is about 3.4e38, but its square does not, so
    // lengths and areas worked out from it overflow.
    world.resources.memory["scenes/odd.json"] = R"({ "template": "scenes/Balls.json",
        "set": { "Cone/PolygonCollider.paths": [[[-0.15, 0], [0, 0.3], [-1.9, 4.2], [-2.25, 4.2]], [[0.15, 0], [1e38, 0.3], [1.9, 4.2], [2.25, 4.2]]] } })";
    world.Open("odd");
    Run(20);
    EXPECT_TRUE(world.Named("Cone"));
}

TEST_F(Bodies, GrowSlowlyWithTheirShape) {
    Box(Put({{0, -0.5f}}), {9, 1});
    SceneObject& ball = Put({{0, 0.5f}});
    Body(ball);
    Ball(ball);
    // The scale goes from 1 to 1.3 in 600 steps. The ball has to be lifted by its own growth, to a
    // height of 0.65, without sinking into the floor.
    Run(600, [&] { ball.scale = Vec3(float(ball.scale.x) + 0.0005f); });
    EXPECT_NEAR(0.5f * ball.scale.x, ball.position.y, 0.02f);
}

TEST_F(Bodies, AreDraggedThenThrown) {
    SceneObject& ball = Put({{0, 9}});
    RigidBody& body = Body(ball);
    Ball(ball, 0.5f, true);
    Run(24);
    // 24 steps of free fall are 9.81 * 300 * STEP², about 0.82, which puts the ball near 8.18.
    EXPECT_LT(ball.position.y, 8.3f) << "falls although nothing of it is solid";
    // Gravity and the speed gained so far have to go first, or they would pull the ball away from
    // the finger between the steps.
    body.gravityScale = 0;
    body.velocity = Vec2(0);
    Vec2 finger(0);
    Run(30, [&] { ball.SetWorldPosition(Vec3(finger += Vec2(0.1f, 0.05f), 0)); });
    EXPECT_LT(distance(Place(ball), finger), 1e-5f);
    body.gravityScale = 1;
    body.velocity = {5, 5};
    Run(60);
    // The sum of 60 steps, each with the speed it has just gained, is 0.5 * (1 + STEP) and not the
    // 0.5 of the smooth formula. The difference of about 0.08 is well above the tolerance.
    EXPECT_LT(distance(Place(ball), finger + Vec2(5, 5 - 9.81f * 0.5f * (1 + STEP))), 2e-3f);
}

TEST_F(Bodies, ChangeTheirKind) {
    Box(Put(), {9, 1});
    SceneObject& ball = Put({{0, 1.01f}});
    RigidBody& body = Body(ball);
    Ball(ball);
    const auto hears = ball.Add<Witness>();
    Run(60);
    for (const BodyType type : {BodyType::Kinematic, BodyType::Dynamic, BodyType::Static, BodyType::Dynamic}) {
        body.type = type;
        // After all 20 steps the ball is 1.002^20, about 1.04 times its size, so it rests some
        // 0.02 higher, which the tolerance of 0.04 allows for.
        Run(5, [&] { ball.scale *= 1.002f; });              // builds its shape anew each time
        EXPECT_NEAR(1, ball.position.y, 0.04f);
    }
    EXPECT_EQ(std::string::npos, hears->log.find('X'));
    // Back to the first size, because the last check expects the centre at exactly 0.5 + 0.5 above
    // the floor's middle.
    ball.scale = Vec3(1);
    ball.position.y = 5;
    body.type = BodyType::Kinematic;
    Run(20);
    // Compared exactly: a kinematic body must not feel gravity even a little.
    EXPECT_EQ(5, ball.position.y);
    body.type = BodyType::Dynamic;
    Run(120);
    EXPECT_NEAR(1, ball.position.y, 0.02f);
}

TEST_F(Bodies, WakeWhenTheirFloorGoes) {
    // Four ways to take the floor away without touching the ball. Box2D puts resting bodies to
    // sleep, and a sleeping ball would stay in the air if nobody woke it.
    const std::function<void(Collider&)> ways[] = {
        [](Collider& floor) { floor.Object().position.y = -3; }, [](Collider& floor) { floor.SetEnabled(false); },
        [](Collider& floor) { floor.Object().scale = Vec3(0); }, [](Collider& floor) { floor.isTrigger = true; }};
    for (const auto& way : ways) {
        Collider& floor = Box(Put(), {9, 1});
        SceneObject& ball = Put({{0, 1}});
        Body(ball);
        Ball(ball);
        // Two seconds, long enough for the ball to come to rest and fall asleep.
        Run(120);
        EXPECT_GT(ball.position.y, 0.9f);
        way(floor);
        Run(24);
        EXPECT_LT(ball.position.y, 0.5f);
        floor.Object().Destroy();
        ball.Destroy();
    }
}

TEST_F(Bodies, AreHitByWhatIsSwept) {
    SceneObject &bat = Put(), &ball = Put({{0.8f, 0}});
    RigidBody &arm = Body(bat, BodyType::Kinematic), &body = Body(ball);
    Box(bat);
    Ball(ball, 0.2f);
    body.gravityScale = 0;
    // Twelve steps of 5 * STEP are a way of 1 at a speed of 5. The bat's edge starts 0.1 away from
    // the ball, so it hits on the way and passes its speed on.
    Run(12, [&] { arm.SweepTo(Vec2(Place(bat)) + Vec2(5 * STEP, 0), 0); });
    EXPECT_NEAR(1, bat.position.x, 1e-3f);
    EXPECT_NEAR(5, body.velocity.x, 0.1f);
    Run(10);
    EXPECT_NEAR(1, bat.position.x, 1e-3f) << "it stays where it was sent";
}

TEST_F(Bodies, ArePushedByTheirWeight) {
    physics.gravity = Vec2(0);
    SceneObject& thing = Put();
    RigidBody& body = Body(thing);
    Box(thing, {2, 1}).density = 3;
    // Mass is density times area, 3 * 2 * 1.
    EXPECT_NEAR(6, body.Mass(), 1e-3f);
    body.Kick({12, 0});
    // A kick works at once, without a step in between: 12 / 6 = 2.
    EXPECT_NEAR(2, body.velocity.x, 1e-3f);
    // A mass set by hand takes the place of the one from the density. A force of 4 on 2 for one
    // second then gives a speed of 2, where the old mass would give 0.67.
    body.mass = 2;
    Run(60, [&] { body.Push({0, 4}); });
    EXPECT_NEAR(2, body.velocity.y, 1e-3f);
    thing.SetActive(false);
    thing.SetActive(true);
    EXPECT_EQ(Vec2(0), body.velocity) << "sleep ends all motion";
}
