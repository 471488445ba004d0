/*
 * Turns notes into sound by calculation alone. Names are first looked up as an instrument or a
 * drum key, then Play or PlayDrum adds the note to a wave that may already hold others. What runs
 * past the end of the wave goes on at its beginning, so the wave can be repeated without cutting
 * off tails; it must not be empty. Chance is seeded from the note itself, so the same note gives
 * the same samples again.
 */
#include "Instruments.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <random>
#include <stdexcept>

// How many partials Play advances together. Places left over in the last group stay zero and add
// nothing.
static constexpr std::size_t AT_ONCE = 4;

using Partials = std::vector<std::pair<double, double>>;

/// The overtones of a string plucked at a share of its length; 'dull' is how much softer each is than the one before.
static Partials String(double place, double dull, int count = 10) {
    Partials partials;
    // Higher overtones are slightly sharp: the tenth lies at 10.2 instead of 10. The sine weakens
    // those that barely move at the plucked place: at 0.45 the second gets 0.31, the first 0.99.
    for (int n = 1; n <= count; ++n) partials.emplace_back(n * (1 + 0.0002 * n * n), std::fabs(std::sin(M_PI * n * place)) / std::pow(n, dull));
    return partials;
}

// In each list the ratios must rise, since Play stops at the first partial that is too high.
static const std::map<std::string, Instrument> ORCHESTRA{
    // struck and plucked
    {"piano", {0, 0.004, 2.2, 0.25, String(0.13, 1.3), 0, 0, 0.0004}},
    {"celesta", {8, 0.002, 1.4, 0.5, {{1, 1}, {2, 0.12}, {4, 0.18}}}},
    {"bells", {9, 0.002, 1.8, 1.2, {{1, 1}, {2.76, 0.2}, {5.4, 0.05}}}},
    {"music-box", {10, 0.001, 1.5, 1.2, {{1, 1}, {2, 0.25}, {3.01, 0.08}, {6.27, 0.06}}}},
    {"vibraphone", {11, 0.003, 2.8, 0.4, {{1, 1}, {4, 0.12}}, 0, 0, 0.0015}},
    {"marimba", {12, 0.002, 0.5, 0.4, {{1, 1}, {3.93, 0.2}, {9.2, 0.04}}}},
    {"kalimba", {108, 0.002, 0.9, 0.5, {{1, 1}, {2, 0.1}, {5.8, 0.07}}}},
    {"guitar", {24, 0.003, 1.3, 0.15, String(0.22, 1.4)}},
    {"pizzicato", {45, 0.004, 0.35, 0.2, String(0.3, 1.5, 8)}},
    {"harp", {46, 0.003, 1.8, 0.8, String(0.45, 1.7, 8)}},
    {"bass", {32, 0.006, 1.0, 0.12, String(0.3, 1.3, 7)}},
    // blown and bowed
    {"strings", {48, 0.25, 0, 0.45, String(0.09, 0.9, 10), 0.08, 0, 0.003}},
    {"clarinet", {71, 0.05, 0, 0.12, {{1, 1}, {2, 0.05}, {3, 0.3}, {5, 0.12}, {7, 0.04}}, 0.05, 0.01}},
    {"flute", {73, 0.07, 0, 0.14, {{1, 1}, {2, 0.22}, {3, 0.06}}, 0.14, 0.03}},
    {"ocarina", {79, 0.05, 0, 0.12, {{1, 1}, {2, 0.05}, {3, 0.03}}, 0.12, 0.02}},
    {"pad", {89, 0.6, 0, 0.9, {{1, 1}, {2, 0.3}, {3, 0.12}, {4, 0.05}}, 0, 0, 0.004}}};

// Each key here needs an entry in the SOUNDS of PlayDrum, or its lookup throws.
static const std::map<std::string, int> KIT{{"kick", 36}, {"clap", 39}, {"brush", 40}, {"tom", 45}, {"tick", 76}, {"shaker", 70}, {"triangle", 81}};

// The reference stays valid, as the table is never changed. An unknown name throws.
const Instrument& InstrumentOf(const std::string& name) {
    const auto found = ORCHESTRA.find(name);
    if (found == ORCHESTRA.end()) throw std::runtime_error("nobody plays the '" + name + "'");
    return found->second;
}

int DrumOf(const std::string& name) {
    const auto found = KIT.find(name);
    if (found == KIT.end()) throw std::runtime_error("there is no drum '" + name + "'");
    return found->second;
}

void Play(Wave& out, const Instrument& instrument, const Note& note) {
    std::mt19937 random(unsigned(note.start * 1000 + note.pitch));
    std::uniform_real_distribution<double> any(-1, 1);
    // High notes ring for a shorter time, as strings and bars do.
    const double ring = instrument.ring * std::sqrt(261.6 / note.pitch);
    // After seven ring times the fundamental has faded to about a thousandth, so longer notes are
    // cut there. Without a ring the note sounds for its full length.
    const double sounding = ring > 0 ? std::min(note.length, 7 * ring) : note.length;
    const auto from = std::size_t(note.start * RATE), count = std::size_t((sounding + instrument.release) * RATE);
    Wave tone(count);
    // Pointers that turn and shrink; their heights together are the wave. Many at a time, since each has to wait for its own last step.
    struct Pointers { double x[AT_ONCE]{}, y[AT_ONCE]{}, fall[AT_ONCE]{}, step[AT_ONCE]{}; };
    std::vector<Pointers> all;
    std::size_t used = AT_ONCE;
    const int players = instrument.chorus > 0 ? 2 : 1;
    for (int player = 0; player < players; ++player)
        for (const auto& [ratio, level] : instrument.partials) {
            // With a chorus two players sound, one as much too low as the other is too high: 0.004
            // gives factors of 0.998 and 1.002. A single player stays in tune.
            const double pitch = note.pitch * ratio * (1 + instrument.chorus * (player - (players - 1) * 0.5));
            if (pitch > 9000) break;
            // Softly played notes are also darker.
            const double loud = level * std::pow(0.35 + 0.65 * note.force, ratio - 1) / players, phase = any(random) * M_PI;
            // Because used starts out full, the first partial opens the first group. The reference
            // is taken only afterwards, since growing the vector may move the groups.
            if (used == AT_ONCE) all.emplace_back(), used = 0;
            Pointers& some = all.back();
            some.x[used] = loud * std::cos(phase);
            some.y[used] = loud * std::sin(phase);
            // The shrinking for one sample. Over one ring time the fundamental falls to 1/e; a
            // partial at ratio 4 falls twice as fast.
            some.fall[used] = ring > 0 ? std::exp(-std::sqrt(ratio) / (ring * RATE)) : 1;
            some.step[used++] = 2 * M_PI * pitch / RATE;
        }
    for (Pointers& some : all)
        for (std::size_t i = 0; i < count;) {
            // The vibrato grows to its full width within half a second. It is worked out once for
            // 64 samples, which saves a sine and cosine for every partial at every sample.
            const double time = double(i) / RATE, sway = instrument.vibrato * std::min(1.0, time * 2) * std::sin(2 * M_PI * 5.2 * time);
            double c[AT_ONCE], s[AT_ONCE];
            for (std::size_t k = 0; k < AT_ONCE; ++k) {
                const double turn = some.step[k] * (1 + sway * 0.0578);
                c[k] = some.fall[k] * std::cos(turn), s[k] = some.fall[k] * std::sin(turn);
            }
            // This loop moves the outer loop's i, which has no step of its own.
            for (const std::size_t end = std::min(count, i + 64); i < end; ++i) {
                float sum = tone[i];
                for (std::size_t k = 0; k < AT_ONCE; ++k) {
                    sum += float(some.y[k]);
                    // Both new coordinates need the old x, so it is kept before being overwritten.
                    const double before = some.x[k];
                    some.x[k] = before * c[k] - some.y[k] * s[k];
                    some.y[k] = before * s[k] + some.y[k] * c[k];
                }
                tone[i] = sum;
            }
        }
    double breath = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const double time = double(i) / RATE;
        // Each sample goes only 15 percent of the way to a new random value, which takes the
        // sharpness out of the noise.
        if (instrument.breath > 0) breath += 0.15 * (any(random) - breath);
        // The end stays at 1 until the release begins, then falls to 0. It is squared below, so
        // halfway through the release a quarter is left.
        const double in = std::min(1.0, time / instrument.attack), end = std::clamp((sounding + instrument.release - time) / instrument.release, 0.0, 1.0);
        const double envelope = (0.5 - 0.5 * std::cos(M_PI * in)) * end * end;
        out[(from + i) % out.size()] += float((tone[i] + instrument.breath * breath * 2) * envelope * note.force);
    }
}

void PlayDrum(Wave& out, int key, const Note& note) {
    /// A tone that falls in pitch, and a puff of noise between two pitches.
    struct Drum { double pitch, fall, ring, tone, low, high, length, noise; };
    static const std::map<int, Drum> SOUNDS{
        {36, {52, 1.2, 0.09, 1, 100, 900, 0.01, 0.15}}, {39, {1, 0, 0.01, 0, 700, 2200, 0.05, 0.9}}, {40, {180, 0.3, 0.03, 0.15, 900, 4500, 0.07, 0.5}},
        {45, {110, 0.5, 0.12, 0.8, 200, 900, 0.02, 0.1}}, {76, {850, 0, 0.02, 0.4, 900, 2500, 0.005, 0.1}}, {70, {1, 0, 0.01, 0, 3000, 7000, 0.03, 0.4}},
        {81, {2600, 0, 0.35, 0.12, 4000, 7000, 0.01, 0.05}}};
    const Drum& drum = SOUNDS.at(key);
    std::mt19937 random(unsigned(note.start * 1000));
    std::uniform_real_distribution<float> any(-1, 1);
    // Seven times the slower of the two fadings: a kick with a ring of 0.09 gets 0.63 seconds.
    const auto from = std::size_t(note.start * RATE), count = std::size_t(RATE * 7 * std::max(drum.ring, drum.length));
    Wave noise(count);
    for (float& value : noise) value = any(random);
    Soften(noise, drum.low, drum.high);
    double phase = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const double time = double(i) / RATE;
        // The phase is summed up step by step because the pitch changes all the time. A kick
        // begins at 52 * 2.2 = 114.4 and sinks towards 52.
        phase += 2 * M_PI * drum.pitch * (1 + drum.fall * std::exp(-time * 40)) / RATE;
        // Both parts start from zero, so that the drum doesn't begin with a jump in the wave.
        const double rise = std::min(1.0, time * 800), puff = std::min(1.0, time / (drum.length * 0.3 + 0.0005)) * std::exp(-time / drum.length);
        out[(from + i) % out.size()] += float(note.force * (drum.tone * rise * std::sin(phase) * std::exp(-time / drum.ring) + drum.noise * puff * double(noise[i])));
    }
}
