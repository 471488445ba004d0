/*
 * Runs a character's nested states and moves the character between floors. On each update the
 * innermost state may pick a successor; ChangeState queues it, and Change leaves and enters the
 * states along a Route. _phase and _wanted are shared by these steps, so that a request made in
 * the middle of a change is refused or put off instead of running inside it.
 */
#include "ActorDecision.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "framework/core/log/KivLogger.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/dialogue/RuntimeDialoguePlayer.h"
#include "game/house/characters/states/WalkingStates.h"
#include "game/house/world/camera/CameraFloorLevel.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(ActorDecision, 10);                       // its first message must find those who dress the character

void ActorDecision::OnCreate() {
    if (!_bridge) _bridge = Get<ActorBridge>();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_MoveActorsToFloor, this, &ActorDecision::GoToFloor);
}

void ActorDecision::OnStart() {
    using Core::SceneManagment::KwLoader, Core::SceneManagment::LoaderType;
    if (KwLoader::UseLoaderType() == LoaderType::From_Menu_To_House) MessageCenter::Instance().TriggerEvent(MessageID::House_CaughtHatFromSplashScreen);
    EnableActor();
    _goingTo = Object().WorldPosition();
    AddHideGameMenuListener();
}

void ActorDecision::AddHideGameMenuListener() { MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &ActorDecision::EnableActor); }

void ActorDecision::RemoveHideGameMenuListener() {
    MessageCenter::Instance().RemoveEventListener(MessageID::House_HideGameMenu, this, &ActorDecision::EnableActor);
}

void ActorDecision::OnUpdate() {
    if (_currentState) _currentState->ExecuteState();
}

// Looks at the innermost state alone: one that merely lies inside a walking state does not count.
bool ActorDecision::IsInWalkingState() const {
    return _currentState && (dynamic_cast<WalkingState*>(_currentState.Get()) || dynamic_cast<GoToItemState*>(_currentState.Get()));
}

void ActorDecision::EnableActor() { ChangeState(_bridge->IdleState()); }
void ActorDecision::DressingActor() { ChangeState(_bridge->DressingState()); }

void ActorDecision::DisableActor() {
    // Must be noted before the change, since _currentState is replaced by it.
    _beforeDisableState = _currentState;
    ChangeState(_bridge->DisableState());
}

void ActorDecision::GoToFloor(int floor) {
    if (floor == CurrentFloor) return;
    _bridge->KillPositionSequence();                // out of the child's hand it would end where it was to land
    // Floors are counted from the present one: going from 2 to 0 moves the place by -2 floor
    // distances. CurrentFloor may therefore be updated only after this.
    const Vec3 place = _bridge->Standing() + Vec3(0, float(floor - CurrentFloor) * CameraFloorLevelContainer::DistanceBetweenFloors(), 0);
    KillTweens(Object());                           // it may be on its way down
    _bridge->ReachFloor();
    Object().SetWorldPosition(place);
    CurrentFloor = floor;
}

// Changing

/// The states to leave, innermost first, and those to enter, outermost first. What both lie in stays. The present state itself is left
/// and entered anew.
struct Route {
    std::vector<Ref<ActorState>> exits, enters;
    // With B and D in A, and C in B, a change from C to D collects C, B, A as exits. D is not
    // among them and is entered; A is, so it is cut off and C and B are left.
    Route(const Ref<ActorState>& from, const Ref<ActorState>& to) {
        // The walk below would find the state in both chains at once and leave both lists empty.
        if (from == to) {
            exits = enters = {to};
            return;
        }
        for (auto state = from; state; state = state->ParentState()) exits.push_back(state);
        for (auto state = to; state; state = state->ParentState()) {
            const auto common = std::ranges::find(exits, state);
            if (common != exits.end()) {
                exits.erase(common, exits.end());
                break;
            }
            enters.insert(enters.begin(), state);
        }
    }
};

void ActorDecision::ChangeState(Ref<ActorState> next) {
    if (!next) return;
    _prevState = _currentState;
    Dialogue::RuntimeDialoguePlayer::ExitDialogue(*this);
    // The exits were fixed when the route was made, so another change cannot start among them.
    if (_phase == Phase::Leaving) return Log::Error("DisableChangingStateReentering, ignore " + next->Object().name, Object().Path());
    _wanted.push_back(next);
    if (_phase == Phase::Entering) return Log::Info("ReenterChangingState " + next->Object().name, Object().Path());
    // Nested calls have returned above, so just the outermost one works through the queue. However
    // many changes follow from one another, OnStateChanged comes once, after the last.
    while (!_wanted.empty()) {
        next = _wanted.front();
        _wanted.pop_front();
        if (next) Change(next);
    }
    _phase = Phase::Settled;
    OnStateChanged();
}

void ActorDecision::Change(const Ref<ActorState>& next) {
    const Route route(_currentState, next);
    _phase = Phase::Leaving;
    Try([&] { for (const auto& state : route.exits) state->OnBeforeExit(); });
    _phase = Phase::Entering;
    // This happens when the next state encloses the present one: the inner states are left, and
    // the outer one, still entered, becomes current without a second entry.
    if (route.enters.empty()) return SetCurrentState(next);
    const std::size_t before = _wanted.size();
    Try([&] {
        for (const auto& state : route.enters) {
            // Set before the entry, so that a state which throws or asks for another still counts
            // as entered and is left by the next route.
            SetCurrentState(state);
            state->OnBeforeEnter(*this);
            // A longer queue means that this entry asked for a change. Going deeper would enter
            // states just to leave them again.
            if (_wanted.size() > before) return;            // it wants to be elsewhere
        }
    });
}

void ActorDecision::SetCurrentState(const Ref<ActorState>& state) {
    _currentState = state;
    // The listeners are taken out before they are called, so that one added during the call waits
    // for the next time.
    if (_bridge && state == _bridge->IdleState()) std::exchange(OnBecomeIdle, {})();
}

// An exception that escaped during the exits would leave _phase at Leaving, and each later change
// would be refused. Work after the throwing call is skipped, such as the exits still to come.
bool ActorDecision::Try(const std::function<void()>& work) const {
    try {
        work();
        return true;
    } catch (const std::exception& problem) {
        KivLogger::LogException(problem, &Object());
        return false;
    }
}

}
