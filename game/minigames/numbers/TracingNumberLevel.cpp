#include "TracingNumberLevel.h"
#include "SequenceItemController.h"
#include "engine/data/Describe.h"
#include "game/minigames/tracing/TracesSequence.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

COMPONENT(TracingNumberLevel);

static constexpr float SMALL = 0.45f, ABOVE = 2.3f, MAKES_ROOM = 0.8f;      // the last one in seconds

void TracingNumberLevel::OnStart() {
    TraceLevel::OnStart();
    _sequenceItemCtrl->Initialize();
    _sequenceItemCtrl->Setup(*this);
}

void TracingNumberLevel::Restart() {
    TraceLevel::Restart();
    FinalFormSvgVisible(false);
}

Routine TracingNumberLevel::OnFinish() {
    ReportCorrect();
    _numberSequence.Kill();
    _numberSequence = ::Sequence(this).Append(To<Vec3>(Object(), Object().scale, Vec3(SMALL), MAKES_ROOM)).Join(To(Object(), Object().position.y, ABOVE, MAKES_ROOM))
                          .OnDone(_sequenceItemCtrl.Get(), &SequenceItemController::ShowAllItems);
    _finalFormSvg->color = PathsColor();
    FinalFormSvgVisible(true);
    HideAllSpawnable();
    AWAIT(NextFrame());
}

void TracingNumberLevel::OnFinishTrace() {
    if (Sequence) Sequence->OnFinishTrace();
}

void TracingNumberLevel::OnDestroy() {
    TraceLevel::OnDestroy();
    _numberSequence.Kill();
}

}
