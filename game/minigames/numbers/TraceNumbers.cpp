/*
 * Puts a frog at the head of a stroke as its pointer and lets it hop while the child traces. The
 * stroke calls PlayJump in each frame of tracing and turns the frog to the side it moves to. Each
 * such call also winds up the frog's idle timer, so it croaks only after five seconds without a
 * hop.
 */
#include "TraceNumbers.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/MultipleSequencesAnimator.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

using Presentation::SoundManagerGame;

COMPONENT(Frog);
COMPONENT(TraceNumbers);

static constexpr float CROAKS_AFTER = 5;                    // seconds
static constexpr float TURNS = 0.01f;                       // units sideways in a frame

void Frog::Initialize() {
    if (BeginInitialize()) SwitchDirection(_initRightDirection);
}

void Frog::SwitchDirection(bool isRight) {
    // The size comes without its sign, so turning twice to the same side changes nothing.
    const Vec3 size = Object().scale;
    _animator->Object().scale = Vec3(isRight ? std::abs(size.x) : -std::abs(size.x), size.y, size.z);
}

void Frog::ResetTimerIdle() { _nextIdle = CROAKS_AFTER; }

void Frog::OnEnable() { _moveIn = After(_delayTime, this, &Frog::PlayMoveIn); }

void Frog::OnUpdate() {
    if ((_nextIdle -= float(World::Get().time.delta)) > 0) return;
    ResetTimerIdle();
    _animator->Play("croak");
    SoundManagerGame::PlaySfx("S_TracingNumbers_Frog_Croak", Object());
}

void Frog::Hop(const char* animation) {
    ResetTimerIdle();
    // The timer is already reset, but a clip that still runs is not restarted, nor its sound.
    // Calls in every frame thus give one whole jump after another.
    if (_animator->IsPlaying(animation)) return;
    _animator->Play(animation);
    SoundManagerGame::PlaySfx("S_TracingNumbers_Frog_Jump", Object());
}

void TraceNumbers::MakePointer() {
    // The base must go first: it makes the pointer from which the frog is taken.
    Trace::MakePointer();
    _frog = _loadedPointer->Get<Frog>();
    _frog->Initialize();
}

void TraceNumbers::OnUpdate() {
    Trace::OnUpdate();
    if (_tracing) _frog->PlayJump();
}

void TraceNumbers::CheckProgress() {
    Trace::CheckProgress();
    const float way = Head().x - _loadedPointer->WorldPosition().x;
    // On an upright part the difference stays within 0.01, and the frog keeps the side it had
    // instead of flickering.
    if (_tracing && std::abs(way) > TURNS) _frog->SwitchDirection(way > 0);
}

}
