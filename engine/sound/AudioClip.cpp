#include "AudioClip.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include "engine/data/StandIn.h"
#include <array>
#include <cmath>
#include <cstring>
#include <numeric>
#include <sndfile.h>

static constexpr double SHORT = 5;                  // seconds: worth keeping for a while
static constexpr double AT_ONCE = 1;                // seconds: some 1 ms to unpack; others are unpacked beside the game
static constexpr double AHEAD = 3;                  // seconds of a long sound that are unpacked before they play, at least
static constexpr std::size_t MOST_PACKED = 100;     // values in a byte: the length that a broken file claims is not to be trusted

Samples::Samples(std::int64_t frames, int channels) : channels(channels), _memory(std::make_unique_for_overwrite<std::int16_t[]>(std::size_t(frames * channels))) {
    values = {_memory.get(), std::size_t(frames * channels)};
}

static void Append(std::span<const float> values, Samples& samples) {
    auto next = samples.values.begin() + samples.ready * samples.channels;
    const auto count = std::min(std::ptrdiff_t(values.size()), samples.values.end() - next);
    for (const float value : values.first(std::size_t(count))) *next++ = std::int16_t(std::lrint(std::clamp(value * 32768, -32768.0f, 32767.0f)));
    samples.ready += count / samples.channels;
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

static std::uint64_t Number(const std::string& bytes, std::size_t at, int count) {
    std::uint64_t value = 0;
    while (count--) value = value << 8 | std::uint8_t(bytes.at(at + std::size_t(count)));
    return value;
}

/// An Ogg file that ends before its last page does, or before any says that it is the last; a WAV file that is shorter than it says. Others
/// are only known when they are unpacked.
static bool IsCut(const std::string& bytes) {
    static constexpr std::size_t HEAD = 27;                 // of a page, without the sizes of its parts
    if (bytes.starts_with("RIFF")) return Number(bytes, 4, 4) + 8 > bytes.size() + 1;       // some leave out the last byte, which only fills
    const std::size_t last = bytes.starts_with("OggS") ? bytes.rfind("OggS") : bytes.npos;
    if (last == bytes.npos) return false;
    if (last + HEAD > bytes.size() || !(bytes[last + 5] & 4)) return true;
    const std::size_t parts = std::uint8_t(bytes[last + HEAD - 1]);
    if (last + HEAD + parts > bytes.size()) return true;
    std::size_t end = last + HEAD + parts;
    for (std::size_t i = 0; i < parts; ++i) end += std::uint8_t(bytes[last + HEAD + i]);
    return end > bytes.size();
}

/// What the first and the last page of an Ogg Vorbis file say: opening it would unpack large tables, and a scene names hundreds of sounds.
static std::optional<SF_INFO> Glance(const std::string& bytes) {
    static constexpr std::size_t HEAD = 28;                 // of a page that holds one packet
    const auto number = [&](std::size_t at, int count) { return Number(bytes, at, count); };
    const std::size_t last = bytes.rfind("OggS");
    if (bytes.size() < HEAD + 30 || !bytes.starts_with("OggS") || bytes[26] != 1 || bytes.compare(HEAD, 7, "\1vorbis") != 0) return std::nullopt;
    if (last + HEAD > bytes.size() || number(last + 14, 4) != number(14, 4)) return std::nullopt;         // another stream follows
    SF_INFO info{};
    info.frames = sf_count_t(number(last + 6, 8));
    info.channels = int(number(HEAD + 11, 1));
    info.samplerate = int(number(HEAD + 12, 4));
    return info.channels ? std::optional(info) : std::nullopt;
}

/// The same sound at the mixer's rate: speech is stored at half of it. Each new frame listens to eight on either side, since straight lines
/// between two of them would hiss.
static std::vector<float> ToRate(const std::vector<float>& in, int channels, int rate) {
    constexpr std::int64_t SIDE = 8;
    const auto frames = std::int64_t(in.size()) / channels, places = std::int64_t(Samples::RATE) / std::gcd(Samples::RATE, rate);
    std::vector<std::array<float, 2 * SIDE>> weights(std::size_t(std::min(places, frames * Samples::RATE / rate + 1)));      // they repeat
    for (std::size_t i = 0; i < weights.size(); ++i)
        for (std::size_t k = 0; k < 2 * SIDE; ++k) {
            const double away = std::fmod(double(i) * rate / Samples::RATE, 1) - (double(k) - SIDE + 1);
            weights[i][k] = away == 0 ? 1 : float((0.5 + 0.5 * std::cos(M_PI * away / SIDE)) * std::sin(M_PI * away) / (M_PI * away));
        }
    std::vector<float> padded(std::size_t((frames + 2 * SIDE) * channels)), out;
    std::ranges::copy(in, padded.begin() + (SIDE - 1) * channels);
    out.reserve(std::size_t(double(in.size()) * Samples::RATE / rate) + 2);
    for (std::int64_t i = 0; i * rate < frames * Samples::RATE; ++i) {
        const auto& share = weights[std::size_t(i % places)];
        for (int c = 0; c < channels; ++c) {
            const float* near = &padded[std::size_t(i * rate / Samples::RATE * channels + c)];
            float value = 0;
            for (std::size_t k = 0; k < share.size(); ++k) value += share[k] * near[k * std::size_t(channels)];
            out.push_back(value);
        }
    }
    return out;
}

/// Unpacks a sound from the beginning on, in one go or as it is needed: music is long.
class Unpacking {
public:
    Unpacking(std::shared_ptr<const std::string> bytes, std::string name) : _bytes(std::move(bytes)), _name(std::move(name)) {}
    void Go(Samples& samples, std::int64_t until);

    std::int64_t asked = 0;                                 ///< frames, by the game

private:
    std::mutex _lock;
    std::shared_ptr<const std::string> _bytes;
    std::string _name;
    std::optional<Reader> _reader;
    std::int64_t _read = 0;                                 // frames
};

void Unpacking::Go(Samples& samples, std::int64_t until) {
    const std::lock_guard guard(_lock);
    if (samples.IsReady(until)) return;
    try {
        if (!_reader) _reader.emplace(*_bytes);
        std::vector<float> values, part(std::size_t(4096 * samples.channels));
        const bool isOurs = _reader->info.samplerate == Samples::RATE;
        while (!isOurs || !samples.IsReady(until)) {
            const sf_count_t read = _reader->Read(part);
            if (read <= 0) break;
            _read += read / samples.channels;
            if (isOurs) Append({part.data(), std::size_t(read)}, samples);
            else values.insert(values.end(), part.begin(), part.begin() + read);
        }
        if (isOurs && samples.IsReady(until) && until < samples.Frames()) return;
        if (_read + _reader->info.samplerate / 10 < _reader->info.frames && !IsCut(*_bytes)) Log::Warning("the sound ends early", _name);
        if (!values.empty()) Append(ToRate(values, samples.channels, _reader->info.samplerate), samples);
        std::fill(samples.values.begin() + samples.ready * samples.channels, samples.values.end(), std::int16_t(0));        // a broken file ends early
    } catch (const std::exception& problem) {
        Log::Error(std::string("a broken sound stays silent: ") + problem.what(), _name);
        std::ranges::fill(samples.values, std::int16_t(0));
    }
    samples.ready = samples.Frames();
    _reader.reset();
}

/// It surprises no child, but is no silence either.
static std::vector<float> Knock() {
    std::vector<float> wave(Samples::RATE / 8);
    for (std::size_t i = 0; i < wave.size(); ++i) {
        const float time = float(i) / Samples::RATE;
        wave[i] = 0.2f * std::min(1.0f, time * 300) * std::exp(-time * 50) * std::sin(time * 1400);
    }
    return wave;
}

/// Short sounds that were heard lately, and so may be heard again, stay unpacked.
class Lately {
public:
    void Keep(const std::shared_ptr<const Samples>& sound) {
        _all.push_back(sound);
        for (_bytes += sound->values.size_bytes(); _bytes > MOST; _all.pop_front()) _bytes -= _all.front()->values.size_bytes();
    }

private:
    static constexpr std::size_t MOST = 32 << 20;           // bytes: some 200 sounds

    std::deque<std::shared_ptr<const Samples>> _all;
    std::size_t _bytes = 0;
};

void AudioClip::Take(std::span<const float> values, int channels) const {
    const auto samples = std::make_shared<Samples>(std::int64_t(values.size()) / channels, channels);
    Append(values, *samples);
    _length = double(samples->Frames()) / Samples::RATE;
    _sound = samples;
}

void AudioClip::Check() const {
    if (_file.empty()) return;
    const auto fail = [&](const std::string& problem) { throw DataError(_file + ": " + problem); };
    auto bytes = World::Get().resources.Read(_file);
    if (!bytes) fail("no such file");
    SF_INFO info{};
    try {
        const auto glanced = Glance(*bytes);
        info = glanced ? *glanced : Reader(*bytes).info;
    } catch (const std::exception& problem) {
        fail(problem.what());
    }
    if (info.channels > 2) fail("it has more than two channels");
    if (info.samplerate < 4000) fail("its rate is below 4000 a second");
    if (info.frames <= 0) fail("it holds no sound");
    if (IsCut(*bytes)) {
        if (Faults::AreNoted()) fail("it ends early");
        Log::Warning("the sound ends early", _file);
    }
    _channels = info.channels;
    _length = std::min(double(info.frames), double(bytes->size() * MOST_PACKED)) / info.samplerate;
    _packed = std::make_shared<std::string>(*std::move(bytes));
    _file.clear();
}

void AudioClip::Open() const {
    try {
        Check();
    } catch (const DataError& problem) {
        Log::Error(problem.what());
        _file.clear();
        Take(Knock(), 1);
    }
}

double AudioClip::Length() const {
    Open();
    return _length;
}

std::shared_ptr<Samples> AudioClip::Lend() const {
    Open();
    if (_sound) return _sound;
    auto samples = _lent.lock();
    if (samples) return samples;
    samples = std::make_shared<Samples>(std::int64_t(std::ceil(_length * Samples::RATE - 1e-6)), _channels);
    samples->rest = std::make_shared<Unpacking>(_packed, std::string(Path()));
    if (_length <= SHORT) The<Lately>().Keep(samples);
    _lent = samples;
    return samples;
}

std::shared_ptr<const Samples> AudioClip::Sound(double at) const {
    const auto samples = Lend();
    if (!samples->rest) return samples;
    if (_length <= AT_ONCE) {
        samples->rest->Go(*samples, samples->Frames());
        samples->rest = nullptr;
        return samples;
    }
    const auto needed = std::min(samples->Frames(), std::int64_t(std::min(_length + 1, (std::floor(at / AHEAD) + 2) * AHEAD) * Samples::RATE));
    if (samples->rest->asked < needed) {
        samples->rest->asked = needed;
        The<Workers>().Ask([samples, needed] { samples->rest->Go(*samples, needed); });
    }
    return samples;
}

static std::unique_ptr<Asset> LoadClip(const std::string& name) {
    for (const char* ending : {".ogg", ".wav", ".flac", ".mp3"})
        if (World::Get().resources.Has(name + ending)) {
            auto clip = std::make_unique<AudioClip>(name + ending);
            if (Faults::AreNoted()) clip->Check();
            return clip;
        }
    throw DataError("no sound '" + name + "'");
}

ASSET(AudioClip, LoadClip);

/// Where data names a sound that is missing.
struct Knocking : AudioClip { Knocking() : AudioClip(Knock()) {} };

void Read(const Value& value, Ref<AudioClip>& clip) { ReadOrStandIn<Knocking>(value, clip); }
