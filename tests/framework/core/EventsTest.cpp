/*
 * Checks who hears an event of the framework, how often and in what order. Listeners append their
 * letter to one shared string when called, so the string shows the sequence of calls. An event
 * without values keeps a subscriber once, while the module event with two values keeps repeated
 * subscriptions.
 */
#include "framework/core/events/KivFrameworkEvents.h"
#include <gtest/gtest.h>

using namespace Kiv::Base::EventAggregator;

static std::string HEARD;

struct Listener : Tracked {
    explicit Listener(char letter) : letter(letter) {}
    char letter;
    std::function<void()> then;

    void Hear() { HEARD += letter; if (then) then(); }
    void HearModule(const std::string& key, bool isOnScreen) { HEARD += letter + key + (isOnScreen ? "+" : "-"); }
};

struct FrameworkEvents : testing::Test {
    // The string is static and outlives a fixture, so it is emptied before each test.
    FrameworkEvents() { HEARD.clear(); }
    World world;
    Listener a{'a'}, b{'b'}, c{'c'};
    OnServicesCanLoad& plain = KivBaseEventAggregator::GetEvent<OnServicesCanLoad>();
    void Subscribe(std::initializer_list<Listener*> all) { for (Listener* one : all) plain.Subscribe(one, &Listener::Hear); }
    std::string Published() { HEARD.clear(); plain.Publish(); return HEARD; }
};

TEST_F(FrameworkEvents, TheLastSubscriberIsFirstAndStandsThereOnce) {
    EXPECT_EQ(&plain, &KivBaseEventAggregator::GetEvent<OnServicesCanLoad>());
    EXPECT_EQ(Published(), "");
    // Newer subscribers are called first, and subscribing again moves a listener to the front: a,
    // b, c gives "cba", and the second a turns that into "acb".
    Subscribe({&a, &b, &c, &a});
    EXPECT_EQ(Published(), "acb");
    plain.Unsubscribe(&c, &Listener::Hear);
    EXPECT_EQ(Published(), "ab");
}

TEST_F(FrameworkEvents, WithTwoValuesItStandsThereAsOftenAsItAsked) {
    auto& event = KivBaseEventAggregator::GetEvent<OnModuleOnScreenEvent>();
    for (Listener* one : {&a, &a, &b}) event.Subscribe(one, &Listener::HearModule);
    event.Unsubscribe(&b, &Listener::HearModule);
    event.Publish("X", true);
    EXPECT_EQ(HEARD, "aX+aX+");
    // One call takes away one of a's two subscriptions, so the next Publish still reaches it once.
    event.Unsubscribe(&a, &Listener::HearModule);
    event.Publish("X", false);
    EXPECT_EQ(HEARD, "aX+aX+aX-");
}

TEST_F(FrameworkEvents, SubscribersMayComeAndGoWhileItIsPublished) {
    Listener d{'d'};
    Subscribe({&a, &b, &c});
    // Since c came last it is called first, and changes the list while Publish is going through
    // it. The removed a is no longer called in this round and the new d not yet, which gives "cb";
    // the next round starts with d and gives "db".
    c.then = [&] { Subscribe({&d}); plain.Unsubscribe(&a, &Listener::Hear); plain.Unsubscribe(&c, &Listener::Hear); };
    EXPECT_EQ(Published(), "cb");
    EXPECT_EQ(Published(), "db");
}
