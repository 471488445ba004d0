/*
 * Plays one sound into the mixer's blocks, from unpacked samples or from a stream. The calls that
 * control it take the mixer's lock; Mix and Pass run within a block, where that lock is already
 * held. The place in the sound is a fixed-point number of frames, and the pitch is the step it
 * moves by for each frame of output. Wherever the wave would break off, its last value goes to the
 * mixer, which lets it die away instead of clicking.
 */
#include "Voice.h"
#include "AudioMixer.h"

static constexpr std::uint64_t ONE = std::uint64_t(1) << 32;
static constexpr float TO_FLOAT = 1.0f / 32768;
static constexpr float SWING = 1.0f / 256;          // a volume's largest step from one frame to the next: all the way in 5.8 ms
static constexpr int FASTEST = 4;

/// A smooth curve through b and c.
static float Cubic(float a, float b, float c, float d, float share) {
    // A Catmull-Rom curve: share 0 gives b, share 1 gives c, and the slope at b is (c - a) / 2, so
    // neighbouring pieces join smoothly.
    const float k1 = 0.5f * (c - a), k2 = a - 2.5f * b + 2 * c - 0.5f * d, k3 = 0.5f * (d - a) + 1.5f * (b - c);
    return ((k3 * share + k2) * share + k1) * share + b;
}
static float Toward(float from, float to) { return from + std::clamp(to - from, -SWING, SWING); }

// The mixer's list holds bare pointers, so the voice has to leave it here.
Voice::~Voice() { SetStream(nullptr); }

void Voice::Set(Settings settings) {
    settings.volume = std::min(1.0f, std::max(0.0f, settings.volume));      // in this order, what is no number becomes 0
    settings.pan = std::min(1.0f, std::max(-1.0f, settings.pan));
    settings.pitch = std::min(float(FASTEST), std::max(0.0f, settings.pitch));
    if (settings == _settings) return;
    const std::lock_guard guard(_mixer._lock);
    const bool isOther = settings.samples != _settings.samples;
    // At pitch 0 Mix adds nothing more, so the wave breaks off there just as it does with other
    // samples.
    if (isOther || (settings.pitch == 0 && _settings.pitch != 0)) Cut();
    if (isOther && !_stream) {
        _isPlaying = _isPaused = false;
        _at = 0;
    }
    std::swap(_settings, settings);                                         // the old samples are freed here, not by the sound thread
    _step = std::uint64_t(std::llround(double(_settings.pitch) * double(ONE)));
}

void Voice::SetStream(AudioStream* stream) {
    const std::lock_guard guard(_mixer._lock);
    Cut();
    // Under the lock no Read can be running, and off the list none will follow, so the old stream
    // may be destroyed after this call.
    std::erase(_mixer._voices, this);
    _stream = stream;
    _at = 0;
    _isPlaying = _isPaused = _isPrimed = false;
}

void Voice::Play() {
    const std::lock_guard guard(_mixer._lock);
    // Nothing starts without values: looping over a length of 0 would divide by zero in Pass and
    // never end in MixSamples.
    if (!_stream && (!_settings.samples || _settings.samples->values.empty())) return;
    if (_isPlaying) {
        Cut();
        _at = 0;
    }
    _isPlaying = true;
    _isPaused = false;
    _mixer._begun += !_settings.loop;
    // A voice paused and resumed between two blocks is still in the list; a second entry would mix
    // it twice.
    if (std::find(_mixer._voices.begin(), _mixer._voices.end(), this) == _mixer._voices.end()) _mixer._voices.push_back(this);
}

void Voice::Pause() {
    const std::lock_guard guard(_mixer._lock);
    if (!std::exchange(_isPlaying, false)) return;
    _isPaused = true;
    Cut();
}

void Voice::Stop() {
    const std::lock_guard guard(_mixer._lock);
    _isPlaying = _isPaused = false;
    _at = 0;
    Cut();
}

bool Voice::IsPlaying() const {
    const std::lock_guard guard(_mixer._lock);
    return _isPlaying;
}

double Voice::Time() const {
    const std::lock_guard guard(_mixer._lock);
    return double(_at) / double(ONE) / Samples::RATE;
}

void Voice::SetTime(double seconds) {
    const std::lock_guard guard(_mixer._lock);
    if (_stream || !_settings.samples) return;
    Cut();
    const double last = double(std::max<std::int64_t>(_settings.samples->Frames() - 1, 0));
    // Lands on a whole frame that exists: in a clip of 44100 frames, 2 s becomes frame 44099, and
    // a negative time frame 0.
    _at = std::uint64_t(std::llround(std::min(last, std::max(0.0, seconds * Samples::RATE)))) * ONE;
}

float Voice::Gain() const {
    const std::lock_guard guard(_mixer._lock);
    const auto [left, right] = Gains();
    return std::max(left, right);
}

// From here on the sound thread works.

void Voice::Cut(int frame) {
    // _last is what the voice added most recently. Handing it over also clears it, so a second cut
    // in a row adds nothing.
    for (int side = 0; side < 2; ++side) _mixer._cuts[frame][side] += std::exchange(_last[side], 0.0f);
    _isFresh = true;
}

std::pair<float, float> Voice::Gains() const {
    float gain = _settings.mute ? 0 : _settings.volume * _mixer._volume;
    for (const Bus* bus = _settings.bus; bus; bus = bus->parent) gain *= bus->volume;
    // The side panned to is not raised, the other is lowered: a gain of 0.2 with pan 0.5 gives 0.1
    // left and 0.2 right.
    return {gain * std::min(1.0f, 1 - _settings.pan), gain * std::min(1.0f, 1 + _settings.pan)};
}

void Voice::Mix(float* out, int frames) {
    if (!_isPlaying || _step == 0) return;
    // Asks for the furthest frame a block can reach at any pitch: 64 frames at 4 times the speed,
    // and 2 more that the curve looks ahead. Until then the voice adds nothing and its place
    // stands still.
    if (!_stream && !_settings.samples->IsReady(std::int64_t(_at >> 32) + frames * FASTEST + 2)) return;        // still being unpacked
    const bool isFresh = std::exchange(_isFresh, false), isInside = _at != 0;
    if (isFresh) std::tie(_left, _right) = Gains();
    const float before[2] = {out[0], out[1]};
    const int done = _stream ? MixStream(out, frames) : _settings.samples->channels == 2 ? MixSamples<2>(out, frames) : MixSamples<1>(out, frames);
    // If the first frame adds 0.3, the cut is -0.3: that frame comes out at 0 and the correction
    // dies away. 'before' takes out what other voices had already added.
    if (isFresh && isInside && done)                        // begins in the middle of a wave: comes in softly
        for (int side = 0; side < 2; ++side) _mixer._cuts[0][side] -= out[side] - before[side];
    if (IsOver(done, frames)) End(done);
}

void Voice::Pass(int frames) {
    if (!_isPlaying || _step == 0) return;
    int done = frames;
    // A stream can't be skipped, only read, so it plays into a buffer that is thrown away. For
    // samples the place is simply moved.
    if (_stream) {
        float out[AudioMixer::GRID * 2] = {};
        done = MixStream(out, frames);
    } else {
        const std::uint64_t length = std::uint64_t(_settings.samples->Frames()) << 32;
        _at += _step * std::uint64_t(frames);
        if (_settings.loop) _at %= length;
    }
    _last[0] = _last[1] = 0;
    _isFresh = true;                                        // comes in softly when somebody listens
    if (IsOver(done, frames)) End(done);
}

bool Voice::IsOver(int done, int frames) const {
    return _stream ? done < frames : !_settings.loop && std::int64_t(_at >> 32) >= _settings.samples->Frames();
}

void Voice::End(int frame) {
    // For samples that run out exactly with the block, 'frame' is one past its last, which is why
    // _cuts has GRID + 1 rows.
    Cut(frame);
    _isPlaying = _isPrimed = false;
    _at = 0;
}

/// The step from a loop's end to its beginning, beyond what the wave does by itself: packed sound never quite meets itself.
template <int CHANNELS> static float Seam(const std::int16_t* in, std::int64_t length, int side) {
    if (length < 4) return 0;
    const std::int16_t* const first = in + side * (CHANNELS - 1);
    const std::int16_t* const last = first + (length - 1) * CHANNELS;
    // The jump less the mean of the slopes on both sides. An end of 90, 100 and a beginning of
    // 110, 120 give 10 - 10 = 0; a beginning of 150, 160 gives 50 - 10 = 40. The caller subtracts
    // this, so the new round starts lower and the difference dies away.
    return float(*first - *last) - float(first[CHANNELS] - *first + *last - last[-CHANNELS]) / 2;
}

template <int CHANNELS> int Voice::MixSamples(float* out, int frames) {
    const std::int16_t* const in = _settings.samples->values.data();
    const std::int64_t length = _settings.samples->Frames();
    const auto [toLeft, toRight] = Gains();
    int done = 0;
    while (done < frames) {
        std::int64_t i = std::int64_t(_at >> 32);
        if (i >= length) {
            if (!_settings.loop) break;
            _at -= std::uint64_t(length) << 32;
            for (int side = 0; side < 2; ++side) _mixer._cuts[done][side] -= Seam<CHANNELS>(in, length, side) * (side ? _right : _left) * TO_FLOAT;
            continue;
        }
        // With the volumes arrived, pitch 1 and no fraction, the curve would return the sample
        // itself, so plain copying with a factor gives the same sound.
        if (_left == toLeft && _right == toRight && _step == ONE && std::uint32_t(_at) == 0) {      // the usual case, and the fast one
            const int run = int(std::min<std::int64_t>(frames - done, length - i));
            const std::int16_t* const from = in + i * CHANNELS;
            float* const to = out + done * 2;
            const float left = _left * TO_FLOAT, right = _right * TO_FLOAT;
            for (int k = 0; k < run; ++k) {
                to[k * 2] += float(from[k * CHANNELS]) * left;
                to[k * 2 + 1] += float(from[k * CHANNELS + CHANNELS - 1]) * right;
            }
            _last[0] = float(from[(run - 1) * CHANNELS]) * left;
            _last[1] = float(from[(run - 1) * CHANNELS + CHANNELS - 1]) * right;
            done += run;
            _at += std::uint64_t(run) << 32;
            continue;
        }
        const auto at = [&](std::int64_t frame, int channel) -> float {
            // Beyond the ends lies silence or, in a loop, the other end: with 100 frames, -1
            // becomes 99 and 100 becomes 0.
            if (frame < 0 || frame >= length) {
                if (!_settings.loop) return 0;
                frame = (frame % length + length) % length;
            }
            return in[frame * CHANNELS + channel];
        };
        // Copies: the compiler would read the fields again after each write through 'out'.
        std::uint64_t place = _at;
        const std::uint64_t step = _step;
        float left = _left, right = _right, lastLeft = 0, lastRight = 0;
        for (; done < frames && (i = std::int64_t(place >> 32)) < length; ++done, place += step) {
            const float share = float(std::int32_t(std::uint32_t(place) >> 1)) * (1.0f / 2147483648.0f);
            float sample[CHANNELS];
            for (int c = 0; c < CHANNELS; ++c) {
                if (i > 0 && i + 2 < length) {
                    const std::int16_t* const p = in + i * CHANNELS + c;
                    sample[c] = Cubic(p[-CHANNELS], p[0], p[CHANNELS], p[2 * CHANNELS], share);
                } else sample[c] = Cubic(at(i - 1, c), at(i, c), at(i + 1, c), at(i + 2, c), share);
            }
            left = Toward(left, toLeft);
            right = Toward(right, toRight);
            out[done * 2] += lastLeft = sample[0] * TO_FLOAT * left;
            out[done * 2 + 1] += lastRight = sample[CHANNELS - 1] * TO_FLOAT * right;
        }
        _at = place;
        _left = left;
        _right = right;
        _last[0] = lastLeft;
        _last[1] = lastRight;
    }
    return done;
}

int Voice::MixStream(float* out, int frames) {
    const auto [toLeft, toRight] = Gains();
    float* const ahead = _ahead;
    if (!_isPrimed) {                                       // three frames ahead, so that the first frame comes out first
        std::fill_n(ahead, 8, 0.0f);
        // _ahead holds four frames: the one before the place, the one at it and two after. The
        // first stays silent here and the stream fills the rest; one with fewer than three frames
        // ends unheard.
        if (_stream->Read(ahead + 2, 3) < 3) return 0;
        _isPrimed = true;
    }
    float in[(AudioMixer::GRID * FASTEST + 1) * 2] = {};
    // Counts the whole frames this block passes: from a fraction of 0.5 at pitch 1.5, 64 frames
    // need 96. At most it is 256, which fits 'in'.
    const int needed = int(((_at & (ONE - 1)) + _step * std::uint64_t(frames)) >> 32);
    const int got = needed ? _stream->Read(in, needed) : 0;
    const float* next = in;
    for (int k = 0; k < frames; ++k) {
        const float share = float(std::uint32_t(_at)) * (1.0f / 4294967296.0f);
        _left = Toward(_left, toLeft);
        _right = Toward(_right, toRight);
        _last[0] = Cubic(ahead[0], ahead[2], ahead[4], ahead[6], share) * _left;
        _last[1] = Cubic(ahead[1], ahead[3], ahead[5], ahead[7], share) * _right;
        out[k * 2] += _last[0];
        out[k * 2 + 1] += _last[1];
        const std::uint64_t before = _at >> 32;
        _at += _step;
        for (std::uint64_t moves = (_at >> 32) - before; moves; --moves) {
            // The stream ran dry, but frame k is already written and counts.
            if (next == in + got * 2) return k + 1;
            std::copy(ahead + 2, ahead + 8, ahead);
            ahead[6] = *next++;
            ahead[7] = *next++;
        }
    }
    return frames;
}
