/*
 * Checks how MessageCenter delivers to its listeners: in which order, to which group, with which
 * values, and what happens when the list changes or a listener throws during delivery. Listeners
 * append to one shared string, so a single comparison shows who was called and in what order. The
 * last test checks the same kind of bookkeeping for SceneObjectPool, where a wrong release has to
 * be reported and must not spoil the stock.
 */
#include "engine/data/Describe.h"
#include "game/core/base/SceneObjectPool.h"
#include "game/core/messaging/MessageCenter.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Core::Messaging;
using KivoWorld::Core::Base::SceneObjectPool;

// Shared by the components and the free function, and cleared by the fixture for each test.
static std::string HEARD;

class Ear : public Component {
public:
    std::string letter;
    std::function<void()> then;

    void Hear() { Say(""); }
    void HearAgain() { Say("'"); }
    void HearThing(Ref<Tracked> thing) { Say(thing ? "thing" : "null"); }
    void HearNumber(int number) { Say(std::to_string(number)); }
    void HearTwo(Vec3 place, int number) { Say(std::to_string(int(place.x)) + "," + std::to_string(number)); }

private:
    void Say(const std::string& what) {
        HEARD += letter + what + " ";
        // Runs once: the action is taken out before it is called, so a second message does not
        // repeat it.
        if (then) std::exchange(then, nullptr)();
    }
    BOOST_DESCRIBE_CLASS(Ear, (Component), (), (), ())
};
COMPONENT(Ear);

class Messages : public testing::Test {
protected:
    Messages() { HEARD.clear(); }
    Ref<Ear> Make(const std::string& letter) {
        const auto ear = _world.MakeObject(_world.Scene(), letter).Add<Ear>();
        ear->letter = letter;
        return ear;
    }
    // Clears before sending and not after, so when a listener throws, HEARD still tells how far
    // the message got.
    static std::string Sent(MessageID message, MessageReceiverID id = {}) {
        HEARD.clear();
        MessageCenter::Instance().TriggerEvent(message, id);
        return HEARD;
    }

    // Declared before the ears, because members are built in this order and Make needs the world.
    World _world;
    MessageCenter& bus = MessageCenter::Instance();
    Ref<Ear> a = Make("a"), b = Make("b"), c = Make("c");
};

constexpr auto SHOW = MessageID::House_ShowGameMenu;

TEST_F(Messages, LastAddedIsCalledFirst) {
    for (const auto& ear : {a, b, c}) bus.AddEventListener(SHOW, ear.Get(), &Ear::Hear);
    EXPECT_EQ(Sent(SHOW), "c b a ");
    bus.AddEventListener(SHOW, a.Get(), &Ear::Hear);
    EXPECT_EQ(Sent(SHOW), "a c b a ");
    // The earlier entry is dropped and the listener enters again as the newest, so b moves to the
    // front.
    bus.AddUniqueEventListener(SHOW, b.Get(), &Ear::Hear);
    EXPECT_EQ(Sent(SHOW), "b a c a ");
    bus.RemoveEventListener(SHOW, a.Get(), &Ear::Hear);         // the oldest of two
    EXPECT_EQ(Sent(SHOW), "b a c ");
    // The same object with another method is another listener. This one was never added, so
    // nothing changes.
    bus.RemoveEventListener(SHOW, a.Get(), &Ear::HearAgain);
    EXPECT_EQ(Sent(SHOW), "b a c ");
}

static void HearOfNoObject(int number) { HEARD += "free" + std::to_string(number) + " "; }

TEST_F(Messages, FunctionsOfNoObjectAreListenersToo) {
    const auto reached = MessageID::House_MenuOnReachedPage;
    bus.AddEventListener(reached, &HearOfNoObject);
    bus.AddEventListener(reached, a.Get(), &Ear::HearNumber);
    bus.AddUniqueEventListener(reached, &HearOfNoObject);
    bus.TriggerEvent(reached, 4);
    EXPECT_EQ(HEARD, "free4 a4 ");
    bus.RemoveEventListener(reached, &HearOfNoObject);
    bus.TriggerEvent(reached, 5);
    // Nothing was cleared since the first message, so its words are still in front.
    EXPECT_EQ(HEARD, "free4 a4 a5 ");
}

TEST_F(Messages, IdsNameAGroup) {
    bus.AddEventListener(SHOW, a.Get(), &Ear::Hear);
    bus.AddEventListener(SHOW, b.Get(), &Ear::Hear, {7});
    // A message without an id reaches everybody, including listeners that have one. A message with
    // an id reaches only its own group.
    EXPECT_EQ(Sent(SHOW), "b a ");
    EXPECT_EQ(Sent(SHOW, {7}), "b ");
    EXPECT_EQ(Sent(SHOW, {8}), "");
    bus.RemoveEventListener(SHOW, b.Get(), &Ear::Hear);
    EXPECT_EQ(Sent(SHOW, {7}), "b ") << "removed only with its own id";
}

TEST_F(Messages, TheListMayChangeWhileItIsWalked) {
    for (const auto& ear : {a, b, c}) bus.AddEventListener(SHOW, ear.Get(), &Ear::Hear);
    // A listener added during delivery has to wait for the next message.
    c->then = [&] { bus.AddEventListener(SHOW, c.Get(), &Ear::HearAgain); };
    EXPECT_EQ(Sent(SHOW), "c b a ");
    EXPECT_EQ(Sent(SHOW), "c' c b a ");
    b->then = [&] { bus.RemoveEventListener(SHOW, b.Get(), &Ear::Hear); };
    EXPECT_EQ(Sent(SHOW), "c' c b a ");
    bus.AddEventListener(SHOW, b.Get(), &Ear::Hear);
    // The order is now b, c', c, a. The action runs at c' and removes a, which must then be
    // skipped although its turn was still to come.
    c->then = [&] { bus.RemoveEventListener(SHOW, a.Get(), &Ear::Hear); };
    EXPECT_EQ(Sent(SHOW), "b c' c ") << "nobody is called twice when an older one goes";
    bus.RemoveEventListener(SHOW, b.Get(), &Ear::Hear);
    // Both entries of c are removed while the first is running, so the second is not called.
    c->then = [&] {
        bus.RemoveEventListener(SHOW, c.Get(), &Ear::Hear);
        bus.RemoveEventListener(SHOW, c.Get(), &Ear::HearAgain);
    };
    EXPECT_EQ(Sent(SHOW), "c' ");
    EXPECT_FALSE(bus.HasListeners(SHOW));
}

TEST_F(Messages, TheDeadAreNotCalledAndAnErrorReachesTheSender) {
    for (const auto& ear : {a, b, c}) bus.AddEventListener(SHOW, ear.Get(), &Ear::Hear);
    b->Object().Destroy();
    _world.Frame();
    EXPECT_EQ(Sent(SHOW), "c a ");
    c->then = [] { throw std::runtime_error("dropped it"); };
    EXPECT_THROW(Sent(SHOW), std::runtime_error);
    // The error stops the delivery, so a, which comes after c, hears nothing.
    EXPECT_EQ(HEARD, "c ");
}

TEST_F(Messages, ValuesAreTyped) {
    bus.AddEventListener(MessageID::House_MenuOnReachedPage, a.Get(), &Ear::HearNumber);
    bus.TriggerEvent(MessageID::House_MenuOnReachedPage, 4);
    bus.AddEventListener(MessageID::House_ResetUICamera, a.Get(), &Ear::HearTwo);
    bus.TriggerEvent(MessageID::House_ResetUICamera, Vec3(5, 0, 0), 6);
    bus.AddEventListener(MessageID::DES_PopUp, b.Get(), &Ear::HearThing);
    bus.TriggerEvent(MessageID::DES_PopUp, a);                  // a component is an object too
    bus.TriggerEvent(MessageID::DES_PopUp, nullptr);
    EXPECT_EQ(HEARD, "a4 a5,6 bthing bnull ");
    // The message carries no value, so a listener that wants a number is refused when it is added
    // and not only when the message is sent.
    EXPECT_THROW(bus.AddEventListener(SHOW, a.Get(), &Ear::HearNumber), std::logic_error);
    // A float is not converted to the int that this message carries.
    EXPECT_THROW(bus.TriggerEvent(MessageID::House_MenuOnReachedPage, 4.0f), std::logic_error);
    EXPECT_EQ(Sent(MessageID::DES_PopUp), "bnull ") << "who takes an object hears nothing as null";
    bus.AddEventListener(MessageID(1004), a.Get(), &Ear::Hear);
    EXPECT_EQ(Sent(MessageID(1004)), "a ") << "a stored number that is no member is a message too";
}

TEST_F(Messages, ThePoolHandsOutEachCopyOnce) {
    int errors = 0;
    Log::SetSink([&](const Log::Line& line) { errors += line.kind >= Log::ERROR; });
    SceneObjectPool& pool = *SceneObjectPool::Instance();
    SceneObject& source = a->Object();
    const auto one = pool.Obtain(source), two = pool.Obtain(source);
    pool.Release(*one);
    pool.Release(*two);
    EXPECT_EQ(errors, 0);
    // A second release of the same copy is an error, and so is releasing the source, which is no
    // copy and stays active.
    pool.Release(*two);
    pool.Release(source);
    EXPECT_EQ(errors, 2);
    EXPECT_TRUE(source.IsActive());
    // The copy released last comes back first. Had the double release been stored, two would come
    // out again here instead of one.
    EXPECT_EQ(pool.Obtain(source), two);
    EXPECT_EQ(pool.Obtain(source), one);
    // A copy is handed out inactive, so whoever obtains it has to switch it on.
    EXPECT_FALSE(one->IsActive());
    EXPECT_NE(pool.Obtain(source), one);
    pool.DestroyPool(source);
    // Once its pool is destroyed, a copy still in use can no longer be released.
    pool.Release(*one);
    EXPECT_EQ(errors, 3);
    Log::SetSink({});
}
