// Small pieces that scenes are made of.
#include "engine/canvas/PointerEvents.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/blocks/EyesController.h"
#include "game/playables/loop/MinigameController.h"
#include "game/presentation/animation/AnimationTriggers.h"
#include "game/presentation/tweens/Followers.h"
#include "game/presentation/tweens/TransformByFactor.h"
#include "game/presentation/tweens/TweenMove.h"
#include "game/presentation/tweens/TweenSequenceAnimation.h"
#include "game/presentation/ui/DebugMessageTips.h"
#include "game/presentation/ui/RectAnimator.h"
#include "game/presentation/ui/TakeSceneObjectHere.h"
#include "game/presentation/ui/UIPopUpController.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Presentation;
using KivoWorld::Core::Messaging::MessageCenter, KivoWorld::Core::Messaging::MessageID;
using testing::ElementsAre;

// Gives each test a world whose clock moves by steps, a record of the log, and objects made from a
// piece of JSON.
class Kit : public testing::Test {
protected:
    Kit() {
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        Log::SetSink([this](const Log::Line& line) { log.push_back(line.text); });
        world.Frame();
    }
    ~Kit() override { Log::SetSink({}); }
    Ref<SceneObject> Make(const std::string& json) {
        // A new name for each piece, so that a test can make several without one replacing another
        // in the memory.
        const std::string name = "Made" + std::to_string(++made);
        world.resources.memory["templates/" + name + ".json"] = json;
        return world.Template(name).Instantiate();
    }
    void Seconds(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) world.Frame();
    }
    World world;
    std::vector<std::string> log;
    int made = 0;
};

/// A face with one eye, that blinks for half a second after each second.
class Eyes : public Kit {
protected:
    Ref<SceneObject> Face(const std::string& place = "") {
        // The place is spliced in after the name and must begin with a comma. The high lerp speed
        // brings the pupil to its goal within the tenth of a second the tests wait.
        return Make("{ \"name\": \"Face\"" + place + R"(, "EyesController": { "minBlinkTime": 1, "maxBlinkTime": 1, "closedTime": 0.5, "eyeLerpSpeed": 100,
            "eyes": [ { "Globe": "Globe", "Pupil": "Pupil", "ClosedEye": "Lid" } ] }, "children": [ { "name": "Globe" }, { "name": "Pupil" }, { "name": "Lid" } ] })");
    }
    // Asks for both parts, so a face with globe and lid shown together does not count as open.
    static bool IsOpen(const SceneObject& face) { return face.Find("Globe")->IsActive() && !face.Find("Lid")->IsActive(); }
};

TEST_F(Eyes, BlinkAndShut) {
    const auto face = Face();
    const auto eyes = face->Get<KivoWorld::Playables::EyesController>();
    const auto openFor = [&](double seconds) {
        std::string states;
        for (int i = 0; i < std::lround(seconds * 4); ++i) {
            Seconds(0.25);
            states += IsOpen(*face) ? 'o' : '-';
        }
        return states;
    };
    // Shifts the samples off the moments of change. The eye is shut from 1 to 1.5 and from 2.5 to
    // 3 seconds, and the samples at 0.35, 0.6, 0.85, 1.1 and so on fall clearly on one side.
    Seconds(0.1);
    EXPECT_EQ(openFor(3), "ooo--oooo--o");
    eyes->CacheTimer();
    // Shut for 0.55 seconds: the samples at 0.25 and 0.5 see the lid, the one at 0.75 sees the eye
    // open again.
    eyes->ForceClose(0.55f);
    EXPECT_EQ(openFor(1.25), "--ooo") << "no longer than that, however far the next blink was";
    eyes->SetEyeState(true);
    EXPECT_TRUE(IsOpen(*face));
}

TEST_F(Eyes, FollowAFinger) {
    world.MakeObject(world.Scene(), "Camera").Add<Camera>()->size = 5;
    The<Stage>().size = {200, 100};                         // ten pixels are a unit
    world.MakeObject(world.Scene(), "Game").Add<KivoWorld::Playables::MinigameController>()->Initialize();
    const auto game = KivoWorld::Playables::MinigameController::Instance();
    const auto straight = Face(), turned = Face(R"(, "rotation": [0, 180, 0])");
    const auto pupil = [](const Ref<SceneObject>& face) { return Vec2(face->Find("Pupil")->position); };
    const auto touch = [&](Vec2 at) {
        for (const auto& face : {straight, turned}) face->Get<KivoWorld::Playables::EyesController>()->DoTouchDown(at);
        Seconds(0.1);
    };
    // The middle of the stage is pixel (100, 50). A touch at (101, 52) is 0.1 and 0.2 units away
    // and the pupil goes right there; one at (200, 50) is ten units away and the pupil stops at
    // 0.3. The turned face looks from behind, so its x has the other sign.
    const struct { Vec2 at, straight, turned; } cases[] = {
        {{101, 52}, {0.1f, 0.2f}, {-0.1f, 0.2f}}, {{99, 50}, {-0.1f, 0}, {0.1f, 0}}, {{200, 50}, {0.3f, 0}, {-0.3f, 0}}};
    for (const auto& one : cases) {
        touch(one.at);
        for (const int axis : {0, 1}) {
            EXPECT_NEAR(pupil(straight)[axis], one.straight[axis], 1e-3) << one.at.x;
            EXPECT_NEAR(pupil(turned)[axis], one.turned[axis], 1e-3) << one.at.x;
        }
    }
    // The last touch left the pupil 0.3 out. Once the level ends it must come back closer to the
    // middle, though no finger was lifted.
    game->OnEndLevelAction();
    Seconds(0.1);
    EXPECT_LE(glm::length(pupil(straight)), 0.151f) << "the finger is forgotten";
}

TEST_F(Kit, MoversGoToAndFro) {
    const auto box = Make(R"({ "name": "Box", "anchor": [0.1, 0.2, 0.3, 0.6], "ScaleAnimator": { "targetScale": [2, 3], "animationSpeed": 0.5, "animationDelay": 0.5 },
        "AnchorAnimator": { "targetAnchorMinPosition": [0.5, 0.2], "animationSpeed": 0.5 } })");
    const auto scale = box->Get<ScaleAnimator>();
    box->Get<AnchorAnimator>()->Move();
    scale->Move();
    Seconds(0.3);
    // The first move is still under way and this call is ignored. Had it turned the box round, the
    // full scale would not be reached at 0.6 seconds.
    scale->Move();
    Seconds(0.3);
    EXPECT_EQ(box->scale, Vec3(2, 3, 1));
    // Only the lower corner has a target; the upper one keeps its distance. The width of 0.2 gives
    // 0.5 + 0.2 = 0.7, the height of 0.4 gives 0.2 + 0.4 = 0.6.
    EXPECT_NEAR(box->anchor.to.x, 0.7f, 1e-5);
    EXPECT_NEAR(box->anchor.to.y, 0.6f, 1e-5);
    // The delay holds only for the way back: 0.5 seconds of waiting and 0.5 of moving. At 0.4
    // nothing has changed, at 1.1 the box has its old size.
    scale->Move();
    Seconds(0.4);
    EXPECT_EQ(box->scale, Vec3(2, 3, 1)) << "the way back waits";
    Seconds(0.7);
    EXPECT_EQ(box->scale, Vec3(1));
    scale->SetUnavailable();
    scale->Move();
    Seconds(1);
    EXPECT_EQ(box->scale, Vec3(1));
}

TEST_F(Kit, OnePopUpAtATime) {
    world.resources.memory["templates/Hello.json"] = R"({ "name": "Hello" })";
    const auto root = Make(R"({ "name": "Root", "UIPopUpController": { "popUpRoot": "" } })");
    const auto controller = root->Get<UIPopUpController>();
    const Ref hello = world.Template("Hello");
    const auto shown = [&] { return root->Children().size(); };
    MessageCenter::Instance().TriggerEvent(MessageID::Common_PausePopUp);
    controller->PopUp(hello);
    // While paused, one pop-up may wait. This second request is dropped with a message, so the
    // resume shows one and not two.
    controller->PopUp(hello);
    EXPECT_EQ(shown(), 0u);
    MessageCenter::Instance().TriggerEvent(MessageID::Common_ResumePopUp);
    EXPECT_EQ(shown(), 1u);
    controller->PopUp(hello);
    MessageCenter::Instance().TriggerEvent(MessageID::Common_ResumePopUp);
    EXPECT_THAT(log, ElementsAre("There is already a popup waiting to be shown... Do want more?", "Already had a popup... Do want more?"));
    MessageCenter::Instance().TriggerEvent(MessageID::Common_PausePopUp);
    controller->DestroyPopUp();
    controller->PopUp(hello);
    EXPECT_EQ(shown(), 1u);
}

TEST_F(Kit, FactorsBlendAllAtOnce) {
    const auto scene = Make(R"({ "name": "Scene", "TransformByFactor": { "factor": 0.7, "updateFactorSpeed": 2, "datas": [
        { "Target": "Door", "NeedMove": true, "EndPosition": [4, 0, 0], "NeedRotate": true, "EndEulerAngle": [0, 0, 90] }, { "NeedScale": true } ] }, "children": [ { "name": "Door" } ] })");
    const auto blend = scene->Get<TransformByFactor>();
    const auto door = scene->Find("Door");
    int calls = 0;
    // The way back is started from inside the callback, so the blend must allow a new goal while
    // it ends the old one. The second call brings no callback, and the first must not be called
    // again for it: the count stays at one.
    blend->UpdateToFactor(2, [&] {
        if (++calls == 1) blend->UpdateToFactor(0);
    });
    Seconds(0.25);
    // The goal is a factor of 2, but the door stops at its end position: 4 and not 8.
    EXPECT_NEAR(door->position.x, 4, 1e-3);
    EXPECT_NEAR(door->rotation.z, 90, 0.1);
    Seconds(0.3);
    EXPECT_EQ(calls, 1);
    Seconds(0.5);
    EXPECT_NEAR(door->position.x, 0, 1e-3);
}

TEST_F(Kit, MovesTakeTheirTime) {
    SceneObject& ball = world.MakeObject(world.Scene(), "Ball");
    TweenMove move;
    move.Setup({}, {3, 0, 0}, -1, 0.5f, ball);
    EXPECT_THAT(log, ElementsAre("trying to set with a negative delay. reset to 0"));
    // With the delay of -1 set to 0, the length is the duration alone.
    EXPECT_EQ(move.TotalLength(), 0.5f);
    ball.SetActive(false);
    // The ball was switched off, and playing switches it on. At the end the move lets go of the
    // object it moved.
    move.Play();
    Seconds(0.6);
    EXPECT_EQ(ball.position, Vec3(3, 0, 0));
    EXPECT_TRUE(ball.IsActive());
    EXPECT_FALSE(move._movedTransform);

    const auto show = Make(R"({ "name": "Show", "TweenSequenceAnimation": { "sections": [
        { "objectToMove": "Fish", "destination": "Pond", "tweenDuration": 0.5 },
        { "animator": "Splash", "extraDuration": 0.2, "onSectionComplete": [ { "target": "Fish", "call": "SetActive", "with": false } ] } ] }, "children": [
            { "name": "Fish" }, { "name": "Pond", "position": [0, -2] }, { "name": "Splash", "Sprite": {}, "FlipBook": { "rows": { "drops": { "pictures": ["", "", ""], "rate": 10, "way": "Once" } } } } ] })");
    // The first section takes 0.5 seconds. The second takes three pictures at ten a second, 0.3,
    // plus 0.2 extra, which makes 1 in all.
    EXPECT_NEAR(show->Get<TweenSequenceAnimation>()->TotalLength(), 1, 1e-5);
    show->Get<TweenSequenceAnimation>()->StartSequence();
    // At 0.6 the fish has arrived and the splash is running. The fish is switched off only when
    // the second section ends, at 1 second.
    Seconds(0.6);
    EXPECT_EQ(show->Find("Fish")->position, Vec3(0, -2, 0));
    EXPECT_TRUE(show->Find("Fish")->IsActive());
    Seconds(0.5);
    EXPECT_FALSE(show->Find("Fish")->IsActive());
}

TEST_F(Kit, MachinesTakeTheirTimeAndTheirChance) {
    world.resources.memory["machines/sleeper.json"] = R"({ "type": "Machine", "parameters": { "wake": "trigger", "dream": 0 }, "start": "asleep", "states": {
        "asleep": { "behaviours": { "DelayToPlayAnimation": { "minTime": 1, "maxTime": 1, "nextParameter": "wake" } } },
        "awake": { "behaviours": { "RandomizeAnimation": { "animationsCount": 3, "integerParameter": "dream" }, "AnimatorStopBehaviour": {} } } },
        "transitions": [ { "from": "asleep", "to": "awake", "when": "wake" } ] })";
    const auto sleeper = Make(R"({ "name": "Sleeper", "StateMachine": { "machine": "machines/sleeper" }, "AnimatorTriggerInvokable": { "triggerName": "wake" } })");
    const auto machine = sleeper->Get<StateMachine>();
    EXPECT_EQ(sleeper->Get<AnimatorTriggerInvokable>()->GetAnimator(), machine);
    Seconds(0.9);
    EXPECT_EQ(machine->State(), "asleep");
    Seconds(0.2);
    EXPECT_EQ(machine->State(), "awake");
    // The random number counts from 1 up to and including the count of 3, not from 0.
    EXPECT_GE(machine->Number("dream"), 1);
    EXPECT_LE(machine->Number("dream"), 3);
    EXPECT_EQ(machine->speed, 0);
    // No transition leads back to this state, so it is set directly. Leaving "awake" this way must
    // still undo the stop and give the speed back.
    machine->Play("asleep");
    EXPECT_EQ(machine->speed, 1);

    const auto wheel = world.MakeObject(world.Scene(), "Wheel").Add<RotateObject>();
    wheel->ResetSpeed(-60);
    wheel->ResetAcceleration(-60);
    // Three frames. The speed starts at -60 degrees a second and gains the whole -60 with each
    // frame, so the turns are 1, 2 and 3 degrees.
    Seconds(0.05);
    EXPECT_NEAR(wheel->Object().rotation.z, -1 - 2 - 3, 1e-3) << "faster with each frame";
}

TEST_F(Kit, GeneratorsKeepOneFreshCopy) {
    world.resources.memory["templates/Egg.json"] = R"({ "name": "Egg" })";
    const auto nest = Make(R"({ "name": "Nest", "SceneObjectGenerator": { "prefab": "@Egg" } })");
    const auto first = nest->Find("Egg");
    EXPECT_TRUE(first);
    nest->SetActive(false);
    // Coming back makes a new egg and removes the old one, so there is still one child, but not
    // the same.
    nest->SetActive(true);
    EXPECT_EQ(nest->Children().size(), 1u);
    EXPECT_FALSE(nest->Find("Egg") == first);
}

TEST_F(Kit, FollowersRestWithoutTheirTarget) {
    const auto scene = Make(R"({ "name": "Scene", "children": [ { "name": "Kite", "position": [1, 2] }, { "name": "Tail", "TransformFollower": { "target": "../Kite", "followPosition": true } } ] })");
    // The tail has to reach the kite before the kite goes; otherwise there would be no last place
    // to stay at.
    world.Frame();
    scene->Find("Kite")->Destroy();
    for (int i = 0; i < 3; ++i) world.Frame();
    EXPECT_EQ(scene->Find("Tail")->position, Vec3(1, 2, 0));
}

TEST_F(Kit, ThingsFlyToTheScreen) {
    The<Stage>().size = {200, 100};                         // ten pixels are a unit
    world.resources.memory["templates/Toy.json"] = R"({ "name": "Toy", "position": [-3, 0] })";
    // The canvas has the same size as the stage, so the basket at (40, 20) lies 40 and 20 pixels
    // from the middle, which is (4, 2) in the world.
    const auto scene = Make(R"({ "name": "Scene", "children": [ { "name": "Camera", "tag": "MainCamera", "position": [0, 0, -10], "Camera": { "size": 5 } },
        { "name": "Canvas", "Canvas": { "reference": [200, 100] }, "children": [ { "name": "Basket", "position": [40, 20],
            "TakeSceneObjectHere": { "onReceived": [ { "target": "/", "call": "SetActive", "with": true } ] } } ] } ] })");
    const auto basket = scene->Find("Canvas/Basket")->Get<TakeSceneObjectHere>();
    const auto first = world.Template("Toy").Instantiate(), second = world.Template("Toy").Instantiate();
    world.Frame();
    basket->Take(first);
    Seconds(0.2);
    // The first toy is still flying. Taking another must finish it at once, so that it does not
    // hang in the air at some size in between.
    basket->Take(second);
    EXPECT_EQ(first->scale, Vec3(0)) << "the first arrives at once";
    Seconds(0.6);
    EXPECT_NEAR(second->position.x, 4, 0.01);
    EXPECT_NEAR(second->position.y, 2, 0.01);
    EXPECT_EQ(second->scale, Vec3(0));
    // This hands over the component and not its object; it must end in a message and nothing
    // worse.
    basket->Take(basket);
    EXPECT_THAT(log, ElementsAre("Take was given something that is not a scene object"));
}

TEST_F(Kit, TestersReadMessages) {
    world.resources.folders = {"assets"};
    const auto tips = DebugMessageTips::Instance();
    const auto isShown = [&] { return tips->Object().Find("DebugMessageTipsControl/Sign")->IsActive(); };
    // The message is set before the test mode is on. It has to be kept, since switching the mode
    // on shows it without its being set again.
    tips->SetMessage("sweet, not sour");
    EXPECT_FALSE(isShown());
    KivBaseTestMode::Instance()->Set(true, KivBaseTestModeTierType::Preview);
    EXPECT_TRUE(isShown());
    tips->SetMessage("");
    EXPECT_FALSE(isShown());
}
