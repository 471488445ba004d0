#pragma once
#include "engine/core/World.h"
#include "engine/data/Asset.h"

enum class Mood { Calm, Wild };
BOOST_DESCRIBE_ENUM(Mood, Calm, Wild)

struct Range { int from = 0, to = 0; };
BOOST_DESCRIBE_STRUCT(Range, (), (from, to))

/// An interface, to be found and referred to like a component.
struct Speaker { virtual ~Speaker() = default; virtual void Say() = 0; };

class Probe;

/// Records whose class the file chooses, one inside the other.
struct Bead : Part {
    float size = 1;
    BOOST_DESCRIBE_CLASS(Bead, (), (size), (), ())
};
struct Chain : Bead {
    Ref<SceneObject> holder;
    std::vector<std::shared_ptr<Bead>> inner;
    BOOST_DESCRIBE_CLASS(Chain, (Bead), (holder, inner), (), ())
};

struct Card : Asset {
    std::string text;
    Ref<Card> next;
    int turned = 0;
    BOOST_DESCRIBE_CLASS(Card, (), (text, next), (), ())
};

struct Stamp : Asset { BOOST_DESCRIBE_CLASS(Stamp, (), (), (), ()) };

/// Writes its hooks into LOG, then does in them what the case asks.
class Probe : public Component, public Speaker {
public:
    static inline std::string LOG;
    static inline std::map<std::string, std::function<void(Probe&)>> ON;
    static void Note(const std::string& what) { LOG += (LOG.empty() ? "" : " ") + what; }

    int number = 0;
    Mood mood = Mood::Calm;
    Range range;
    Ref<SceneObject> target;
    std::vector<Ref<Probe>> others;
    Ref<Speaker> speaker;
    Event<> poked;
    Event<int> counted;
    Event<Ref<Component>, int> met;
    std::vector<std::shared_ptr<Bead>> shapes;
    Ref<Card> card;

    void Say() override { Do("say"); }
    void Count(int n) { Do("count" + std::to_string(n)); }
    void Name(std::string name) { Do(name); }
    void PointAt(Ref<SceneObject> object) { Do(object ? "at:" + object->Path() : "at:nothing"); }
    void Meet(Ref<Probe> other, int times) { Do((other ? "met " + other->Object().name : "met nobody") + std::to_string(times)); }
    Routine Walk() { Do("walk1"); AWAIT(NextFrame()); Do("walk2"); AWAIT(Seconds(2 * World::STEP)); Do("walk3"); }
    Routine Outer() {
        Do("outer1");
        AWAIT(Inner(0));
        Do("outer2");
        AWAIT(Inner(2));
        Do("outer3");
    }
    Routine Inner(int frames) {
        Do("in");
        for (int i = 0; i < frames; ++i) AWAIT(NextFrame());
        Do("out");
    }
    Routine Late() { AWAIT(EndOfFrame()); Do("late1"); AWAIT(EndOfFrame()); Do("late2"); AWAIT(NextFrame()); Do("next"); }
    Routine Fail() { AWAIT(NextFrame()); throw std::runtime_error("lost"); }
    Routine Catch() { try { AWAIT(Fail()); } catch (const std::exception& e) { Do(e.what()); } AWAIT(Fail()); Do("never"); }
    Routine Rely() { AWAIT(Until([this] { return target->IsActive(); })); Do("never"); }
    Routine Doubt() { AWAIT(Until([this] { Object().SetActive(false); return true; })); Do("never"); }
    /// Holds another routine back while this component is disabled.
    Routine Pausable(Routine inner) {
        while (inner.Step()) {
            AWAIT(inner.Waiting());
            while (!IsEnabled()) AWAIT(NextFrame());
        }
    }
    Routine Hold(std::shared_ptr<void> thing) { AWAIT(Seconds(9)); thing.reset(); }
    Routine WaitFor(Routine other) { AWAIT(other); Do("done"); }
    void Do(const std::string& what) {
        Note(Object().name + "." + what);
        if (auto found = ON.find(Object().name + "." + what); found != ON.end() && found->second) found->second(*this);
    }

private:
    void OnCreate() override { Do("create"); }
    void OnEnable() override { Do("enable"); }
    void OnStart() override { Do("start"); }
    void OnUpdate() override { if (ON.contains(Object().name + ".update")) Do("update"); }
    void OnDisable() override { Do("disable"); }
    void OnDestroy() override { Do("destroy"); }

    Ref<Probe> _secret;
    BOOST_DESCRIBE_CLASS(Probe, (Component), (number, mood, range, target, others, speaker, poked, counted, met, shapes, card, Say, Count, Name, PointAt, Meet, Walk), (),
                         (_secret))
};

/// Comes before every Probe.
class Early : public Component {
    void OnCreate() override { Probe::Note("first"); }
    void OnStart() override { Probe::Note("starter"); }
    void OnUpdate() override { Probe::Note("early"); }
    BOOST_DESCRIBE_CLASS(Early, (Component), (), (), ())
};
