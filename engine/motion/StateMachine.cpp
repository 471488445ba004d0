/*
 * Reads machines of states and transitions from data and plays them on an object. Tie turns the
 * names in a machine into indices and pointers; Fit does this before it binds the object's Motion
 * and prepares the behaviours, so everything that plays relies on Fit. Each frame OnAnimate
 * advances the clips, lets Follow look for an open way out, poses the object and makes the calls
 * that are due. Every change of state goes through Enter, which queues wishes because listeners
 * may ask for another state in the middle of a switch.
 */
#include "StateMachine.h"
#include "Puppet.h"
#include "engine/data/Ahead.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include <ranges>

/// "walking", "!walking", "pace > 0.5"
struct Condition {
    // The defaults make a bare "walking" mean "walking > 0", so any positive number counts as on;
    // "!walking" is stored as "walking = 0".
    std::string parameter;
    char test = '>';
    float value = 0;
    std::size_t index = 0;                          // of the parameter
    bool Holds(float now) const { return test == '>' ? now > value : test == '<' ? now < value : now == value; }
};
BOOST_DESCRIBE_STRUCT(Condition, (), (parameter, test, value))

struct Transition {
    std::vector<std::string> from;                  ///< one or several; "*" for any but the state it leads to
    std::string to;
    std::vector<Condition> when;
    float at = 0, blend = 0;                        ///< at: share of the clip that must have been played
};
BOOST_DESCRIBE_STRUCT(Transition, (), (from, to, when, at, blend))

struct MachineState {
    std::string name, tag;
    AnyClip clip = std::make_shared<Clip>();
    std::string speed;                              ///< a parameter; without one the clip runs as it is
    float rate = 1;
    std::map<std::string, Later> behaviours;        ///< components with their fields

    std::optional<std::size_t> speedIndex;
    // These point into the machine's transitions, so that vector must not grow or move once they
    // are set.
    std::vector<const Transition*> ways;            // out of it, in the order of the file
};
BOOST_DESCRIBE_STRUCT(MachineState, (), (tag, clip, speed, rate, behaviours))

struct Parameter { std::string name; float value = 0; bool isTrigger = false; };
BOOST_DESCRIBE_STRUCT(Parameter, (), (name, value, isTrigger))

class Machine : public Asset {
public:
    std::vector<Ref<Machine>> like;                 ///< what this one does not say is as in those; they may be parts, useless alone
    std::vector<Parameter> parameters;
    std::string start;
    std::map<std::string, std::vector<std::string>> groups;         ///< names for several states, also of other groups
    std::map<std::string, MachineState> states;
    std::vector<Transition> transitions;

    MachineState& At(const std::string& name) {
        if (const auto found = states.find(name); found != states.end()) return found->second;
        throw DataError(Path() + ".json: no state '" + name + "'");
    }
    std::optional<std::size_t> IndexOf(const std::string& parameter) const {
        const auto found = std::find_if(parameters.begin(), parameters.end(), [&](const Parameter& one) { return one.name == parameter; });
        return found == parameters.end() ? std::nullopt : std::optional(std::size_t(found - parameters.begin()));
    }
    /// Ties names to what they name; all must be there.
    void Tie() {
        // The flag is set only at the very end: if a name is missing, the next call tries again,
        // which is why the ways are cleared below.
        if (_isTied) return;
        Inherit();
        for (auto& [name, state] : states) {
            state.name = name;
            state.ways.clear();
            if (!state.speed.empty()) state.speedIndex = Need(state.speed);
        }
        for (Transition& transition : transitions) {
            const MachineState& to = At(transition.to);
            const auto leave = [&](MachineState& state) {
                // Overlapping groups can name a state twice for one transition. Transitions are
                // handled one after another, so looking at the last entry is enough to keep it
                // from being added again.
                if (state.ways.empty() || state.ways.back() != &transition) state.ways.push_back(&transition);
            };
            EachState(transition.from, [&](const std::string& from) {
                if (from != "*") return leave(At(from));
                // Only "*" leaves out the target; a state that is named outright may lead to
                // itself.
                for (auto& [name, state] : states)
                    if (&state != &to) leave(state);
            });
            for (Condition& condition : transition.when) condition.index = Need(condition.parameter);
        }
        _isTied = true;
    }

private:
    std::size_t Need(const std::string& parameter) const {
        if (const auto index = IndexOf(parameter)) return *index;
        throw DataError(Path() + ".json: no parameter '" + parameter + "'");
    }
    /// Adds what others say. Its own ways out of a state come first, then those of the first of the others.
    void Inherit() {
        // Emptying the list first means that a machine inherits only once, even when several
        // others share it as a part.
        for (const Ref<Machine>& other : std::exchange(like, {})) {
            other->Inherit();
            // Parameters of the same name are not merged, but IndexOf finds the first, so a
            // machine's own default wins over an inherited one.
            parameters.insert(parameters.end(), other->parameters.begin(), other->parameters.end());
            if (start.empty()) start = other->start;
            groups.insert(other->groups.begin(), other->groups.end());
            // Inserting into a map keeps the keys it has: a state of the same name replaces the
            // inherited one whole, not field by field.
            states.insert(other->states.begin(), other->states.end());
            transitions.insert(transitions.end(), other->transitions.begin(), other->transitions.end());
        }
    }
    /// Visits the members of groups in their place.
    template <class Visit> void EachState(const std::vector<std::string>& names, const Visit& visit, int depth = 0) const {
        if (depth > DEEPEST) throw DataError(Path() + ".json: the group '" + names.front() + "' contains itself");
        for (const std::string& name : names)
            if (const auto group = groups.find(name); group != groups.end()) EachState(group->second, visit, depth + 1);
            else visit(name);
    }
    static constexpr int DEEPEST = 9;               // groups in each other
    bool _isTied = false;

    BOOST_DESCRIBE_CLASS(Machine, (), (like, parameters, start, groups, states, transitions), (), ())
};

// Data

static void Read(const Value& value, Condition& condition) {
    std::string_view text = value.Text();
    if (text.starts_with('!')) { condition = {std::string(text.substr(1)), '=', 0}; return; }
    const auto space = std::min(text.find(' '), text.size());
    condition.parameter = text.substr(0, space);
    if (space == text.size()) return;
    text.remove_prefix(space + 1);
    // For "pace > 0.5" the text is now "> 0.5": the test at 0, a space at 1 and the number from 2
    // on. The number must reach the end of the text, so "0.5x" is refused.
    const bool isTest = text.size() > 2 && std::string_view("<>=").find(text[0]) != text.npos && text[1] == ' ';
    if (!isTest || std::from_chars(text.data() + 2, text.data() + text.size(), condition.value).ptr != text.data() + text.size())
        value.Fail("a condition reads 'walking', '!walking' or 'pace > 0.5'");
    condition.test = text[0];
}

/// One alone needs no list.
template <class T> static void ReadSome(const Value& value, std::vector<T>& all) {
    if (!value.IsList()) Read(value, all.emplace_back());
    else for (std::size_t i = 0; i < value.Size(); ++i) Read(value[i], all.emplace_back());
}

static void Read(const Value& value, Transition& transition) {
    value.Each([&](const std::string& key, const Value& part) {
        if (key == "from") ReadSome(part, transition.from);
        else if (key == "to") Read(part, transition.to);
        else if (key == "when") ReadSome(part, transition.when);
        else if (key == "at") Read(part, transition.at);
        else if (key == "blend") Read(part, transition.blend);
        else part.Fail("a transition has from, to, when, at and blend");
    });
}

static void Read(const Value& value, std::vector<Parameter>& all) {
    value.Each([&](const std::string& name, const Value& first) {
        if (!first.IsText()) all.push_back({name, first.IsNumber() ? float(first.Number()) : first.Flag(), false});
        else if (first.Text() == "trigger") all.push_back({name, 0, true});
        else first.Fail("a parameter is a number, a flag or a \"trigger\"");
    });
}

ASSET(Machine);
COMPONENT(StateMachine);

/// One that is only a part of others throws, and stays untied.
[[maybe_unused]] static const bool ARE_TIED_AHEAD =
    Ahead::AlsoMake("machines/", [](const std::string& file) { World::Get().Load<Machine>(file.substr(0, file.rfind('.'))).Tie(); });

// Life

std::vector<float>& StateMachine::Values() const {
    // Filled at the first use rather than on waking, so that Set and Number work on an object that
    // still sleeps.
    if (_values.empty() && _machine)
        for (const Parameter& parameter : _machine->parameters) {
            const auto own = _set.find(parameter.name);
            _values.push_back(own == _set.end() ? parameter.value : own->second);
        }
    return _values;
}

void StateMachine::Fit() {
    // A set _motion marks the work as done, so CrossFade can call this each time.
    if (_motion) return;
    if (!_machine) throw DataError("no machine is set");
    // Tying comes before the values are filled, because it may append inherited parameters and
    // each index needs its value.
    _machine->Tie();
    Values();
    _motion = Motion::Of(Object());
    for (const auto& [name, state] : _machine->states) {
        _motion->Own(*state.clip);
        if (Faults::AreNoted()) _motion->Bind(*state.clip);
        auto& behaviours = _behaviours[name];
        for (const auto& copied : behaviours) copied->SetEnabled(false);
        // Behaviours that came along with a copied object are kept and only disabled above; new
        // ones are made just for states that have none.
        if (behaviours.empty())
            for (const auto& [type, fields] : state.behaviours)
                fields.For(Object(), [&](const Value& value) { behaviours.push_back(value.Make(Object())); });
    }
}

void StateMachine::OnEnable() {
    // A component that was merely disabled still has its playing states and goes on with them.
    // After the object was put away the list is empty, and it starts from the first state.
    if (_playing.empty() && _motion) Enter({&_machine->At(_start.empty() ? _machine->start : _start), 0, 0, 0});
}

void StateMachine::OnDisable() {
    if (Object().IsActive() || _playing.empty()) return;        // only disabled: goes on later
    // The behaviours go off with the object, but 'left' is not raised.
    Behave(*_playing.back().state, false);
    _playing.clear();
}

void StateMachine::OnAnimate() {
    if (_playing.empty()) return;
    const double passed = World::Get().time.delta * speed;
    for (Playing& playing : _playing) {
        playing.time += passed * Rate(*playing.state);
        // The blend runs on the machine's time, not on the state's rate, so a slow clip fades in
        // as quickly as a fast one.
        playing.blended += float(passed);
    }
    Follow(passed);
    if (_playing.empty()) return;                   // whoever heard of the change put the object away
    // Looks from the newest back for one that has blended in fully. It hides all before it, so
    // they are dropped and it becomes the base: of three with the middle one done, the first goes.
    for (std::size_t i = _playing.size(); i-- > 1;)
        if (_playing[i].blended >= _playing[i].blend) { _playing.erase(_playing.begin(), _playing.begin() + std::ptrdiff_t(i)); break; }
    // The front one is laid down at full weight and each later one over it by its share. There is
    // no division by zero: a state without a blend clears the list and is itself the front.
    for (const Playing& playing : _playing)
        _motion->Ground(*playing.clip, playing.time, &playing == &_playing.front() ? 1 : playing.blended / playing.blend);
    CallUpTo(_playing.back().time);
}

void StateMachine::CallUpTo(double time) {
    const Motion::Bound& clip = *_playing.back().clip;
    // The new time is stored before the calls are made, since a call may enter another state and
    // change _playing.
    clip.clip->events.Call(Object(), std::exchange(_playing.back().called, time), time, clip.clip->loop ? clip.length : 0);
}

// Switching

void StateMachine::Follow(double passed) {
    const MachineState& present = *_playing.back().state;
    // The small addition lets a way at 1 open in the frame that reaches the end, in spite of
    // rounding.
    const double progress = Progress() + World::MOMENT;
    for (const Transition* out : present.ways) {
        const Transition& way = *out;
        if (progress < way.at || !std::all_of(way.when.begin(), way.when.end(), [this](const Condition& one) { return one.Holds(_values[one.index]); })) continue;
        // What the frame went past the end belongs to the next state: so the beat is the same however long frames are.
        const double rate = std::abs(Rate(present));
        // In a clip of 2 seconds at rate 1, a way at 1 found at progress 1.01 is 0.02 seconds
        // late. No more than this frame's time is carried over, so a condition that came true long
        // after 'at' does not make the next state skip ahead.
        const double late = way.at > 0 && rate > 0 ? std::min(passed, (progress - way.at) * Length() / rate) : 0;
        // Goes back to the moment of the switch, so calls that lie behind it are not made.
        CallUpTo(_playing.back().time - late * Rate(present));
        if (_playing.empty() || _playing.back().state != &present) return;              // a call led elsewhere
        // Only the way that is taken uses up its triggers; until then a trigger stays set and
        // waits. Flags and numbers keep their values.
        for (const auto& condition : way.when)
            if (_machine->parameters[condition.index].isTrigger) _values[condition.index] = 0;
        return Enter({&_machine->At(way.to), way.blend, 0, late});
    }
}

void StateMachine::CrossFade(std::string state, float seconds, double share) {
    if (!IsAwake() && _playing.empty()) return;
    Fit();                                          // others may wake before it
    Enter({&_machine->At(state), seconds, share, 0});
}

void StateMachine::Enter(const Wish& first) {
    // A call from within a switch only queues its wish; the outermost call works through them in
    // order.
    _wishes.push_back(first);
    if (std::exchange(_isSwitching, true)) return;
    // A shared_ptr runs its deleter even for a null pointer, so the queue is emptied and the
    // switch ended on every way out, also when a listener throws.
    const std::shared_ptr<void> done(nullptr, [this](void*) {
        _wishes.clear();
        _isSwitching = false;
    });
    for (std::size_t i = 0; i < _wishes.size() && Object().IsActive(); ++i) {
        // Copied, because a listener may add wishes and so move the vector's contents.
        const auto [state, blend, share, late] = _wishes[i];
        if (!_playing.empty()) {
            const MachineState& old = *_playing.back().state;
            Behave(old, false);
            left(old.name);
            if (!Object().IsActive()) break;
        }
        const Motion::Bound& clip = _motion->Bind(*state->clip);
        // Backwards, the share counts from the clip's end: 0.25 of a 2-second clip begins at 1.5.
        // The time carried over moves it on from there in the direction of play.
        const double rate = Rate(*state), begin = (rate < 0 ? 1 - share : share) * clip.length, now = begin + late * rate;
        if (blend <= 0) _playing.clear();
        // 'called' lies a hair before the beginning, seen in the direction of play, so that a call
        // exactly there is still due. The late time also counts as blended.
        _playing.push_back({state, &clip, now, rate < 0 ? begin + 1e-5 : Cues::Before(begin), blend, float(late)});
        Behave(*state, true);
        entered(state->name);
    }
}

void StateMachine::Behave(const MachineState& state, bool isPresent) {
    for (const auto& behaviour : _behaviours[state.name])
        if (behaviour) behaviour->SetEnabled(isPresent);
}

// Questions

void StateMachine::Set(std::string parameter, float value) {
    if (const auto index = _machine ? _machine->IndexOf(parameter) : std::nullopt) Values()[*index] = value;
    else Log::Warning("no parameter '" + parameter + "'", Object().Path() + "/StateMachine");
}

float StateMachine::Number(const std::string& parameter) const {
    const auto index = _machine ? _machine->IndexOf(parameter) : std::nullopt;
    return index ? Values()[*index] : 0;
}

std::vector<std::string> StateMachine::Parameters() const {
    std::vector<std::string> names;
    if (_machine)
        for (const Parameter& parameter : _machine->parameters) names.push_back(parameter.name);
    return names;
}

// Reads _values directly, so the machine must have been fitted. A parameter below 0 plays the clip
// backwards.
double StateMachine::Rate(const MachineState& state) const { return state.rate * (state.speedIndex ? _values[*state.speedIndex] : 1); }

// The getters return references, so the empty answer needs a string that outlives the call.
static const std::string NONE;
const std::string& StateMachine::State() const { return _playing.empty() ? NONE : _playing.back().state->name; }
const std::string& StateMachine::Tag() const { return _playing.empty() ? NONE : _playing.back().state->tag; }
double StateMachine::Length() const { return _playing.empty() ? 0 : _playing.back().clip->length; }
double StateMachine::Progress() const {
    if (_playing.empty()) return 0;
    const Playing& now = _playing.back();
    // A clip without length counts as played to the end, so ways at up to 1 are open at once.
    if (now.clip->length <= 0) return 1;
    const double share = now.time / now.clip->length;
    // Backwards, a 2-second clip at 0.5 seconds has been played to 0.75, and at -1 to 1.5.
    return Rate(*now.state) < 0 ? 1 - share : share;
}

/// Clips that nobody plays yet, and machines that fit their templates.
static void CheckMotion(const std::function<void(std::string)>&) {
    World& world = World::Get();
    for (const std::string& file : world.resources.List("clips", ".json")) Faults::Note([&] { world.Load<Clip>(file.substr(0, file.rfind('.'))); });
    EachTemplate([&](const std::string&, const SceneObject& original) {
        if (!original.GetBelow<StateMachine>(true)) return;
        // The copy is inactive, so its machines are fitted by hand below.
        const auto copy = original.Instantiate(&world.Root(), [](SceneObject& copy) { copy.SetActive(false); });
        for (const auto& machine : copy->GetAllBelow<StateMachine>(true))
            if (const auto puppet = machine->Get<Puppet>(); !puppet || puppet->IsBuilt()) machine->Fit();          // else it is a base for others
        copy->Destroy();
    });
}
[[maybe_unused]] static const bool IS_MOTION_CHECKED = AddAssetRule(CheckMotion);
