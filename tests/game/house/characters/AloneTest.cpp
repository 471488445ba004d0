// What the heroes do in three minutes while nobody touches them.
#include "engine/driver/Player.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/states/RestingState.h"
#include <gtest/gtest.h>

using namespace KivoWorld::House;

/// How long something has lasted without a break, and its longest time.
struct Spell {
    double now = 0, longest = 0;
    // The assignment inside max updates now first, then compares it. Adding 0.2 twice and then a
    // break gives now 0.2, 0.4, 0, while longest stays at 0.4.
    void Add(bool lasts, double seconds) { longest = std::max(longest, now = lasts ? now + seconds : 0); }
};

TEST(HeroesAlone, LeadABusyLife) {
    Player player("House");
    const Ref<ActorBridge> kivo = ActorBridge::GetActor(1), mibu = ActorBridge::GetActor(2);
    const auto doing = [](const Ref<ActorBridge>& hero) {
        const std::string& state = hero->Actor()->CurrentState()->Object().name;
        // Resting is told apart by the animation, so two heroes who rest in different ways do not
        // count as doing the same. Other states go by their name up to a bracket, or the whole
        // name if there is none.
        return state.starts_with("Resting") ? hero->Model()->Animator()->State() : state.substr(0, state.find('['));
    };
    const auto place = [](const Ref<ActorBridge>& hero) { return hero->Object().WorldPosition(); };
    std::set<std::string> all;
    Spell same, hidden;
    constexpr double STEP = 0.2;
    for (double time = 0; time < 180; time += STEP) {
        player.Wait(STEP);
        all.insert({doing(kivo), doing(mibu)});
        // Idling together is allowed and breaks the spell, just as doing different things does.
        same.Add(doing(kivo) == doing(mibu) && doing(kivo) != "Idle", STEP);
        hidden.Add(std::abs(place(kivo).x - place(mibu).x) < 1, STEP);
    }
    EXPECT_GE(all.size(), 8u);
    EXPECT_LT(same.longest, 4);
    EXPECT_LT(hidden.longest, 3) << "one stands behind the other";
}

TEST(Seats, AreLeftForWhatTheChildDoes) {
    Player player("House");
    player.Wait(5);
    const Ref<ActorBridge> kivo = ActorBridge::GetActor(1);
    const auto resting = player.Find("Heroes/Kivo/States/Resting")->Get<RestingState>();
    const float floor = kivo->Object().WorldPosition().y;
    const auto sit = [&] {
        // The place must be set before the state is entered, since it tells him where to rest.
        resting->Args = player.Find("LivingRoom/SofaLeft")->Get<RestPlace>();
        kivo->Actor()->ChangeState(resting);
        // Being 1.5 above the floor shows that he has got onto the seat.
        player.Until([&] { return kivo->Object().WorldPosition().y > floor + 1.5f; });
        player.Wait(0.6);
    };
    const auto expectOnFloor = [&](float y) {
        const Vec3 at = kivo->Object().WorldPosition();
        EXPECT_NEAR(at.y, y, 0.01);
        EXPECT_NEAR(at.z, -1, 0.001);
        EXPECT_NEAR(kivo->Standing().y, y, 0.01) << "his shadow";
    };
    sit();
    // Each of the three parts takes him off the sofa in another way: by enabling him, by hand, and
    // by calling him upstairs.
    kivo->Actor()->EnableActor();
    player.Wait(0.6);
    expectOnFloor(floor);

    sit();
    player.Press("Heroes/Kivo/Model/root/body");
    player.Move(Vec2(700, 500));                    // above the low table
    player.Wait(0.5);
    player.Lift();
    player.Wait(1.5);
    expectOnFloor(floor);

    sit();
    player.Tap("Below/Up");
    player.Until([&] { return kivo->Actor()->CurrentFloor == 1; });
    player.Wait(0.6);
    // The upper floor lies 23.6 higher, and he must stand on it as exactly as below.
    expectOnFloor(floor + 23.6f);
}
