/*
 * Rolls a snowball along the stroke of a letter. The stroke lets its base class measure progress,
 * then hands the old and the new share of the path to the ball, which turns, changes its picture
 * and keeps its sound going. MakePointer has to run before the other overrides, as they use the
 * ball that it fetches.
 */
#include "TraceLetters.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

using Presentation::SoundManagerGame;

COMPONENT(Snowball);
COMPONENT(TraceLetters);

static constexpr float TURNS = -100;                        // degrees a unit
static constexpr float GROWS = 0.5f, SHRINKS = 0.25f;       // seconds
static constexpr double SOUND_STAYS = 0.2;                  // seconds: a slow finger rests for a frame now and then

void Snowball::DoRolling(double from, double to) {
    const double now = World::Get().time.now;
    if (from == to) {
        if (now - _lastRolled > SOUND_STAYS) StopSound();
        return;
    }
    _lastRolled = now;
    StartSound();
    _snowmanContent->Object().rotation.z += TURNS * float(_spline->Length(from, to));
    // With 4 pictures a share of 0.5 picks index 2; a share of 1 would give 4, so the minimum
    // holds it at 3.
    if (!_looks.empty()) _snowmanContent->art = _looks[std::min(_looks.size() - 1, std::size_t(to * double(_looks.size())))];
}

void Snowball::DoExpand(std::function<void()> callback) {
    _scaleTween.Kill();
    _scaleTween = To<Vec3>(Object(), Object().scale, Vec3(1), GROWS).Ease(Ease::OutBack).OnDone(std::move(callback));
}

void Snowball::DoShrink(std::function<void()> callback) {
    // A shrink that is asked for while the ball still grows is dropped, and its callback with it.
    if (IsBusy()) return;
    StopSound();
    _scaleTween = To<Vec3>(Object(), Object().scale, Vec3(0), SHRINKS).Ease(Ease::InBack).OnDone(std::move(callback));
}

void Snowball::StartSound() {
    // Rolling calls this again and again; while an id is held no second sound starts over the
    // first.
    if (_crawlSoundId < 0) _crawlSoundId = SoundManagerGame::PlaySfx(_crawlSound, Object());
}

void Snowball::StopSound() { SoundManagerGame::StopSfx(std::exchange(_crawlSoundId, -1)); }

void TraceLetters::MakePointer() {
    Trace::MakePointer();
    _loadedPointer->scale = Vec3(0);
    _snowball = _loadedPointer->Get<Snowball>();
    _snowball->Setup(Path());
}

void TraceLetters::Restart() {
    Trace::Restart();
    _snowball->DoExpand();
}

void TraceLetters::CheckProgress() {
    // The base call moves _lastTraceResult on, so the old share has to be saved first.
    const double before = _lastTraceResult;
    Trace::CheckProgress();
    if (_tracing) _snowball->DoRolling(before, _lastTraceResult);
    else _snowball->StopSound();
}

void TraceLetters::Done() {
    if (!_isLastTrace && !_snowball->IsBusy()) {            // it is still seen to shrink when all else of the stroke is hidden
        _loadedPointer->SetParent(*Object().Parent(), Keep::WorldPlace);
        _snowball->DoShrink();
    }
    Trace::Done();
}

}
