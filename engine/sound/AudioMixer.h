#pragma once
#include "MixerGroup.h"
#include "Voice.h"
#include <deque>
#include <mutex>

/// Adds up everything that sounds: The<AudioMixer>(). Its time is counted in frames of sound, so a sound ends at the same place
/// with a device, without one, and in a recording.
class AudioMixer {
public:
    AudioMixer();
    ~AudioMixer();
    /// False if there is none to use: the game then runs on silently.
    bool OpenDevice();
    /// All sound stands still while the app is in the background.
    void SetSuspended(bool isSuspended);
    /// The next frames of the game's sound, left and right. The device calls this; without one, each frame of the world does. Without a place to
    /// write, time only goes by.
    void Render(float* stereo, int frames);
    /// Keeps what is rendered without a device, for tests and recordings; null ends it.
    void Capture(std::vector<float>* to) { _capture = to; }
    /// Nobody listens but for what is captured: sounds take their time, but most are neither unpacked nor added up.
    bool isUnheard = false;
    bool IsHeard() const { return !isUnheard || _capture; }

    void BlendTo(const MixerSnapshot& snapshot, double seconds = 0.6);
    void SetVolume(float volume);
    /// A group's own volume, from now on; snapshots that name the group still have their way.
    void SetVolume(MixerGroup& group, float volume);
    /// How many sounds have begun until now, without those that go on for ever.
    int Begun() const { return _begun; }
    /// Runs it between two requests for sound: the way to talk to what a stream plays.
    template <class Work> void Sync(const Work& work) {
        const std::lock_guard guard(_lock);
        work();
    }

private:
    friend class AudioSource;
    friend class Voice;
    static constexpr int GRID = 64;                         // groups change their volume only at every 64th frame of the clock
    struct Entry { Ref<MixerGroup> group; Bus bus; };

    void Update(double seconds);
    void Block(float* out, int frames);
    /// Lets cuts die away, and keeps the sum below 1.
    void Finish(float* out, int frames);
    const Bus* BusOf(const Ref<MixerGroup>& group);

    std::mutex _lock;
    std::vector<Voice*> _voices;                            // those that play
    std::deque<Entry> _groups;
    std::uint64_t _clock = 0, _blendStart = 0, _blendLength = 0;
    float _volume = 1, _peak = 0;
    float _cuts[GRID + 1][2] = {};                          // steps that voices left when they were cut, by frame of the block
    float _rest[2] = {}, _restSlope[2] = {};                // their sum, dying away

    int _begun = 0;
    double _seconds = 0, _stalled = 0;
    std::uint64_t _rendered = 0, _seen = 0;
    unsigned _device = 0;
    bool _isSuspended = false;
    std::vector<float>* _capture = nullptr;
};
