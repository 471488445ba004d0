#pragma once
#include "ActorState.h"

namespace KivoWorld::House {

class ActorBridge;

/// Decides what a character does: one state at a time, with all that it lies in. Whoever wants another asks for it, also out of the middle
/// of a change: while states are entered it comes right after, while they are left it is refused.
class ActorDecision : public Component {
public:
    Event<> OnBecomeIdle;                           ///< the next time only
    Event<> OnBodyTapped, OnStopMoving, OnStateChanged;
    int CurrentFloor = 0;

    const Ref<ActorBridge>& Bridge() const { return _bridge; }
    const Ref<ActorState>& CurrentState() const { return _currentState; }
    /// The present state when a change was asked for last.
    const Ref<ActorState>& PrevState() const { return _prevState; }
    bool IsInWalkingState() const;
    /// Where its walk ends; where it is, if it does not walk.
    Vec3 GoingTo() const { return IsInWalkingState() ? _goingTo : Object().WorldPosition(); }
    void SetGoingTo(const Vec3& place) { _goingTo = place; }

    /// Done, with all that follows from it, when the outermost call returns. Null changes nothing.
    void ChangeState(Ref<ActorState> next);
    void EnableActor();
    void DisableActor();
    void GoBackToStateBeforeDisable() { ChangeState(_beforeDisableState); }
    void DressingActor();
    void OnTap() { OnBodyTapped(); }
    void GoToFloor(int floor);
    /// Whether the character has time again when the game menu closes. It has from the start.
    void AddHideGameMenuListener();
    void RemoveHideGameMenuListener();

private:
    enum class Phase { Settled, Leaving, Entering };

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void Change(const Ref<ActorState>& next);
    void SetCurrentState(const Ref<ActorState>& state);
    /// What it throws is told and holds nothing up; false then.
    bool Try(const std::function<void()>& work) const;

    Ref<ActorBridge> _bridge;
    Ref<ActorState> _currentState, _prevState, _beforeDisableState;
    Vec3 _goingTo;
    std::deque<Ref<ActorState>> _wanted;
    Phase _phase = Phase::Settled;

    BOOST_DESCRIBE_CLASS(ActorDecision, (Component),
        (CurrentFloor, ChangeState, EnableActor, DisableActor, GoBackToStateBeforeDisable, DressingActor, OnTap, GoToFloor), (), (_bridge, _currentState))
};

}
