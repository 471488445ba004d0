#pragma once
#include "AudioClip.h"
#include "AudioStream.h"

class AudioMixer;

/// The volume of a mixer group as it is now.
struct Bus {
    const Bus* parent = nullptr;
    float volume = 1, from = 1, to = 1;
};

/// What a source hands to the mixer: a part of the sum, which fades by itself where it would click.
class Voice {
public:
    struct Settings {
        std::shared_ptr<const Samples> samples;             ///< others than before stop the voice
        const Bus* bus = nullptr;
        float volume = 1, pan = 0, pitch = 1;
        bool loop = false, mute = false;
        bool operator==(const Settings&) const = default;
    };

    explicit Voice(AudioMixer& mixer) : _mixer(mixer) {}
    ~Voice();
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    void Set(Settings settings);
    /// Instead of the samples. When this returns, the old one is never called again.
    void SetStream(AudioStream* stream);
    void Play();
    void Pause();
    void Stop();
    bool IsPlaying() const;
    double Time() const;
    void SetTime(double seconds);
    /// The louder side's.
    float Gain() const;

private:
    friend class AudioMixer;
    void Mix(float* out, int frames);
    /// Takes as long as Mix would, but is not heard. Streams are read all the same, since they may count on it.
    void Pass(int frames);
    template <int CHANNELS> int MixSamples(float* out, int frames);
    int MixStream(float* out, int frames);
    /// After so many frames of those that were asked for.
    bool IsOver(int done, int frames) const;
    void End(int frame);
    /// Where the volume of each side goes.
    std::pair<float, float> Gains() const;
    /// Leaves the sum at this frame of the block.
    void Cut(int frame = 0);

    AudioMixer& _mixer;
    Settings _settings;                                     // written by the game only, which may so read it without the lock
    AudioStream* _stream = nullptr;
    std::uint64_t _at = 0, _step = std::uint64_t(1) << 32;  // frames, with 32 bits behind the point
    float _left = 0, _right = 0;                            // volumes on their way to Gains()
    float _last[2] = {};                                    // what it put out last
    float _ahead[8] = {};                                   // the four newest frames of the stream
    bool _isPlaying = false, _isPaused = false, _isFresh = true, _isPrimed = false;
};
