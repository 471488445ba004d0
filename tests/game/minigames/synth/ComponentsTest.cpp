// What instruments are made of: curves, waves, envelopes, filters.
#include "Files.h"
#include "game/minigames/synth/bank/AssetManager.h"
#include "game/minigames/synth/components/Effects.h"
#include "game/minigames/synth/components/Envelope.h"
#include "game/minigames/synth/components/SampleGenerator.h"
#include "game/minigames/synth/util/SynthHelper.h"
#include "game/minigames/synth/util/Tables.h"
#include <gmock/gmock.h>
#include <numeric>

using namespace MIDISynthesis;
using namespace MIDISynthesis::Bank::Components;
using namespace MIDISynthesis::Bank::Descriptors;
using Synthesis::SynthHelper;
using testing::ElementsAre;

/// A description as texts write it.
template <class T> static T Described(const std::string& text) {
    // Cuts the text at its commas and leaves the parsing to Read. Blanks after a comma stay in the
    // piece: "a=1, b=2" becomes "a=1" and " b=2". What the text doesn't name keeps the value of a
    // new descriptor.
    std::vector<std::string> lines;
    std::istringstream parts(text);
    for (std::string line; std::getline(parts, line, ',');) lines.push_back(line);
    T one;
    one.Read(lines);
    return one;
}

TEST(SynthTables, HoldCurvesAndPitches) {
    // Pitch is 2 to the power of cents / 1200, within bounds: 20000 cents count as 12700, and
    // -99999 as -12799, which is 127 semitones and 99 cents. The tolerance grows with the ratio,
    // as the ratios lie far apart.
    for (const auto& [cents, ratio] : {std::pair(0, 1.0), {1200, 2.0}, {-150, std::exp2(-0.125)}, {20000, std::exp2(127 / 12.0)}, {-99999, std::exp2(-127 / 12.0 - 99 / 1200.0)}})
        EXPECT_NEAR(ratio, SynthHelper::CentsToPitch(cents), ratio * 1e-9) << cents;
    const auto& curves = Util::Tables::EnvelopeTables();
    const float expected[4][5] = {{1, 1, 1, 1, 1}, {0, 0.252f, 0.5039f, 0.7559f, 1}, {0, 0.0525f, 0.1269f, 0.2552f, 1}, {0, 0.7506f, 0.876f, 0.9494f, 1}};
    // Looks at entries 0, 32, 64, 96 and 127. The last step would be 128, one past the highest
    // index used here, so it is held at 127.
    for (std::size_t curve = 0; curve < 4; ++curve)
        for (std::size_t i = 0; i < 5; ++i) EXPECT_NEAR(expected[curve][i], curves[curve][std::min<std::size_t>(i * 32, 127)], 1e-4) << curve << " at " << i;
    // Key 81 is twelve keys above 69, which has 440 Hz, so the frequency doubles.
    EXPECT_NEAR(880, SynthHelper::KeyToFrequency(81, 69), 1e-9);
    EXPECT_NEAR(0.501187, SynthHelper::DBtoLinear(-6), 1e-6);
    EXPECT_THAT(Util::Tables::CreateTable(4, WaveformEnum::Triangle), ElementsAre(0, 1, 0, -1));
}

TEST(Envelopes, GoThroughTheStagesThatHaveALength) {
    using enum EnvelopeStateEnum;
    const auto description = Described<EnvelopeDescriptor>("attacktime=0.064, attacklevel=0.8, decaytime=0.064, sustainlevel=0.4, sustaintime=1, releasetime=0.128, vel2hold=0.01");
    Envelope envelope;
    // Increments add up from one step to the next, and state and value are those after the
    // increment.
    const auto play = [&](const std::vector<std::tuple<int, EnvelopeStateEnum, double>>& steps) {
        for (const auto& [samples, state, value] : steps) {
            envelope.Increment(samples);
            EXPECT_EQ(state, envelope.CurrentState()) << envelope.ToText();
            EXPECT_NEAR(value, envelope.Value, 0.01) << envelope.ToText();
        }
    };
    envelope.QuickSetup(1000, 0, description);
    // At 1000 samples a second, attack and decay take 64 samples each. After 32 the value is half
    // of 0.8. At 64 decay begins at once, since hold has no length here. At 96 it is halfway from
    // 0.8 to 0.4, and 136 lies past the decay.
    play({{32, Attack, 0.4}, {32, Decay, 0.8}, {32, Decay, 0.6}, {40, Sustain, 0.4}});
    envelope.Release(1e-5f);
    play({{64, Release, 0.2}, {64, None, 0}, {1000000, None, 0}});
    envelope.QuickSetup(1000, 1, description);
    // With 1 as the second argument, vel2hold gives a hold of 10 samples, and sample 70 lies
    // within it. The whole course is 64 + 10 + 64 + 1000 + 128 = 1266 samples, so 2000 more lead
    // past its end.
    play({{70, Hold, 0.8}, {2000, None, 0}});               // it ends by itself, though no key was let go
    envelope.QuickSetup(1000, 0, {});
    // No stage before the sustain has a length here, so the setup itself goes straight there.
    EXPECT_EQ(Sustain, envelope.CurrentState());
    envelope.Release(0);
    EXPECT_EQ(None, envelope.CurrentState()) << "nothing is to be heard";

    auto volume = Described<EnvelopeDescriptor>("attacktime=0.064, decaytime=0.1, releasetime=0.1");
    // For this setup the levels are decibels: full at 0, silent at -100.
    volume.PeakLevel = 0, volume.StartLevel = -100, volume.SustainLevel = -20;
    envelope.QuickSetupSf2(1000, 72, 0, 100, true, volume);
    play({{64, Decay, 0}, {25, Decay, -10.08}, {25, Sustain, -20}});      // an octave higher it decays in half the time
    envelope.ReleaseSf2VolumeEnvelope();
    // Release runs from -20 to -100 in 100 samples. Halfway, the curve stands at 64 / 127 =
    // 0.5039, and -20 - 0.5039 * 80 is -60.31. The -10.08 of the decay comes about in the same
    // way.
    play({{50, Release, -60.31}, {50, None, -100}});
    // Release times are held at 2 seconds.
    EXPECT_EQ(2, Described<EnvelopeDescriptor>("releasetime=5").ReleaseTime);
    EXPECT_THROW(Described<EnvelopeDescriptor>("attackgraph=steep"), std::runtime_error);
}

TEST(Generators, PlayTheirWaveAndItsLoop) {
    // Ten frames from 0 to 9, of which a loop has four to six: a sample at its own pitch tells its place by its value.
    std::string ramp;
    for (int i = 0; i < 10; ++i) ramp += Little(i * 1000, 2);
    BankSample sample{"ramp", ramp};
    // released is the round in which the key is let go, and 99 lies beyond the 14 rounds. In
    // heard, a digit is the frame that sounds and a dash means that the generator has finished.
    // The end of a loop is exclusive: 4 to 7 repeats 456. After a release, "continuous" goes on
    // looping, while "sustain" plays on to the end of the sound. Phases in the description take
    // the place of the sample's own loop.
    const struct { std::string description; double loopStart, loopEnd; int released; std::string heard; } rows[] = {
        {"loopmode=noloop", 4, 7, 99, "0123456789----"},
        {"loopmode=continuous", 4, 7, 5, "01234564564564"},
        {"loopmode=sustain", 4, 7, 9, "0123456456789-"},
        {"loopmode=continuous, loopstartphase=2, loopendphase=4", 4, 7, 99, "01232323232323"},
        {"loopmode=oneshot, startphase=3, endphase=6", 4, 7, 99, "345-----------"},
        {"loopmode=noloop, offset=4", 4, 7, 99, "456789--------"},
        {"loopmode=noloop, offset=10", 4, 7, 99, "--------------"},
        {"loopmode=continuous", -1, -1, 99, "01234567890123"},
        {"loopmode=continuous", 4, 4, 99, "0123456789----"},                       // loops without length would never end
        {"loopmode=continuous", 7, 4, 99, "0123456789----"},
        {"loopmode=continuous", 8, 99, 99, "01234567898989"},                      // bounds lie within the sound
        {"loopmode=noloop, startphase=-5, endphase=1e300", 4, 7, 99, "0123456789----"},
    };
    for (const auto& row : rows) {
        sample.loopStart = row.loopStart, sample.loopEnd = row.loopEnd;
        AssetManager assets;
        const std::string bytes = sample;
        // The sample converts to a whole chunk. The asset is read from the body, so the 4 bytes of
        // the tag and the 4 of the size are cut off.
        Util::BinaryReader reader(bytes.substr(8));
        assets.SampleAssetList.emplace_back(int(bytes.size()) - 8, reader);
        // The sample is called "ramp", so it has to be found without regard to folder and ending.
        const auto wave = Described<GeneratorDescriptor>("type=sample, assetname=folder/ramp.wav, " + row.description).ToGenerator(assets);
        // Only values at whole frames are looked at, where each way of interpolating must give the
        // frame itself.
        for (const InterpolationEnum way : {InterpolationEnum::None, InterpolationEnum::Linear, InterpolationEnum::Cosine, InterpolationEnum::CubicSpline}) {
            Generators::GeneratorParameters at;
            at.QuickSetup(*wave);
            at.interpolation = way;
            std::string heard;
            for (int i = 0; i < 14; ++i) {
                if (i == row.released) wave->Release(at);
                float block[64];
                if (at.currentState == GeneratorStateEnum::Finished) { heard += '-'; continue; }
                wave->GetValues(at, block, 1 / 64.0);             // a block goes on by one frame
                // Frame i holds i * 1000 / 32768, and times 32.768 this is i again.
                heard += char('0' + std::lround(block[0] * 32.768f));
            }
            EXPECT_EQ(row.heard, heard) << row.description << " by " << int(way);
        }
    }
    AssetManager none;
    for (const char* const broken : {"period=0", "period=1e308", "type=sample, assetname=gone"}) EXPECT_THROW(Described<GeneratorDescriptor>(broken).ToGenerator(none), std::runtime_error);
}

TEST(Filters, LetTheirShareThrough) {
    const struct { const char* description; double low, high; } rows[] = {
        {"type=biquadlowpass, cutoff=1000", 1, 0}, {"type=biquadhighpass, cutoff=5000", 0, 1}, {"type=lowpass, cutoff=1000", 1, 0.07}, {"type=biquadlowpass, cutoff=-1", 1, 1},
        {"type=biquadlowpass, cutoff=1000, resonance=4", 0.5, 0}};
    for (const auto& row : rows) {
        Filter filter;
        filter.QuickSetup(44100, 60, 1, Described<FilterDescriptor>(row.description));
        const auto loudness = [&](double step) {            // of the end, when it has settled
            std::vector<float> wave(2000);
            for (std::size_t i = 0; i < wave.size(); ++i) wave[i] = float(std::cos(step * double(i)));
            filter.ApplyFilter(wave);
            return std::max(std::abs(wave[1998]), std::abs(wave[1999]));
        };
        // A step of 0 is a constant wave, the lowest frequency there is. A step of pi flips the
        // sign with each sample, which is the highest. A cutoff of -1 leaves both as they are.
        EXPECT_NEAR(row.low, loudness(0), 0.02) << row.description;
        EXPECT_NEAR(row.high, loudness(M_PI), 0.02) << row.description;
    }
}

TEST(Lfos, SetInLaterAndStaySlow) {
    Lfo lfo;
    lfo.QuickSetup(1000, Described<LfoDescriptor>("delaytime=0.5, frequency=1, type=square"));
    // The delay is 500 samples, so after 499 the value is still 0. After 600 the wave is 100
    // samples into its cycle of 1000, in the upper half of the square. After 1100 it is 600 in, in
    // the lower half.
    lfo.Increment(499);
    EXPECT_EQ(0, lfo.Value);
    lfo.Increment(101);
    EXPECT_EQ(1, lfo.Value);
    lfo.Increment(500);
    EXPECT_EQ(-1, lfo.Value);
    // Frequencies are held at 20 Hz.
    EXPECT_EQ(20, Described<LfoDescriptor>("frequency=30").Frequency);
}

TEST(Effects, RepeatWhatTheyHeard) {
    std::vector<float> sound(600);
    sound[0] = 1;
    Effects::Delay delay(44100, 0.01);
    // The sound comes in two blocks, and the echo falls into the second. The delay must therefore
    // keep what it heard from one call to the next.
    delay.ApplyEffect(std::span(sound).first(300));
    delay.ApplyEffect(std::span(sound).last(300));
    EXPECT_EQ(1, sound[440]);
    // A sum of 1 means that the pulse is there once: the echo replaces the sound and isn't added
    // to it.
    EXPECT_EQ(1, std::accumulate(sound.begin(), sound.end(), 0.0f));

    Effects::Flanger comb(44100, 0.001, 0.001);
    std::vector<float> left(100, 1.0f), right = left;
    comb.ApplyEffect(left, right);
    // A delay of 0.001 seconds is 44 samples. Up to index 43 there is just half of the input, and
    // from 44 on the delayed sound joins in.
    EXPECT_EQ(0.5f, left[43]);
    EXPECT_FLOAT_EQ(1.075f, left[44]);                      // the sound again, and a little of what was heard
    EXPECT_EQ(left, right);
}
