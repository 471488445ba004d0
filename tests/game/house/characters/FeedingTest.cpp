// Out of the fridge, into Kivo's mouth.
#include "engine/driver/Player.h"
#include "engine/sound/AudioSource.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include <gtest/gtest.h>

using namespace KivoWorld::House;

// Plays the house scene through simulated fingers and checks how Kivo eats. The constructor brings
// him to the fridge and opens it, so each test starts with food in reach. A test then puts him
// into a known state, by BeHungry or by changing his state directly, carries food to his mouth
// with Bring and looks whether the food is gone. Times matter throughout: how long food is held
// near the mouth, and how soon the next step follows, decide which case is tested.
class Meals : public testing::Test {
protected:
    Meals() {
        player.Find("Heroes/Mibu")->Destroy();             // she would have some, too
        player.Wait(5);
        player.Drag(Vec2(200, 20), Vec2(1220, 20), 0.5);
        // The drag moves the view and Kivo has to walk after it. Only when he has passed x = -7
        // and stands still are the distances in the tests the same each time.
        player.Until([&] { return kivo->Object().WorldPosition().x < -7 && kivo->IsStill(); });
        player.Tap("Fridge/Door");
        player.Wait(0.4);
    }
    /// From now on he does nothing else for some seconds.
    void BeHungry() {
        // He is enabled only once he stands still, so that the quiet time does not begin in the
        // middle of a walk.
        player.Until([&] { return kivo->IsStill(); });
        kivo->Actor()->EnableActor();
    }
    // The food is held at the mouth for "over" seconds before it is let go, and "beside" shifts
    // the place in pixels. The mouth is looked up once, so the finger does not follow a head that
    // moves afterwards.
    void Bring(const char* food, double over = 0.4, Vec2 beside = Vec2(0)) {
        player.Press(food);
        player.Move(player.PixelOf("Kivo/Model/Mouth") + beside);
        player.Wait(over);
        player.Lift();
    }
    /// Its name, without its variant.
    bool IsHeard(const std::string& sound) {
        return std::ranges::any_of(player.world.All<AudioSource>(), [&](const auto& source) { return source->IsPlaying() && source->clip && source->clip->Path().starts_with(sound); });
    }
    bool IsThere(const char* food) { return bool(player.Find(food)); }

    Player player{"House"};
    // The player is declared first because members are made in that order: both lookups below need
    // the scene that it loads.
    const Ref<ActorBridge> kivo = ActorBridge::GetActor(1);
    const Ref<ActorState> thinking = player.Find("Heroes/Kivo/States/Thinking")->Get<ActorState>();
};

TEST_F(Meals, TakeOneBiteAtATime) {
    BeHungry();
    Bring("Apple");
    EXPECT_TRUE(kivo->IsMouthOpen());
    player.Wait(0.15);
    // The cake arrives while the apple is still being eaten, so it is let go and must stay.
    Bring("Cake", 0.1);
    player.Wait(0.6);
    EXPECT_FALSE(IsThere("Apple"));
    EXPECT_TRUE(IsThere("Cake")) << "his mouth was full";
    player.Wait(3);
    BeHungry();
    Bring("Cake/Foot");
    player.Wait(1.5);
    EXPECT_FALSE(IsThere("Cake"));
    // The fridge is closed and opened again, which fills up what was eaten. The milk was never
    // taken, so it must not be there twice.
    for (const char* door : {"Fridge/DoorOpen", "Fridge/Door"}) {
        player.Tap(door);
        player.Wait(0.5);
    }
    EXPECT_TRUE(IsThere("Apple") && IsThere("Cake")) << "there is always more";
    EXPECT_FALSE(IsThere("Milk#2")) << "but nothing twice";
}

TEST_F(Meals, AreChewedOrDrunk) {
    // Each row holds the food, the beginning of the state's name, the beginning of the sound's
    // path and a part of the voice clip's path.
    for (const auto& [food, state, sound, says] :
         {std::tuple("Milk", "Drinking", "sounds/gulp", "kivo/more"), {"Pepper", "Chewing", "sounds/food/munch", "kivo/hot"}}) {
        BeHungry();
        Bring(food);
        player.Until([&] { return kivo->Actor()->CurrentState()->Object().name.starts_with(state); }, 2);
        player.Until([&] { return IsHeard(sound); }, 0.2);
        player.Until([&] { return player.Read("Heroes/Kivo/Model/voice/AudioSource.clip").value_or("").find(says) != std::string::npos; }, 4);
        player.Shoot(food);
        player.Wait(3);
    }
}

TEST_F(Meals, AreChewedAlsoByOneWhoJustSetsOff) {
    BeHungry();
    Bring("Apple");
    // The walk begins right after the food was let go, and eating must still win over it.
    kivo->Actor()->ChangeState(player.Find("Heroes/Kivo/States/Walking")->Get<ActorState>());
    player.Until([&] { return kivo->Actor()->CurrentState()->Object().name.starts_with("Chewing"); }, 1);
    player.Drag("Heroes/Kivo", Vec2(700, 400), 0.4);
    player.Until([&] { return kivo->IsIdleState(); }, 6);           // not as if he still hung in the hand
}

TEST_F(Meals, NeedAnOpenMouth) {
    kivo->Actor()->ChangeState(thinking);
    // With no time over the mouth the food falls before he can react. Below, in the same state,
    // 0.4 seconds are enough to make him stop and open up.
    Bring("Cheese", 0);
    player.Wait(1);
    EXPECT_TRUE(IsThere("Cheese")) << "he was busy";
    player.Wait(1);
    kivo->Actor()->ChangeState(thinking);
    Bring("Cheese/Foot");
    player.Wait(1.5);
    EXPECT_FALSE(IsThere("Cheese")) << "for food near his mouth he stops";
}

TEST_F(Meals, CanBeTakenBack) {
    BeHungry();
    // Let go 60 pixels beside the mouth, the apple has some way to go, which leaves a moment to
    // catch it again.
    Bring("Apple", 0.4, {0, 60});
    player.Wait(0.05);
    player.Press("Apple/Foot");
    player.Move(Vec2(900, 250));
    player.Wait(0.3);
    // He disappears while the apple is in the finger, so it has to land on the ground and not go
    // on to a mouth that is away.
    kivo->Object().SetActive(false);
    player.Wait(0.3);
    player.Lift();
    player.Wait(1);
    EXPECT_TRUE(IsThere("Ground/Area/Apple")) << "it was on its way to his mouth";
    kivo->Object().SetActive(true);
    BeHungry();
    Bring("Apple/Foot");
    player.Wait(1.5);
    EXPECT_FALSE(IsThere("Apple"));
}
