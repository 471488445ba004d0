// What the heroes do while nobody touches them, and when a child does.
#include "common/input/KivInput.h"
#include "engine/core/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/driver/Player.h"
#include "engine/motion/Puppet.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/dialogue/Broadcasters.h"
#include "game/house/characters/states/RestingState.h"
#include "game/house/world/toys/BaseActivity.h"
#include "game/shell/databases/PeriodicEventDatabase.h"
#include "game/shell/databases/Resource.h"
#include <gtest/gtest.h>

using namespace KivoWorld::House;

/// How long something has lasted without a break, and its longest time.
struct Spell {
    double now = 0, longest = 0;
    // The time now is set inside the comparison, and a break puts it back to zero. With steps of
    // 0.2, two that last, a break and one more leave now at 0.2 and longest at 0.4.
    void Add(bool lasts, double seconds) { longest = std::max(longest, now = lasts ? now + seconds : 0); }
};

/// How far a foot that stands on the floor slips in one frame of a walk, at most.
struct Slip {
    Ref<ActorBridge> hero;
    Vec3 before[2]{};
    float most = 0;
    // Has to be called once in every frame, as it compares each foot with its place at the call
    // before.
    void Look() {
        constexpr float ON_FLOOR = 0.215f;          // above the hero's place
        const std::string& state = hero->Model()->Animator()->State();
        for (const int side : {0, 1}) {
            // Only the height is taken relative to the ground under the hero. The x stays that of
            // the world, so a foot that really stands does not change it while the body moves on.
            const Vec3 foot = hero->Model()->Get<Puppet>()->Part(side ? "foot_far" : "foot_near")->WorldPosition() - Vec3(0, hero->Standing().y, 0);
            // The higher of the two heights counts, so the foot must be down in both frames: from
            // 0.1 to 0.3 it is being lifted and may move. Turns are left out.
            if (hero->Model()->Animator()->Tag() == "walk" && !state.starts_with("Turn") && std::max(foot.y, before[side].y) < ON_FLOOR) most = std::max(most, std::abs(foot.x - before[side].x));
            // Kept also while he does not walk. Otherwise the first frame of the next walk would
            // be measured from where the last one ended.
            before[side] = foot;
        }
    }
};

TEST(HeroesAlone, LeadABusyLife) {
    Player player("House");
    const Ref<ActorBridge> kivo = ActorBridge::GetActor(1), mibu = ActorBridge::GetActor(2);
    const auto doing = [](const Ref<ActorBridge>& hero) {
        const std::string& state = hero->Actor()->CurrentState()->Object().name;
        // Resting covers many things, so there the animation tells what he does. For the others
        // the name is cut at the bracket, and a name without one stays whole.
        return state.starts_with("Resting") ? hero->Model()->Animator()->State() : state.substr(0, state.find('['));
    };
    const auto place = [](const Ref<ActorBridge>& hero) { return hero->Object().WorldPosition(); };
    std::set<std::string> all;
    Spell same, hidden;
    constexpr double STEP = 0.2;
    Slip slips[] = {{kivo}, {mibu}};
    int reversed = 0;
    const Ref<SceneObject> badges[] = {player.Find("hat/BadgeLeft"), player.Find("hat/BadgeRight")};
    for (double time = 0; time < 180; time += STEP) {
        // Twelve frames make up one STEP of 0.2 seconds at 60 frames a second. The two numbers
        // have to change together, or the spells below are measured wrongly.
        for (int frame = 0; frame < 12; ++frame) {
            player.Frame();
            for (Slip& one : slips) one.Look();
            // The first column of the matrix is the badge's own x axis. Where it points to the
            // left in the world, the badge is mirrored, but only a badge that is shown counts.
            for (const auto& badge : badges) reversed += badge->IsActive() && badge->ToWorld()[0].x < 0;
        }
        all.insert({doing(kivo), doing(mibu)});
        // Both being idle is no fault, so only other things done by both at once add to the spell.
        same.Add(doing(kivo) == doing(mibu) && doing(kivo) != "Idle", STEP);
        // Less than 1 apart in x means that one covers the other. Passing by is allowed, as only
        // the longest time without a break is judged.
        hidden.Add(std::abs(place(kivo).x - place(mibu).x) < 1, STEP);
    }
    EXPECT_GE(all.size(), 8u);
    EXPECT_LT(same.longest, 4);
    EXPECT_LT(hidden.longest, 3) << "one stands behind the other";
    for (const Slip& one : slips) EXPECT_LT(one.most, 0.05f) << one.hero->Object().name << " slides";
    EXPECT_EQ(reversed, 0) << "the letter on the cap can be read";
}

TEST(Seats, AreLeftForWhatTheChildDoes) {
    Player player("House");
    player.Wait(5);
    const Ref<ActorBridge> kivo = ActorBridge::GetActor(1);
    const auto resting = player.Find("Heroes/Kivo/States/Resting")->Get<RestingState>();
    const float floor = kivo->Object().WorldPosition().y;
    const auto sit = [&] {
        // The place has to be set before the change of state, since it tells the state where to
        // rest.
        resting->Args = player.Find("LivingRoom/SofaLeft")->Get<RestPlace>();
        kivo->Actor()->ChangeState(resting);
        // Being 1.5 above the floor shows that he is up on the seat. The wait after it lets the
        // hop come to its end.
        player.Until([&] { return kivo->Object().WorldPosition().y > floor + 1.5f; });
        player.Wait(0.6);
    };
    // He has to be back in height and in depth, and the ground that he is said to stand on has to
    // agree with his own place.
    const auto expectOnFloor = [&](float y) {
        const Vec3 at = kivo->Object().WorldPosition();
        EXPECT_NEAR(at.y, y, 0.01);
        EXPECT_NEAR(at.z, -1, 0.001);
        EXPECT_NEAR(kivo->Standing().y, y, 0.01) << "his shadow";
    };
    sit();
    // Enabling him ends the rest, and 0.6 seconds later he must be down.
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
    // Only the camera's way is tapped. The hero has to change floors by himself, and each floor
    // adds 23.6 to the height.
    const auto follow = [&](const char* way, int to) {
        player.Tap(way);
        player.Until([&] { return kivo->Actor()->CurrentFloor == to; });
        player.Wait(0.6);
        expectOnFloor(floor + 23.6f * float(to));
    };
    follow("Below/Up", 1);
    follow("Ways/Down", 0);
    // Now he is called upstairs straight from the seat, whose height must not be carried along to
    // the other floor.
    sit();
    follow("Below/Up", 1);
    follow("Ways/Down", 0);
    sit();
    kivo->Actor()->EnableActor();                   // down again, and in this moment upstairs
    player.Wait(0.1);
    // A tenth of a second after leaving the seat he is still in the hop. What is left of it must
    // not pull him back to the floor below.
    kivo->Actor()->GoToFloor(1);
    player.Wait(0.6);
    expectOnFloor(floor + 23.6f);
}

TEST(Seats, AreReachedOverTheirRims) {
    Player player("House");
    player.Wait(5);
    KivoWorld::Core::Messaging::MessageCenter::Instance().TriggerEvent(KivoWorld::Core::Messaging::MessageID::House_CameraSnapToPosition, Vec3(-12.8f, 23.6f, 0));
    player.Wait(6);
    const Ref<ActorBridge> kivo = ActorBridge::GetActor(1);
    const auto resting = player.Find("Heroes/Kivo/States/Resting")->Get<RestingState>();
    const auto bath = player.Find("Tub/Place")->Get<RestPlace>();
    const auto puppet = kivo->Model()->Get<Puppet>();
    const auto clothes = [&] { return int(puppet->Object().GetAllBelow<Sprite>().size()); };
    // He is put in front of the tub, at its x, so that the hop goes only in depth. The upper floor
    // is at 23.6 - 3.2 = 20.4.
    kivo->Object().SetWorldPosition({bath->Object().WorldPosition().x, 23.6f - 3.2f, -1});
    // Counted before he gets in, as the number to which his clothes have to return.
    const int dressed = clothes();
    resting->Args = bath;
    kivo->Actor()->ChangeState(resting);
    const auto hop = [&] {
        float z = kivo->Object().WorldPosition().z, height = 0;
        for (int frame = 0; frame < 90; ++frame) {
            player.Frame();
            const Vec3 now = kivo->Object().WorldPosition();
            // The exchange gives back the old z and keeps the new one, so height ends as his y in
            // the last frame in which the depth still changed. There he is passing the rim and has
            // to be above it.
            if (std::exchange(z, now.z) != now.z) height = now.y;
        }
        EXPECT_GT(height, bath->Object().WorldPosition().y + bath->Rim) << "his feet would go through the tub";
    };
    hop();
    EXPECT_FALSE(puppet->Hat());
    // At least two sprites must be gone, so that one missing piece, such as the hat, is not
    // enough.
    EXPECT_LT(clothes(), dressed - 1) << "nobody bathes in a shirt";
    kivo->Actor()->EnableActor();
    hop();
    EXPECT_TRUE(puppet->Hat());
    EXPECT_EQ(clothes(), dressed);
}

TEST(CarriedHeroes, FallAndShakeThemselves) {
    Player player("House");
    player.Wait(5);
    const Ref<ActorBridge> kivo = ActorBridge::GetActor(1);
    player.Press("Heroes/Kivo/Model/root/body");
    player.Move(Vec2(640, 600));
    player.Wait(1.5);
    player.Lift();
    std::string all, last;
    for (int frame = 0; frame < 180; ++frame) {
        player.Frame();
        const std::string& now = kivo->Model()->Animator()->State();
        // A state is added only when it differs from the one before, so many frames of falling
        // still give a single "Fall ".
        if (std::exchange(last, now) != now) all += now + " ";
    }
    // The three have to follow each other directly, since another state between them would break
    // the text.
    EXPECT_NE(all.find("Fall Tumble ShakeOff "), all.npos) << all;
    // One who is sent away out of the hand comes back on foot.
    player.Press("Kivo/Model/root/body");
    player.Move(Vec2(640, 600));
    player.Wait(0.5);
    // He is disabled and hidden while the finger still holds him up. After his return he must
    // stand at -3.2, the ground floor, and not where the hand was.
    kivo->Actor()->DisableActor();
    kivo->Object().SetActive(false);
    player.Wait(0.5);
    kivo->Object().SetActive(true);
    kivo->Actor()->EnableActor();
    player.Wait(1);
    EXPECT_NEAR(kivo->Object().WorldPosition().y, -3.2, 0.02);
    // One who is called to the closet while he falls is there.
    player.Press("Kivo/Model/root/body");
    player.Move(Vec2(640, 600));
    player.Wait(0.5);
    player.Lift();
    // After 0.2 seconds he is still falling. The floor that he falls to must not win over the one
    // that he is called to, which is at -3.2 + 23.6 = 20.4.
    player.Wait(0.2);
    kivo->Actor()->GoToFloor(1);
    KivoWorld::Core::Messaging::MessageCenter::Instance().TriggerEvent(KivoWorld::Core::Messaging::MessageID::House_CameraSnapToPosition, Vec3(0, 23.6f, 0));
    player.Wait(6);
    EXPECT_NEAR(kivo->Object().WorldPosition().y, 20.4, 0.02);
}

TEST(HeroesInTheWay, StepAside) {
    Player player("House");
    player.Wait(6);
    const Ref<ActorBridge> kivo = ActorBridge::GetActor(1);
    const float x = player.Find("Cabinet/DrawerRight")->WorldPosition().x;
    kivo->Actor()->EnableActor();
    // Right in front of the drawer, so that a finger meant for the drawer meets him first.
    kivo->Object().SetWorldPosition({x, -3.2f, -1});
    player.Tap("Heroes/Kivo/Model/root/body");
    EXPECT_FALSE(player.Find("DrawerRight/Open")->IsActive());
    // More than 1.1 to either side is far enough for the same drawer to be reached, which the
    // second tap proves.
    player.Until([&] { return std::abs(kivo->Object().WorldPosition().x - x) > 1.1f; }, 6);
    player.Tap("Cabinet/DrawerRight/Closed");
    player.Wait(0.3);
    EXPECT_TRUE(player.Find("DrawerRight/Open")->IsActive());
}

TEST(Toys, ComeByThemselves) {
    struct Toy { const char *name, *stands; };
    constexpr Toy TOYS[] = {{"Balls/Red", "Basket/Balls"}, {"Balloons/Pump", "PlayCorner/Pump/Standing"}, {"Bricks", "Blocks/Standing"}};
    Player player("House");
    player.Wait(5);
    // The number picks an entry of the database, so the order of TOYS has to be that of the first
    // three entries.
    const auto come = [&](int toy) { KivoWorld::House::Database::Resource::PeriodicEventDatabase()->Get(8)->Entries[std::size_t(toy)].TriggerEvent(); };
    // The first round calls the toys from afar. The drag at its end moves the view, and the second
    // round calls them from there.
    for (const bool isHome : {false, true}) {
        for (int i = 0; i < 3; ++i) {
            come(i);
            player.Until(TOYS[i].name);
            player.Wait(0.5);
            player.Shoot(std::string(isHome ? "home-" : "away-") + std::to_string(i));
            // While a toy is out, the one that stands in its usual place has to be hidden.
            EXPECT_FALSE(player.Find(TOYS[i].stands)->IsActive()) << TOYS[i].stands << ": there would be two";
            const float away = player.Find(TOYS[i].name)->WorldPosition().x - player.Find("Eye")->WorldPosition().x;
            EXPECT_LT(std::abs(away), 6.4f) << TOYS[i].name << " comes where the child looks";
            player.Wait(2);
        }
        // The rest of the loop only gets the view ready for the second round and checks that all
        // the toys are back in their places.
        if (isHome) break;
        player.Drag(Vec2(1200, 20), Vec2(80, 20), 0.3);
        player.Wait(3);
        for (const Toy& toy : TOYS) EXPECT_TRUE(player.Find(toy.stands)->IsActive()) << toy.stands;
    }
}

TEST(Toys, AreOfferedByMibu) {
    Player player("House");
    player.Wait(5);
    player.Drag(Vec2(1200, 20), Vec2(80, 20), 0.3);
    player.Wait(3);
    KivoWorld::House::Dialogue::AskForDialogue(11);
    // The bubble grows as it appears, and the tap comes only when it has almost its full size.
    player.Until([&] { return player.Find("Talk/Bubbles/Left/Body")->scale.x > 0.99f; });
    player.Wait(0.5);
    player.Shoot("offered");
    player.Tap("Talk/Bubbles/Left");
    player.Until([] { return ActivityManager::Instance().ActivityIsRunning(); }, 1);
}

TEST(Toddlers, TouchEverything) {
    Player player("House");
    // A fixed seed gives the same touches in each run, so a failure can be repeated.
    Random random(7);
    const auto spot = [&] {
        // Draws again until the point lies outside two areas at the edges. A point at (100, 500)
        // or (1200, 500) is drawn anew, while (100, 300) is taken.
        for (;;)                                    // but for the buttons that lead away
            if (const Vec2 at{random.Between(20.0f, 1260.0f), random.Between(20.0f, 700.0f)}; (at.x > 170 || at.y < 400) && (at.x < 1120 || at.y < 440 || at.y > 580)) return at;
    };
    player.Wait(3);
    for (int i = 0; i < 100; ++i) {
        const int fingers = random.Chance(0.25f) ? 2 : 1;
        for (int finger = 0; finger < fingers; ++finger) player.Press(spot(), finger);
        player.Wait(0.1);
        if (random.Chance(0.6f))
            for (int finger = 0; finger < fingers; ++finger) player.Move(spot(), finger);
        player.Wait(random.Between(0.0f, 0.5f));
        // Every finger that was pressed is lifted, so no round begins with one still down.
        for (int finger = 0; finger < fingers; ++finger) player.Lift(finger);
        player.Wait(random.Between(0.0f, 1.0f));
    }
    player.Wait(5);
    // Whatever was touched, nothing may leave the input locked.
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
    for (const auto& hero : ActorBridge::All()) {
        hero->Actor()->EnableActor();
        player.Wait(1);
        // Each hero may be on either floor but has to stand on it: -3.2 on floor 0 and 20.4 on
        // floor 1.
        EXPECT_NEAR(hero->Object().WorldPosition().y, hero->Actor()->CurrentFloor * 23.6f - 3.2f, 0.02f) << hero->Object().name;
    }
}
