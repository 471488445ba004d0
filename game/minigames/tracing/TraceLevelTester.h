#pragma once
#include "engine/core/SceneObject.h"
#include "engine/data/Asset.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

class TraceLevel;

/// Goes through figures outside the games, to look at them and to try them.
class TraceLevelTester : public Component {
public:
    void SpawnTracer();
    void Again() { SpawnTracer(); }
    void Next() { Turn(1); }
    void Previous() { Turn(-1); }

private:
    void OnStart() override { SpawnTracer(); }
    void OnUpdate() override;
    void Turn(int step);

    std::vector<TemplateName> _tracers;
    Ref<SceneObject> _endEffect, _againButton, _canvas;     // the last one is where the figures stand
    int _currentTracer = 0;
    Ref<TraceLevel> _traceLevel;
    bool _done = false;

    BOOST_DESCRIBE_CLASS(TraceLevelTester, (Component), (SpawnTracer, Again, Next, Previous), (), (_tracers, _endEffect, _againButton, _canvas, _currentTracer))
};

}
