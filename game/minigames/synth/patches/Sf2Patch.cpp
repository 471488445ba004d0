/*
 * Turns the zones of a SoundFont into regions and plays one region per patch. ReadInstruments lays
 * each instrument zone over the defaults, RegionsOf picks the regions a preset reaches and adds
 * the preset's amounts, and Sf2Patch::Load converts the raw units of a region into cents,
 * decibels, seconds and sample positions. Start then sets up a voice, Process renders it block by
 * block, and Stop releases it. Loudness is summed in decibels throughout and becomes linear only
 * in Process. Envelope and LFO 0 are for modulation; envelope 1 is the volume's and LFO 1 the
 * vibrato's.
 */
#include "Sf2Patch.h"
#include "game/minigames/synth/bank/AssetManager.h"
#include "game/minigames/synth/synthesis/Synthesizer.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Bank::Patches {

using namespace Synthesis;
using Components::EnvelopeStateEnum;
using Components::GeneratorStateEnum;
using Sf2::GeneratorEnum;
using enum GeneratorEnum;

static constexpr float CURVE_RANGE = -96;                   // decibels from the loudest velocity or volume to the softest

// Regions

void Sf2Region::ApplyDefaultValues() {
    Generators = {};
    (*this)[InitialFilterCutoffFrequency] = 13500;
    // These are timecents: -12000 is 2 to the power of -10, about 0.00098 seconds. That is just
    // under the limit in EnvelopeOf, which thus takes the shortest time for the stage.
    for (const GeneratorEnum time : {DelayModulationLFO, DelayVibratoLFO, DelayModulationEnvelope, AttackModulationEnvelope, HoldModulationEnvelope,
                                     DecayModulationEnvelope, ReleaseModulationEnvelope, DelayVolumeEnvelope, AttackVolumeEnvelope, HoldVolumeEnvelope,
                                     DecayVolumeEnvelope, ReleaseVolumeEnvelope}) (*this)[time] = -12000;
    (*this)[KeyRange] = (*this)[VelocityRange] = 0x7F00;
    (*this)[KeyNumber] = (*this)[Velocity] = (*this)[OverridingRootKey] = -1;
    (*this)[ScaleTuning] = 100;
}

// A key or velocity range unpacked, low bound in the low byte, both bounds included. The default
// 0x7F00 is 0 to 127.
struct Range {
    int low = 0, high = 127;
    explicit Range(int packed = 0x7F00) : low(packed & 0xFF), high(packed >> 8 & 0xFF) {}
    // Sharing a single value is enough: 0 to 60 meets 60 to 127, but 0 to 59 does not.
    bool Meets(const Range& other) const { return low <= other.high && other.low <= high; }
};

/// The first zone holds for all others unless it ends as theirs do, with what it plays.
static bool HasGlobalZone(const std::vector<Sf2::Zone>& zones, GeneratorEnum last) {
    if (zones.empty()) throw std::out_of_range("Invalid soundfont. A preset or an instrument has no zone.");
    // An instrument zone that plays something ends with its SampleID, a preset zone with its
    // Instrument. An empty first zone counts as global too, and simply adds nothing.
    return zones[0].Generators.empty() || zones[0].Generators.back().GeneratorType != last;
}

// The outer list keeps one entry for each instrument, even one without regions, since presets name
// instruments by their position.
std::vector<std::vector<Sf2Region>> ReadInstruments(const std::vector<Sf2::Instrument>& instruments) {
    std::vector<std::vector<Sf2Region>> all;
    for (const Sf2::Instrument& instrument : instruments) {
        std::vector<Sf2Region>& regions = all.emplace_back();
        const bool hasGlobal = HasGlobalZone(instrument.Zones, SampleID);
        // The flag serves as a number here: with a global zone the regions start at zone 1,
        // otherwise at zone 0.
        for (std::size_t i = hasGlobal; i < instrument.Zones.size(); ++i) {
            Sf2Region& region = regions.emplace_back();
            region.ApplyDefaultValues();
            if (hasGlobal)
                for (const Sf2::Generator& one : instrument.Zones[0].Generators) region[one.GeneratorType] = one.AmountInt16();
            // Later writes win, so the order must stay: defaults, then the global zone, then the
            // zone's own values.
            for (const Sf2::Generator& one : instrument.Zones[i].Generators) region[one.GeneratorType] = one.AmountInt16();
        }
    }
    return all;
}

/// What a preset says is added to what the instrument says; a few things are the instrument's alone.
static void Combine(Sf2Region& region, const std::vector<Sf2::Generator>& generators) {
    for (const Sf2::Generator& one : generators) {
        std::int16_t& value = region[one.GeneratorType];
        switch (one.GeneratorType) {
        // These are left as the instrument has them; a preset cannot change them.
        case StartAddressOffset: case EndAddressOffset: case StartLoopAddressOffset: case EndLoopAddressOffset: case StartAddressCoarseOffset:
        case EndAddressCoarseOffset: case StartLoopAddressCoarseOffset: case KeyNumber: case Velocity: case EndLoopAddressCoarseOffset:
        case SampleModes: case ExclusiveClass: case OverridingRootKey: break;
        case KeyRange: case VelocityRange: {
            const Range own(value), other(one.RawAmount);
            // Ranges are narrowed, not added: 36 to 72 in the instrument and 60 to 127 in the
            // preset leave 60 to 72.
            const int low = std::max(own.low, other.low), high = std::min(own.high, other.high);
            if (high < low) throw std::runtime_error("Invalid sf2 region. The range generators do not intersect.");
            value = std::int16_t(high << 8 | low);
            break;
        }
        // Amounts are offsets here: an attenuation of 50 in the instrument and 30 in the preset
        // makes 80.
        default: value = std::int16_t(value + one.AmountInt16());
        }
    }
}

std::vector<Sf2Region> RegionsOf(const Sf2::PresetHeader& preset, const std::vector<std::vector<Sf2Region>>& instruments) {
    const bool hasGlobal = HasGlobalZone(preset.Zones, GeneratorEnum::Instrument);
    std::vector<Sf2Region> regions;
    for (std::size_t i = hasGlobal; i < preset.Zones.size(); ++i) {
        // A copy, because the global zone's generators are appended below. The instrument number
        // has to be read before that, while it is still the last entry.
        std::vector<Sf2::Generator> generators = preset.Zones[i].Generators;
        if (generators.empty()) throw std::out_of_range("Invalid soundfont. A zone of a preset is empty.");
        if (generators.back().GeneratorType != GeneratorEnum::Instrument) continue;
        const std::size_t instrument = generators.back().RawAmount;
        // The format puts a key range first in a zone, and a velocity range first or right behind
        // the key range, so no other places are searched.
        const bool hasKeys = generators[0].GeneratorType == KeyRange;
        const std::size_t next = hasKeys;
        const Range keys(hasKeys ? generators[0].RawAmount : 0x7F00);
        const Range velocities(next < generators.size() && generators[next].GeneratorType == VelocityRange ? generators[next].RawAmount : 0x7F00);
        if (hasGlobal)
            for (const Sf2::Generator& one : preset.Zones[0].Generators)
                if (std::none_of(generators.begin(), generators.end(), [&](const auto& own) { return own.GeneratorType == one.GeneratorType; })) generators.push_back(one);
        for (const Sf2Region& region : instruments.at(instrument))
            if (keys.Meets(Range(region[KeyRange])) && velocities.Meets(Range(region[VelocityRange]))) Combine(regions.emplace_back(region), generators);
    }
    return regions;
}

// Loading

static float Seconds(int timecents) { return float(std::exp2(timecents / 1200.0)); }

// Seconds serves here as a plain ratio: 0 cents gives 8.176 Hz, 1200 cents twice that, 16.352 Hz.
static Descriptors::LfoDescriptor LfoOf(int delay, int frequency) {
    Descriptors::LfoDescriptor lfo;
    lfo.DelayTime = Seconds(delay);
    lfo.Frequency = 8.176f * Seconds(frequency);
    return lfo;
}

/// The times lie side by side, in the order of the stages.
static Descriptors::EnvelopeDescriptor EnvelopeOf(const Sf2Region& region, GeneratorEnum delay) {
    // Counts the stage from the delay's generator. A time under a millisecond becomes the shortest
    // one allowed, and a long one is cut: 12000 timecents would be 1024 seconds, but an attack
    // gets 100.
    const auto time = [&](int stage, float shortest, float longest) {
        const float seconds = Seconds(region.Generators[std::size_t(delay) + std::size_t(stage)]);
        return seconds < 0.001f ? shortest : std::min(seconds, longest);
    };
    Descriptors::EnvelopeDescriptor envelope;
    envelope.DelayTime = time(0, 0, 20);
    envelope.AttackTime = time(1, 0.001f, 100);
    envelope.AttackGraph = 3;
    envelope.HoldTime = time(2, 0, 20);
    envelope.DecayTime = time(3, 0, 100);
    // Stage 4 is the sustain, which is a level and not a time; the callers fill it in.
    envelope.ReleaseTime = time(5, 0.001f, 100);
    return envelope;
}

void Sf2Patch::Load(const Descriptors::DescriptorList&, AssetManager&) { throw std::logic_error("Sf2 does not load from patch descriptions."); }

void Sf2Patch::Load(const Sf2Region& region, const AssetManager& assets) {
    // With both set to the same class, a note is aimed at the notes of its own class.
    ExclusiveGroupTarget = ExclusiveGroup = region[ExclusiveClass];
    // The region counts in tenths of a decibel, and as a loss: 60 becomes -6 dB.
    _initialAttn = -region[InitialAttenuation] / 10.0f;
    _keyOverride = region[KeyNumber];
    _velOverride = region[Velocity];
    _keynumToModEnvHold = region[KeyNumberToModulationEnvelopeHold];
    _keynumToModEnvDecay = region[KeyNumberToModulationEnvelopeDecay];
    _keynumToVolEnvHold = region[KeyNumberToVolumeEnvelopeHold];
    _keynumToVolEnvDecay = region[KeyNumberToVolumeEnvelopeDecay];
    // Pan runs from -500 to 500, so 250 becomes 0.5, halfway to the right.
    _pan = PanComponent(region[Pan] / 500.0f, PanFormulaEnum::Neg3dBCenter);
    _modLfoToPitch = region[ModulationLFOToPitch];
    _vibLfoToPitch = region[VibratoLFOToPitch];
    _modEnvToPitch = region[ModulationEnvelopeToPitch];
    _modLfoToVolume = region[ModulationLFOToVolume] / 10.0f;

    // Regions hold signed numbers, so an index above 32767 is stored as a negative one. The cast
    // brings it back; an index beyond the list throws.
    const SampleDataAsset& sample = assets.SampleAssetList.at(std::size_t(std::uint16_t(region[SampleID])));
    // A coarse step is 32768 samples: fine 100 and coarse 1 move the position by 32868.
    const auto offset = [&](GeneratorEnum fine, GeneratorEnum coarse) { return region[fine] + region[coarse] * 32768.0; };
    _gen.StartPhase = sample.Start + offset(StartAddressOffset, StartAddressCoarseOffset);
    _gen.EndPhase = sample.End + offset(EndAddressOffset, EndAddressCoarseOffset);
    _gen.LoopStartPhase = sample.LoopStart + offset(StartLoopAddressOffset, StartLoopAddressCoarseOffset);
    _gen.LoopEndPhase = sample.LoopEnd + offset(EndLoopAddressOffset, EndLoopAddressCoarseOffset);
    _gen.Period = 1;
    _gen.Frequency = sample.SampleRate;
    // Only the lowest two bits count. 0 and 2 both play without a loop.
    const int modes = region[SampleModes] & 3;
    _gen.LoopMode = modes == 1 ? Components::LoopModeEnum::Continuous : modes == 3 ? Components::LoopModeEnum::LoopUntilNoteOff : Components::LoopModeEnum::NoLoop;
    _gen.RootKey = region[OverridingRootKey] >= 0 ? region[OverridingRootKey] : sample.RootKey;
    _gen.KeyTrack = region[ScaleTuning];
    // All in cents: coarse 2, fine -25 and a sample correction of 5 make 180.
    _gen.Tune = std::int16_t(region[FineTune] + sample.Tune + region[CoarseTune] * 100);
    _gen.Samples = sample.SampleData;
    _gen.Settle();

    _modEnv = EnvelopeOf(region, DelayModulationEnvelope);
    // Sustain is given as a drop in tenths of a percent: 250 leaves a level of 0.75.
    _modEnv.SustainLevel = 1 - SynthHelper::Clamp<int>(region[SustainModulationEnvelope], 0, 1000) / 1000.0f;
    _velEnv = EnvelopeOf(region, DelayVolumeEnvelope);
    // Unlike the modulation envelope, this one runs in decibels, from -100 up to 0 and down to the
    // sustain: 120 becomes -12 dB. Process adds its value to the other decibels.
    _velEnv.PeakLevel = 0;
    _velEnv.StartLevel = -100;
    _velEnv.SustainLevel = -SynthHelper::Clamp<int>(region[SustainVolumeEnvelope], 0, 1000) / 10.0f;
    _modLfo = LfoOf(region[DelayModulationLFO], region[FrequencyModulationLFO]);
    _vibLfo = LfoOf(region[DelayVibratoLFO], region[FrequencyVibratoLFO]);
}

// Playing

double Sf2Patch::CalculateModulator(Sf2::SourceTypeEnum source, Sf2::TransformEnum transform, Sf2::DirectionEnum direction, Sf2::PolarityEnum polarity,
                                    int value, int min, int max) {
    static constexpr double STEEPNESS = 5 / 24.0;
    const int range = max - min;
    // Distance from the end where the curve begins, so one set of formulas serves both directions.
    const double at = direction == Sf2::DirectionEnum::MaxToMin ? range - (value - min) : value - min;
    double share = 0;
    switch (source) {
    case Sf2::SourceTypeEnum::Linear: share = at / range; break;
    case Sf2::SourceTypeEnum::Concave: share = -STEEPNESS * std::log10((127 - at) * (127 - at) / (double(range) * range)); break;
    case Sf2::SourceTypeEnum::Convex: share = 1 + STEEPNESS * std::log10(at * at / (double(range) * range)); break;
    // Half of the range is a whole number: for 0 to 127 it is 63, so 64 is the first value that
    // switches on.
    case Sf2::SourceTypeEnum::Switch: share = at > range / 2; break;
    }
    // Stretches 0 to 1 into -1 to 1: 0.75 becomes 0.5.
    if (polarity == Sf2::PolarityEnum::Bipolar) share = 2 * share - 1;
    return transform == Sf2::TransformEnum::AbsoluteValue ? std::abs(share) : share;
}

// Decibels for a velocity or volume, which works out as 40 * log10(value / 127): 127 gives 0 dB,
// 64 about -11.9. At 0 the logarithm makes it minus infinity, which is silence.
static float Attenuation(int value) {
    return CURVE_RANGE * float(Sf2Patch::CalculateModulator(Sf2::SourceTypeEnum::Concave, Sf2::TransformEnum::Linear, Sf2::DirectionEnum::MaxToMin,
                                                            Sf2::PolarityEnum::Unipolar, value, 0, 127));
}

bool Sf2Patch::Start(VoiceParameters& voice) const {
    const int rate = voice.synthParams->synth.SampleRate();
    // A fixed key or velocity of the region replaces the played one in everything below, pitch and
    // envelope times included.
    const int key = _keyOverride >= 0 ? _keyOverride : voice.note, velocity = _velOverride >= 0 ? _velOverride : voice.velocity;
    voice.generatorParams[0].QuickSetup(_gen);
    voice.envelopes[0].QuickSetupSf2(rate, key, _keynumToModEnvHold, _keynumToModEnvDecay, false, _modEnv);
    voice.envelopes[1].QuickSetupSf2(rate, key, _keynumToVolEnvHold, _keynumToVolEnvDecay, true, _velEnv);
    voice.filters[0].Disable();
    voice.lfos[0].QuickSetup(rate, _modLfo);
    voice.lfos[1].QuickSetup(rate, _vibLfo);
    voice.pitchOffset = (key - _gen.RootKey) * _gen.KeyTrack + _gen.Tune + voice.synthParams->Tuning();
    // A sum of decibels, not a factor. Channel volume is taken in here once, as the note starts.
    voice.volOffset = _initialAttn + Attenuation(velocity) + Attenuation(voice.synthParams->volume.Coarse());
    return voice.generatorParams[0].currentState != GeneratorStateEnum::Finished && voice.envelopes[1].CurrentState() != EnvelopeStateEnum::None;
}

void Sf2Patch::Stop(VoiceParameters& voice) const {
    _gen.Release(voice.generatorParams[0]);
    voice.envelopes[0].Release(SynthConstants::DenormLimit);
    voice.envelopes[1].ReleaseSf2VolumeEnvelope();
}

void Sf2Patch::Process(VoiceParameters& voice, int startIndex, int endIndex) const {
    const SynthParameters& channel = *voice.synthParams;
    const double increment = SynthHelper::CentsToPitch(channel.currentPitch + voice.pitchOffset) * _gen.Frequency / channel.synth.SampleRate();
    const PanComponent pan(_pan.Right * channel.currentPan.Right, _pan.Left * channel.currentPan.Left);
    // The binding needs a name for each element of the array, hence the unused ones.
    auto& [modEnvelope, volumeEnvelope, unused1, unused2] = voice.envelopes;
    auto& [modLfo, vibratoLfo, unused3, unused4] = voice.lfos;
    for (; startIndex < endIndex; startIndex += BLOCK * channel.synth.AudioChannels()) {
        modEnvelope.Increment(BLOCK);
        volumeEnvelope.Increment(BLOCK);
        modLfo.Increment(BLOCK);
        vibratoLfo.Increment(BLOCK);
        // Each source runs without a unit and is scaled by its depth in cents: an LFO at 0.5 with
        // a depth of 100 bends by 50.
        const int bend = int(modLfo.Value * _modLfoToPitch + modEnvelope.Value * _modEnvToPitch + vibratoLfo.Value * _vibLfoToPitch);
        _gen.GetValues(voice.generatorParams[0], voice.blockBuffer.data(), increment * SynthHelper::CentsToPitch(bend));
        const float level = channel.currentVolume * channel.synth.MixGain() * float(SynthHelper::DBtoLinear(modLfo.Value * _modLfoToVolume + voice.volOffset + volumeEnvelope.Value));
        voice.Mix(startIndex, level, pan);
        // The volume envelope starts out at -100 dB, so a quiet level may end the voice only after
        // the hold stage. Without this test a note could be stopped during its delay or attack.
        const bool isFading = volumeEnvelope.CurrentState() > EnvelopeStateEnum::Hold;
        if ((isFading && level <= SynthConstants::NonAudible) || voice.generatorParams[0].currentState == GeneratorStateEnum::Finished) {
            voice.state = VoiceStateEnum::Stopped;
            return;
        }
    }
}

}
