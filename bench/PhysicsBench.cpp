/*
 * Times the physics world at its two tasks: answering rays while colliders move, and stepping
 * bodies and triggers. BodyRoom hangs its colliders below one camera object, and the benchmarks
 * move all of them, one of them or just the camera before they ask or step. They call Raycast and
 * Step directly and run no frames of the world.
 */
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Shapes.h"
#include <benchmark/benchmark.h>
#include <random>

/// 500 colliders of all shapes below a camera, so near that a query finds two.
struct BodyRoom {
    World world;
    PhysicsWorld& physics = The<PhysicsWorld>();
    SceneObject& camera = world.MakeObject(world.Scene(), "Camera");
    std::vector<Ref<SceneObject>> things;
    // One seeded sequence serves both the places of the things and the rays of Ask, so an added
    // draw shifts all that follow.
    std::mt19937 random{1};
    std::uniform_real_distribution<float> place{-20, 20};
    float time = 0;

    // The first so many things get a body and a solid collider, the rest are triggers: with 10,
    // things 0 to 9 are solid; with 0, none is.
    explicit BodyRoom(int bodies = 0) {
        // Without gravity the bodies do not fall away from the others while the timing goes on.
        physics.gravity = Vec2(0);
        for (int i = 0; i < 500; ++i) {
            SceneObject& thing = world.MakeObject(camera, "Thing");
            thing.position = {place(random), place(random), 0};
            things.push_back(thing);
            if (i < bodies) thing.Add<RigidBody>();
            const std::type_info* shapes[] = {&typeid(BoxCollider), &typeid(CircleCollider), &typeid(CapsuleCollider), &typeid(PolygonCollider)};
            thing.Add(*shapes[i % 4]);
            // The corner at (0, -0.2) lies above the line between its neighbours at -0.5, so this
            // shape is concave.
            if (const auto polygon = thing.Get<PolygonCollider>()) polygon->SetPaths({{{-0.5f, -0.5f}, {0, -0.2f}, {0.5f, -0.5f}, {0, 0.7f}}});
            thing.Get<Collider>()->isTrigger = i >= bodies;
        }
    }
    void MoveAll() {
        time += 0.02f;
        // All take the same small step along a circle of radius 2.5 (0.05 / 0.02) and are back
        // after about 314 calls, so the crowd never drifts away.
        for (const auto& thing : things) thing->position += Vec3(std::cos(time), std::sin(time), 0) * 0.05f;
    }
    void Ask(int times) {
        std::array<RayHit, 16> hits;
        // Even turns pass no direction, odd ones a slanted ray. Ask(1) has only turn 0, so it
        // never sends the slanted one.
        for (int i = 0; i < times; ++i) physics.Raycast({place(random), place(random)}, i % 2 ? Vec2(1, 0.3f) : Vec2(0), 10, hits);
    }
};

static void Move500CollidersAsk200Times(benchmark::State& state) {
    BodyRoom room;
    for (auto _ : state) {
        room.MoveAll();
        // Made after the move and kept to the end of the pass, so nothing moves while it stands
        // and it spans all 200 questions.
        const PhysicsWorld::Still still;
        room.Ask(200);
    }
}
BENCHMARK(Move500CollidersAsk200Times)->Unit(benchmark::kMicrosecond);

static void MoveOneOf500AskOnce200Times(benchmark::State& state) {
    BodyRoom room;
    for (auto _ : state)
        for (int i = 0; i < 200; ++i) {
            // Each question follows a change to another collider, so no two can share the same
            // state of the room.
            room.things[std::size_t(i)]->rotation.z += 1;
            room.Ask(1);
        }
}
BENCHMARK(MoveOneOf500AskOnce200Times)->Unit(benchmark::kMicrosecond);

static void StepOf500MovedTriggers(benchmark::State& state) {
    BodyRoom room;
    for (auto _ : state) {
        room.MoveAll();
        room.physics.Step(float(World::STEP));
    }
}
BENCHMARK(StepOf500MovedTriggers)->Unit(benchmark::kMicrosecond);

/// A large scene: 5,000 things that stay where they are, and ten that roll about.
static void StepOf10BodiesAmong5000RestingColliders(benchmark::State& state) {
    BodyRoom room(10);
    for (int i = 0; i < 5000; ++i) {
        SceneObject& thing = room.world.MakeObject(room.camera, "Thing");
        // Five times the spread, up to 100 each way, while the ten bodies start within 20 of the
        // middle.
        thing.position = {5 * room.place(room.random), 5 * room.place(room.random), 0};
        thing.Add<BoxCollider>()->isTrigger = i % 2;
    }
    for (auto _ : state) {
        // Set anew before each step, so that collisions cannot bring the bodies to rest; each has
        // a speed of 1 in its own direction.
        for (int i = 0; i < 10; ++i) room.things[std::size_t(i)]->Get<RigidBody>()->velocity = {std::cos(float(i)), std::sin(float(i))};
        room.physics.Step(float(World::STEP));
    }
}
BENCHMARK(StepOf10BodiesAmong5000RestingColliders)->Unit(benchmark::kMicrosecond);

static void StepOf100BodiesAnd400TriggersOnAMovingCamera(benchmark::State& state) {
    BodyRoom room(100);
    for (auto _ : state) {
        // The things keep their places relative to the camera, yet all 500 move in the world.
        room.camera.position.x += 0.06f;
        room.physics.Step(float(World::STEP));
    }
}
BENCHMARK(StepOf100BodiesAnd400TriggersOnAMovingCamera)->Unit(benchmark::kMicrosecond);
