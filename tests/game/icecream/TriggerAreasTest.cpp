/*
 * Checks areas that act when something enters or leaves them, and actions that pass a call on to
 * the objects below. The fixture turns JSON into objects and moves the clock along with the
 * frames, so that the physics can notice overlaps. Bells stand in for real actions and count how
 * often they are invoked; the area tests also use them as the component an area looks for.
 */
#include "game/icecream/TriggerAreas.h"
#include "engine/data/Describe.h"
#include "engine/physics/PhysicsWorld.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::IceCream;

struct Bell : Playables::Invokable {
    int rung = 0;
    void InvokeAction() override { ++rung; }
    BOOST_DESCRIBE_CLASS(Bell, (Invokable), (), (), ())
};
COMPONENT(Bell);

struct TriggerAreas : testing::Test {
    TriggerAreas() {
        world.clock = [this] { return now; };
        world.resources.memory["templates/ball.json"] = R"({ "tag": "Ball", "CircleCollider": { "isTrigger": true, "radius": 0.5 }, "RigidBody": { "type": "Kinematic" } })";
        world.resources.memory["templates/splash.json"] = R"({ "name": "Splash" })";
    }
    // The counter gives each template a name of its own, so objects made later do not replace the
    // text of earlier ones.
    Ref<SceneObject> Make(const std::string& json) {
        world.resources.memory["templates/made" + std::to_string(++made) + ".json"] = json;
        return world.Template("made" + std::to_string(made)).Instantiate();
    }
    // A few frames are run after something is made or moved, because the areas hear of it through
    // the world's frames and not at the call.
    void Run(int frames) { for (; frames > 0; --frames, now += World::STEP) world.Frame(); }

    double now = 1;
    int made = 0;
    World world;
};

TEST_F(TriggerAreas, ActOnWhatIsMeant) {
    // The area text ends with a comma and an open brace, since onEnter and onLeave are added
    // behind it in the same component. The last two cases part a component called Bell from a mere
    // tag of that name.
    static constexpr struct { const char* area; const char* visitor; int rings; } CASES[] = {
        {R"("TagTriggerArea2D": { "tagName": "Ball", "isTrigger": true, )", R"("tag": "Ball")", 1},
        {R"("TagTriggerArea2D": { "tagName": "Ball", "isTrigger": false, )", R"("tag": "Ball")", 0},    // that one is for solid things
        {R"("TagTriggerArea2D": { "tagName": "Ball", "isTrigger": true, )", R"("tag": "Cone")", 0},
        {R"("ExistCptTriggerArea2D": { "componentName": "Bell", )", R"("Bell": {})", 1},
        {R"("ExistCptTriggerArea2D": { "componentName": "Bell", )", R"("tag": "Bell")", 0}};
    for (const auto& one : CASES) {
        const auto area = Make(R"({ "BoxCollider": { "isTrigger": true }, )" + std::string(one.area) + R"("onEnter": ["In"], "onLeave": ["Out"] }, "children": [ { "name": "In", "Bell": {} }, { "name": "Out", "Bell": {} } ] })");
        const auto visitor = Make(R"({ "CircleCollider": { "isTrigger": true }, "RigidBody": { "type": "Kinematic" }, )" + std::string(one.visitor) + "}");
        // Area and visitor both stand at the origin, so they overlap from the start without being
        // moved.
        Run(3);
        EXPECT_EQ(area->Find("In")->Get<Bell>()->rung, one.rings) << one.area << one.visitor;
        EXPECT_EQ(area->Find("Out")->Get<Bell>()->rung, 0);
        // Far outside the box, which should ring Out just for a visitor that rang In.
        visitor->position.x = 9;
        Run(3);
        EXPECT_EQ(area->Find("Out")->Get<Bell>()->rung, one.rings) << one.area << one.visitor;
        // The next case stands at the same place and would otherwise meet these two.
        area->Destroy();
        visitor->Destroy();
    }
}

TEST_F(TriggerAreas, EndWhatFallsInAndKeepTheNewestEffects) {
    const auto area = Make(R"({ "BoxCollider": { "isTrigger": true, "size": [9, 9] }, "DestroyByCptNameArea2D": { "componentName": "Bell", "maxEffectCount": 3, "effectPrefab": "@splash" } })");
    const auto other = world.Template("ball").Instantiate();
    // The bells fall in at x = -2, -1, 0, 1 and 2, well within the 9 by 9 box. With room for three
    // effects, those at -2 and -1 have to go and 0, 1, 2 stay.
    for (int i = 1; i <= 5; ++i) {
        const auto bell = Make(R"({ "CircleCollider": { "isTrigger": true }, "RigidBody": { "type": "Kinematic" }, "Bell": {}, "position": [)" + std::to_string(i - 3) + ", 0] }");
        Run(3);
        // The reference turns empty once its object has been destroyed.
        EXPECT_FALSE(bell);
    }
    // The ball overlaps the area too, but has no Bell.
    EXPECT_TRUE(other);
    std::vector<float> places;
    for (const auto& effect : area->Children()) places.push_back(effect->position.x);
    EXPECT_THAT(places, testing::ElementsAre(0, 1, 2));
}

TEST_F(TriggerAreas, ActionsReachWhatIsBelow) {
    world.resources.memory["machines/doll.json"] = R"({ "parameters": { "hop": "trigger", "happy": false, "size": 0 }, "start": "Stand", "states": { "Stand": {} } })";
    // Number 7 is given for "size" without the switch that would turn it on, and the trigger is
    // switched on without a name. Neither may change the machine.
    const auto root = Make(R"({ "Bell": {}, "ActiveChildInvokable": {}, "ChildAnimatorInvokable": { "rootNode": ".", "fireTrigger": true, "changeBool": true, "boolName": "happy", "boolValue": true, "changeFloat": true, "floatName": "size", "floatValue": 2.5, "intName": "size", "intValue": 7 },
        "children": [ { "name": "Doll", "StateMachine": { "machine": "machines/doll" }, "Bell": {} }, { "name": "Asleep", "active": false, "Bell": {} } ] })");
    root->Get<ActiveChildInvokable>()->InvokeAction();
    const auto doll = root->Find("Doll");
    // Each bell has its own decimal place: 1 for the root, 10 for Doll, 100 for Asleep. 11 means
    // the root and Doll rang once and the inactive child did not.
    EXPECT_EQ(root->Get<Bell>()->rung + doll->Get<Bell>()->rung * 10 + root->Find("Asleep")->Get<Bell>()->rung * 100, 11);
    const auto machine = doll->Get<StateMachine>();
    EXPECT_EQ(machine->Number("happy"), 1);
    EXPECT_EQ(machine->Number("size"), 2.5f) << "an action that is off sets nothing";
    EXPECT_EQ(machine->Number("hop"), 0) << "nor does one without a name";
    // "happy" starts at 1 here, so the 0 below must come from the action, which is given no value
    // and switches off.
    const auto switchOff = Make(R"({ "AnimatorBooleanInvokable": { "booleanName": "happy" }, "children": [ { "name": "Doll", "StateMachine": { "machine": "machines/doll", "set": { "happy": 1 } } } ] })");
    switchOff->Get<AnimatorBooleanInvokable>()->InvokeAction();
    EXPECT_EQ(switchOff->GetBelow<StateMachine>()->Number("happy"), 0);
}
