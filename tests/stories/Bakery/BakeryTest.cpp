// A child bakes, from the flour to the guests.
#include "common/input/KivInput.h"
#include "engine/sound/AudioSource.h"
#include "game/jobs/kitchen/Containers.h"
#include "game/jobs/kitchen/Spraying.h"
#include "game/playables/loop/HintEntry.h"
#include "tests/tools/Item.h"
#include "tests/tools/JobStory.h"

using namespace KivoWorld::Jobs;

// The constructor walks from the menu into the bakery, so each test begins at the mixing. Mix()
// has to run before Fill(), because Fill() drags the tins that Mix() waits for.
struct InTheBakery : testing::Test {
    InTheBakery() : player("Menu") {
        player.Wait(1);
        EnterFromMenu(player, Item("JobBakery"));
        player.Wait(3);
    }
    void Drag(const Place& from, const Place& to, double rest = 1) {
        player.Drag(from, to, 0.4);
        player.Wait(rest);
    }
    void Mix() {
        Drag("Mix/Egg", "Bowl/Front");
        for (const char* one : {"Mix/Flour", "Mix/Butter"}) Drag(one, "Bowl/Front", 2.5);
        // Egg, flour and butter are not enough: the place to fill the tins must stay away until
        // the milk is in, too.
        EXPECT_FALSE(player.Find("Bakery/Fill"));
        Drag("Mix/Milk", "Bowl/Front", 1);
        player.Until("Sheet/1", 10);
        player.Wait(2);
    }
    void Fill() {
        player.app.Resize({720, 1280});
        player.Frame();
        for (const char* tin : {"1", "2", "3"}) {
            const std::string path = "Sheet/" + std::string(tin);
            // A tin that is put on the tray has to keep its x, so each is compared with where it
            // stood before its drag.
            const float x = player.Find(path)->position.x;
            Drag(path, "Sheet/Tray", 0.1);
            EXPECT_FLOAT_EQ(player.Find(path)->position.x, x);
        }
        const auto bag = player.Find("Fill/Place/Bag");
        EXPECT_GT(bag->position.x, 1) << "it is still on its way";
        // The bag is seized while it still slides in. It must end at exactly zero below its place,
        // neither where the finger lets go nor halfway.
        Drag("Fill/Place/Bag/Look", Vec2(900, 500));
        EXPECT_EQ(bag->position, Vec3(0));
        // One touch fills all three tins: the finger stays down from here to Lift() and rests 2.2
        // over each.
        player.Press("Fill/Place/Bag/Look");
        for (const char* tin : {"1", "2", "3"}) {
            player.Move("Sheet/" + std::string(tin) + "/Front");
            player.Wait(2.2);
        }
        player.Lift();
        player.Until("Bags/PastryBag#3", 15);
        player.Wait(3);
    }
    Player player;
};

TEST_F(InTheBakery, AHandShowsSoonHowToBegin) {
    const auto hand = player.world.First<KivoWorld::Playables::HintDragVisual>();
    player.Until([&] { return hand->_finger->IsActive(); }, 3);
}

TEST_F(InTheBakery, WhatMissesTheBowlIsHeard) {
    for (const char* thing : {"Mix/Egg/Egg", "Mix/Flour/Flour"}) {
        const auto begins = player.Find(thing)->position;
        // The short rest of 0.05 leaves the sound still playing when it is looked for. Only after
        // 2 more must the thing be back where it began.
        Drag(thing, Vec2(240, 560), 0.05);
        EXPECT_TRUE(std::ranges::any_of(player.world.All<AudioSource>(), [](const auto& source) {
            return source->IsPlaying() && source->clip && source->clip->Path().starts_with("sounds/put");
        })) << thing;
        player.Wait(2);
        EXPECT_EQ(player.Find(thing)->position, begins);
    }
}

TEST_F(InTheBakery, CakesAreMadeAndEatenAlsoInAWindowThatIsTurned) {
    Mix();
    Fill();
    for (int cake = 0; cake < 2; ++cake) {
        // The cake is looked up anew in each round, because the one before has been dragged to the
        // stand.
        const auto icing = player.Find("Icing/Cake")->GetBelow<SprayPaintReceiver>();
        player.Press("Bags/PastryBag#3");
        player.Move(icing->Object().Path());
        player.Wait(0.3);
        player.Lift();
        // Icing shows as objects below the receiver, so a cake without children has got none.
        EXPECT_FALSE(icing->Object().Children().empty());
        Drag(icing->Object().Parent()->Path(), "Icing/Stand", 2.5);
    }
    player.Until("Dishes/Dish#3/Topping", 10);
    player.Wait(2);
    for (int cake = 0; cake < 2; ++cake) {
        const auto top = player.Find("Sugar/Cake")->Children().front()->Find("Top");
        Drag("Dishes/Dish#1/Topping", top->Path());
        EXPECT_EQ(top->Children().size(), 1u);
        Drag(top->Parent()->Find("Base")->Path(), "Sugar/Stand", 2.5);
    }
    player.Until("Guests/Guests", 10);
    player.Wait(3);
    for (const char* holder : {"Guests/1", "Guests/2"}) {
        const auto guest = player.Find("Guests/Guests")->GetBelow<ContainerToReceiveAction>();
        const auto cake = player.Find(holder)->Children().front();
        Drag(cake->Path() + "/Base", Vec2(Camera::Main()->ToScreen(guest->Object().WorldPosition())));
        // The reference turns empty when its object is gone, which tells that the guest has eaten
        // the cake.
        EXPECT_FALSE(cake);
    }
    TakePresent(player, Item("JobBakery"));
}
