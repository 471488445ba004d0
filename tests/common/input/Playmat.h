/*
 * Gives the input tests a world that moves on only through Frame, and fingers that touch it. Down,
 * Move and Up turn a place into pixels, tell Fingers and run one frame, so their effect is there
 * when they return; a direct call to Fingers waits for the next Frame. Listeners derived from
 * Diary collect short notes, and Take hands these over and leaves the diary empty for the next
 * step.
 */
#pragma once
#include "common/input/KivDrag.h"
#include "common/input/KivInput.h"
#include "common/input/KivRaycaster.h"
#include "engine/canvas/Fingers.h"
#include "engine/draw/Stage.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Shapes.h"
#include <gtest/gtest.h>

/// Writes down what it hears, and does in it what the case asks.
struct Diary : Tracked {
    std::string text;
    std::map<std::string, std::function<void()>> on;
    void Note(const std::string& what) {
        text += (text.empty() ? "" : " ") + what;
        // Swapped for an empty function before it runs, so it happens once, even if it throws or
        // causes the same note again.
        if (const auto found = on.find(what); found != on.end()) std::exchange(found->second, [] {})();
    }
    std::string Take() { return std::exchange(text, {}); }
};

/// A camera that sees 100 pixels a unit, and fingers that touch places of its world.
class Playmat : public testing::Test {
protected:
    Playmat() {
        world.clock = [this] { return now; };
        Frame();
    }
    void Frame(int count = 1) {
        while (count-- > 0) {
            now += World::STEP;
            world.Frame();
        }
    }
    static Vec2 Pixel(Vec2 place) { return The<Stage>().size / 2.0f + place * 100.0f; }
    void Down(Vec2 place, int finger = 0) { The<Fingers>().Down(finger, Pixel(place)); Frame(); }
    void Move(Vec2 place, int finger = 0) { The<Fingers>().Move(finger, Pixel(place)); Frame(); }
    void Up(Vec2 place, int finger = 0) { The<Fingers>().Up(finger, Pixel(place)); Frame(); }
    KivRaycastCamera& AddCamera(KivRaycastMode mode, float depth = 0) {
        SceneObject& object = world.MakeObject(world.Scene(), "Camera");
        object.position.z = -10;
        const auto lens = object.Add<Camera>();
        lens->size = 3.6f;
        lens->depth = depth;
        const auto eye = object.Add<KivRaycastCamera>();
        eye->raycastMode = mode;
        return *eye;
    }
    SceneObject& Put(const char* name, Vec2 place = Vec2(0)) {
        SceneObject& object = world.MakeObject(world.Scene(), name);
        object.position = Vec3(place, 0);
        return object;
    }

    // Declared before world, so that it outlives the world whose clock reads it.
    double now = 1;
    World world;
};
