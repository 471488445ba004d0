#pragma once
#include "TraceLevel.h"

namespace KivoWorld::Playables {
class BcUpdateGoal;
class TransitionAnimation;
}

namespace KivoWorld::Playables::CategoryGames::Tracing {

/// The stage of the tracing games: shows one figure after the other, none of them twice. Each counts as a level; when none is left to play,
/// the stage's goal is reached.
class TracesSequence : public Component {
public:
    /// The figures still to offer, in their order.
    void InjectLevelList(std::vector<TemplateName> levels) { _prefabLibrary = std::move(levels); }
    void LoadNextTrace();
    void CheckPrevious();
    /// A figure's own ending is over.
    void OnFinishTrace() { CheckNext(); }
    void CheckNext() { Start(TransitionCorroutine()); }

private:
    Routine TransitionCorroutine();
    void OnDestroy() override { CheckPrevious(); }
    /// Null, and an error in the log, if the figure can't be traced.
    Ref<TraceLevel> Show(const TemplateName& figure);
    Routine Finish();

    std::vector<TemplateName> _prefabLibrary, _playedTraces;
    float _delayToTraceNext = 1;                            // seconds
    Ref<TransitionAnimation> _transition;
    Ref<BcUpdateGoal> _goal;
    Ref<SceneObject> _previousTrace;

    BOOST_DESCRIBE_CLASS(TracesSequence, (Component), (), (), (_delayToTraceNext, _transition, _goal))
};

}
