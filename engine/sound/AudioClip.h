#pragma once
#include "engine/data/Asset.h"
#include <boost/describe/class.hpp>
#include <future>
#include <memory>
#include <span>
#include <vector>

class Value;

/// Sound as the mixer reads it: 44100 frames a second, each of one or two values.
struct Samples {
    static constexpr int RATE = 44100;
    std::vector<std::int16_t> values;
    int channels = 1;
    std::int64_t Frames() const { return std::int64_t(values.size()) / channels; }
};

/// A sound from a WAV, OGG, FLAC or MP3 file; data and code name it without the ending: "sounds/pop".
class AudioClip : public Asset {
public:
    AudioClip() = default;
    /// From values between -1 and 1, left and right in turn if there are two channels.
    explicit AudioClip(std::span<const float> values, int channels = 1);
    /// From a file's bytes. Throws if they are no sound.
    explicit AudioClip(std::string bytes);

    double Length() const { return _length; }
    /// Of a short clip unpacked when first asked for; of a long one, such as music, beside the game from the beginning.
    const std::shared_ptr<const Samples>& Sound() const;

private:
    double _length = 0;
    std::shared_future<std::shared_ptr<const Samples>> _sound;
    BOOST_DESCRIBE_CLASS(AudioClip, (), (), (), ())
};

/// Where data names a sound that is missing or broken, a soft knock takes its place, and the game goes on.
void Read(const Value& value, Ref<AudioClip>& clip);
