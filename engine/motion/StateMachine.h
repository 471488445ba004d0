#pragma once
#include "Motion.h"

class Machine;
struct MachineState;

/// Plays one clip at a time and blends over to the next, as the machine's file says. What a state does beside its clip are
/// components: they are enabled while it is the present one.
class StateMachine : public Component {
public:
    float speed = 1;                                ///< of all states together
    Event<std::string> left, entered;

    /// Parameters; flags and triggers are 1 or 0. An unknown one is a warning and changes nothing.
    void Set(std::string parameter, float value);
    float Number(const std::string& parameter) const;
    void On(std::string parameter) { Set(parameter, 1); }
    void Off(std::string parameter) { Set(parameter, 0); }
    /// Their names, in the order of the file.
    std::vector<std::string> Parameters() const;

    /// Enters at once. Asked for while a state is left or entered, it comes right after.
    void Play(std::string state) { CrossFade(std::move(state), 0); }
    /// The same from a share of its clip on.
    void PlayAt(std::string state, double share) { CrossFade(std::move(state), 0, share); }
    void CrossFade(std::string state, float seconds, double share = 0);
    /// The present state once more.
    void Replay() { Play(State()); }

    /// Empty while the object is away.
    const std::string& State() const;
    const std::string& Tag() const;
    /// Seconds of the present state's clip, and how much of it has been played: 2.5 is the middle of the third round.
    double Length() const;
    double Progress() const;
    bool IsBlending() const { return _playing.size() > 1; }

    /// Ties the machine to its object, asleep or awake. Throws a DataError if they don't fit. The clips' values are read when they first
    /// play, or here if somebody wants to know all faults.
    void Fit();

private:
    struct Playing { const MachineState* state; const Motion::Bound* clip; double time, called; float blend, blended; };       // called: up to when
    struct Wish { const MachineState* state; float blend; double share, late; };

    /// The parameters work from the beginning, also before the object has woken.
    std::vector<float>& Values() const;
    void OnCreate() override { Fit(); }
    void OnEnable() override;
    void OnDisable() override;
    void OnAnimate() override;
    /// Takes the first way out of the present state that is open.
    void Follow(double passed);
    void Enter(const Wish& wish);
    void Behave(const MachineState& state, bool isPresent);
    /// Makes the calls of the present clip that are due by this time of it.
    void CallUpTo(double time);
    double Rate(const MachineState& state) const;

    Ref<Machine> _machine;
    std::string _start;                             // in place of the machine's own first state
    std::map<std::string, float> _set;              // parameters that begin with other values here
    std::map<std::string, std::vector<Ref<Component>>> _behaviours;     // by state; made when the object wakes

    Ref<Motion> _motion;
    mutable std::vector<float> _values;
    std::vector<Playing> _playing;                  // the present state last; those before it are fading away
    std::vector<Wish> _wishes;
    bool _isSwitching = false;

    BOOST_DESCRIBE_CLASS(StateMachine, (Component), (speed, left, entered, Set, On, Off, Play, PlayAt, Replay), (), (_machine, _start, _set, _behaviours))
};
