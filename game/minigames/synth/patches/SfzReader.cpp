/*
 * Turns the text of an SFZ instrument into regions, and a region into descriptors for the
 * synthesizer. The reader strips comments and walks from header to header, keeping the settings as
 * pairs of lower-case text; at a region, SfzRegion::Apply turns them into typed values on top of
 * the defaults in the struct. The DescriptorList constructor is a second, separate step: it
 * rescales a region's values, such as percent to shares of 1 and last frames to ends, and files
 * them in a fixed order.
 */
#include "SfzReader.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Sfz {

using namespace Bank::Components;
using Util::IOHelper;

/// A key by number or name: "60" and "c4" are the middle of a piano.
static std::uint8_t KeyOf(const std::string& value) {
    // The number is read in 32 bits and then cut to eight, so "-1" can be parsed and becomes 255.
    if (value.find_first_not_of("0123456789+-") == value.npos) return std::uint8_t(IOHelper::ParseNumber<std::int32_t>(value));     // -1 is beyond all keys
    // A letter's place is its distance from c in semitones, with a blank for each black key: d is
    // at 2, a at 9. With the 12 added below, "c4" becomes 0 + 12 + 4 * 12 = 60.
    static constexpr std::string_view LETTERS = "c d ef g a b";
    auto at = value.find_first_of("cdefgab");
    if (at == value.npos) throw std::runtime_error("'" + value + "' is no key.");
    int key = int(LETTERS.find(value[at++])) + 12;
    // A "b" behind the letter is a flat, while the first one is the note: "bb3" is 11 + 12 - 1 +
    // 36 = 58.
    if (at < value.size() && (value[at] == '#' || value[at] == 'b')) key += value[at++] == '#' ? 1 : -1;
    // Without digits end equals at and the octave counts as 0, so "c" is 12.
    const auto end = std::min(value.find_first_not_of("0123456789", at), value.size());
    if (end > at) key += 12 * IOHelper::ParseNumber<std::uint8_t>(std::string_view(value).substr(at, end - at));
    return std::uint8_t(key);
}

// Goes through the pairs in order, so the last setting of a field wins: "key=60 lokey=50" leaves
// LoKey at 50, the other way round it ends at 60.
void SfzRegion::Apply(const Settings& settings) {
    for (const auto& [opcode, value] : settings) Apply(opcode, value);
}

// Compares the opcode with each name through helpers that write a field only on a match, so a
// further opcode needs just one more call.
void SfzRegion::Apply(const std::string& opcode, const std::string& value) {
    // The type of the field decides how the text is parsed, so changing a type in the struct
    // changes the parsing here too.
    const auto number = [&](std::string_view name, auto& field) {
        if (opcode == name) field = IOHelper::ParseNumber<std::remove_reference_t<decltype(field)>>(value);
    };
    const auto key = [&](std::string_view name, auto&... fields) {
        if (opcode == name) ((fields = KeyOf(value)), ...);
    };
    // A text that is none of the choices leaves the field as it was.
    const auto choice = [&](std::string_view name, auto& field, std::initializer_list<std::pair<std::string_view, std::remove_reference_t<decltype(field)>>> choices) {
        if (opcode != name) return;
        for (const auto& [text, one] : choices)
            if (text == value) field = one;
    };
    if (opcode == "sample") Sample = IOHelper::GetExtension(value).empty() ? value + ".wav" : value;
    // The text counts channels from 1, so lochan=1 is stored as 0.
    if (opcode == "lochan") LoChan = std::uint8_t(IOHelper::ParseNumber<std::int32_t>(value) - 1);
    if (opcode == "hichan") HiChan = std::uint8_t(IOHelper::ParseNumber<std::int32_t>(value) - 1);
    number("lovel", LoVel), number("hivel", HiVel), number("lobend", LoBend), number("hibend", HiBend);
    number("lochanaft", LoChanAft), number("hichanaft", HiChanAft), number("lopolyaft", LoPolyAft), number("hipolyaft", HiPolyAft);
    key("lokey", LoKey), key("hikey", HiKey), key("pitch_keycenter", PitchKeyCenter), key("key", LoKey, HiKey, PitchKeyCenter);
    number("group", Group), number("off_by", OffBy);
    if (opcode == "off_mode") OffMode = value == "fast" ? OffModeEnum::Fast : OffModeEnum::Normal;
    number("delay", Delay), number("offset", Offset), number("end", End), number("count", Count), number("loop_start", LoopStart), number("loop_end", LoopEnd);
    // Of count and loop_mode, the one that stands later in the text decides the mode.
    if (opcode == "count") LoopMode = LoopModeEnum::OneShot;
    choice("loop_mode", LoopMode, {{"no_loop", LoopModeEnum::NoLoop}, {"one_shot", LoopModeEnum::OneShot}, {"loop_continuous", LoopModeEnum::Continuous},
                                   {"loop_sustain", LoopModeEnum::LoopUntilNoteOff}});
    number("transpose", Transpose), number("tune", Tune), number("pitch_keytrack", PitchKeyTrack), number("pitch_veltrack", PitchVelTrack);
    // The three types set to None have to be listed: left out, they would keep the default,
    // BiquadLowpass.
    choice("fil_type", FilterType, {{"lpf_1p", FilterTypeEnum::OnePoleLowpass}, {"lpf_2p", FilterTypeEnum::BiquadLowpass}, {"hpf_2p", FilterTypeEnum::BiquadHighpass},
                                    {"hpf_1p", FilterTypeEnum::None}, {"bpf_2p", FilterTypeEnum::None}, {"brf_2p", FilterTypeEnum::None}});
    number("cutoff", CutOff), number("resonance", Resonance);
    number("fil_keytrack", FilterKeyTrack), number("fil_keycenter", FilterKeyCenter), number("fil_veltrack", FilterVelTrack);
    number("volume", Volume), number("pan", Pan), number("amp_keytrack", AmpKeyTrack), number("amp_keycenter", AmpKeyCenter), number("amp_veltrack", AmpVelTrack);

    // The three envelopes share these names behind their prefixes. Depth is kept out and read
    // below for pitch and filter alone.
    const auto parts = [&](const std::string& prefix, auto& eg) {
        number(prefix + "delay", eg.Delay), number(prefix + "start", eg.Start), number(prefix + "attack", eg.Attack), number(prefix + "hold", eg.Hold);
        number(prefix + "decay", eg.Decay), number(prefix + "sustain", eg.Sustain), number(prefix + "release", eg.Release);
        number(prefix + "vel2delay", eg.Vel2Delay), number(prefix + "vel2attack", eg.Vel2Attack), number(prefix + "vel2hold", eg.Vel2Hold);
        number(prefix + "vel2decay", eg.Vel2Decay), number(prefix + "vel2sustain", eg.Vel2Sustain), number(prefix + "vel2release", eg.Vel2Release);
    };
    parts("pitcheg_", PitchEG), parts("fileg_", FilterEG), parts("ampeg_", AmpEG);
    number("pitcheg_depth", PitchEG.Depth), number("pitcheg_vel2depth", PitchEG.Vel2Depth);
    number("fileg_depth", FilterEG.Depth), number("fileg_vel2depth", FilterEG.Vel2Depth);
    const auto sway = [&](const std::string& prefix, Lfo& lfo) {
        number(prefix + "delay", lfo.Delay), number(prefix + "freq", lfo.Frequency), number(prefix + "depth", lfo.Depth);
    };
    sway("pitchlfo_", PitchLfo), sway("fillfo_", FilterLfo), sway("amplfo_", AmpLfo);
}

std::string SfzRegion::ToText() const { return Util::Format("%s, Chan: %d-%d, Key: %d-%d", Sample.c_str(), LoChan, HiChan, LoKey, HiKey); }

static std::string WithoutComments(std::string text) {
    // The line break stays, so that the words on both sides of a comment remain apart. A comment
    // on the last line has none behind it and is cut up to the end of the text.
    for (auto at = text.find("//"); at != text.npos; at = text.find("//", at)) text.erase(at, std::min(text.find('\n', at), text.size()) - at);
    return text;
}

/// Values may hold blanks, so each ends before the next name with a "=" behind it.
static Settings ReadSettings(const std::string& text) {
    static constexpr const char* BLANKS = " \t\r\n\f\v";
    Settings settings;
    // An "=" as the last character has no value and ends the loop. For an empty text size() - 1
    // wraps round to npos, which the failed search is not below, so the loop never begins.
    for (std::size_t at = 0, equals; (equals = text.find('=', at)) < text.size() - 1;) {
        std::size_t end = text.find('=', equals + 1);
        if (end == text.npos) end = text.size();
        else {
            // In "sample=a b.wav key=60" the second "=" is at 18. Going back over "key" finds the
            // blank at 14, so the value ends at 15, and the next round reads its name from there.
            end = text.find_last_not_of(BLANKS, end - 1);           // the name's end, then its beginning
            // The end may not fall behind the current "=". For "a==b" no blank is found, which
            // gives 0, and the loop would start over without end; the bound makes it 2.
            end = std::max(text.find_last_of(BLANKS, end) + 1, equals + 1);
        }
        // Names and values are both lowered, so Apply needs to know lower-case texts only. Sample
        // names lose their capitals as well.
        const auto clean = [&](std::size_t from, std::size_t to) { return IOHelper::ToLower(std::string(IOHelper::Trim(std::string_view(text).substr(from, to - from)))); };
        settings.emplace_back(clean(at, equals), clean(equals + 1, end));
        at = end;
    }
    return settings;
}

// Takes over the stream, which may not be null, and reads it to its end. A value that cannot be
// parsed throws out of the constructor, so no half-read instrument comes to be.
SfzReader::SfzReader(std::unique_ptr<std::istream> stream, std::string_view name) : Name(IOHelper::GetFileNameWithoutExtension(name)) {
    const std::string text = WithoutComments({std::istreambuf_iterator<char>(*stream), {}});
    Settings global, master, group;
    for (std::size_t at = text.find('<'); at != text.npos;) {
        // A "<" opens the next header wherever it stands, so no value can hold one. A header
        // without ">" reaches to the end of the text and gets no settings.
        const std::size_t close = std::min(text.find('>', at), text.size()), next = text.find('<', close);
        const std::string header = IOHelper::ToLower(text.substr(at + 1, close - at - 1));
        const Settings settings = close < text.size() ? ReadSettings(text.substr(close + 1, std::min(next, text.size()) - close - 1)) : Settings();
        if (Settings* const shared = header == "global" ? &global : header == "master" ? &master : header == "group" ? &group : nullptr)
            shared->insert(shared->end(), settings.begin(), settings.end());
        else if (header == "region") {
            SfzRegion region;
            // Applied from the widest scope to the region's own, so the nearest setting wins:
            // volume=-6 under global and volume=-3 in the region give -3.
            for (const Settings& each : {global, master, group, settings}) region.Apply(each);
            // Without a sample there is nothing to play, so the region is dropped.
            if (!region.Sample.empty()) _regionList.push_back(region);
        }
        at = next;
    }
}

}

namespace MIDISynthesis::Bank::Descriptors {

// Sustain and start go from percent to shares of 1, so a sustain of 50 becomes 0.5. The times are
// passed on as they are.
static EnvelopeDescriptor EnvelopeOf(const Sfz::SfzRegion::EG& eg) {
    EnvelopeDescriptor envelope;
    envelope.DelayTime = eg.Delay, envelope.AttackTime = eg.Attack, envelope.HoldTime = eg.Hold, envelope.DecayTime = eg.Decay, envelope.ReleaseTime = eg.Release;
    envelope.SustainLevel = eg.Sustain / 100, envelope.StartLevel = eg.Start / 100;
    envelope.Vel2Delay = eg.Vel2Delay, envelope.Vel2Attack = eg.Vel2Attack, envelope.Vel2Hold = eg.Vel2Hold, envelope.Vel2Decay = eg.Vel2Decay;
    envelope.Vel2Sustain = eg.Vel2Sustain, envelope.Vel2Release = eg.Vel2Release;
    envelope.Depth = eg.Depth, envelope.Vel2Depth = eg.Vel2Depth;
    return envelope;
}

static LfoDescriptor LfoOf(const Sfz::SfzRegion::Lfo& sway, float frequency, double depth) {
    LfoDescriptor lfo;
    lfo.DelayTime = sway.Delay, lfo.Frequency = frequency, lfo.Depth = float(depth);
    return lfo;
}

DescriptorList::DescriptorList(const Sfz::SfzRegion& region) {
    using Synthesis::SynthHelper;
    // Pitch, filter, amplifier: the order of the enum Use in SfzPatch. The LFOs below follow it
    // too, so the places have to change together.
    EnvelopeDescriptions = {EnvelopeOf(region.PitchEG), EnvelopeOf(region.FilterEG), EnvelopeOf(region.AmpEG)};
    // Apply reads no depth for the loudness envelope, so it would stay at 0; 1 gives it its full
    // effect.
    EnvelopeDescriptions[2].Depth = 1, EnvelopeDescriptions[2].Vel2Depth = 0;

    FilterDescriptor& filter = FilterDescriptions.emplace_back();
    filter.FilterMethod = region.FilterType, filter.CutOff = region.CutOff, filter.Resonance = float(SynthHelper::DBtoLinear(region.Resonance));
    filter.RootKey = region.FilterKeyCenter, filter.KeyTrack = region.FilterKeyTrack, filter.VelTrack = region.FilterVelTrack;

    // Without a positive frequency of its own, the pitch LFO gets 8.
    const float pitchFrequency = region.PitchLfo.Frequency > 0 ? region.PitchLfo.Frequency : 8;
    LfoDescriptions = {LfoOf(region.PitchLfo, pitchFrequency, region.PitchLfo.Depth), LfoOf(region.FilterLfo, region.FilterLfo.Frequency, region.FilterLfo.Depth),
                       LfoOf(region.AmpLfo, region.AmpLfo.Frequency, SynthHelper::DBtoLinear(region.AmpLfo.Depth))};

    GeneratorDescriptor& wave = GenDescriptions.emplace_back();
    wave.SamplerType = Components::WaveformEnum::SampleData;
    wave.AssetName = region.Sample;
    wave.LoopMethod = region.LoopMode;
    // The text names the last frame to play, the descriptor the one after it: end=999 becomes
    // 1000. An end of 0 or less counts as not given and becomes -1.
    wave.EndPhase = region.End > 0 ? region.End + 1.0 : -1;
    wave.LoopEndPhase = region.LoopEnd < 0 ? -1 : region.LoopEnd + 1.0;
    // The start needs no extra 1, as it is itself the first frame of the loop: 100 to 499 becomes
    // 100 to 500.
    wave.LoopStartPhase = region.LoopStart < 0 ? -1 : region.LoopStart;
    wave.Offset = region.Offset;
    wave.Rootkey = region.PitchKeyCenter, wave.KeyTrack = region.PitchKeyTrack, wave.VelTrack = region.PitchVelTrack;
    // Both are joined in cents: transpose=2 with tune=-10 gives 190.
    wave.Tune = std::int16_t(region.Tune + 100 * region.Transpose);

    // The values are told apart by place alone, so their order is fixed. Pan and velocity tracking
    // become shares: a pan of -100 turns into -1, the left end for PanComponent.
    CustomDescriptions.push_back({"sfzi", 32, {region.OffBy, region.Group, region.Volume, region.Pan / 100, region.AmpKeyTrack, region.AmpKeyCenter, region.AmpVelTrack / 100}});
}

}
