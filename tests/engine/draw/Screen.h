#pragma once
#include "engine/core/World.h"
#include "engine/draw/Stage.h"
#include <fstream>
#include <gtest/gtest.h>

/// A small world that draws without a window. One unit is one pixel, and the lower left corner is the world's middle. The drawing
/// "square" is white and one unit wide.
class Screen {
public:
    explicit Screen(Vec2 size = {64, 64}) {
        world.resources.folders = {"build/content", "assets"};
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        world.LoadProject();
        world.resources.memory["art/square.svg"] = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 100 100'><path d='M0 0h100v100H0z' fill='#fff'/></svg>";
        The<Stage>().size = size;
        The<Stage>().OpenHiddenStudio();
    }
    /// Objects as a scene file lists them, before a white camera.
    void Show(const std::string& objects) {
        const Vec2 middle = The<Stage>().size / 2.0f;
        const auto number = [](float value) { return std::to_string(value); };
        world.resources.memory["scenes/Test.json"] = R"({ "name": "Test", "children": [ { "name": "Camera", "position": [)" + number(middle.x) + ", " + number(middle.y) +
            R"(, -100], "Camera": { "size": )" + number(middle.y) + R"( } }, )" + objects + "] }";
        world.Open("Test");
        world.Frame();
        world.Frame();
    }
    SceneObject& operator[](std::string_view path) { return *world.Scene().Find(path); }
    /// "#F8312F" for what stands there in the last picture.
    std::string At(int x, int y) const {
        const draw::Image picture = The<Stage>().Picture();
        char text[8];
        std::snprintf(text, sizeof text, "#%02X%02X%02X", picture.At(x, y)[0], picture.At(x, y)[1], picture.At(x, y)[2]);
        return text;
    }

    World world;
};
