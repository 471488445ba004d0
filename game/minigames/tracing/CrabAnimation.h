/*
 * Declares a trace pointer whose restart and end both lead to Rest, while disabling it only
 * silences it.
 */
#pragma once
#include "Trace.h"

class Particles;
namespace KivoWorld::Playables { class SingleSequenceAnimator; }
namespace KivCommon { class SoundInfo; }

namespace KivoWorld::Playables::CategoryGames::Tracing {

/// A pointer that crawls: it stirs up sand and is heard while it moves.
class CrabAnimation : public TracePointerBase {
public:
    void OnRestart() override { Rest(); }
    void OnReachEnd() override { Rest(); }

private:
    void OnStart() override;
    void OnUpdate() override;
    void OnDisable() override { StopSound(); }
    void Rest();
    void StartSound();
    void StopSound();

    Ref<SingleSequenceAnimator> _anim;
    Ref<Particles> _particleSystem;
    Ref<KivCommon::SoundInfo> _crawlSound;
    Vec2 _lastPosition{0};
    // The first is refilled by movement and runs down in stillness; the second runs down in every
    // frame and holds back a new start while above zero.
    float _timeToStopSound = 0, _lastTrigger = 0;           // seconds
    // Negative while no sound is held, which is what lets OnUpdate start one.
    int _crawlSoundId = -1;

    BOOST_DESCRIBE_CLASS(CrabAnimation, (TracePointerBase), (), (), (_crawlSound))
};

}
