// The hard rules of state machines and clips as a table.
#include "Actor.h"
#include "engine/data/Describe.h"
#include "engine/motion/StateMachine.h"

/// A state's behaviour: enabled while its state is the present one.
class Mood : public Component {
    void OnEnable() override { Note("+" + _name); }
    void OnDisable() override { Note("-" + _name); }
    // Filled from the key "name" in the machine's file, so "Mood": { "name": "low" } yields the
    // notes +low and -low.
    std::string _name;
    BOOST_DESCRIBE_CLASS(Mood, (Component), (), (), (_name))
};
COMPONENT(Mood);

/// Wakes before the machine beside it.
class Eager : public Component {
    void OnCreate() override { Get<StateMachine>()->Play("High"); }
    BOOST_DESCRIBE_CLASS(Eager, (Component), (), (), ())
};
// The -1 is what lets its Play come before the machine has entered a start state. At the default
// order the copy made below would note +low first.
COMPONENT(Eager, -1);

// Paths carry .json here, while scenes and machines name them without it. The clip "high" gives no
// length and ends with its last key, at 1 second. At pace 1 and frames of 0.1 seconds the number
// therefore grows by 10 a frame.
static const std::map<std::string, std::string> FILES = {
    {"scenes/Stage.json", R"({ "children": [ { "name": "Hero", "Actor": {}, "StateMachine": { "machine": "machines/hero" }, "children": [ { "name": "Lamp", "Actor": {} } ] } ] })"},
    {"machines/hero.json", R"({ "parameters": { "up": false, "pace": 1.0, "hit": "trigger" }, "start": "Low",
        "states": { "Low": { "clip": "clips/low", "tag": "calm", "behaviours": { "Mood": { "name": "low" } } },
                    "High": { "clip": "clips/high", "speed": "pace", "behaviours": { "Mood": { "name": "high" } } },
                    "Hit": { "clip": "clips/high" }, "Short": { "clip": "clips/short" }, "Empty": {} },
        "transitions": [ { "from": ["Low", "Hit"], "to": "High", "when": "up", "blend": 0.4 }, { "from": "High", "to": "High", "at": 1 }, { "from": "Short", "to": "Low", "at": 1 }, { "from": "*", "to": "Hit", "when": ["hit", "pace > 0.5"] } ] })"},
    {"clips/low.json", R"({ "length": 1, "tracks": { "Actor.word": [[0, "low"]] } })"},
    {"clips/short.json", R"({ "length": 0.5, "events": [[0, { "call": "Actor.Say", "with": "begins" }], [0.5, { "call": "Actor.Say", "with": "ends" }]] })"},
    {"clips/high.json", R"({ "tracks": { "Actor.number": [[0, 0], [1, 100]] }, "events": [[0.5, { "call": "Actor.Say", "with": "half" }]] })"},
};

static auto& ON = Actor::ON;
static StateMachine& Hero() { return *At("Hero").Get<StateMachine>(); }
// Applies a clip written as text to the hero, at 0.5 seconds and without the machine. Each key at
// the top of the text must be the name of a field of Clip, because the field found is used at
// once.
static void Say(const char* text) {
    Clip clip;
    ReadText(text, "clip", [&](const Value& value) {
        value.Each([&](const std::string& key, const Value& part) { Type::Of(typeid(Clip)).FindField(key)->Read(clip, part); });
    });
    Motion::Of(At("Hero").Object()).Sample(clip, 0.5);
}

// Each row holds a title, the steps and the notes they must leave, in order. Frames() notes a |
// before each frame, Watch() notes the value after it. What a round runs over is carried into the
// next: with frames of 0.3 the clip stands at 30, 60 and 90, then 120 becomes 20, not 0.
static const Case CASES[] = {
    {"leave, then enter; behaviours live as long as their state", [] { Note(Hero().Tag()); Hero().On("up"); Frames(1); Note(Hero().State()); }, "calm | -low +high High"},
    {"a state that follows itself is left and entered, and keeps the beat", [] { Hero().Play("High"); Hero().Set("pace", 2.5f); Watch(5, At("Hero").number); }, "-low +high 25 half 50 75 -high +high 0 25"},
    {"the beat is the same in long frames", [] { FRAME = 0.3; Hero().Play("High"); Watch(4, At("Hero").number); Watch(3, At("Hero").number); }, "-low +high 30 half 60 90 -high +high 20 half 50 80 -high +high 10"},
    {"so it is when all states are faster", [] { FRAME = 0.3; Hero().speed = 2; Hero().Play("High"); Watch(3, At("Hero").number); }, "-low +high half 60 -high +high 20 half 80"},
    {"a clip's first and last calls are made, too", [] { Hero().Play("Short"); Frames(6); }, "-low | begins | | | | ends +low |"},
    {"asked for while switching: one after the other", [] {
        // Leaving Low says "Low", and that handler asks for Hit in the middle of the change to
        // High. The request waits: High is entered (+high) and left again (-high High) before Hit
        // begins.
        Hero().left.Add(&At("Hero"), &Actor::Say); ON["Low"] = [](Actor&) { Hero().Play("Hit"); }; Hero().Play("High"); Note(Hero().State()); }, "-low Low +high -high High Hit"},
    {"speed 0 holds, -1 runs backwards from the end", [] { Hero().Set("pace", -1); Hero().Play("High"); Watch(2, At("Hero").number); Hero().Set("pace", 0); Watch(2, At("Hero").number); }, "-low +high 90 80 80 80"},
    {"at a share of the clip; once more; all states faster", [] { Hero().PlayAt("Hit", 0.2); Watch(1, At("Hero").number); Hero().Replay(); Hero().speed = 2; Watch(2, At("Hero").number); Note(float(Hero().Progress() * 100)); Note(float(Hero().Length())); },
        "-low 30 20 40 40 1"},
    {"a trigger is used up; 'any state' does not mean the present one; unknown names are reported", [] {
        // The first "hit" fits the transition from "*", since pace is 1.0 and so above 0.5, and
        // the trigger falls back to 0. The second finds the machine in Hit already, which "*"
        // leaves out, so nothing uses it up and it stays 1.
        Hero().On("hit"); Frames(1); Note(Hero().State()); Note(Hero().Number("hit")); Hero().On("hit"); Frames(1); Note(Hero().Number("hit")); Hero().On("hat"); }, "| -low Hit 0 | 1 (/Hero/StateMachine: no parameter 'hat')"},
    {"blending: numbers flow, texts change halfway, what a clip leaves alone returns to rest", [] {
        // Pace 0 holds High at 0.8 of its clip, a steady 80, so only the blend moves the number:
        // 0.4 seconds are four frames with 20, 40, 60 and 80. The word belongs to Low's clip alone
        // and gives way to its rest value at the second frame, halfway.
        Actor& hero = At("Hero"); Hero().Set("pace", 0); Frames(1); Note(hero.word); Hero().CrossFade("High", 0.4f, 0.8);
        for (int i = 0; i < 5; ++i) { World::Get().Frame(); Note(hero.number); Note(hero.word); } Note(Hero().IsBlending() ? "blending" : "done"); },
        "| low -low +high 20 low 40 rest 60 rest 80 rest 80 rest done"},
    {"inactive: back to the start state; only disabled: goes on", [] {
        // Switching the component off and on leaves no notes and keeps High. Putting the object
        // away leaves High, and its return enters Low.
        Hero().Play("High"); Hero().SetEnabled(false); Hero().SetEnabled(true); Note(Hero().State()); At("Hero").Object().SetActive(false); At("Hero").Object().SetActive(true); Note(Hero().State()); }, "-low +high High -high +low Low"},
    {"a handler puts the object away in the middle of a change; parameters can be set while it is away", [] {
        // The handler runs after Low was left and before High is entered, so no +high may follow
        // and the machine is in no state at all. The brackets make that empty name visible.
        ON["Low"] = [](Actor& hero) { hero.Object().SetActive(false); }; Hero().left.Add(&At("Hero"), &Actor::Say); Hero().On("up"); Frames(2); Note("[" + Hero().State() + "]");
        // If Off() had no effect on an object that is away, "up" would still hold and the last
        // frame would lead from Low to High.
        ON.clear(); Hero().Off("up"); At("Hero").Object().SetActive(true); Frames(1); Note(Hero().State()); }, "| -low Low | [] +low | Low"},
    {"back to the template's values, the state stays, and so does a trigger", [] { Hero().Play("High"); Frames(3); Hero().On("hit"); At("Hero").Get<Motion>()->Reset(); Note(At("Hero").number); Note(Hero().State()); Note(Hero().Number("hit")); }, "-low +high | | | 0 High 1"},
    {"whoever wakes before the machine can already say what it plays", [] { const auto copy = At("Hero").Object().Instantiate(nullptr, [](SceneObject& copy) { copy.Add<Eager>(); });
        Note(copy->Get<StateMachine>()->State()); Frames(1); Note(copy->Get<Actor>()->number); }, "+high High | 10"},
    {"a copy brings its own behaviours, each once", [] { Hero().Play("High"); const auto copy = At("Hero").Object().Instantiate(); Note(float(copy->GetAll<Mood>().size())); copy->Get<StateMachine>()->Play("Empty"); }, "-low +high +low 2 -low"},
    {"a clip moves colours, places, and switches things on and off", [] {
        // Sampled at 0.5, numbers lie between their keys, but switches and texts keep the last key
        // passed: "active" changed at 0.4, the word changes only at 0.6. A colour of three numbers
        // has alpha 1, so alpha runs from 1 to 0 and gives 0.5. A single number for scale goes to
        // all axes.
        Say(R"({ "tracks": { "Actor.color": [[0, [0, 0, 0]], [1, [1, 1, 1, 0]]], "position": [[0, [0, 4]], [1, [10, 4]]], "scale": [[0, 3]], "Lamp/active": [[0, true], [0.4, false]], "Lamp/Actor.word": [[0, "on"], [0.6, "off"]] } })");
        const Actor& hero = At("Hero"); Note(hero.color.r * 10); Note(hero.color.a * 10); Note(hero.Object().position.x); Note(hero.Object().position.y); Note(hero.Object().scale.y); Note(At("Hero/Lamp").Object().IsActive() ? "lit" : "dark"); Note(At("Hero/Lamp").word); },
        "5 5 5 4 3 dark on"},
    {"one number turns a thing in the picture, as elsewhere in data", [] {
        Say(R"({ "tracks": { "rotation": [[0, 0], [1, 90]] } })"); const Vec3 turn = At("Hero").Object().rotation; Note(turn.x); Note(turn.y); Note(turn.z); }, "0 0 45"},
    {"a clip may add to where a thing is, also while that moves; put away, the thing is in its own place", [] {
        // A leading + adds to the object's own value. 5 and half of 4 make 7. After the object
        // moves on by 10, the same clip gives 17 and not 19, because the earlier 2 is taken off
        // before it is added anew. Put away, the object keeps its own 15.
        const char* clip = R"({ "tracks": { "+position": [[0, [0, 0]], [1, [4, 0]]], "Lamp/scale": [[0, 2]], "+Lamp/rotation": [[0, 10]] } })"; SceneObject& hero = At("Hero").Object(); hero.position = {5, 1, 0};
        Say(clip); Note(hero.position.x); hero.position.x += 10; Say(clip); Note(hero.position.x); Note(hero.position.y); Note(At("Hero/Lamp").Object().rotation.z);
        hero.SetActive(false); Note(hero.position.x); Note(At("Hero/Lamp").Object().rotation.z); }, "7 17 1 10 -low 15 0"},
    {"what is added comes off again", [] { SceneObject& hero = At("Hero").Object(); Hero().Play("High"); Motion& motion = *hero.Get<Motion>(); hero.position.x = 5;
        // An Add() counts for one frame and has to be repeated: the place reads 8 twice rather
        // than 8 and 11, and is 5 again in the third frame, which has no Add().
        for (int i = 0; i < 2; ++i) { motion.Add(motion.Field("Actor.number"), 1000); motion.Add(motion.Field("position.x"), 3); World::Get().Frame(); Note(At("Hero").number); Note(hero.position.x); } World::Get().Frame(); Note(At("Hero").number); Note(hero.position.x); },
        "-low +high 1010 8 1020 8 30 5"},
};

class StateMachineRules : public Played {
protected:
    StateMachineRules() : Played(FILES) {}
};
TEST_P(StateMachineRules, Hold) { Run(); }
INSTANTIATE_TEST_SUITE_P(All, StateMachineRules, testing::ValuesIn(CASES));

// A TEST_F has no row of the table behind it, so nothing in here may reach GetParam().
TEST_F(StateMachineRules, BrokenFilesNameThePlace) {
    const std::pair<const char*, const char*> CASES[] = {
        {R"({ "start": "A", "states": { "A": {} }, "transitions": [ { "from": "A", "to": "B" } ] })", "no state 'B'"},
        {R"({ "start": "A", "states": { "A": { "speed": "pace" } } })", "no parameter 'pace'"},
        {R"({ "start": "A", "parameters": { "pace": 1 }, "states": { "A": {} }, "transitions": [ { "from": "*", "to": "A", "when": "pace >" } ] })", "a condition reads"},
        {R"({ "start": "A", "states": { "A": { "clip": { "tracks": { "Actor.nose": [[0, 1]] } } } } })", "a clip moves 'Actor.nose'"},
        {R"({ "start": "A", "states": { "A": { "clip": { "tracks": { "Actor.number": [[1, 1], [0, 2]] } } } } })", "keys stand in the order"},
        {R"({ "start": "A", "states": { "A": { "clip": { "tracks": { "+Actor.word": [[0, "a"]] } } } } })", "nothing can be added to 'Actor.word'"},
        {R"({ "start": "A", "states": { "A": { "clip": { "poses": [[0, "idle"]] } } } })", "only a puppet has poses"},
    };
    int number = 0;
    for (const auto& [text, expected] : CASES) {
        // Each text gets a path of its own, machines/broken1 and so on, so no round can meet a
        // machine that an earlier one has loaded.
        const std::string name = "machines/broken" + std::to_string(++number);
        _world.resources.memory[name + ".json"] = text;
        _world.resources.memory["templates/broken.json"] = "{}";
        _world.resources.memory["scenes/Broken.json"] = R"({ "children": [ { "name": "Hero", "Actor": {}, "StateMachine": { "machine": ")" + name + R"(" } } ] })";
        // Without this, a message from an earlier round could satisfy the check below.
        Actor::LOG.clear();
        _world.Open("Broken");
        _world.Frame();
        // Only a part of the message is compared, but that part is fixed: whoever rewords it in
        // the engine has to change the table as well.
        EXPECT_THAT(Actor::LOG, testing::HasSubstr(expected));
    }
}
