#pragma once
#include "engine/core/World.h"
#include "engine/draw/Stage.h"
#include <gtest/gtest.h>

/// A small world that draws without a window. One unit is one pixel, and the lower left corner is the world's middle. The drawing
/// "square" is white and one unit wide.
class Screen {
public:
    enum Kind { PAINTED, BLIND };

    explicit Screen(Kind kind = PAINTED) {
        world.resources.folders = {"build/content", "assets"};
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        world.LoadProject();
        world.resources.memory["art/square.svg"] = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 100 100'><path d='M0 0h100v100H0z' fill='#fff'/></svg>";
        The<Stage>().size = {SIZE, SIZE};
        if (kind == PAINTED) The<Stage>().OpenHiddenStudio();
        Log::SetSink([this](const Log::Line& line) { said.push_back(Log::ToText(line)); });
    }
    ~Screen() { Log::SetSink(nullptr); }

    /// Objects as a scene file lists them, before a white camera.
    void Show(const std::string& objects) {
        world.resources.memory["scenes/Test.json"] =
            R"({ "name": "Test", "children": [ { "name": "Camera", "position": [32, 32, -100], "Camera": { "size": 32 } }, )" + objects + "] }";
        world.Open("Test");
        world.Frame();
        world.Frame();
    }
    SceneObject& operator[](std::string_view path) { return *world.Scene().Find(path); }
    /// "#F8312F" for what stands there in the last picture.
    static std::string At(int x, int y) { return ColorOf(The<Stage>().Picture(), x, y); }
    static std::string ColorOf(const draw::Image& picture, int x, int y) {
        char text[8];
        std::snprintf(text, sizeof text, "#%02X%02X%02X", picture.At(x, y)[0], picture.At(x, y)[1], picture.At(x, y)[2]);
        return text;
    }

    static constexpr float SIZE = 64;
    std::vector<std::string> said;
    World world;
};
