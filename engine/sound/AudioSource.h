#pragma once
#include "Voice.h"
#include "MixerGroup.h"
#include "engine/core/SceneObject.h"

/// Plays a clip, or sound that is being made. Everything works at any time, also on an inactive object; nothing waits for the device.
class AudioSource : public Component {
public:
    AudioSource();

    Ref<AudioClip> clip;                                    ///< another one stops the old
    Ref<MixerGroup> group;
    bool loop = false;
    bool mute = false;                                      ///< runs on silently
    bool playsByItself = false;                             ///< whenever it becomes active
    float volume = 1;                                       ///< 0 to 1
    float pitch = 1;                                        ///< speed and pitch together, up to 4; at 0 the sound stands still
    float pan = 0;                                          ///< -1 left, 1 right
    float spatialBlend = 0;                                 ///< how much its place counts, as heard by the AudioListener

    /// From the start, or on from a pause.
    void Play();
    /// One of these, for sounds that would tire if they were always the same.
    void PlayAny(std::vector<Ref<AudioClip>> clips);
    void Pause();
    void Stop();
    /// Also while muted, frozen, in the background or waiting for its turn. Turning false is the only sign of the end.
    bool IsPlaying() const;
    /// For others of a group that takes turns.
    bool IsWaiting() const { return _isWaiting && clip == _told; }
    double Time() const;
    void SetTime(double seconds);
    /// Of the clip in the last 50 ms, 0 to 1, whatever the volume is: moves mouths.
    float Loudness() const;
    /// How loud it is made on its way out, by all volumes together.
    float Gain() const { return Told().Gain(); }
    /// Plays this instead of the clip; null takes it off, and then it is never called again.
    void SetStream(AudioStream* stream);

private:
    friend class Turns;
    void Begin();
    void OnEnable() override;
    void OnLateUpdate() override;
    void OnDisable() override;
    /// The voice, once it knows the fields as they are now. The clip need only be unpacked for what 'needsSound'.
    Voice& Told(bool needsSound = false) const;

    mutable Voice _voice;
    mutable Ref<AudioClip> _told;
    bool _isWaiting = false;

    BOOST_DESCRIBE_CLASS(AudioSource, (Component), (clip, group, loop, mute, playsByItself, volume, pitch, pan, spatialBlend, Play, PlayAny, Pause, Stop, SetTime), (), ())
};
