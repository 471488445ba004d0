/*
 * When the number is traced, it shrinks and moves up, and then the counting starts below it.
 * OnFinish starts the movement, whose end calls the controller's ShowAllItems; the controller
 * comes back through OnFinishTrace, which tells the sequence that the level is done.
 */
#include "TracingNumberLevel.h"
#include "SequenceItemController.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/minigames/tracing/TracesSequence.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

COMPONENT(TracingNumberLevel);

static constexpr float SMALL = 0.45f, ABOVE = 2.3f, HIGH_ABOVE = 3.9f, MAKES_ROOM = 0.8f;      // the last one in seconds, the one before in a high window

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
    _ground = Object().position.y;
    // The leading colons are needed, since Sequence alone means the member here. Size and rise run
    // together for 0.8 seconds.
    _numberSequence = ::Sequence(this).Append(To<Vec3>(Object(), Object().scale, Vec3(SMALL), MAKES_ROOM)).Join(To(Object(), _risen, 1, MAKES_ROOM))
                          .OnDone(_sequenceItemCtrl.Get(), &SequenceItemController::ShowAllItems);
    _finalFormSvg->color = PathsColor();
    FinalFormSvgVisible(true);
    HideAllSpawnable();
    // This waits for one frame only, not for the movement or the counting.
    AWAIT(NextFrame());
}

void TracingNumberLevel::OnLateUpdate() {
    // The height is worked out anew in each frame, so the number follows when the window changes
    // shape, even after it has risen: to 2.3 or 3.9.
    if (_risen > 0) Object().position.y = Blend(_ground, The<Stage>().IsHigh() ? HIGH_ABOVE : ABOVE, _risen);
}

void TracingNumberLevel::OnFinishTrace() {
    if (Sequence) Sequence->OnFinishTrace();
}

void TracingNumberLevel::OnDestroy() {
    TraceLevel::OnDestroy();
    _numberSequence.Kill();
}

}
