#pragma once
#include "game/minigames/tracing/TraceLevel.h"

namespace KivoWorld::Presentation { class EffectController; }

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

class TracingLettersAnimation;

/// A letter to trace. Once it is done, a word grows out of it.
class TracingLettersLevel : public Tracing::TraceLevel {
public:
    Routine OnFinish() override;
    /// The word has had its say.
    void OnFinishTrace();

private:
    void OnStart() override;
    void OnDestroy() override;

    Ref<TracingLettersAnimation> _sequenceCtrl;
    Ref<Presentation::EffectController> _drawFinishedEffectController;

    BOOST_DESCRIBE_CLASS(TracingLettersLevel, (Tracing::TraceLevel), (), (), (_sequenceCtrl, _drawFinishedEffectController))
};

}
