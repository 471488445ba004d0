// Reads all that the game is made of.
#include "engine/core/World.h"
#include "engine/data/Check.h"
#include <gtest/gtest.h>
#include <regex>

/// The files that a page teaches with: each begins with a line that names it.
static std::map<std::string, std::string> Examples(const std::string& page) {
    static const std::regex BLOCK("```json\n// (\\S+)\n([^`]*)```");
    std::map<std::string, std::string> files;
    for (std::sregex_iterator at(page.begin(), page.end(), BLOCK), end; at != end; ++at) files[(*at)[1]] = (*at)[2];
    return files;
}

TEST(Assets, HaveNoFault) {
    World world;
    world.resources.folders = {"build/content", "assets"};
    world.LoadProject();
    world.resources.memory = Examples(world.resources.Read("README.md").value());
    EXPECT_FALSE(world.resources.memory.empty());
    std::string faults;
    Log::SetSink([&](const Log::Line& line) { if (line.kind != Log::INFO) faults += Log::ToText(line) + "\n"; });
    for (const std::string& fault : CheckAssets()) faults += fault + "\n";
    Log::SetSink({});
    EXPECT_EQ(faults, "");
}
