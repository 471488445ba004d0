/*
 * Checks the list of installed apps that is kept as a JSON file in a shared folder. Start points
 * the single manager at the test's folder and initializes it again, so each call stands for
 * another launch. Listed apps stay only while their data can be found, and the running app adds
 * itself.
 */
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBaseAppGroupManager.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>

using testing::ElementsAre;

struct AppGroup : testing::Test {
    AppGroup() {
        world.project.identifier = "com.kivo.world";
        Files::Write(folder / "cakes/save.json", "{}");
    }
    std::vector<std::string> Start(Platform platform) {
        The<Host>().platform = platform;
        KivBaseAppGroupManager& group = KivBaseAppGroupManager::Instance();
        group.sharedFolder = folder;
        group.Initialize();
        return group.GetInstalledAppsList();
    }

    const OwnFolder folder;
    World world;
};

TEST_F(AppGroup, KnowsWhoIsStillThere) {
    const auto list = folder / KivBaseAppGroupManager::JSONFileName;
    EXPECT_THAT(Start(Platform::Android), ElementsAre()) << "phones of this kind share nothing";
    EXPECT_FALSE(Files::Exists(list));
    // A file that can't be parsed counts as an empty list.
    Files::Write(list, "{ broken");
    EXPECT_THAT(Start(Platform::IPhone), ElementsAre("com.kivo.world"));
    // The name of 300 characters is longer than common file systems allow, so looking it up fails
    // with an error. That must drop the entry, not stop the start.
    Files::Write(list, R"({"appDatas": [{"bundleID": "com.kivo.cakes", "dataPath": ")" + (folder / "cakes").string() + R"("}, {"bundleID": "com.kivo.gone", "dataPath": "/nowhere"},
        {"bundleID": "com.kivo.odd", "dataPath": "/)" + std::string(300, 'x') + "\"}]}");
    EXPECT_THAT(Start(Platform::IPhone), ElementsAre("com.kivo.cakes", "com.kivo.world"));
    const auto written = Files::Read(list);
    EXPECT_THAT(Start(Platform::IPhone), ElementsAre("com.kivo.cakes", "com.kivo.world"));
    EXPECT_EQ(Files::Read(list), written);
}
