/*
 * Measures how far the object has moved since the last frame, and drives both the sand and the
 * crawling sound from that. The sound starts with the first real movement, outlasts short pauses,
 * and is stopped by stillness, a rest or disabling.
 */
#include "CrabAnimation.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

using Presentation::SoundManagerGame;

COMPONENT(CrabAnimation);

static constexpr float MOVES = 0.02f;                       // units in a frame
static constexpr float SAND = 200, MOST_SAND = 120;         // grains a second for each unit in a frame
static constexpr float SOUND_STAYS = 0.2f, SOUND_RESTS = 0.25f;     // seconds

void CrabAnimation::OnStart() {
    _anim = Get<SingleSequenceAnimator>();
    _particleSystem = Object().GetBelow<Particles>();
    if (_anim) _anim->Play();
    _lastPosition = Vec2(Object().WorldPosition());
}

void CrabAnimation::OnUpdate() {
    const float passed = float(World::Get().time.delta);
    const Vec2 place(Object().WorldPosition());
    const float way = distance(place, std::exchange(_lastPosition, place));
    // A way of 0.05 gives 10 grains a second; from 0.6 on it stays at 120.
    if (_particleSystem) _particleSystem->rate = way > MOVES ? std::clamp(way * SAND, 1.0f, MOST_SAND) : 0;
    if (way > MOVES) {
        if (_crawlSoundId < 0) StartSound();
        // Refilled in each moving frame, so only 0.2 seconds of unbroken stillness end the sound.
        _timeToStopSound = SOUND_STAYS;
    } else if (_crawlSoundId >= 0 && (_timeToStopSound -= passed) <= 0) StopSound();
    _lastTrigger -= passed;
}

void CrabAnimation::Rest() {
    StopSound();
    // Taken anew, so that a jump made before this call does not count as crawling.
    _lastPosition = Vec2(Object().WorldPosition());
}

void CrabAnimation::StartSound() {
    // Counted from the last start, not from the stop, so quick stops and goes cannot restart the
    // sound more often than every 0.25 seconds.
    if (_lastTrigger > 0) return;
    _lastTrigger = SOUND_RESTS;
    _crawlSoundId = SoundManagerGame::PlaySfx(_crawlSound, Object());
}

void CrabAnimation::StopSound() { SoundManagerGame::StopSfx(std::exchange(_crawlSoundId, -1)); }

}
