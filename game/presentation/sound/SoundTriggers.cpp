/*
 * Carries out the triggers that need more than a single call: sounds with a cooldown, rows of
 * sounds, footsteps, the tap that answers a touch, and the loading of a scene's sounds. They play
 * through SoundManagerGame, and some keep the returned number to stop or soften that sound later.
 */
#include "SoundTriggers.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "engine/motion/StateMachine.h"
#include "engine/sound/AudioMixer.h"
#include "game/shell/databases/VoiceDatabases.h"

namespace KivoWorld::Presentation {

COMPONENT(SoundTrigger);
COMPONENT(InvokeSound);
COMPONENT(InvokeVoice);
COMPONENT(SoundDelayTrigger);
COMPONENT(SoundEffectTrigger);
COMPONENT(AudioSourceUpdater);
COMPONENT(SoundPreloader);
COMPONENT(TouchAnswer);
COMPONENT(Footsteps);

static constexpr double HOLD = 0.3, SOON = 0.05;            // seconds: many things answer when the finger leaves

void SoundInfoReference::Play() {
    const double now = World::Get().time.now;
    // With a CoolDown of 2 and a play at 10, calls up to and including 12 are refused, and a
    // refused call does not prolong the wait. The empty optional lets the very first play through
    // at any time.
    if (!Active || !Sound || (CoolDown > 0 && _lastTimePlayed && now <= *_lastTimePlayed + CoolDown)) return;
    _lastTimePlayed = now;
    SoundManagerGame::StopSfx(_lastPlayed);
    _lastPlayed = SoundManagerGame::PlaySfx(Sound);
}

void SoundInfoReference::Stop() const {
    if (Active && Sound) SoundManagerGame::StopSfx(std::string(Sound->Name()));
}

Routine SoundDelayTrigger::PlaySections() {
    AWAIT(NextFrame());
    for (std::size_t i = 0; i < _sounds.size(); ++i) {
        _sounds[i].Play();
        // A section without a sound still waits its duration, so it can serve as a mere pause.
        AWAIT(Seconds(_sounds[i].Duration()));
    }
}

void Footsteps::Step() {
    if (Get<StateMachine>()->Number("Dragged") > 0) return;     // the feet are in the air
    static constexpr double PAUSE = 0.8, AWHILE = 1;        // seconds
    static constexpr float CLEAR = 0.7f, SOFT = 0.35f;
    const double now = World::Get().time.now;
    // Steps at most 0.8 s apart belong to one walk. With steps at 10, 10.5, 11 and 11.5 the walk
    // began at 10, so the first three are clear and the last is soft. This comes before the check
    // of the screen, so unseen steps count towards the walk too.
    if (now - std::exchange(_last, now) > PAUSE) _began = now;
    const auto pixel = The<Stage>().ToPixels(Object(), Vec3(0));
    if (!pixel || !Box{Vec2(0), The<Stage>().size}.Has(*pixel)) return;
    const int id = SoundManagerGame::PlaySfx(_sound, Object());
    if (id != -1) SoundManagerGame::Instance()->SetVolume(id, now - _began > AWHILE ? SOFT : CLEAR);
}

void TouchAnswer::OnLateUpdate() { _begun = The<AudioMixer>().Begun(); }

Routine TouchAnswer::Answer(Ref<KivTouch> touch) {
    // Copied before the first wait, since _begun moves on with each frame and the comparison below
    // needs the count from the time of the touch.
    const int begun = _begun;
    const double landed = World::Get().time.real;
    AWAIT(Until([touch, landed] { return !touch->IsLive() || World::Get().time.real - landed > HOLD; }));
    AWAIT(Seconds(SOON));
    // Sources that sound without a clip are looked for on their own; a single one that plays is
    // enough to hold the tap back.
    const auto plays = [](const auto& source) { return !source->clip && source->IsPlaying(); };
    if (The<AudioMixer>().Begun() == begun && !std::ranges::any_of(World::Get().All<AudioSource>(), plays)) SoundManagerGame::PlaySfx(_sound);
}

void SoundPreloader::OnStart() {
    // The manager may not have been initialized yet, and without an instance AddSpecificSoundList
    // would drop the list.
    if (const auto manager = World::Get().First<SoundManagerGame>()) manager->Initialize();
    if (!_gameSpecificSounds || !_soundsToLoad.Db) return;
    _gameSpecificSounds->sounds = _soundsToLoad.Db->Get().SoundInfos;
    _gameSpecificSounds->Initialize(1);
    SoundManagerGame::AddSpecificSoundList(_gameSpecificSounds);
}

}
