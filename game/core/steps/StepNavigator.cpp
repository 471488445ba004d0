/*
 * Leads through a row of steps, one at a time, and tells a listener before each change from a
 * running step. Next, Previous and Jump go through Request, which moves at once when nothing runs
 * and otherwise starts a routine that lets the current step interrupt itself first. A step that
 * ends by itself calls FinishStep, which comes back through DoStepFinished and moves forward
 * without that wait. All moves end in Run, which sets the index and the current step together.
 */
#include "StepNavigator.h"
#include "engine/core/World.h"

namespace KivoWorld::Core::StepManagement {

void Step::StartStep(IStepListener& stepListener) {
    // Kept before the step begins, since a step may call FinishStep from within its own start.
    _stepListener = &stepListener;
    StartStepImplementation();
}

void Step::FinishStep() {
    // The step ends its own work first, because the next line already starts the following step.
    // When FinishStep returns, that one may be running or even finished.
    FinishStepImplementation();
    _stepListener->DoStepFinished(*this);
}

// By default a step only holds the move back until the next frame; override it to play an ending.
Routine Step::InterruptStep() { AWAIT(NextFrame()); }

bool StepNavigator::IsRefused(const char* request) const {
    if (_interruptingStep) Log::Error("You cannot call " + std::string(request) + " on step navigator while a step is being interrupting");
    return _interruptingStep;
}

void StepNavigator::Next() {
    if (!IsRefused("Next")) Request(&StepNavigator::MoveForward);
}
void StepNavigator::Previous() {
    if (!IsRefused("Previous")) Request(&StepNavigator::MoveBack);
}
void StepNavigator::Jump(int index) {
    if (IsRefused("Jump")) return;
    // Checked here because MoveTo reads the row without a check while a step runs. With three
    // steps, 0 to 2 pass.
    if (index < 0 || index >= int(_steps.size())) return Log::Error("You cannot call Jump on step navigator with a invalid index");
    Request(&StepNavigator::MoveTo, index);
}

void StepNavigator::Clean() {
    for (const auto& step : _steps) step->CleanStep();
}

// With nothing running, Next starts step 0, Previous does nothing and Jump starts the step asked
// for.
void StepNavigator::Request(Move move, int index) {
    if (_currentStep) World::Get().Start(Interrupt(move, index));
    else (this->*move)(index);
}

Routine StepNavigator::Interrupt(Move move, int index) {
    // Stays set through the move as well, so a listener or a starting step that calls Next,
    // Previous or Jump from there is refused. FinishStep doesn't look at it.
    _interruptingStep = true;
    AWAIT(_currentStep->InterruptStep());
    (this->*move)(index);                               // from the step that runs by now
    _interruptingStep = false;
}

// The index is there only to fit Move. From the last of three steps, index 2, the listener is told
// null and Run(3) leaves no current step; a further Next then begins again at 0.
void StepNavigator::MoveForward(int) {
    if (!_currentStep) return MoveTo(0);
    const Ref<Step> next = _currentIndex + 1 < int(_steps.size()) ? _steps[std::size_t(_currentIndex) + 1].get() : nullptr;
    _listener.DoStepForward(_currentStep, next);
    Run(_currentIndex + 1);
}

// From step 0 the listener is told null and Run(-1) leaves nothing running.
void StepNavigator::MoveBack(int) {
    if (!_currentStep) return;
    const Ref<Step> next = _currentIndex > 0 ? _steps[std::size_t(_currentIndex) - 1].get() : nullptr;
    _listener.DoStepBackward(_currentStep, next);
    Run(_currentIndex - 1);
}

// A jump is told as a forward move, also when the index lies further back, and isn't told at all
// when nothing was running.
void StepNavigator::MoveTo(int index) {
    if (_currentStep) _listener.DoStepForward(_currentStep, _steps[std::size_t(index)].get());
    Run(index);
}

// An index outside the row is allowed and means that no step runs. Both fields are set before
// StartStep, because a step that finishes at once comes back into MoveForward, which reads them.
void StepNavigator::Run(int index) {
    _currentIndex = index;
    _currentStep = index >= 0 && index < int(_steps.size()) ? _steps[std::size_t(index)].get() : nullptr;
    if (_currentStep) _currentStep->StartStep(*this);
}

}
