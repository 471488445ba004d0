/*
 * Gives the physics tests a world whose clock they move by hand, and a component that turns
 * contact calls into a string. A test puts objects into the scene, gives them colliders and
 * bodies, lets Run take a number of frames and then compares the log or asks the physics world.
 * Run moves the clock by one step before each frame, so frames can be counted as physics steps.
 */
#pragma once
#include "engine/physics/Contact.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Shapes.h"
#include <gtest/gtest.h>
#include <numbers>

/// Writes down what its object is told: E, S, X for enter, stay and exit, in small letters for triggers.
class Witness : public Component {
public:
    std::string log;
    Ref<Collider> last;
    float speed = 0;
    Vec2 point{0};
    std::function<void(const Contact&)> onEnter;

    void OnContactEnter(const Contact& contact) override {
        // Comes first, so that a handler in onEnter finds the new letter already in the log.
        Note(contact, 'E');
        speed = contact.speed;
        point = contact.point;
        if (onEnter) onEnter(contact);
    }
    void OnContactStay(const Contact& contact) override { Note(contact, 'S'); }
    void OnContactExit(const Contact& contact) override { Note(contact, 'X'); }

private:
    void Note(const Contact& contact, char what) {
        log += contact.isTrigger ? char(std::tolower(what)) : what;
        // Overwritten by each call, exits included, so it names the partner of the latest one.
        last = contact.other;
    }
    BOOST_DESCRIBE_CLASS(Witness, (Component), (), (), ())
};

struct Spot { Vec2 at{0}; float turn = 0; Vec2 scale{1, 1}; };

/// A world of its own, whose frames take one physics step each.
class Playground : public testing::Test {
protected:
    static constexpr float STEP = float(World::STEP);

    Playground() {
        world.clock = [this] { return now; };
        // Taken before there are any objects, so that the first frame of Run is exactly one step
        // later than the one before.
        world.Frame();
    }
    void Run(int frames, const std::function<void()>& each = {}) {
        while (frames-- > 0) {
            // Runs before the clock moves on, so what it changes already counts in the coming
            // step.
            if (each) each();
            now += World::STEP;
            world.Frame();
        }
    }
    // The pose is relative to the parent; z goes back to 0 and the scale along z to 1.
    static void Move(SceneObject& object, const Spot& pose) {
        object.position = Vec3(pose.at, 0);
        object.rotation = pose.turn;
        object.scale = Vec3(pose.scale, 1);
    }
    SceneObject& Put(const Spot& pose = {}, SceneObject* parent = nullptr) {
        SceneObject& object = world.MakeObject(parent ? *parent : world.Scene(), "Thing");
        Move(object, pose);
        return object;
    }
    static Collider& Box(SceneObject& object, Vec2 size = {1, 1}, bool isTrigger = false) {
        auto box = object.Add<BoxCollider>();
        box->SetSize(size);
        box->isTrigger = isTrigger;
        return *box;
    }
    static Collider& Ball(SceneObject& object, float radius = 0.5f, bool isTrigger = false) {
        auto ball = object.Add<CircleCollider>();
        ball->SetRadius(radius);
        ball->isTrigger = isTrigger;
        return *ball;
    }
    static RigidBody& Body(SceneObject& object, BodyType type = BodyType::Dynamic) {
        auto body = object.Add<RigidBody>();
        body->type = type;
        return *body;
    }
    static Vec2 Place(const SceneObject& object) { return Vec2(object.WorldPosition()); }
    // There is room for eight colliders; the tests that use it expect none or one.
    static int Count(Vec2 point) { std::array<Ref<Collider>, 8> found; return The<PhysicsWorld>().AtPoint(point, found); }

    double now = 1;
    World world;
    // Declared after world, as members are made in this order and the physics world is asked for
    // only once there is a world.
    PhysicsWorld& physics = The<PhysicsWorld>();
};
