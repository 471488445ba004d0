// What the house does by itself: periodic events, light, reminders.
#include "engine/device/Settings.h"
#include "engine/draw/Sprite.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/light/AmbientLight.h"
#include "game/house/characters/routine/PeriodicEventController.h"
#include "game/house/characters/things/Reminders.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "tests/game/playables/Bench.h"

using namespace KivoWorld;
using namespace KivoWorld::Core::Messaging;
using House::Dialogue::GlobalVariables;

/// Says no.
class Never : public House::Dialogue::Condition {
    // The fourth category below names this as its condition by ".", the object that carries both
    // components.
    bool Value() const override { return false; }
    BOOST_DESCRIBE_CLASS(Never, (Condition), (), (), ())
};
COMPONENT(Never);

// Adds the game's own assets and a listener that counts to the bench.
class Routines : public Bench {
protected:
    Routines() { world.resources.folders = {"assets"}; }
    // Counts from the moment it is made, and only what goes to the given receiver.
    struct Ear : Tracked {
        int heard = 0;
        void Hear(Ref<Tracked>) { ++heard; }
        void Bark(int) { ++heard; }
        explicit Ear(MessageID message, MessageReceiverID id = MessageReceiverID::DES_MESSAGE) { MessageCenter::Instance().AddEventListener(message, this, &Ear::Hear, id); }
    };
};

// Each category forwards a message to an ear of its own. The third has no weight and the fourth is
// refused by its condition despite its 90, so the draws are shared 9 to 1 by the first two, about
// 270 to 30.
TEST_F(Routines, DrawEventsByWeightAndCondition) {
    world.resources.memory["data/event_database.json"] = R"({ "type": "PeriodicEventDatabase", "Database": [
        { "Entries": [ { "EventType": "Forward", "MessageID": "DES_LookAtMe" } ] }, { "Entries": [ { "EventType": "Forward", "MessageID": "DES_CloseCloset" } ] },
        { "Entries": [ { "EventType": "Forward", "MessageID": "DES_ClosetIsClosed" } ] }, { "Entries": [ { "EventType": "Forward", "MessageID": "DES_ClosetIsOpened" } ] } ] })";
    Ear often(MessageID::DES_LookAtMe), seldom(MessageID::DES_CloseCloset), never(MessageID::DES_ClosetIsClosed), refused(MessageID::DES_ClosetIsOpened);
    auto& events = *Make(R"({ "active": false, "Never": {}, "PeriodicEventController": { "WeightedCategories": [
        { "CategoryId": 0, "Weight": 9 }, { "CategoryId": 1, "Weight": 1 }, { "CategoryId": 2 }, { "CategoryId": 3, "Weight": 90, "Condition": "." } ] } })").Get<House::PeriodicEventController>();
    for (int i = 0; i < 300; ++i) events.TriggerIdle();
    // If a refused category were drawn first and dropped afterwards, that draw would be lost and
    // the sum would stay below 300.
    EXPECT_EQ(often.heard + seldom.heard, 300);
    // With a sum of 300 this means fewer than 60 for the seldom one, twice what is expected, so
    // chance hardly ever breaks it.
    EXPECT_GT(often.heard, 4 * seldom.heard);
    EXPECT_GT(seldom.heard, 5);
}

TEST_F(Routines, GrowDarkWithEachLamp) {
    auto& floor = Make(R"({ "AmbientLightController": { "svgRenderer": ".", "night": ["Night"], "maxAlpha": 0.5 }, "Sprite": {}, "children": [
        { "name": "Night", "Sprite": {} }, { "name": "Lamp", "AmbientLightBroadcaster": {} }, { "name": "Curtain", "AmbientLightBroadcaster": { "affectAmbientEntry": { "ObjectType": "Curtain", "AmbientRatio": 0.4 } } },
        { "name": "Upstairs", "AmbientLightBroadcaster": { "affectAmbientEntry": { "AmbientId": "SecondLevel" } } } ] })");
    const auto light = [&](const char* name) { return floor.Find(name)->Get<House::AmbientLightBroadcaster>(); };
    const auto level = [] { return GlobalVariables::Get<float>(GlobalKeys::LightLevel(0)); };
    light("Upstairs")->Darken();
    // Get yields an empty value as long as nobody has set the level, so this says that floor 0 was
    // not touched at all.
    EXPECT_FALSE(level()) << "it belongs to another floor";
    light("Lamp")->Darken();
    Seconds(1);
    // The plain lamp takes a share of 0.2, and the second before this check lets the fade finish.
    EXPECT_NEAR(floor.Get<Sprite>()->color.a, 0.2, 0.001);
    EXPECT_EQ(floor.Find("Night")->Get<Sprite>()->color.a, 0) << "outside it is still day";
    // The level is what is left of the light, measured against maxAlpha: 1 - 0.2 / 0.5 = 0.6.
    EXPECT_NEAR(*level(), 0.6, 0.001);
    // Unlike Darken this works at once, so the checks follow without a wait.
    light("Curtain")->InitializeLight(false);
    // Lamp and curtain make 0.2 + 0.4 = 0.6, which is shown as 0.5.
    EXPECT_NEAR(floor.Get<Sprite>()->color.a, 0.5, 0.001) << "never darker than this";
    EXPECT_EQ(floor.Find("Night")->Get<Sprite>()->color.a, 1);
    EXPECT_EQ(GlobalVariables::Get<int>(GlobalKeys::LastChangedLightSourceType), 1);
    EXPECT_EQ(GlobalVariables::Get<bool>(GlobalKeys::LastChangedLightSourceState), false);
    light("Lamp")->Brighten();
    Seconds(1);
    // The lamp's 0.2 is taken from the full 0.6. Had the sum been cut to 0.5 when it was stored,
    // 0.3 would be left here.
    EXPECT_NEAR(floor.Get<Sprite>()->color.a, 0.4, 0.001) << "what was too much counts, too";
}

TEST_F(Routines, RemindOfTheMenuUntilItWasOpen) {
    // A key kept from an earlier run would silence the reminder from the start, and the count of
    // two below would fail.
    The<Settings>().Remove(House::Reminders::MENU_OPENED_KEY);
    Ear ear(MessageID::DES_UI_BounceMenuButton);
    Make(R"({ "Reminders": { "entries": [ { "OncePerXSeconds": 2, "Message": { "MessageID": "DES_UI_BounceMenuButton" }, "CheckRemindCondition": [ { "call": "Reminders.CheckMainMenuOpened" } ] } ] } })");
    Seconds(4.5);
    EXPECT_EQ(ear.heard, 0) << "nobody is reminded all the time";
    // The interval of 2 seconds is not the only brake: nothing comes in the first 4.5 seconds and
    // just two reminders by 10.5.
    Seconds(6);
    EXPECT_EQ(ear.heard, 2);
    MessageCenter::Instance().TriggerEvent(MessageID::House_OnGameMenuOpened);
    Seconds(11);
    EXPECT_EQ(ear.heard, 2);
    // These reminders are made after the message was sent, so they can know of the opened menu
    // only from what was kept.
    Make(R"({ "Reminders": { "entries": [ { "OncePerXSeconds": 2, "Message": { "MessageID": "DES_UI_BounceMenuButton" }, "CheckRemindCondition": [ { "call": "Reminders.CheckMainMenuOpened" } ] } ] } })");
    Seconds(11);
    EXPECT_EQ(ear.heard, 2) << "also in a later visit";
}
