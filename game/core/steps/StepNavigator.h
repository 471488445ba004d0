#pragma once
#include "engine/core/Routine.h"
#include <string>
#include <vector>

namespace KivoWorld::Core::StepManagement {

class Step;

class IStepListener {
public:
    virtual ~IStepListener() = default;
    virtual void DoStepFinished(Step& step) = 0;
};

/// One part of a longer story, such as a level's introduction.
class Step : public Tracked {
public:
    void StartStep(IStepListener& stepListener);
    void FinishStep();

    /// Runs before the step is left on request; the next one waits for it.
    virtual Routine InterruptStep();
    virtual void CleanStep() {}

protected:
    virtual void StartStepImplementation() {}
    virtual void FinishStepImplementation() {}

private:
    IStepListener* _stepListener = nullptr;
};

/// Told before the next step starts; null when the move leads out of the row.
class IStepNavigatorListener {
public:
    virtual ~IStepNavigatorListener() = default;
    virtual void DoStepForward(Ref<Step> currentStep, Ref<Step> nextStep) = 0;
    virtual void DoStepBackward(Ref<Step> currentStep, Ref<Step> nextStep) = 0;
};

/// Runs one step at a time. A step that has finished makes way at once; one that is asked to go interrupts itself first, and until then
/// other requests are refused. It belongs to its listener.
class StepNavigator : public Tracked, private IStepListener {
public:
    StepNavigator(IStepNavigatorListener& listener, std::vector<std::unique_ptr<Step>> steps) : _steps(std::move(steps)), _listener(listener) {}

    /// Null while none runs; then the next request acts at once.
    const Ref<Step>& CurrentStep() const { return _currentStep; }
    void Next();
    void Previous();
    void Jump(int index);
    /// For the owner's end: cleans every step, whether it ran or not.
    void Clean();

private:
    using Move = void (StepNavigator::*)(int index);
    void DoStepFinished(Step&) override { MoveForward(0); }
    bool IsRefused(const char* request) const;
    void Request(Move move, int index = 0);
    Routine Interrupt(Move move, int index);
    void MoveForward(int);
    void MoveBack(int);
    void MoveTo(int index);
    void Run(int index);

    std::vector<std::unique_ptr<Step>> _steps;
    IStepNavigatorListener& _listener;
    Ref<Step> _currentStep;
    int _currentIndex = 0;
    bool _interruptingStep = false;
};

}
