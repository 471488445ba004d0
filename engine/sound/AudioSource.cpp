/*
 * Hands the component's fields to its voice whenever something is asked of it, and again in each
 * late update. Nearly every call goes through Told, which picks the samples, turns the place into
 * volume and pan, and sets the voice. In a group that takes turns, Play may only queue the source;
 * Turns calls Begin later.
 */
#include "AudioSource.h"
#include "AudioListener.h"
#include "AudioMixer.h"
#include "Turns.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

static constexpr float NEAR = 10, FAR = 30;         // units: full volume up to here, silence from there on
static constexpr float WIDEST = 0.8f;               // how far to one side a place can pan
static constexpr double LOUDNESS_TIME = 0.05;

AudioSource::AudioSource() : _voice(The<AudioMixer>()) {}

Voice& AudioSource::Told(bool needsSound) const {
    if (needsSound) _told = clip;
    std::shared_ptr<const Samples> samples;
    // A clip assigned since the last Play or SetTime differs from _told and yields no samples,
    // which makes the voice drop the old sound.
    if (clip && clip == _told) samples = The<AudioMixer>().IsHeard() ? clip->Sound(_voice.Time()) : clip->Silence();
    Voice::Settings settings{std::move(samples), The<AudioMixer>().BusOf(group), volume, pan, pitch, loop, mute};
    if (spatialBlend > 0) {
        const auto listener = AudioListener::Current();
        const Vec2 away = Vec2(Object().WorldPosition()) - (listener ? Vec2(listener->Object().WorldPosition()) : Vec2(0));
        // With spatialBlend 1, a source 15 units away keeps (30 - 15) / 20 = 0.75 of its volume,
        // and one 5 units to the right pans by 0.5 * 0.8 = 0.4.
        const float near = std::clamp((FAR - length(away)) / (FAR - NEAR), 0.0f, 1.0f);
        settings.volume *= Blend(1.0f, near, spatialBlend);
        settings.pan += std::clamp(away.x / NEAR, -1.0f, 1.0f) * WIDEST * spatialBlend;
    }
    _voice.Set(std::move(settings));
    return _voice;
}

void AudioSource::Play() {
    Told(true);
    _isWaiting = group && group->TakesTurns() && !The<Turns>().Ask(*this);
    if (!_isWaiting) _voice.Play();
}
void AudioSource::Begin() {
    _isWaiting = false;
    Told().Play();
}
void AudioSource::PlayAny(std::vector<Ref<AudioClip>> clips) {
    if (clips.empty()) return;
    clip = clips[std::size_t(The<Whim>().Between(0, int(clips.size())))];
    Play();
}
void AudioSource::Pause() {
    _isWaiting = false;
    Told().Pause();
}
void AudioSource::Stop() {
    _isWaiting = false;
    if (group && group->TakesTurns() && _voice.IsPlaying()) The<Turns>()._lastHeard = 0;
    Told().Stop();
}
// Told comes first, so a clip that was just exchanged already counts as stopped.
bool AudioSource::IsPlaying() const { return Told().IsPlaying() || IsWaiting(); }
double AudioSource::Time() const { return Told().Time(); }
void AudioSource::SetTime(double seconds) { Told(true).SetTime(seconds); }
void AudioSource::SetStream(AudioStream* stream) { _voice.SetStream(stream); }

float AudioSource::Loudness() const {
    if (!clip || pitch <= 0 || !IsPlaying()) return 0;
    const auto kept = clip->Sound(Time());
    const Samples& sound = *kept;
    // The result is the root mean square of the frames just played: at 1 s those from 41895 to
    // 44100, fewer if less is unpacked, and 0 if there are none.
    const auto end = std::min(std::int64_t(Time() * Samples::RATE), sound.ready.load());
    const auto start = std::max<std::int64_t>(0, end - std::int64_t(LOUDNESS_TIME * Samples::RATE));
    double sum = 0;
    for (auto i = start * sound.channels; i < end * sound.channels; ++i) sum += std::pow(sound.values[std::size_t(i)] / 32768.0, 2);
    return end > start ? float(std::sqrt(sum / double((end - start) * sound.channels))) : 0;
}

void AudioSource::OnEnable() {
    if (playsByItself) Play();
}
void AudioSource::OnLateUpdate() { Told(); }
void AudioSource::OnDisable() { Stop(); }

COMPONENT(AudioSource, 1000);                       // after all that may change its fields or place
