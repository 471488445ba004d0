/*
 * Checks when message components pass a message on, and with what. Make turns a piece of scene
 * text into live objects whose events call a Scribe, and the Scribe adds words to the shared
 * HEARD. The tests trigger messages on the bus, or let senders do it, and compare the words after
 * a frame. Frame takes the words away as it returns them, while reading HEARD directly shows what
 * was called before a frame has passed.
 */
#include "engine/canvas/Button.h"
#include "engine/data/Describe.h"
#include "game/core/base/RaiseEvent.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/core/messaging/MessageListener.h"
#include "game/core/messaging/MessageReceiver.h"
#include "game/core/messaging/MessageSender.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Core::Messaging;

static std::string HEARD;

/// What the scene files of these tests call.
class Scribe : public Component {
public:
    void Write(std::string word) { HEARD += word + " "; }
    void WriteName(Ref<SceneObject> object) { Write(object ? object->name : "nobody"); }
    void Fail() { throw std::runtime_error("the pen broke"); }
    BOOST_DESCRIBE_CLASS(Scribe, (Component), (Write, WriteName, Fail), (), ())
};
COMPONENT(Scribe);

class MessageComponents : public testing::Test {
protected:
    MessageComponents() {
        // HEARD is static and outlives a test, so words left by the one before must go first.
        HEARD.clear();
        // The sink points to this fixture, so the destructor has to take it out before errors is
        // gone.
        Log::SetSink([this](const Log::Line& line) { if (line.kind >= Log::ERROR) errors.push_back(line.text); });
    }
    ~MessageComponents() override { Log::SetSink({}); }
    SceneObject& Make(const std::string& data) {
        // The counter gives each call its own template name, so other data of a test can refer to
        // its first object as Case1.
        world.resources.memory["templates/Case" + std::to_string(++_count) + ".json"] = data;
        return *world.Template("Case" + std::to_string(_count)).Instantiate();
    }
    /// What was heard since, after the next frame.
    std::string Frame() {
        world.Frame();
        return std::exchange(HEARD, {});
    }
    World world;
    MessageCenter& bus = MessageCenter::Instance();
    std::vector<std::string> errors;

private:
    int _count = 0;
};

constexpr auto OPEN = MessageID::DES_OpenGameMenu, CLOSE = MessageID::DES_CloseGameMenu, POP_UP = MessageID::DES_PopUp;

TEST_F(MessageComponents, AReceiverRaisesItsEventsInOrderInItsNextUpdate) {
    // Event lists belong to the IDs at the same index. DES_OpenGameMenu stands at 0 and 3 and so
    // raises two lists, while DES_GiftTakeMe at 4 has none and ends in an error line.
    SceneObject& object = Make(R"({ "name": "Ear", "Scribe": {}, "MessageReceiver": {
        "messageIDs": ["DES_OpenGameMenu", "DES_CloseGameMenu", "DES_PopUp", "DES_OpenGameMenu", "DES_GiftTakeMe"],
        "onMessageReceivedEvents": [ [ { "target": ".", "call": "Write", "with": "open" } ], [ { "target": ".", "call": "Fail" } ],
                                     [ { "target": ".", "call": "WriteName" } ], [ { "target": ".", "call": "Write", "with": "too" } ] ] } })");
    bus.TriggerEvent(OPEN, nullptr);
    bus.TriggerEvent(CLOSE, nullptr);
    bus.TriggerEvent(POP_UP, Ref(object), MessageReceiverID::DES_MESSAGE);
    bus.TriggerEvent(POP_UP, nullptr);
    // The receiver names no ID of its own and this message is for ID 7, so it is dropped: three
    // PopUps are sent, but just Ear and one nobody are heard.
    bus.TriggerEvent(POP_UP, nullptr, {7});
    bus.TriggerEvent(MessageID::DES_GiftTakeMe, nullptr);
    EXPECT_EQ(HEARD, "");
    EXPECT_EQ(Frame(), "too open Ear nobody ");         // the bus calls the last added first
    // A list that throws is logged with its message and does not keep the later messages from
    // being raised.
    EXPECT_THAT(errors, testing::ElementsAre("Exception happens when handling message DES_CloseGameMenu\nthe pen broke",
                                             "Exception happens when handling message DES_GiftTakeMe\nit has no event"));
    bus.TriggerEvent(OPEN);
    EXPECT_EQ(Frame(), "too open ") << "also when nothing is sent with it";

    bus.TriggerEvent(POP_UP, nullptr);
    // Switching off keeps the PopUp that already waits but takes in nothing new, so the OPEN sent
    // meanwhile is lost for good.
    object.Get<MessageReceiver>()->SetEnabled(false);
    bus.TriggerEvent(OPEN, nullptr);
    EXPECT_EQ(Frame(), "");
    object.Get<MessageReceiver>()->SetEnabled(true);
    EXPECT_EQ(Frame(), "nobody ") << "what came before it was switched off";
}

TEST_F(MessageComponents, SendersAndReportersSendWhatTheSceneSays) {
    Make(R"({ "Scribe": {}, "MessageReceiver": { "messageIDs": ["DES_PopUp", "DES_DestroyPopUp"],
        "onMessageReceivedEvents": [ [ { "target": ".", "call": "WriteName" } ], [ { "target": ".", "call": "Write", "with": "gone" } ] ] } })");
    Make(R"({ "Scribe": {}, "MessageBasedEventTrigger": { "messageToListen": "House_ShowGameMenu", "onMessageReceived": [ { "target": ".", "call": "Write", "with": "menu" } ] } })");
    world.resources.memory["bundle.json"] = R"({ "type": "ScriptableMessageBundle", "Bundle": { "MessageID": 13001, "UserData": "@Case1" } })";
    // Made after the receiver, which must already listen when the awake message goes out.
    SceneObject& sender = Make(R"({ "name": "Hand", "MessageSender": { "messageID": "DES_PopUp", "userData": "." },
        "MessageSenderObjectStateReporter": { "onAwakeMessage": { "MessageID": "DES_PopUp", "UserData": "." }, "onDisableMessage": { "MessageID": "DES_DestroyPopUp" } } })");
    EXPECT_EQ(Frame(), "Hand ");
    sender.Get<MessageSender>()->Send();
    sender.Get<MessageSender>()->SendWithUserData(nullptr);
    sender.Get<MessageSender>()->SendWithBundle(world.Load<ScriptableMessageBundle>("bundle"));
    world.resources.memory["nested.json"] = R"({ "type": "ScriptableMessageBundle", "Bundle": { "MessageID": 13001, "UserData": "bundle" } })";
    EXPECT_EQ(world.Load<ScriptableMessageBundle>("nested").Bundle.UserData, Ref<Tracked>(world.Load<ScriptableMessageBundle>("bundle"))) << "an asset goes with it as well";
    // The third word is an empty name followed by its space: the object in the bundle has no name,
    // whereas a null would have been written as nobody.
    EXPECT_EQ(Frame(), "Hand nobody  ");
    sender.SetActive(false);
    // Switching on again sends nothing, since the awake message goes out once in an object's life.
    sender.SetActive(true);
    EXPECT_EQ(Frame(), "gone ");

    bus.TriggerEvent(MessageID::House_ShowGameMenu);
    EXPECT_EQ(HEARD, "menu ") << "at once";
    world.First<MessageBasedEventTrigger>()->Object().Destroy();
    // Lets the destruction take effect and also takes the menu out of HEARD, where the next check
    // would still find it.
    Frame();
    bus.TriggerEvent(MessageID::House_ShowGameMenu);
    EXPECT_EQ(HEARD, "") << "it is gone";
    EXPECT_FALSE(bus.HasListeners(MessageID::House_ShowGameMenu));
}

TEST_F(MessageComponents, RaisedEventsComeAFrameLater) {
    SceneObject& object = Make(R"({ "Scribe": {}, "Button": { "clicked": [ { "target": ".", "call": "Write", "with": "late" } ] } })");
    KivoWorld::Core::Base::RaiseEvent::Raise(*object.Get<Scribe>(), object.Get<Button>()->clicked);
    // An empty event list is allowed and adds nothing to the next frame.
    KivoWorld::Core::Base::RaiseEvent::Raise(*object.Get<Scribe>(), {});
    EXPECT_EQ(HEARD, "");
    EXPECT_EQ(Frame(), "late ");
    EXPECT_EQ(Frame(), "");
}
