#pragma once
#include "Backend.h"
#include "engine/core/World.h"
#include <gtest/gtest.h>

/// A world on a clock of its own, and a server for it.
struct Internet : testing::Test {
    Internet() {
        world.clock = [this] { return now; };
        world.resources.memory["texts/KivBaseBackend.json"] = backend.Settings();
    }
    void Frame() {
        now += 1.0 / 30;
        world.Frame();
    }
    /// Fails if it does not hold within so many seconds of the game.
    void Until(const std::function<bool()>& holds, double within = 100) {
        for (const double end = now + within; !holds(); Frame()) ASSERT_LT(now, end) << "it never came";
    }

    Backend backend;
    World world;
    double now = 0;
};
