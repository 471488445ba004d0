#pragma once
#include "game/house/characters/decision/ActorState.h"

namespace KivoWorld::House {

class OnOffTrigger;

/// An event, and how long the next one waits: some seconds, or until somebody says that this one is done.
struct StateStep {
    Event<> Step;
    bool UseDuration = true;
    float Duration = 0;
    bool Done = false;
    void SetDone() { Done = true; }
    BOOST_DESCRIBE_CLASS(StateStep, (), (Step, UseDuration, Duration), (), ())
};

/// Does one thing after the other, and opens a trigger after the last.
class SequencedStepsState : public ActorState {
public:
    void TryStopCoroutine();

protected:
    void OnEnter() override;
    void OnExit() override { TryStopCoroutine(); }

    /// Null between the sequences.
    StateStep* _currentStep = nullptr;

private:
    Routine PlaySteps();

    std::vector<StateStep> _steps;
    Ref<OnOffTrigger> _finishedTrigger;
    Routine _stepsCoroutine;

    BOOST_DESCRIBE_CLASS(SequencedStepsState, (ActorState), (TryStopCoroutine), (), (_steps, _finishedTrigger))
};

/// One that the child only watches.
class UntouchableStepsState : public SequencedStepsState {
protected:
    void OnEnter() override;
    void OnExit() override;

    BOOST_DESCRIBE_CLASS(UntouchableStepsState, (SequencedStepsState), (), (), ())
};

class CatchHatState : public UntouchableStepsState {
public:
    void NotifyCatchingAnimationDone();

private:
    BOOST_DESCRIBE_CLASS(CatchHatState, (UntouchableStepsState), (NotifyCatchingAnimationDone), (), ())
};

class WearOutfitState : public UntouchableStepsState {
public:
    /// Ends its step at once if the character wears nothing that could be shown.
    void WearOutfit();
    void TriggerWelcomeBack();

private:
    BOOST_DESCRIBE_CLASS(WearOutfitState, (UntouchableStepsState), (WearOutfit, TriggerWelcomeBack), (), ())
};

}
