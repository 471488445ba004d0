#pragma once
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include <gtest/gtest.h>

/// A child that knows nothing yet, in one of four windows. It goes by what it sees: the screen is touched, and nothing else.
class ByEye : public testing::TestWithParam<std::size_t> {
protected:
    static constexpr std::array WINDOWS{Vec2(1280, 720), Vec2(1024, 768), Vec2(2340, 1080), Vec2(720, 1280)};

    static Start Fresh() {
        Start start;
        start.headless = true;
        start.fps = 30;
        start.size = WINDOWS[GetParam()];
        return start;
    }
    void TapWhenItCanBeSeen(const std::string& thing) {
        player.Until([&] { return IsInReach(player.Find(thing)); }, 40);
        player.Wait(1);
        player.Tap(thing);
    }
    /// Nothing lies over its middle.
    static bool IsInReach(Ref<SceneObject> thing) {
        const auto place = thing && thing->IsActive() ? The<Stage>().ToPixels(*thing, Vec3(0)) : std::nullopt;
        const auto touched = place ? The<Stage>().At(*place) : nullptr;
        return touched && (touched == thing || touched->IsBelow(*thing));
    }

    const Vec2 window = WINDOWS[GetParam()];
    Player player{Fresh()};

public:
    static std::string NameOf(const testing::TestParamInfo<std::size_t>& one) {
        return std::to_string(int(WINDOWS[one.param].x)) + "x" + std::to_string(int(WINDOWS[one.param].y));
    }
};

#define IN_EVERY_WINDOW(Suite) INSTANTIATE_TEST_SUITE_P(Windows, Suite, testing::Range(std::size_t(0), std::size_t(4)), ByEye::NameOf)
