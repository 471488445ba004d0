// Reads all that the game is made of.
#include "engine/core/World.h"
#include "engine/data/Check.h"
#include <gtest/gtest.h>

TEST(Assets, HaveNoFault) {
    World world;
    world.resources.folders = {"build/content", "assets"};
    world.LoadProject();
    std::string faults;
    Log::SetSink([&](const Log::Line& line) { if (line.kind != Log::INFO) faults += Log::ToText(line) + "\n"; });
    for (const std::string& fault : CheckAssets()) faults += fault + "\n";
    Log::SetSink({});
    EXPECT_EQ(faults, "");
}
