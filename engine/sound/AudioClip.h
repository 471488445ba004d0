#pragma once
#include "engine/data/Asset.h"
#include <atomic>
#include <boost/describe/class.hpp>
#include <memory>
#include <span>
#include <vector>

class Value;

/// Sound as the mixer reads it: 44100 frames a second, each of one or two values.
class Samples {
public:
    static constexpr int RATE = 44100;
    Samples() = default;
    Samples(std::int64_t frames, int channels);
    std::span<std::int16_t> values;
    int channels = 1;
    std::atomic<std::int64_t> ready = 0;    ///< frames that have been unpacked: the end of a long sound comes while its beginning plays
    std::shared_ptr<class Unpacking> rest;  ///< of a long sound
    std::int64_t Frames() const { return std::int64_t(values.size()) / channels; }
    bool IsReady(std::int64_t frames) const { return ready >= std::min(frames, Frames()); }

private:
    std::unique_ptr<std::int16_t[]> _memory;
};

/// A sound from a WAV, OGG, FLAC or MP3 file; data and code name it without the ending: "sounds/pop". A scene names hundreds, so each is
/// read when it is first needed.
class AudioClip : public Asset {
public:
    AudioClip() = default;
    /// From values between -1 and 1, left and right in turn if there are two channels.
    explicit AudioClip(std::span<const float> values, int channels = 1) { Take(values, channels); }
    explicit AudioClip(std::string file) : _file(std::move(file)) {}

    /// Throws if the file holds no sound. Whoever doesn't ask hears a soft knock instead.
    void Check() const;
    double Length() const;
    /// Unpacked when asked for, and kept while somebody has it; a short one some time longer. That of a long clip, such as music, comes little
    /// by little: as far as who plays it at this second needs soon.
    std::shared_ptr<const Samples> Sound(double at = std::numeric_limits<float>::max()) const;
    /// The same for somebody who needs to know only how long it is: nothing is unpacked.
    std::shared_ptr<const Samples> Silence() const { return Lend(); }

private:
    void Take(std::span<const float> values, int channels) const;
    void Open() const;
    std::shared_ptr<Samples> Lend() const;

    mutable std::string _file;              // until it is read
    mutable double _length = 0;
    mutable int _channels = 1;
    mutable std::shared_ptr<const std::string> _packed;
    mutable std::shared_ptr<Samples> _sound;
    mutable std::weak_ptr<Samples> _lent;
    BOOST_DESCRIBE_CLASS(AudioClip, (), (), (), ())
};

/// Where data names a sound that is missing or broken, a soft knock takes its place, and the game goes on.
void Read(const Value& value, Ref<AudioClip>& clip);
