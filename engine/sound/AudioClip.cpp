#include "AudioClip.h"
#include "engine/core/World.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include <cstring>
#include <sndfile.h>

static constexpr double SHORT = 5;                  // seconds: some 5 ms to unpack
static constexpr std::size_t MOST_PACKED = 100;     // values in a byte: the length that a broken file claims is not to be trusted

using Unpacked = std::shared_ptr<const Samples>;

static void Append(std::span<const float> values, Samples& samples) {
    for (const float value : values) samples.values.push_back(std::int16_t(std::lrint(std::clamp(value * 32768, -32768.0f, 32767.0f))));
}

static Unpacked ToSamples(std::span<const float> values, int channels) {
    auto samples = std::make_shared<Samples>();
    samples->channels = channels;
    samples->values.reserve(values.size());
    Append(values, *samples);
    return samples;
}

// Reading files

/// A sound file that lies in memory.
class Reader {
public:
    explicit Reader(const std::string& bytes) : _bytes{bytes} {
        SF_VIRTUAL_IO access = Access();
        _file = sf_open_virtual(&access, SFM_READ, &info, &_bytes);
        if (!_file) throw std::runtime_error(sf_strerror(nullptr));
    }
    ~Reader() { sf_close(_file); }
    Reader(const Reader&) = delete;
    Reader& operator=(const Reader&) = delete;
    sf_count_t Read(std::vector<float>& part) { return sf_read_float(_file, part.data(), sf_count_t(part.size())); }

    SF_INFO info{};

private:
    struct Bytes { const std::string& all; sf_count_t at = 0; };
    static SF_VIRTUAL_IO Access();

    Bytes _bytes;
    SNDFILE* _file;
};

SF_VIRTUAL_IO Reader::Access() {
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

static Unpacked Unpack(const std::string& bytes) {
    Reader reader(bytes);
    const int channels = reader.info.channels, rate = reader.info.samplerate;
    std::vector<float> values, part(std::size_t(4096 * channels));
    if (rate == Samples::RATE) {                                        // piece by piece: music is long
        auto samples = std::make_shared<Samples>();
        samples->channels = channels;
        samples->values.reserve(std::min(std::size_t(reader.info.frames * channels), bytes.size() * MOST_PACKED));
        for (sf_count_t read; (read = reader.Read(part)) > 0;) Append({part.data(), std::size_t(read)}, *samples);
        return samples;
    }
    for (sf_count_t read; (read = reader.Read(part)) > 0;) values.insert(values.end(), part.begin(), part.begin() + read);
    return ToSamples(values.empty() ? values : ToRate(values, channels, rate), channels);
}

AudioClip::AudioClip(std::span<const float> values, int channels) : _length(double(values.size()) / channels / Samples::RATE) {
    std::promise<Unpacked> made;
    made.set_value(ToSamples(values, channels));
    _sound = made.get_future();
}

AudioClip::AudioClip(std::string bytes) {
    const SF_INFO info = Reader(bytes).info;
    if (info.channels > 2) throw std::runtime_error("it has more than two channels");
    if (info.samplerate < 4000) throw std::runtime_error("its rate is below 4000 a second");
    if (info.frames <= 0) throw std::runtime_error("it holds no sound");
    _length = double(info.frames) / info.samplerate;
    _sound = std::async(_length > SHORT ? std::launch::async : std::launch::deferred, [bytes = std::move(bytes)] { return Unpack(bytes); });
}

const Unpacked& AudioClip::Sound() const {
    static const Unpacked NONE = std::make_shared<Samples>();
    return _sound.valid() ? _sound.get() : NONE;
}

static std::unique_ptr<Asset> LoadClip(const std::string& name) {
    for (const char* ending : {".ogg", ".wav", ".flac", ".mp3"})
        if (auto bytes = World::Get().resources.Read(name + ending)) try {
            return std::make_unique<AudioClip>(std::move(*bytes));
        } catch (const std::exception& problem) {
            throw DataError(name + ending + ": " + problem.what());
        }
    throw DataError("no sound '" + name + "'");
}

ASSET(AudioClip, LoadClip);

/// It surprises no child, but is no silence either.
struct Knock : AudioClip {
    Knock() : AudioClip(Wave()) {}
    static std::vector<float> Wave() {
        std::vector<float> wave(Samples::RATE / 8);
        for (std::size_t i = 0; i < wave.size(); ++i) {
            const float time = float(i) / Samples::RATE;
            wave[i] = 0.2f * std::min(1.0f, time * 300) * std::exp(-time * 50) * std::sin(time * 1400);
        }
        return wave;
    }
};

void Read(const Value& value, Ref<AudioClip>& clip) {
    if (value.IsNull()) clip = nullptr;
    else try {
        clip = dynamic_cast<AudioClip&>(value.Shared(typeid(AudioClip)));
    } catch (const DataError& fault) {
        if (Faults::AreNoted()) throw;
        Log::Error(fault.what());
        clip = The<Knock>();
    }
}
