// What a character does, and how it comes from one thing to the next.
#include "engine/data/Describe.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "tests/game/playables/Bench.h"

using namespace KivoWorld::House;

/// Notes when it is entered (+) and left (-), and may want something in that moment.
class ProbeState : public ActorState {
public:
    // Shared by all probes, so that one line of text shows the order across the whole tree of
    // states.
    static inline std::string trace;
    static inline std::multimap<std::string, std::string> wishes;       // "+Bed": go to this state, or "throw"

private:
    // The state must already be the current one when it is entered. If it is not, a ? is noted
    // instead of the +, and the comparison with the expected trace fails.
    void OnEnter() override { Note((Actor()->CurrentState() == Ref<ActorState>(this) ? "+" : "?") + Name()); }
    void OnExit() override { Note("-" + Name()); }
    std::string Name() const { return Object().name.substr(0, Object().name.find('[')); }
    void Note(const std::string& what) {
        trace += (trace.empty() ? "" : " ") + what;
        const auto [from, to] = wishes.equal_range(what);
        // The wishes are copied out and erased before any is acted on, because ChangeState can
        // enter or leave other probes, which come back here and change the same map.
        const std::vector<std::pair<std::string, std::string>> now(from, to);
        wishes.erase(from, to);                     // each once
        // Wishes with the same key keep the order in which they were listed, so a state can first
        // ask for a change and then throw.
        for (const auto& [when, wish] : now) {
            if (wish == "throw") throw std::runtime_error("a broken state");
            for (const auto& state : Actor()->Object().GetAllBelow<ActorState>())
                if (state->Object().name.starts_with(wish)) Actor()->ChangeState(state);
        }
    }

    BOOST_DESCRIBE_CLASS(ProbeState, (ActorState), (), (), ())
};
COMPONENT(ProbeState);

// One move between two states, with the wishes that come up on the way, the notes expected from it
// and the state in which it must end.
struct Change {
    const char *name, *from, *to;
    std::multimap<std::string, std::string> wishes;
    const char *trace, *ends;
};

class Decisions : public Bench {
protected:
    Decisions() { world.resources.folders = {"assets"}; }
    /// A hero with a few states, who does nothing yet.
    ActorDecision& Hero() {
        // Bed holds Nap and Read, Nap holds Dream, and Bath holds Swim. This gives moves to the
        // same state, to a part, to a sibling and to another top.
        Make(R"({ "name": "Hero", "ActorBridge": { "idleState": "Idle" }, "ActorDecision": {}, "children": [
            { "name": "Idle", "ProbeState": {} }, { "name": "Bath", "ProbeState": {}, "children": [ { "name": "Swim", "ProbeState": {} } ] },
            { "name": "Bed", "ProbeState": {}, "children": [
                { "name": "Nap", "ProbeState": {}, "children": [ { "name": "Dream", "ProbeState": {} } ] }, { "name": "Read", "ProbeState": {} } ] } ] })");
        world.Frame();
        return *world.First<ActorDecision>();
    }
};

TEST_F(Decisions, LeaveAndEnterStatesInOrder) {
    // States are left from the inside out and entered from the outside in, and those that both
    // places share are not touched: from Nap to Read, Bed stays. When an exit throws, the outer
    // exits are skipped but the new state is still entered; when an enter throws, the hero stays
    // there and goes no deeper.
    const Change cases[] = {
        {"the same once more", "Nap", "Nap", {}, "-Nap +Nap", "Nap"},
        {"a part", "Bed", "Nap", {}, "+Nap", "Nap"},
        {"back to the whole", "Nap", "Bed", {}, "-Nap", "Bed"},
        {"another part", "Nap", "Read", {}, "-Nap +Read", "Read"},
        {"another top", "Dream", "Swim", {}, "-Dream -Nap -Bed +Bath +Swim", "Swim"},
        {"somewhere else from an enter", "Idle", "Dream", {{"+Bed", "Swim"}}, "-Idle +Bed -Bed +Bath +Swim", "Swim"},
        {"its whole from an enter", "Idle", "Nap", {{"+Nap", "Bed"}}, "-Idle +Bed +Nap -Nap", "Bed"},
        {"two places from one enter", "Idle", "Bed", {{"+Bed", "Bath"}, {"+Bed", "Idle"}}, "-Idle +Bed -Bed +Bath -Bath +Idle", "Idle"},
        {"from an exit: refused", "Nap", "Bath", {{"-Nap", "Idle"}}, "-Nap -Bed +Bath", "Bath"},
        {"an exit that throws", "Nap", "Bath", {{"-Nap", "throw"}}, "-Nap +Bath", "Bath"},
        {"an enter that throws", "Idle", "Dream", {{"+Nap", "throw"}}, "-Idle +Bed +Nap", "Nap"},
        {"a wish, and then it throws", "Idle", "Dream", {{"+Nap", "Swim"}, {"+Nap", "throw"}}, "-Idle +Bed +Nap -Nap -Bed +Bath +Swim", "Swim"},
    };
    for (const Change& one : cases) {
        ActorDecision& hero = Hero();
        std::map<std::string, Ref<ActorState>> all;         // by the names that they have while nobody is there
        for (const auto& state : hero.Object().GetAllBelow<ActorState>()) all[state->Object().name.substr(0, state->Object().name.find('['))] = state;
        // Going to the starting place leaves notes too, so the trace is cleared after it, and the
        // wishes are set only then lest they be used up early.
        hero.ChangeState(all[one.from]);
        ProbeState::trace.clear();
        ProbeState::wishes = one.wishes;
        hero.ChangeState(all[one.to]);
        EXPECT_EQ(ProbeState::trace, one.trace) << one.name;
        EXPECT_EQ(hero.CurrentState(), all[one.ends]) << one.name;
        // The frame lets the destruction take effect, so that the next case finds its own hero and
        // not this one.
        hero.Object().Destroy();
        world.Frame();
    }
}
