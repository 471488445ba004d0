#include "common/tools/FPSReadOut.h"
#include "common/tools/KivKivoDebugConsole.h"
#include "engine/text/Text.h"
#include <gmock/gmock.h>

using namespace KivCommon;

class Utilities : public testing::Test {
protected:
    Utilities() {
        world.clock = [this] { return now; };
        world.Frame();
    }
    void Frames(int count, double step = World::STEP) {
        while (count--) {
            now += step;
            world.Frame();
        }
    }
    World world;
    double now = 1;
};

TEST_F(Utilities, OneReadOutTellsThePace) {
    SceneObject &one = world.MakeObject(world.Scene(), "One"), &two = world.MakeObject(world.Scene(), "Two");
    for (SceneObject* object : {&one, &two}) {
        object->Add<Text>();
        object->Add<FPSReadOut>();
    }
    Frames(40, 1 / 50.0);
    EXPECT_EQ(world.All<FPSReadOut>().size(), 1u);
    EXPECT_EQ(world.First<FPSReadOut>()->Get<Text>()->source, "50.00");

    world.time.scale = 0;
    Frames(30);
    world.time.scale = 1;
    Frames(30, 1 / 50.0);
    EXPECT_EQ(world.First<FPSReadOut>()->Get<Text>()->source, "50.00") << "standing time does not count";
}

TEST_F(Utilities, TheDebugConsoleKeepsWhatItsMasksAdmit) {
    Log::SetSink([](const Log::Line&) {});
    KivKivoDebug::EnableDebugging();
    KivKivoDebug::EnableDebugging();
    Frames(1);
    EXPECT_EQ(world.All<KivKivoDebugConsole>().size(), 1u);
    KivKivoDebugConsole& console = *KivKivoDebugConsole::Instance();
    const auto counts = [&] {
        Frames(1);
        const auto all = KivKivoDebugConsole::Count(console.Shown());
        return std::array{all.messages, all.warnings, all.errors};
    };
    console.HideDebug();
    Log::Info("one");
    Log::Warning("two");
    EXPECT_THAT(counts(), testing::ElementsAre(1, 0, 0));
    EXPECT_FALSE(console.IsVisible());
    Log::Error("three", "here");
    Log::Error("three", "here");
    EXPECT_THAT(counts(), testing::ElementsAre(1, 0, 2));
    EXPECT_TRUE(console.IsVisible());
    console.collapse = true;
    EXPECT_THAT(counts(), testing::ElementsAre(1, 0, 1));
    console.collapse = false;
    for (std::size_t i = 0; i < KivKivoDebugConsole::maxEntries - 1; ++i) Log::Info(std::to_string(i));
    EXPECT_THAT(counts(), testing::ElementsAre(999, 0, 1));
    KivKivoDebug::DisableDebugging();
    EXPECT_FALSE(KivKivoDebug::IsDebugEnabled());
    Log::SetSink({});
}
