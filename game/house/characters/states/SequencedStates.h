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

class CatchHatState : public SequencedStepsState {
public:
    void NotifyCatchingAnimationDone();

private:
    BOOST_DESCRIBE_CLASS(CatchHatState, (SequencedStepsState), (NotifyCatchingAnimationDone), (), ())
};

class WearOutfitState : public SequencedStepsState {
public:
    /// Ends its step at once if the character wears nothing that could be shown.
    void WearOutfit();
    void TriggerWelcomeBack();

private:
    BOOST_DESCRIBE_CLASS(WearOutfitState, (SequencedStepsState), (WearOutfit, TriggerWelcomeBack), (), ())
};

}
