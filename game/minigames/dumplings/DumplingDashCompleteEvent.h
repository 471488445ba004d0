#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation { class EffectController; }

namespace KivoWorld::Playables {

class BcDraggable;
class BcSlotCalculate;
class BcUpdateGoal;
class InvokableGroup;
class SingleSequenceAnimator;

/// What happens when the plates add up: a tick for each number, then the guest eats, and then the level has reached its goal.
class DumplingDashCompleteEvent : public Component {
public:
    void InvokeAction() { Start(Complete()); }

private:
    Routine Complete();

    Ref<SceneObject> _cardPanel;
    Ref<BcUpdateGoal> _goal;
    Ref<Presentation::EffectController> _completeFx, _eatingFx;
    Ref<SingleSequenceAnimator> _frAnimator;        // of the guest
    Ref<InvokableGroup> _invokeEat;
    Ref<BcSlotCalculate> _bcSlotCalculate;
    Ref<SingleSequenceAnimator> _checkmark1Animator, _checkmark2Animator;
    std::vector<Ref<BcDraggable>> _draggableItems;

    BOOST_DESCRIBE_CLASS(DumplingDashCompleteEvent, (Component), (InvokeAction), (), (_cardPanel, _goal, _completeFx, _frAnimator, _eatingFx,
        _invokeEat, _bcSlotCalculate, _checkmark1Animator, _checkmark2Animator, _draggableItems))
};

}
