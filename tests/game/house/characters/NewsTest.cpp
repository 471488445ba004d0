// Parents hear in the house of a newer app; the way to the store leads past their gate.
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/driver/Player.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/shell/startup/UpdateAppTipsManager.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::StartUp::UpdateAppTipsManager;

// Drives the pop-ups for a newer app and for a new feature in a headless player, from the event
// that brings them to the taps that close them. Tell puts news into the static state of
// UpdateAppTipsManager, IsOffered sends the message that may show it, and PassGate types the
// parents' code. Addresses the game wants to open land in a list, not in a browser. An offer
// counts as made once it was shown, so a test that wants another in the same house clears that
// flag first.
static Start SceneOf(const char* scene) {
    Start start;
    start.scene = scene;
    start.headless = true;
    return start;
}

/// What a backend says for the game's own pop-up.
static void Tell(const KivUpdaterData::AlertData& news) {
    // Both accessors hand out references, so assigning to the call changes what the manager itself
    // holds.
    UpdateAppTipsManager::CanShowUpdateAppTips() = true;
    UpdateAppTipsManager::GameCustomisableData() = news;
}
static const KivUpdaterData::AlertData NEWS{"New", "There is more to play", "Get it", "Later", true, false, "https://store.example/kivo"};

// Every test gets a new house and an empty list of opened addresses.
class News : public testing::Test {
protected:
    // The body runs after all members are made, so the handler finds opened ready although it is
    // declared after player.
    News() : player(SceneOf("House")) { The<Device>().browser = [this](const std::string& address) { opened.push_back(address); }; }
    /// The child, or its parents, come into the house.
    bool IsOffered() {
        MessageCenter::Instance().TriggerEvent(MessageID::House_UI_Initialized);
        player.Wait(0.5);
        // Find gives something false when the path leads to nothing, so a pop-up that has been
        // closed counts as not offered.
        return bool(player.Find("PopUps/UpdateApp"));
    }
    // The first wait lets the panel appear before the digits are tapped; the last one gives the
    // gate time to take the code and to go on to what lies behind it.
    void PassGate() {
        player.Wait(0.5);
        for (const char* digit : {"1", "9", "8", "5"}) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(digit));
        player.Wait(1.5);
    }
    Player player;
    std::vector<std::string> opened;
};

TEST_F(News, LeadToTheStoreOnlyWithAnAdult) {
    const auto kivo = House::ActorBridge::GetActor(1);
    EXPECT_FALSE(IsOffered());
    Tell(NEWS);
    The<Network>().isThere = [] { return false; };
    EXPECT_FALSE(IsOffered()) << "no store can be reached";
    // A visit without network does not use up the offer: the same news is shown on the next
    // message, with no flag cleared between.
    The<Network>().isThere = [] { return true; };
    ASSERT_TRUE(IsOffered());
    // The hero is out of action while the pop-up is there and comes back when it closes.
    EXPECT_TRUE(kivo->IsDisabled());
    player.Tap("PopUps/UpdateApp/Box/Buttons/Left");
    player.Wait(0.5);
    EXPECT_FALSE(player.Find("PopUps/UpdateApp"));
    EXPECT_FALSE(kivo->IsDisabled());
    EXPECT_FALSE(IsOffered()) << "once is enough";
    Tell(NEWS);
    UpdateAppTipsManager::ShowUpdateAppTips() = false;                  // another day
    ASSERT_TRUE(IsOffered());
    player.Tap("PopUps/UpdateApp/Box/Buttons/Right");
    // This has to be checked before the gate is passed; afterwards the list could not tell whose
    // tap had opened the store.
    EXPECT_TRUE(opened.empty()) << "a child's tap opens nothing";
    PassGate();
    EXPECT_THAT(opened, testing::ElementsAre("https://store.example/kivo"));
    EXPECT_FALSE(IsOffered());
}

// Passing the gate is not enough: the address has to be one of a store as well. The list grows
// over all rounds, so one check at the end covers them.
TEST_F(News, OpenNothingButStores) {
    for (const char* address : {"file:///etc/passwd", "intent://pay", ""}) {
        // Without this only the first address would be offered, and the ASSERT would stop the
        // second round.
        UpdateAppTipsManager::ShowUpdateAppTips() = false;
        Tell({"New", "There is more to play", "Get it", "", false, false, address});
        ASSERT_TRUE(IsOffered());
        player.Tap("PopUps/UpdateApp/Box/Buttons/Right");
        PassGate();
    }
    EXPECT_TRUE(opened.empty());
}

// No message is sent here: the menu brings the pop-up by itself, so the test waits for it with
// Until.
TEST(MenuNews, ComeWithTheMenu) {
    Player player(SceneOf("Menu"));
    Tell(NEWS);
    player.Until("PopUps/UpdateApp");
    player.Wait(1);
    player.Tap("PopUps/UpdateApp/Box/Buttons/Left");
    player.Wait(0.5);
    EXPECT_FALSE(player.Find("PopUps/UpdateApp"));
}

TEST(NewFeature, IsPresentedOnce) {
    const OwnFolder folder;
    Files::Write(folder / "scenes/New.json", R"({ "children": [ { "name": "Eye", "tag": "MainCamera", "Camera": {} }, { "name": "Hand", "PointerEvents": {} },
        { "name": "PopUps", "template": "ui/PopUps", "MainUiController": { "featurePopUp": "@ui/NewFeature", "isFirstFeaturePopUp": true } } ] })");
    // The scene file is written and its folder named in assets before the Player is made, because
    // the Player starts with that scene.
    Start start = SceneOf("New");
    start.assets = {folder};
    Player player(start);
    MessageCenter::Instance().TriggerEvent(MessageID::House_UI_Initialized);
    player.Until("PopUps/NewFeature");
    player.Wait(0.5);
    player.Shoot("new-feature");
    player.Tap("NewFeature/Box/Message");
    player.Wait(0.5);
    EXPECT_FALSE(player.Find("PopUps/NewFeature")) << "any tap will do";
    // The same message that brought the pop-up is sent again to the same controller, which must
    // now keep quiet.
    MessageCenter::Instance().TriggerEvent(MessageID::House_UI_Initialized);
    player.Wait(0.5);
    EXPECT_FALSE(player.Find("PopUps/NewFeature"));
}
