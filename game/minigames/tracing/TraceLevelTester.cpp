/*
 * Shows one figure at a time from a list and offers another go when it is done. SpawnTracer
 * replaces the figure and resets the display, and OnUpdate watches the figure's IsDone, with _done
 * making it react only once.
 */
#include "TraceLevelTester.h"
#include "TraceLevel.h"
#include "common/math/MathTools.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

COMPONENT(TraceLevelTester);

void TraceLevelTester::SpawnTracer() {
    if (_traceLevel) _traceLevel->Object().Destroy();
    _traceLevel = World::Get().Template(_tracers[std::size_t(_currentTracer)]).Instantiate(_canvas.Get())->Get<TraceLevel>();
    _endEffect->SetActive(false);
    _againButton->SetActive(false);
    _done = false;
}

void TraceLevelTester::OnUpdate() {
    if (_done || !_traceLevel || !_traceLevel->IsDone) return;
    _done = true;
    _endEffect->SetActive(true);
    _againButton->SetActive(true);
}

void TraceLevelTester::Turn(int step) {
    const int count = int(_tracers.size());
    // Wraps at both ends; the plain % would turn a step back from 0 into -1, which is no index.
    _currentTracer = Core::Helpers::MathTools::Modulo(_currentTracer + step, count);
    SpawnTracer();
}

}
