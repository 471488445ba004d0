// What the things of the house do when they are touched too often, too fast, or at a bad moment.
#include "Witness.h"
#include "common/input/KivRaycastReceiver.h"
#include "common/sound/SoundPlayer.h"
#include "engine/draw/Sprite.h"
#include "engine/driver/Player.h"
#include "engine/physics/PhysicsWorld.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/camera/CameraController.h"
#include "game/house/world/things/CoolDownObject.h"
#include "game/house/world/things/TogglableObject.h"
#include "game/house/world/toys/BaseActivity.h"
#include "game/house/world/toys/Pump.h"
#include "game/shell/analytics/AnalHelper.h"
#include <gmock/gmock.h>

using namespace KivoWorld::House;
using namespace KivoWorld::Core::Messaging;

// Runs the whole House scene under a scripted player and checks how its things answer to touches,
// direct calls and messages. The tests act in three ways: through the player's fingers, by calling
// a component found by name, or by sending a message to whoever listens. Scene time passes only
// when the player is told to let it, so two calls in a row fall in the same moment, and the waits
// between them decide what a test proves. The test framework builds the fixture anew for each
// test, so each starts with a House of its own.
class Things : public testing::Test {
protected:
    Things() { player.Wait(0.1); }
    // Nothing is checked on the way: the name must lead to an object that carries a T. The
    // reference points into the running scene and must not be used after that object is gone.
    template <class T> T& The(const char* name) { return *player.Find(name)->Get<T>(); }
    static void Send(MessageID message) { MessageCenter::Instance().TriggerEvent(message); }

    Player player{"House"};
};

TEST_F(Things, SwitchOnceATap) {
    TogglableObject& television = The<TogglableObject>("Television");
    television.Toggle();
    television.Toggle();
    EXPECT_TRUE(television.IsOn()) << "the second tap came in the same moment";
    // Half a second is enough for the next tap to count again, so this one switches off.
    player.Wait(0.5);
    television.Toggle();
    EXPECT_FALSE(television.IsOn());

    TogglableObject& tap = The<TogglableObject>("Sink");            // runs for 12 seconds
    tap.Toggle();
    // 11 of the 12 seconds have passed, so the water must still run.
    player.Wait(11);
    EXPECT_TRUE(tap.IsOn());
    The<CameraController>("Eye").MoveToNextFloorLevel();
    // One frame lets the camera set out, so that the next Toggle meets it on its way.
    player.Frame();
    television.Toggle();
    EXPECT_FALSE(television.IsOn()) << "the camera is on its way";
    // 11 seconds, one frame and 3 seconds make a little over 14, well past the 12 after which the
    // tap should close.
    player.Wait(3);
    EXPECT_FALSE(tap.IsOn()) << "it tries again when the camera has arrived";
    tap.ForceOpen();
    // No time passes after ForceOpen, so the reset has to close the tap at once, without the pause
    // that a second tap would need.
    tap.ResetTogglable();
    EXPECT_FALSE(tap.IsOn());
}

TEST_F(Things, AnswerWhereverTheyAreTouched) {
    const auto answers = [](Vec2 point) {
        std::array<RayHit, 64> hits;
        // Raycast returns how many entries of hits it has filled, and only those are searched. The
        // leading :: is needed because the fixture has a The of its own, which would hide the
        // global one.
        const auto end = hits.begin() + ::The<PhysicsWorld>().Raycast(point, {0, 0}, 1, hits, {});
        return std::any_of(hits.begin(), end, [](const RayHit& hit) { return bool(hit.collider->Get<KivRaycastReceiver>()); });
    };
    for (const bool isOn : {true, false}) {
        // The forced calls set a known state whatever the thing was before, so no pauses are
        // needed as with Toggle. The frame after them lets the scene take in the change before the
        // rays are cast.
        for (const auto& thing : player.world.All<TogglableObject>()) isOn ? thing->ForceOpen() : thing->ForceClose();
        player.Frame();
        // Each sprite is asked at the middle of its own area, turned into world coordinates, so a
        // picture without a receiver behind it is reported with its path and state.
        for (const auto& thing : player.world.All<TogglableObject>())
            for (const auto& part : thing->Object().GetAllBelow<Sprite>())
                EXPECT_TRUE(answers(part->Object().ToWorld() * Vec3(part->Area().Middle(), 0))) << part->Object().Path() << (isOn ? ", on" : ", off");
    }
}

TEST_F(Things, RestWhileTheMenuIsOpen) {
    TogglableObject& television = The<TogglableObject>("Television");
    // The test adds this component itself, so that the television is sure to be a thing that goes
    // off when the menu opens.
    television.Object().Add<TurnOffToggableOnMenuOpened>();
    television.Toggle();
    const auto plays = [&](const char* tune) { return player.Find("Sounds/Music")->Get<KivCommon::SoundPlayer>()->IsSoundPlaying(std::string(tune)); };
    // The usual tune must be heard first, or the later change to the other one would prove
    // nothing.
    player.Until([&] { return plays("house"); });
    Send(MessageID::House_ShowGameMenu);
    // The wait lets the pause between two taps run out, so that the next Toggle is not refused
    // merely for coming too soon.
    player.Wait(0.5);
    television.Toggle();
    EXPECT_FALSE(television.IsOn() || The<TogglableObject>("LivingRoom/Radio").IsOn());
    player.Until([&] { return plays("house-book"); }, 3);           // without the radio it need not be quiet
    Send(MessageID::House_HideGameMenu);
    // No frame passes after the message, so the listeners must have let the television go within
    // TriggerEvent itself.
    television.Toggle();
    EXPECT_TRUE(television.IsOn());
}

TEST_F(Things, StayInTheHandWhenTheirCupboardCloses) {
    player.Find("Eye")->SetWorldPosition({-12.8f, 0, 0});
    // The message names the same place as the line before, so that the object's position and the
    // listeners to the snap agree.
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraSnapToPosition, Vec3(-12.8f, 0, 0));
    player.Tap("Fridge");
    player.Wait(0.5);
    // The finger stays down from here until Lift, so the apple is in the hand while the fridge
    // closes.
    player.Press("Apple");
    player.Move(Vec2(700, 300));
    player.Wait(0.5);
    The<TogglableObject>("Fridge").ForceClose();
    player.Wait(0.2);
    const auto apple = player.Find("Apple");
    EXPECT_TRUE(apple->IsActive());
    // Held things may lag or hang a little beside the finger, therefore 60 pixels are allowed.
    EXPECT_LT(distance(player.PixelOf("Apple"), Vec2(700, 300)), 60);
    player.Lift();
    player.Wait(1.5);
    EXPECT_EQ("Area", apple->Parent()->name) << "it lies on the floor";
}

TEST_F(Things, StayWhereTheChildLooks) {
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraSnapToPosition, Vec3(-12.8f, 23.6f, 0));
    player.Wait(0.1);
    // Gripped 50 pixels above its middle and let go at height 2, its middle would come to about 2
    // - 50 = -48, below the edge of the screen. The next Press finds it only if it has come back
    // into view.
    player.Drag(player.PixelOf("Lotion") + Vec2(0, 50), Vec2(900, 2));          // its lower end leaves the screen
    player.Wait(2);
    EXPECT_TRUE(player.Find("Upper/Ground/Area/Lotion"));
    player.Press("Lotion");
    player.Move(Vec2(600, 300));
    player.Wait(0.5);
    The<TogglableObject>("Closet").ForceOpen();
    // The second finger, number 1, takes the way down while the first still holds the lotion.
    // Lift(1) must therefore name its finger, or the lotion would fall.
    player.Press("Usual/Ways/Down", 1);
    player.Lift(1);
    player.Wait(3);
    EXPECT_LT(distance(player.PixelOf("Lotion"), Vec2(600, 300)), 60) << "it comes along";
    EXPECT_FALSE(The<TogglableObject>("Closet").IsOn()) << "nobody dresses any more";
    player.Lift();
    player.Wait(2);
    // The path shows the change of floor: let go downstairs, the lotion belongs to Lower and no
    // longer to Upper.
    EXPECT_TRUE(player.Find("Lower/Ground/Area/Lotion"));
}

TEST_F(Things, NeedTheirRest) {
    // The template exists only in memory. Tell adds one entry for each event, which calls
    // Witness.Hear with the event's own name, so the log shows what happened and in which order.
    player.world.resources.memory["templates/frog.json"] = 
        R"({ "Witness": {}, "CoolDownObject": { "coolDownTime": 1)" + Tell({"onActionTriggered", "onFail", "onCoolDownReady"}) + " } }";
    const auto frog = player.world.Template("frog").Instantiate()->Get<CoolDownObject>();
    // Heard empties the log as it reads it, so whatever was noted before does not count.
    Witness::Heard();
    frog->TryStart();
    frog->TryStart();
    // Just longer than the coolDownTime of 1, so the rest ends once and the log holds three words:
    // started, refused, ready.
    player.Wait(1.1);
    EXPECT_EQ("onActionTriggered onFail onCoolDownReady", Witness::Heard());
    frog->TryStart();
    // The object is switched off in the middle of its rest. Its readiness must still be told once,
    // before the next start, and that start must not fail; the log does not tell whether this
    // comes at the switching off or on.
    frog->Object().SetActive(false);
    player.Wait(2);
    frog->Object().SetActive(true);
    frog->TryStart();
    EXPECT_EQ("onActionTriggered onCoolDownReady onActionTriggered", Witness::Heard());
}

TEST_F(Things, OneToyAtATime) {
    const auto isThere = [&](const char* toy) { return bool(player.Find(toy)); };
    The<TogglableObject>("ToyBox").Toggle();
    EXPECT_TRUE(player.Find("ToyBox/LidOpen")->IsActive());
    The<ActivityStarter>("Basket").Begin();
    player.Wait(0.2);
    // Beginning one activity closes the toy box and takes the balls out of the basket's picture.
    EXPECT_FALSE(player.Find("ToyBox/LidOpen")->IsActive());
    EXPECT_FALSE(player.Find("Basket/Balls")->IsActive());
    The<ActivityStarter>("PlayCorner/Pump").Begin();
    player.Wait(1);
    // The pump has taken over, so the basket is full again and the loose balls are gone from the
    // scene.
    EXPECT_TRUE(player.Find("Basket/Balls")->IsActive());
    EXPECT_FALSE(isThere("Balls/Red/Foot") || isThere("Balls/Yellow/Picture"));
    EXPECT_TRUE(ActivityManager::Instance().ActivityIsRunning());
    Send(MessageID::Gameplay_StopActivity);
    // Asked straight after the message, so the activity must end while the message is being
    // delivered.
    EXPECT_FALSE(ActivityManager::Instance().ActivityIsRunning());
}

TEST_F(Things, AreTimedAnewInEachVisit) {
    using namespace KivoWorld::Analytics;
    const auto begin = [&] {
        The<ActivityStarter>("Basket").Begin();
        Send(MessageID::House_ShowGameMenu);
        player.Wait(1);
    };
    begin();
    // The first visit ends with both clocks still running. Had they gone on, they would show about
    // 1 + 5 + 1 = 7 seconds at the end instead of 1.
    player.world.Open("House");
    player.Wait(5);
    begin();
    for (const auto event : {AnalEvent::Toys, AnalEvent::Dock_Opened}) EXPECT_NEAR(AnalHelper::StopAndRemoveChronometer(event, AnalParam::Time), 1, 0.1) << ToText(event);
}

TEST_F(Things, ABallThatFliesUpTheStairsComesBackWithAllOthers) {
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraSnapToPosition, Vec3(10.5f, 0, 0));
    The<ActivityStarter>("Basket").Begin();
    player.Wait(5);
    player.Drag("Balls/Red/Picture", Vec2(1216, 330));
    player.Wait(1);
    // Both are kept as handles to these very objects. They turn false once the objects are
    // destroyed, which is how the test later tells new balls from old ones.
    const auto red = player.Find("Basket/Mouth/Red"), yellow = player.Find("Balls/Yellow");
    ASSERT_TRUE(red) << "it lies in the basket";
    player.Drag("Balls/Blue/Picture", Vec2(120, 360));
    player.Wait(1);
    player.Shoot("back");
    EXPECT_FALSE(red || yellow) << "all have come anew";
    EXPECT_TRUE(player.Find("Balls/Red/Picture")->IsActive());
    // The balls are renewed within the same activity; it must not have ended on the way.
    EXPECT_TRUE(ActivityManager::Instance().ActivityIsRunning());
}

TEST_F(Things, BalloonsBurstOnTheLooseBlock) {
    player.Find("Heroes")->SetActive(false);                // they would come, and stand before the block
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraSnapToPosition, Vec3(14, 0, 0));
    player.Wait(1);
    The<ActivityStarter>("PlayCorner/Pump").Begin();
    // Begin already counts as the first stroke, so four taps make five.
    for (int stroke = 0; stroke < 4; ++stroke) {
        player.Wait(0.4);
        player.Tap("Balloons/Pump/Body");
    }
    player.Until("Balloons/Balloon");
    player.Wait(3);
    const auto balloon = player.Find("Balloons/Balloon")->Get<Balloon>();
    player.Press("Standing/Loose");
    player.Move(player.PixelOf("Balloons/Balloon/Hard") + Vec2(0, 60));
    player.Wait(1);
    player.Shoot("burst");
    // The balloon component must still exist here, as it is read through the old handle. That it
    // has burst shows in its round picture being switched off.
    EXPECT_FALSE(balloon->RoundRenderer()->Object().IsActive());
    player.Lift();
}

TEST_F(Things, BlocksStandAlsoWhereAHeroIs) {
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraSnapToPosition, Vec3(12.8f, 0, 0));
    The<ActivityStarter>("PlayCorner/Blocks").Begin();
    player.Wait(2.6);
    // The heights are listed in the order in which the blocks are found. Pointwise compares them
    // pair by pair, so a block that is missing or has changed its place in the order fails too,
    // while a slip sideways goes unnoticed.
    const auto heights = [&] {
        std::vector<float> all;
        for (const auto& block : player.Find("Bricks")->GetAllBelow<RigidBody>()) all.push_back(block->Object().WorldPosition().y);
        return all;
    };
    const auto built = heights();
    // The hero is put right where the blocks stand, after their heights were taken; none may then
    // rise or fall by more than 0.05.
    player.Find("Heroes/Mibu")->SetWorldPosition(player.Find("PlayCorner/Blocks")->WorldPosition());
    player.Wait(2);
    EXPECT_THAT(heights(), testing::Pointwise(testing::FloatNear(0.05f), built));
}

TEST_F(Things, BalloonsAreReleasedBurstOrLost) {
    struct Case { const char* name; int strokes; double pause; int balloons; };
    // Five strokes at 0.4 seconds give one balloon; the same five at 0.18 or 0.05 give none, and
    // neither do three at the right pace.
    for (const Case& c : {Case{"slowly", 5, 0.4, 1}, {"too fast", 5, 0.18, 0}, {"too few", 3, 0.4, 0}, {"between the strokes", 5, 0.05, 0}}) {
        SCOPED_TRACE(c.name);
        The<ActivityStarter>("PlayCorner/Pump").Begin();            // the first stroke
        player.Wait(c.pause);
        const auto pump = player.Find("Balloons/Pump")->Get<Pump>();
        // Starts at 1 because Begin has made the first stroke: for 5 strokes DoPump is called four
        // times.
        for (int i = 1; i < c.strokes; ++i) {
            pump->DoPump();
            player.Wait(c.pause);
        }
        player.Wait(5);
        EXPECT_EQ(c.balloons, int(pump->Object().Parent()->GetAllBelow<Balloon>().size()));
        // All cases share one scene, so the activity is ended and given a second to clear away
        // before the next begins.
        player.Find("Balloons")->Get<BalloonActivity>()->StopActivity();
        player.Wait(1);
    }
}

TEST_F(Things, AFastBallIsRemarkedOnce) {
    struct Actor : Tracked {
        int remarks = 0;
        void Bark(int bark) { remarks += bark == 7; }
    } actor;
    // The receiver 2 is the same number as actorToReact in the drum below, and Bark counts only
    // the 7 from its barkIDs.
    MessageCenter::Instance().AddEventListener(MessageID::Gameplay_Bark, &actor, &Actor::Bark, MessageReceiverID{2});
    auto& memory = player.world.resources.memory;
    // With its middle at height 2 and a thickness of 0.2, the drum's top lies at 2.1, so a ball
    // from 2.9 falls onto it.
    memory["templates/drum.json"] = R"({ "position": [0, 2], "BoxCollider": { "size": [3, 0.2] }, "BallReact": { "barkIDs": [7], "actorToReact": 2, "coolDown": 1 } })";
    memory["templates/shot.json"] = R"({ "position": [0, 2.9], "template": "house/toys/Ball" })";
    player.world.Template("drum").Instantiate();
    const auto ball = player.world.Template("shot").Instantiate()->Get<RigidBody>();
    // Shorter than the coolDown of 1, so further bounces in this time must stay without a remark.
    player.Wait(0.9);
    EXPECT_EQ(1, actor.remarks) << "it bounces";
    // Now the coolDown is long over, so only the way the ball touches the drum can keep it silent.
    player.Wait(3);
    EXPECT_EQ(1, actor.remarks) << "it rolls";
    // Back at its first height it falls again, and this new hit must be remarked.
    ball->Object().position = Vec3(0, 2.9f, 0);
    player.Wait(1);
    EXPECT_EQ(2, actor.remarks);
    ball->Object().position = player.Find("Heroes/Kivo")->WorldPosition() + Vec3(0, 4.5f, 0);
    player.Wait(1);
    EXPECT_THAT(player.Read("Heroes/Kivo/Model/voice/AudioSource.clip").value_or(""), testing::HasSubstr("kivo/ball"));
}

TEST_F(Things, AllTheirSoundsCanBePlayed) {
    std::set<std::string> known;
    // Only lists below Eye count as known; a sound that a template names but none of them holds is
    // an error.
    for (const auto& list : player.Find("Eye")->GetAllBelow<KivCommon::SoundList>())
        for (const auto& sound : list->sounds) known.insert(sound->Path());
    const Resources& resources = player.world.resources;
    for (const std::string& file : resources.List("templates/house", ".json")) {
        const std::string text = resources.Read(file).value();
        for (std::size_t from = 0; (from = text.find("\"sounds/", from)) != text.npos; ++from) {
            // from stands on the opening quote, so the path begins one further and ends before the
            // next quote. For "sounds/a" with from at 0 the closing quote is at 9, and 9 - 0 - 1 =
            // 8 letters are taken.
            const std::string sound = text.substr(from + 1, text.find('"', from + 1) - from - 1);
            EXPECT_TRUE(known.contains(sound)) << file << ": " << sound << " stands in no list";
        }
    }
}
