#pragma once
#include "engine/data/Asset.h"
#include <boost/describe/class.hpp>
#include <memory>
#include <span>
#include <vector>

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
    explicit AudioClip(std::shared_ptr<const Samples> samples) : _samples(std::move(samples)) {}
    /// From values between -1 and 1, left and right in turn if there are two channels.
    explicit AudioClip(std::span<const float> values, int channels = 1);

    double Length() const { return double(_samples->Frames()) / Samples::RATE; }
    const std::shared_ptr<const Samples>& Sound() const { return _samples; }

private:
    std::shared_ptr<const Samples> _samples = std::make_shared<Samples>();
    BOOST_DESCRIBE_CLASS(AudioClip, (), (), (), ())
};
