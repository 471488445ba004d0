/*
 * Carries one play of a sound from its start to its completion. Start sets up the source and
 * begins the fade-in; Update must then run each frame to wait out the delay, advance the fades of
 * sounds that have fading on, and notice the end. A natural end and a finished stop both lead to
 * CallOnComplete, which tells the owner. Events are used again, so Start resets what the last play
 * left behind.
 */
#include "SoundEvent.h"
#include "SoundPlayer.h"
#include "engine/canvas/Canvas.h"
#include "engine/sound/AudioListener.h"

namespace KivCommon::SoundInternal {

static constexpr float AT_ONCE = 0.001f;                // seconds; shorter fades are none
static constexpr float THERE = 0.001f;                  // volume

void SoundFade::FadeIn(Ref<AudioSource> source, float targetVol, float duration, float initialVolume) {
    curState = FadeState::FadeIn;
    targetAudioSource = source;
    if (source) source->volume = initialVolume;
    InitFade(targetVol, duration);
}

void SoundFade::FadeOut(float duration) {
    curState = FadeState::FadeOut;
    InitFade(0, duration);
}

void SoundFade::InitFade(float targetVol, float duration) {
    targetVolume = targetVol;
    // Without a source, or with too short a time, the fade ends here and its listeners are told,
    // so a stop still completes.
    if (duration <= AT_ONCE || !targetAudioSource) return Finish();
    doFade = true;
    volumeDiff = targetVol - targetAudioSource->volume;
    fadeSpeed = std::abs(volumeDiff) / duration;
}

void SoundFade::Update() {
    if (!doFade || !targetAudioSource) return;
    const float step = float(World::Get().time.delta) * fadeSpeed;
    // The difference is the way still to go, and the clamp keeps a step from overshooting. From 0
    // to 1 in 2 seconds the speed is 0.5: a frame of 0.1 seconds leaves 0.95, a volume of 0.05
    // before RelativeVolume.
    volumeDiff -= std::clamp(volumeDiff, -step, step);
    if (std::abs(volumeDiff) <= THERE) Finish();
    else targetAudioSource->volume = (targetVolume - volumeDiff) * SoundPlayer::RelativeVolume();
}

void SoundFade::Finish() {
    if (targetAudioSource) targetAudioSource->volume = targetVolume * SoundPlayer::RelativeVolume();
    doFade = false;
    // The state is cleared before the listeners are called, so a fade that one of them starts is
    // not wiped.
    onFadeComplete(std::exchange(curState, FadeState::None));
}

void SoundFade::Stop() {
    doFade = false;
    curState = FadeState::None;
}

// Shifts the way left as much as the target, so the volume does not jump: at 0.6 on the way to 1,
// a new target of 0.5 turns 0.4 left into -0.1.
void SoundFade::Redirect(float targetVol) { volumeDiff += targetVol - std::exchange(targetVolume, targetVol); }

/// What stands on the screen is nowhere in the world.
static bool IsOnScreen(Ref<SceneObject> object) {
    Ref<Canvas> top;
    // Climbs to the root, so the outermost canvas decides and not the nearest.
    for (; object; object = object->Parent())
        if (const auto canvas = object->Get<Canvas>()) top = canvas;
    return top && top->surface == Surface::Screen;
}

void SoundEvent::Start(int id, const KivCommon::Sound& aSound, Ref<SceneObject> parent, const Vec3& position, bool mute) {
    sound = aSound;
    const SoundInfo& info = *sound.soundInfo;
    name = info.Name();
    eventID = id;
    attachPoint = IsOnScreen(parent) ? nullptr : parent;
    const auto listener = AudioListener::Current();
    fade.onFadeComplete.Clear();
    TargetVolume = info.GetVolume();
    // A parent in the world gives its own place, no parent the given position; one on the screen
    // sounds at the listener, or at the origin if there is none.
    PrepareAudioSource(attachPoint ? attachPoint->WorldPosition() : !parent ? position : listener ? listener->Object().WorldPosition() : Vec3(0));
    ToggleMute(mute);
    isDelaying = info.delayAtStart > 0;
    startTime = World::Get().time.real;
    fade.FadeIn(sound.audioSource, TargetVolume, info.fading ? info.fadeInTime : 0, 0);     // first: it sounds as soon as it plays
    if (!isDelaying) sound.audioSource->Play();
}

void SoundEvent::PrepareAudioSource(const Vec3& position) {
    SoundInfo& info = *sound.soundInfo;
    AudioSource& source = *sound.audioSource;
    source.Object().SetWorldPosition(position);
    source.clip = info.GetAudioClip();
    source.loop = info.looping;
    if (info.randomPitch) source.pitch = info.GetRandomPitch();
}

void SoundEvent::Update() {
    const SoundInfo& info = *sound.soundInfo;
    const Ref<AudioSource>& source = sound.audioSource;
    if (isDelaying && source) {
        // Returning here holds back the fade too, so a fade-in begins with the sound and not
        // during the delay.
        if (World::Get().time.real - startTime < info.delayAtStart - World::MOMENT) return;
        isDelaying = false;
        FollowParent();
        return source->Play();
    }
    // A source that has gone counts as ended; a looping one that is still there ends only through
    // Stop.
    if (!source || (!source->loop && !source->IsPlaying())) {
        fade.Stop();
        return CallOnComplete();
    }
    if (info.fading) {
        TryFadeOut();
        fade.Update();
    }
    FollowParent();
}

void SoundEvent::FollowParent() {
    if (attachPoint) SetPosition(attachPoint->WorldPosition());
}

void SoundEvent::TryFadeOut() {
    const SoundInfo& info = *sound.soundInfo;
    // Waiting for None keeps it from cutting off a fade-in or starting itself again on each frame.
    if (info.looping || info.fadeOutTime <= 0 || fade.CurrentState() != SoundFade::FadeState::None) return;
    const AudioSource& source = *sound.audioSource;
    const double length = source.clip->Length(), left = length - source.Time();
    // Lasts as long as the clip still has: with 10 seconds and a fade-out of 2, first seen at 8.5,
    // it takes 1.5. A clip no longer than its fade-out gets none.
    if (length > info.fadeOutTime && left <= info.fadeOutTime) fade.FadeOut(float(left));       // less when the fade-in has taken its share
}

void SoundEvent::Stop(float fadeout) {
    const SoundInfo& info = *sound.soundInfo;
    // Removed first, so that a second Stop does not leave two listeners and complete the sound
    // twice.
    fade.onFadeComplete.Remove(this, &SoundEvent::OnFadeComplete);
    fade.onFadeComplete.Add(this, &SoundEvent::OnFadeComplete);
    // A sound not yet heard stops without a fade, and -1 picks the sound's own time. At 0 the fade
    // finishes inside this call, so the listener has to be in place before it.
    fade.FadeOut(isDelaying || (sound.audioSource && sound.audioSource->IsWaiting()) ? 0 : fadeout != -1 ? fadeout : info.fading ? info.fadeOutTime : 0);
}

/// A fade-in in between has called the stop off.
void SoundEvent::OnFadeComplete(SoundFade::FadeState state) {
    // It hears one fade only; otherwise a mute after a stop that was called off would complete the
    // sound.
    fade.onFadeComplete.Remove(this, &SoundEvent::OnFadeComplete);
    if (state == SoundFade::FadeState::FadeOut) CallOnComplete();
}

void SoundEvent::CallOnComplete() {
    attachPoint = nullptr;
    onComplete(*this);
}

void SoundEvent::ToggleMute(bool mute) {
    if (sound.audioSource) sound.audioSource->mute = mute;
}
void SoundEvent::Mute(float fadeout) { fade.FadeOut(fadeout); }
// Starts from the present volume, so an unmute in the middle of a fade-out does not jump.
void SoundEvent::UnMute(float fadein) { fade.FadeIn(sound.audioSource, TargetVolume, fadein, GetVolume()); }

void SoundEvent::SetVolume(float volume, bool stopFade) {
    if (stopFade) fade.Stop();
    else {
        TargetVolume = volume;
        if (IsFadingIn()) return fade.Redirect(volume);
        if (IsFadingOut() || GetVolume() == 0) return;          // until an unmute
    }
    if (sound.audioSource) sound.audioSource->volume = volume * SoundPlayer::RelativeVolume();
}

float SoundEvent::GetVolume() const { return sound.audioSource ? sound.audioSource->volume : 0; }

void SoundEvent::SetPosition(const Vec3& position) {
    if (sound.audioSource) sound.audioSource->Object().SetWorldPosition(position);
}
void SoundEvent::SetPitch(float pitch) {
    if (sound.audioSource) sound.audioSource->pitch = pitch;
}
void SoundEvent::SetNormalizedTime(float normalizedTime) {
    if (sound.audioSource) sound.audioSource->SetTime(sound.audioSource->clip->Length() * normalizedTime);
}
float SoundEvent::GetNormalizedTime() const {
    return sound.audioSource ? float(sound.audioSource->Time() / sound.audioSource->clip->Length()) : -1;
}

SoundEventPool::SoundEventPool(int poolSize) : size(poolSize) {
    for (int i = 0; i < size; ++i) pool.push_back(std::make_shared<SoundEvent>());
}

std::shared_ptr<SoundEvent> SoundEventPool::GetInstance() {
    // The size limits the idle events kept, not how many sounds may play.
    if (pool.empty()) return std::make_shared<SoundEvent>();
    const auto event = pool.front();
    pool.erase(pool.begin());
    return event;
}

void SoundEventPool::Recycle(std::shared_ptr<SoundEvent> event) {
    if (int(pool.size()) < size) pool.push_back(std::move(event));
}

int SoundEventIDGenerator::GetID() {
    // Turns back to 0 before the largest int is handed out, so the count never overflows and no ID
    // is negative, which leaves -1 for "no sound".
    if (++curInUseNumber < std::numeric_limits<int>::max()) return curInUseNumber;
    Log::Error("Current in use id is out of range, force to start at 0!");
    return curInUseNumber = 0;
}

}
