// Who is told of which contact, and when.
#include "Playground.h"
#include "engine/data/Describe.h"

COMPONENT(Witness);

namespace { class Contacts : public Playground {}; }

// Runs through the 28 unordered pairs of the seven kinds, each with four ways to part, and
// compares what both sides write down.
TEST_F(Contacts, EveryPairMeetsStaysAndParts) {
    // The order matters: make tells bodies from loose colliders with kind >= Fixed and kinematic
    // ones with kind <= DrivenTrigger, and names is indexed by it.
    enum Kind { Loose, LooseTrigger, Fixed, Driven, DrivenTrigger, Falling, FallingTrigger };
    const char* names[] = {"loose", "loose trigger", "static", "kinematic", "kinematic trigger", "dynamic", "dynamic trigger"};
    const std::pair<const char*, std::function<void(SceneObject&, Collider&)>> PARTINGS[] = {
        {"moved away", [](SceneObject& whole, Collider&) { whole.position.x = 50; }},
        {"collider off", [](SceneObject&, Collider& collider) { collider.SetEnabled(false); }},
        {"object off", [](SceneObject& whole, Collider&) { whole.SetActive(false); }},
        {"destroyed", [](SceneObject& whole, Collider&) { whole.Destroy(); }}};
    for (int a = Loose; a <= FallingTrigger; ++a)
        for (int b = a; b <= FallingTrigger; ++b)
            for (const auto& [parting, part] : PARTINGS) {
                SCOPED_TRACE(std::string(names[a]) + " and " + names[b] + ", " + parting);
                const auto make = [&](int kind, Vec2 at) -> Collider& {
                    SceneObject* object = &Put({at});
                    if (kind >= Fixed) {
                        // Without gravity a dynamic body stays where it was put, so that only the
                        // chosen parting ends the contact.
                        Body(*object, kind == Fixed ? BodyType::Static : kind <= DrivenTrigger ? BodyType::Kinematic : BodyType::Dynamic).gravityScale = 0;
                        object = &Put({}, object);          // a part below the body
                    }
                    return Box(*object, {1, 1}, kind == LooseTrigger || kind == DrivenTrigger || kind == FallingTrigger);
                };
                // Boxes of height 1 whose centres are 0.995 apart overlap by 0.005: they touch
                // from the first step, with little to push apart.
                Collider &one = make(a, {0, 0}), &two = make(b, {0, 0.995f});
                // The object that is told: the one with the body if there is a body, not the child
                // that carries the collider.
                const auto whole = [&](Collider& collider) -> SceneObject& { return collider.Body() ? collider.Body()->Object() : collider.Object(); };
                SceneObject &first = whole(one), &second = whole(two);
                const auto hears = first.Add<Witness>(), too = second.Add<Witness>();
                Run(3);
                const bool isTrigger = one.isTrigger || two.isTrigger;
                // Three steps give one enter and two stays. One trigger in the pair is enough to
                // make it a trigger contact for both sides.
                EXPECT_EQ(isTrigger ? "ess" : "ESS", hears->log);
                EXPECT_EQ(hears->log, too->log);
                EXPECT_EQ(&two, hears->last.Get());
                EXPECT_EQ(&one, too->last.Get());
                part(second, two);
                Run(2);
                // Two frames go by but only one letter is added, so the exit is told once,
                // whichever way the pair parted.
                EXPECT_EQ(isTrigger ? "essx" : "ESSX", hears->log);
                // Empty after the parting that destroyed second. That object must not be touched
                // any more, while first has still heard its exit.
                if (too) {
                    EXPECT_EQ(hears->log, too->log);
                    second.Destroy();
                }
                first.Destroy();
                Run(1);
            }
}

// The ball changes something from within its own enter call; the logs of both sides after four
// frames show what was told from then on.
TEST_F(Contacts, HandlersMayChangeAnything) {
    // An empty ball or floor means that this object is expected to be gone at the end, not that it
    // heard nothing.
    struct Case { const char* name; std::function<void(const Contact&)> change; std::string ball, floor; };
    // A parent that is moved, turned and mirrored, so that keeping the world place has to undo all
    // three.
    const auto elsewhere = [&]() -> SceneObject& { return Put({{0, 90}, 57, {-2, 2}}); };
    // EX means the change ended the contact, ESSS that it went on through all four frames. EXess
    // has five letters for four frames: the solid contact ends, a trigger contact begins, and one
    // frame tells two things.
    for (const Case& c : std::vector<Case>{
        {"destroy oneself", [](const Contact& c) { c.own.Object().Destroy(); }, "", "EX"},
        {"destroy the other", [](const Contact& c) { c.other.Object().Destroy(); }, "EX", ""},
        {"switch oneself off", [](const Contact& c) { c.own.SetEnabled(false); }, "EX", "EX"},
        {"put the other to sleep", [](const Contact& c) { c.other.Object().SetActive(false); }, "EX", "EX"},
        {"new parent, far away", [&](const Contact& c) { c.own.Object().SetParent(elsewhere()); c.own.Object().position = Vec3(0); }, "EX", "EX"},
        {"new parent, same place", [&](const Contact& c) { c.own.Object().SetParent(elsewhere(), Keep::WorldPlace); }, "ESSS", "ESSS"},
        {"freeze", [](const Contact& c) { c.own.Body()->type = BodyType::Static; }, "ESSS", "ESSS"},
        {"become a trigger", [](const Contact& c) { c.own.isTrigger = true; c.own.Body()->velocity = {0, -1}; }, "EXess", "EXess"},
        {"drop the body", [](const Contact& c) { c.own.Body()->SetEnabled(false); }, "ESSS", "ESSS"}}) {
        SCOPED_TRACE(c.name);
        // With radius 0.5 the ball reaches down to 0.499 and the floor up to 0.5, so they touch in
        // the first step.
        SceneObject &floor = Put(), &ball = Put({{0, 0.999f}});
        Box(floor, {9, 1});
        Body(ball);
        Ball(ball);
        std::map<const SceneObject*, std::string> logs;
        const auto ballHears = ball.Add<Witness>(), floorHears = floor.Add<Witness>();
        // Note adds its letter before onEnter is called, so the log is exactly "E" on the first
        // enter. At the second enter of the trigger case it is "EXe", and the change is not made
        // again.
        ballHears->onEnter = [&](const Contact& contact) { if (ballHears->log == "E") c.change(contact); };
        Run(4);
        if (ballHears) {
            EXPECT_EQ(c.ball, ballHears->log);
            // The handler refers to locals of this round, so the ball goes before the round ends.
            ball.Destroy();
        } else {
            EXPECT_EQ(c.ball, "");
        }
        if (floorHears) {
            EXPECT_EQ(c.floor, floorHears->log);
            floor.Destroy();
        } else {
            EXPECT_EQ(c.floor, "");
        }
        Run(1);
    }
}

TEST_F(Contacts, EndWhileTimeStandsStillAndWithTheScene) {
    world.resources.memory["scenes/empty.json"] = "{}";
    // Hangs below the root and not below the scene, so it outlives the opening of another scene
    // and can hear how the contact ends.
    const auto survivor = world.MakeObject(world.Root(), "Survivor").Add<Witness>();
    Box(survivor->Object());
    SceneObject& thing = Put();
    Collider& collider = Box(thing);
    const auto hears = thing.Add<Witness>();
    Run(1);
    // No time passes from here on, but the next frame still has to tell that the contact is over.
    world.time.scale = 0;
    collider.SetEnabled(false);
    EXPECT_EQ("E", hears->log) << "never inside the call";
    Run(1);
    EXPECT_EQ("EX", hears->log);
    collider.SetEnabled(true);
    world.time.scale = 1;
    Run(1);
    EXPECT_EQ("EXE", hears->log);
    world.Open("empty");
    Run(1);
    EXPECT_FALSE(hears);
    // The last frame added S and then X: the contact is told once more as staying, and its end
    // reaches the survivor although the other side went with its scene.
    EXPECT_EQ("EXESX", survivor->log);
}

TEST_F(Contacts, LayersThatDoNotMeet) {
    for (const bool doMeet : {true, false}) {
        physics.SetLayersMeet({17}, {31}, doMeet);
        // The ball would rest at height 1, so it starts 0.1 above the floor and has to fall before
        // it can touch.
        SceneObject &floor = Put(), &ball = Put({{0, 1.1f}});
        floor.layer = {17};
        ball.layer = {31};
        Box(floor, {9, 1});
        Ball(ball);
        Body(ball);
        const auto hears = ball.Add<Witness>();
        Run(50);
        EXPECT_EQ(doMeet, ball.position.y > 0.9f);
        EXPECT_EQ(doMeet, !hears->log.empty());
        ball.layer = {0};                                   // may change at any time
        // In the second round the ball had fallen through. Back above the floor and on layer 0,
        // which was not set apart from 17, it has to land this time.
        ball.position.y = 3;
        Run(100);
        EXPECT_GT(ball.position.y, 0.9f);
        floor.Destroy();
        ball.Destroy();
    }
}

TEST(Layers, AreKeptApartByTheProject) {
    World world;
    // An object's layer is the place of a name in this list: Ball is 1 and Cloud is 2.
    world.project.layers = {"Default", "Ball", "Cloud"};
    world.project.apart = {{"Ball", "Cloud"}};
    SceneObject &ball = world.MakeObject(world.Scene(), "Ball"), &cloud = world.MakeObject(world.Scene(), "Cloud");
    // Both circles lie at the origin and overlap completely, so only the layers can keep them from
    // meeting.
    for (SceneObject* object : {&ball, &cloud}) object->Add<CircleCollider>()->isTrigger = true;
    const auto hears = ball.Add<Witness>();
    ball.layer = {1};
    cloud.layer = {2};
    // Steps the physics directly, without a frame of the world: contacts are told by the end of
    // the step itself.
    The<PhysicsWorld>().Step(float(World::STEP));
    EXPECT_EQ("", hears->log);
    cloud.layer = {0};
    The<PhysicsWorld>().Step(float(World::STEP));
    EXPECT_EQ("e", hears->log);
}

TEST_F(Contacts, AQuickBounceIsToldWithPlaceAndSpeed) {
    Box(Put(), {9, 1});
    SceneObject& ball = Put({{2, 3}});
    RigidBody& body = Body(ball);
    Ball(ball, 0.2f).bounce = 1;
    const auto hears = ball.Add<Witness>();
    // At 60 steps a second this is about one unit a step, more than the ball's width of 0.4. It
    // touches at height 0.7, in the third step, and has left again before a stay could be told.
    body.velocity = {0, -60};
    Run(10);
    EXPECT_GT(body.velocity.y, 50);
    EXPECT_EQ("EX", hears->log);
    EXPECT_NEAR(60, hears->speed, 1);
    EXPECT_NEAR(2, hears->point.x, 0.01f);
}
