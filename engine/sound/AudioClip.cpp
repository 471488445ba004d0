#include "AudioClip.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"
#include <cstring>
#include <sndfile.h>

static std::int16_t ToSample(float value) { return std::int16_t(std::lrint(std::clamp(value * 32768, -32768.0f, 32767.0f))); }

AudioClip::AudioClip(std::span<const float> values, int channels) {
    auto samples = std::make_shared<Samples>();
    samples->channels = channels;
    samples->values.reserve(values.size());
    for (const float value : values) samples->values.push_back(ToSample(value));
    _samples = std::move(samples);
}

// Reading files

struct Bytes { const std::string& all; sf_count_t at = 0; };

static SF_VIRTUAL_IO Reader() {
    return {
        [](void* user) -> sf_count_t { return sf_count_t(static_cast<Bytes*>(user)->all.size()); },
        [](sf_count_t offset, int whence, void* user) -> sf_count_t {
            auto& bytes = *static_cast<Bytes*>(user);
            const auto size = sf_count_t(bytes.all.size());
            const sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? bytes.at : size;
            return bytes.at = std::clamp<sf_count_t>(from + offset, 0, size);
        },
        [](void* to, sf_count_t count, void* user) -> sf_count_t {
            auto& bytes = *static_cast<Bytes*>(user);
            count = std::clamp<sf_count_t>(count, 0, sf_count_t(bytes.all.size()) - bytes.at);
            std::memcpy(to, bytes.all.data() + bytes.at, std::size_t(count));
            bytes.at += count;
            return count;
        },
        [](const void*, sf_count_t, void*) -> sf_count_t { return 0; },
        [](void* user) -> sf_count_t { return static_cast<Bytes*>(user)->at; }};
}

/// The same sound at the mixer's rate, along straight lines: our own files need none of this.
static std::vector<float> ToRate(const std::vector<float>& in, int channels, int rate) {
    const auto frames = std::int64_t(in.size()) / channels;
    std::vector<float> out;
    out.reserve(std::size_t(double(in.size()) * Samples::RATE / rate) + 2);
    for (std::int64_t i = 0; i * rate < frames * Samples::RATE; ++i) {
        const double place = double(i) * rate / Samples::RATE;
        const auto from = std::int64_t(place), to = std::min(from + 1, frames - 1);
        for (int c = 0; c < channels; ++c)
            out.push_back(Blend(in[std::size_t(from * channels + c)], in[std::size_t(to * channels + c)], float(place - double(from))));
    }
    return out;
}

static std::unique_ptr<AudioClip> Decode(const std::string& all) {
    Bytes bytes{all};
    SF_INFO info{};
    SF_VIRTUAL_IO reader = Reader();
    const std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> file(sf_open_virtual(&reader, SFM_READ, &info, &bytes), sf_close);
    if (!file) throw std::runtime_error(sf_strerror(nullptr));
    if (info.channels > 2) throw std::runtime_error("it has more than two channels");
    if (info.samplerate < 4000) throw std::runtime_error("its rate is below 4000 a second");
    std::vector<float> values, part(std::size_t(4096 * info.channels));     // the length that a broken file claims is not to be trusted
    while (const sf_count_t read = sf_readf_float(file.get(), part.data(), 4096)) {
        if (read < 0) break;
        values.insert(values.end(), part.begin(), part.begin() + read * info.channels);
    }
    if (values.empty()) throw std::runtime_error("it holds no sound");
    if (info.samplerate != Samples::RATE) values = ToRate(values, info.channels, info.samplerate);
    return std::make_unique<AudioClip>(values, info.channels);
}

/// Heard where a sound is missing: a soft knock, which surprises no child but is no silence either.
static std::unique_ptr<AudioClip> StandIn() {
    std::vector<float> knock(Samples::RATE / 8);
    for (std::size_t i = 0; i < knock.size(); ++i) {
        const float time = float(i) / Samples::RATE;
        knock[i] = 0.2f * std::min(1.0f, time * 300) * std::exp(-time * 50) * std::sin(time * 1400);
    }
    return std::make_unique<AudioClip>(knock);
}

static std::unique_ptr<Asset> LoadClip(const std::string& name) {
    for (const char* ending : {".ogg", ".wav", ".flac", ".mp3"})
        if (const auto bytes = World::Get().resources.Read(name + ending)) try {
            return Decode(*bytes);
        } catch (const std::exception& problem) {
            Log::Error(problem.what(), name + ending);
            return StandIn();
        }
    Log::Error("no such sound", name);
    return StandIn();
}

ASSET(AudioClip, LoadClip);
