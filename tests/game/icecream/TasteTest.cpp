/*
 * Follows a guest's tasting from the pushed balls to the reaction. PushBallTaste lets a ball wait,
 * TriggerTastes turns the waiting balls into layer events and sets triggers of the state machine,
 * and while the machine plays the reaction no more can be fed. The fixture gathers the events in
 * one string and moves the clock by hand, so that order and time can be checked.
 */
#include "game/icecream/IceCreamRole.h"
#include "engine/data/Describe.h"
#include <gmock/gmock.h>

using namespace KivoWorld::IceCream;
using enum IceCreamTasteType;

struct Tastes : testing::Test, Tracked {
    Tastes() {
        world.clock = [this] { return now; };
        world.resources.memory["machines/guest.json"] = R"({ "parameters": { "eat": "trigger", "yum": "trigger", "yuck": "trigger" }, "start": "Wait",
            "states": { "Wait": { "tag": "Idle" }, "Eat": { "tag": "Reaction", "clip": { "length": 1 } }, "Yum": { "tag": "Reaction", "clip": { "length": 1 } }, "Yuck": { "tag": "Reaction", "clip": { "length": 1 } } },
            "transitions": [ { "from": "Wait", "to": "Eat", "when": "eat" }, { "from": "Eat", "to": "Yum", "when": "yum" }, { "from": "Eat", "to": "Yuck", "when": "yuck" }, { "from": ["Eat", "Yum", "Yuck"], "to": "Wait", "at": 1 } ] })";
        // "yum" has to be found in spite of the space before it, and "yuck" although the list
        // names it twice.
        world.resources.memory["templates/guest.json"] = R"({ "StateMachine": { "machine": "machines/guest" }, "Director": {}, "IceCreamRole": { "reaction": "." },
            "IceCreamTasteReaction": { "animator": ".", "tasteLevelConfigs": [{}, {}, {}, {}], "reactionConfigs": [ { "TasteType": "Sweet", "triggerName": " yum" }, { "TasteType": "Sour", "triggerName": "yuck, yuck" } ] } })";
        world.resources.memory["templates/DebugMessageTipsControl.json"] = R"({ "DebugMessageTipsControl": { "visualNode": ".", "messageText": "." }, "Text": {} })";
        guest = world.Template("guest").Instantiate();
        reaction = guest->Get<IceCreamTasteReaction>();
        reaction->OnTriggerLayerReaction.Add(this, &Tastes::Hear);
    }
    // Writes an event as layer number and taste, such as "1Lemon ", so that a whole round is
    // compared as one string.
    void Hear(IceCreamLayerType layer, IceCreamTasteType taste) { heard += std::to_string(int(layer)) + ToText(taste) + " "; }
    void Call() { heard += "over "; }
    // The clock moves one step after each frame; the clips of the machine need it to come to their
    // end.
    void Run(double seconds) { for (const double end = now + seconds; now < end; now += World::STEP) world.Frame(); }

    // Declared before the world, whose clock reads it, so it outlives the world.
    double now = 1;
    World world;
    Ref<SceneObject> guest;
    Ref<IceCreamTasteReaction> reaction;
    std::string heard;
};

TEST_F(Tastes, EachFurtherBallAddsItsNextLayer) {
    // A ball names a taste for each of the four layers. The first ball gives layers 0 and 1, the
    // second its layer 2, the third its layer 3: lemon and then strawberry make Sour, Lemon and
    // strawberry's Disco.
    const TasteTypes strawberry{Sweet, Strawberry, Disco, Garnish_Stars}, lemon{Sour, Lemon, None, Garnish_Snow}, plain{Bitter};
    static const struct { std::vector<TasteTypes> eaten; const char* first; const char* then; } CASES[] = {
        {{}, "", ""},
        {{strawberry}, "0Sweet 1Strawberry ", ""},
        {{plain}, "0Bitter 1None ", ""},
        {{lemon, strawberry}, "0Sour 1Lemon 2Disco ", ""},
        {{strawberry, plain, lemon}, "0Sweet 1Strawberry 2None 3Garnish_Snow ", ""},
        {{plain, strawberry, lemon, strawberry, lemon}, "0Sweet 1Strawberry 2None 3Garnish_Stars ", "0Sour 1Lemon "}};      // the first is forgotten, the last waits
    for (const auto& one : CASES) {
        for (const auto& ball : one.eaten) reaction->PushBallTaste(ball);
        reaction->TriggerTastes();
        // The exchange empties the string, so the second call is judged by its own events.
        EXPECT_EQ(std::exchange(heard, {}), one.first);
        reaction->TriggerTastes();
        EXPECT_EQ(std::exchange(heard, {}), one.then);
    }
}

TEST_F(Tastes, WhatWasStillToBeDoneIsForgottenWithTheFirstBite) {
    const auto machine = guest->Get<StateMachine>();
    machine->On("yuck");                                                // of another time
    reaction->PushBallTaste({Sweet});
    // No frame runs in this test, so no transition can have used up "yuck"; the zero comes from
    // the tasting calls themselves.
    reaction->TriggerTastes();
    EXPECT_EQ(machine->Number("yuck"), 0);
    EXPECT_EQ(machine->Number("yum"), 1);
}

TEST_F(Tastes, WithoutAFilmOfItsOwnATasteHasTheFirst) {
    world.resources.memory["templates/critic.json"] = R"({ "template": "guest", "IceCreamTasteReaction": { "player": ".", "tasteTimeline": [
        { "TasteType": "Sour", "TasteTimeline": { "type": "Timeline", "length": 1 } }, { "TasteType": "Sweet", "TasteTimeline": { "type": "Timeline", "length": 2 } }, { "TasteType": "Bitter" } ] } })";
    const auto critic = world.Template("critic").Instantiate();
    // The lengths tell the timelines apart. Bitter has an entry without a timeline and Disco has
    // no entry; both get the 1 of Sour, which stands first in the list.
    for (const auto& [taste, length] : {std::pair(Sweet, 2), {Sour, 1}, {Bitter, 1}, {Disco, 1}}) {
        critic->Get<IceCreamTasteReaction>()->TriggerBaseTasteType(taste);
        EXPECT_EQ(critic->Get<Director>()->Current()->Length(), length) << ToText(taste);
    }
}

TEST_F(Tastes, NothingIsTakenWhileTheCustomerReacts) {
    Run(0.1);
    // Bitter has no reaction of its own, so the machine stays in Eat. The long run outlasts the
    // one-second clips and brings the machine back to Wait for the next taste.
    for (const auto& [taste, state] : {std::pair(Sweet, "Yum"), {Sour, "Yuck"}, {Bitter, "Eat"}}) {
        reaction->PushBallTaste({taste});
        guest->Get<StateMachine>()->On("eat");
        // No frame has passed since the trigger was set, so the guest still counts as free while
        // the taste is already waiting.
        EXPECT_TRUE(reaction->IsCanFeed() && reaction->IsTasting());
        Run(0.2);
        EXPECT_FALSE(reaction->IsCanFeed() || reaction->IsTasting());
        EXPECT_EQ(guest->Get<StateMachine>()->State(), state);
        Run(2);
        EXPECT_TRUE(reaction->IsCanFeed());
    }
}

TEST_F(Tastes, ACustomerWithoutAnIntroIsThereAtOnce) {
    guest->Get<IceCreamRole>()->PlayIntro(Handler<>(this, &Tastes::Call));
    // The handler is called within PlayIntro, before a frame has run.
    EXPECT_EQ(heard, "over ");
    Run(0.5);
    EXPECT_EQ(heard, "over ") << "once";
}
