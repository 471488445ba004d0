#pragma once
#include "game/house/characters/decision/ActorState.h"

namespace KivoWorld::House {

/// In the child's hand.
class DraggedState : public ActorState {
public:
    static constexpr char DRAGGED_PARAM[] = "Dragged";

private:
    void OnEnter() override;
    void OnExit() override;

    BOOST_DESCRIBE_CLASS(DraggedState, (ActorState), (), (), ())
};

/// Let go: on the way to the floor. It is there when it leaves this state.
class DroppingState : public ActorState {
    void OnEnter() override;
    void OnExit() override;

    BOOST_DESCRIBE_CLASS(DroppingState, (ActorState), (), (), ())
};

/// Marks a state in which a character is busy with a toy or with himself.
class ActivityState : public Component {
    BOOST_DESCRIBE_CLASS(ActivityState, (Component), (), (), ())
};

}
