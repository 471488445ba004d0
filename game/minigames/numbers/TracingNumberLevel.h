#pragma once
#include "game/minigames/tracing/TraceLevel.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

class SequenceItemController;

/// A number to trace. Once it is done it makes room for what is counted.
class TracingNumberLevel : public TraceLevel {
public:
    void Restart() override;
    Routine OnFinish() override;
    /// All have been counted.
    void OnFinishTrace();

private:
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDestroy() override;

    Ref<SequenceItemController> _sequenceItemCtrl;
    Tween _numberSequence;
    float _risen = 0, _ground = 0;                          // how far it has made room, from where

    BOOST_DESCRIBE_CLASS(TracingNumberLevel, (TraceLevel), (), (), (_sequenceItemCtrl))
};

}
