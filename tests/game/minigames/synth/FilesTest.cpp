// Banks, SoundFonts, SFZ texts and WAV files: what they hold, how it sounds, and what broken ones say.
#include "Ear.h"
#include "Files.h"
#include "engine/core/World.h"
#include "game/minigames/synth/bank/PatchBank.h"
#include "game/minigames/synth/formats/SoundFont.h"
#include "game/minigames/synth/formats/WaveFile.h"
#include "game/minigames/synth/patches/SfzReader.h"
#include "game/minigames/synth/synthesis/Synthesizer.h"
#include "game/minigames/synth/util/SynthHelper.h"
#include <gmock/gmock.h>

using namespace MIDISynthesis;
using Bank::PatchBank;
using testing::ElementsAre, testing::HasSubstr;
using namespace std::string_literals;

// Loads files made in memory, intact ones and ones with a single place changed, and checks their
// content, their sound and their error messages. Most tests walk through a table of rows, each
// with its bytes and what is expected of them. For messages, BankComplaint loads a bank and
// returns the text of the exception. For sound, Play renders a note into the fixture's buffer, and
// the Ear that it returns measures loudness and pitch there. Each Play overwrites the sound of the
// one before.
class SynthFiles : public testing::Test {
protected:
    // Loading takes place in the constructor of the bank, so building it is enough to get the
    // complaint. The ending of the name belongs to the test, as it tells which kind of file the
    // bytes are.
    static std::string BankComplaint(const std::string& name, const std::string& bytes) {
        return Complaint([&] { PatchBank bank{MadeFile(name, bytes)}; });
    }
    /// One place of a file changed.
    static std::string With(std::string bytes, const std::string& from, const std::string& to, std::size_t skip = 0) {
        // Finds the first place at or after skip. When there is none, the expectation is noted,
        // and replace then throws std::out_of_range, which ends the test.
        const auto at = bytes.find(from, skip);
        EXPECT_NE(bytes.npos, at) << from;
        return bytes.replace(at, from.size(), to);
    }
    /// A note of half a second and its end.
    const Ear& Play(const std::string& name, const std::string& bytes, int key = 69, int velocity = 127, int program = 0) {
        // A new synthesizer for each call, so that no note or controller is left over from an
        // earlier one.
        Synthesis::Synthesizer synth(44100, 2, 64, 1);
        synth.LoadBank(MadeFile(name, bytes));
        // The program is chosen and the channel volume (controller 7) turned fully up before the
        // note starts.
        synth.ProcessMidiMessage(0, 0xC0, program, 0);
        synth.ProcessMidiMessage(0, 0xB0, 7, 127);
        synth.NoteOn(0, key, velocity);
        sound.clear();
        // 690 rounds of 64 frames at 44100 a second are about one second, and the key is let go in
        // the middle.
        for (int i = 0; i < 690; ++i) {
            if (i == 345) synth.NoteOff(0, key);
            synth.GetNext();
            sound.insert(sound.end(), synth.WorkingBuffer().begin(), synth.WorkingBuffer().end());
        }
        // The ear looks into the vector without owning it. It is set after the last insert,
        // because growing may move the samples to another place.
        ear.heard = sound;
        return ear;
    }
    World world;
    std::vector<float> sound;
    Ear ear;
};

// Banks

static const std::string TONE = "<generator> type=sine, loopmode=continuous </generator> <envelope> sustainlevel=1 </envelope> <lfo> </lfo>";

TEST_F(SynthFiles, BanksHoldPatchesByBankAndProgram) {
    const auto range = [](int bank, int first, int last) { return Little(bank, 2) + Little(first, 1) + Little(last, 1); };
    // The first range is given backwards and counts as 5 to 10. The one for bank -1 leads to no
    // bank. The second patch then takes program 7 from the first, as the later patch wins.
    const std::string patches = std::string(BankPatch{"basc", TONE, "low", range(0, 10, 5) + range(-1, 0, 127) + range(3, 0, 0)}) +
        std::string(BankPatch{"basc", TONE, "high", range(0, 7, 7)}) +
        std::string(BankPatch{"mult", "<mpat> name=low&, a=0b, b=15b, c=0b, d=60b, e=0b, f=127b </mpat> <mpat> name=high&, a=0b, b=15b, c=60b, d=127b, e=64b, f=127b </mpat>", "both", range(3, 1, 1)});
    const PatchBank bank(MadeFile("songs/Tiny.BANK", BankFile(BankSample(), patches)));
    EXPECT_EQ("Tiny", bank.Name());
    EXPECT_EQ("made by a test", bank.Comments());
    EXPECT_THAT(bank.GetLoadedBanks(), ElementsAre(0, 3));
    std::string names;
    for (int i = 4; i < 12; ++i) names += bank.GetPatch(0, i) ? bank.GetPatch(0, i)->Name() + " " : "- ";
    // Programs 4 and 11 lie just outside the range 5 to 10, and 7 belongs to the later patch.
    EXPECT_EQ("- low low high low low low - ", names);
    EXPECT_EQ(bank.GetPatch(0, "high"), bank.GetPatch(0, 7));
    EXPECT_EQ("MultiPatch: both, IntervalCount: 2, IntervalType: Key_Velocity", bank.GetPatch(3, 1)->ToText());
    EXPECT_EQ(nullptr, bank.GetPatch(9, 0));
    EXPECT_TRUE(PatchBank(MadeFile("a.bank", BankFile("", ""))).GetLoadedBanks().empty());
}

TEST_F(SynthFiles, BrokenBanksSayWhatIsWrong) {
    // An intact bank from which most rows are made, and the parts that an fm2 patch needs besides
    // its two generators.
    const std::string good = BankFile(BankSample(), BankPatch{"basc", TONE}), fm = "<envelope> </envelope> <envelope> </envelope> <lfo> </lfo> <fm2c> a=1d, b=1d, c=0d, d=soft& </fm2c>";
    const std::string wave = "<generator> type=sine, loopmode=continuous </generator>";
    // An empty complaint means that the file loads, as it does with "riFF", since the case of this
    // tag doesn't matter. With changes the first place it finds: "LIST" is first that of the
    // samples, and searching from "SMPL" on leads to that of the patches. Programs go up to 127,
    // so the ranges 0 to 128 and 200 to 201 are refused, one for its end and one for its start.
    const struct { std::string bytes, complaint; } rows[] = {
        {good, ""}, {With(good, "RIFF", "riFF"), ""},
        {With(good, "RIFF", "RAFF"), "Invalid bank file. The riff header is missing."},
        {With(good, "BANK", "BONK"), "Invalid bank file. The riff type is incorrect."},
        {With(good, "INFO", "INFA"), "Invalid bank file. The INFO chunk is missing."},
        {With(good, "LIST", "LOST"), "Invalid bank file. The ASET LIST chunk is missing."},
        {With(good, "ASET", "ASAT"), "Invalid bank file. The LIST chunk is not of type ASET."},
        {With(good, "SMPL", "SIMP"), "Invalid bank file. Only SMPL chunks are allowed in the asset list chunk."},
        {With(good, "LIST", "LOST", good.find("SMPL")), "Invalid bank file. The INST LIST chunk is missing."},
        {With(good, "INST", "INSE"), "Invalid bank file. The LIST chunk is not of type INST."},
        {With(good, "PTCH", "PATC"), "Invalid bank file. Only PTCH chunks are allowed in the instrument list chunk."},
        {BankFile("", "", 1.0001f), "Invalid bank file. The bank version is incorrect, the correct version is 1.000."},
        {BankFile("", BankPatch{"MULT", ""}), "Invalid patch type \"MULT\"! Patch ID: patch"},
        {BankFile("", BankPatch{"basc", TONE, "", Little(0, 3) + Little(128, 1)}), "endRange"},
        {BankFile("", BankPatch{"basc", TONE, "", Little(0, 2) + Little(200, 1) + Little(201, 1)}), "startRange"},
        {BankFile("", BankPatch{"basc", ""}), "The patch: patch lacks a part of its description."},
        {BankFile("", BankPatch{"basc", "<generator> type=sample, assetname=x </generator>"}), "Could not find asset: (x)."},
        {BankFile("", BankPatch{"fm2 ", wave + "<generator> </generator>" + fm}), "Fm2 patches must have continuous generators with wrapping bounds."},
        {BankFile("", BankPatch{"fm2 ", wave + wave + With(fm, "soft", "loud")}), "Invalid sync mode: loud."},
        {BankFile("", BankPatch{"mult", "<mpat> name=x& </mpat>"}), "The patch: x could not be found. For multi patches all sub patches must be loaded first."},
        {BankFile("", BankPatch{"mult", "<some> name=x& </some>"}), "The patch: patch has an invalid descriptor with id some"},
        {BankFile("", BankPatch{"sfz ", wave + "<sfzi> a=1i, b=1i, c=0f, d=0f, e=0f, f=60b, g=1f </sfzi>"}), "Sfz can only support sample data generators."},
        {BankFile(BankSample{"a", SineOf(100, 1), 44100, 12}, ""), "Invalid PCM format. 12bit pcm data is not supported."},
        {BankFile(BankSample{"a", "abc"}, ""), "Invalid PCM format. The PCM data was an invalid size."},
        {With(good, "envp", "envx"), "Invalid custom descriptor: envx"},
        {good.substr(0, good.size() - 2), "The file ends too early."},
    };
    for (const auto& [bytes, complaint] : rows) EXPECT_EQ(complaint, BankComplaint("a.bank", bytes));
    EXPECT_EQ("Invalid bank resource was provided. An extension must be included in the resource name.", BankComplaint("folder.bank/name", good));
    // The tags don't match, and the text is refused while the patch is turned into bytes, before
    // there is a bank.
    EXPECT_EQ("Invalid tag! <lfo>...</filter>", Complaint([] { BankPatch{"basc", "<lfo>a,,b</filter>"}.operator std::string(); }));
}

TEST_F(SynthFiles, PatchesSoundAsTheyAreDescribed) {
    const std::string samples = BankSample{"left", [] {                 // the right side is noise that nobody should hear
        std::string both;
        const std::string tone = SineOf(100, 1);
        // Left and right take turns with 2 bytes each. Little cuts the growing product to its
        // lowest 16 bits, which scatters the values of the right side.
        for (std::size_t i = 0; i < tone.size(); i += 2) both += tone.substr(i, 2) + Little(std::int64_t(i * i * 977), 2);
        return both;
    }(), 44100, 16, 2};
    const std::string sampled = "<generator> type=sample, assetname=left, loopmode=continuous </generator> <envelope> sustainlevel=1 </envelope> <lfo> </lfo>";
    const std::string waves = "<generator> loopmode=continuous </generator> <generator> loopmode=continuous </generator> <envelope> sustainlevel=1 </envelope> <envelope> </envelope> <lfo> </lfo>";
    // With keytrack=50 only half the distance from key 69 counts: 73 gives 69 + 2, and tune=100
    // adds a semitone, so 72 is heard. A sustain level of 0.5 is 6 dB less, from -15.1 to -21.1.
    // For fm2 patches a moves the tone: with a=2, key 60 sounds an octave higher, at 72, while b=2
    // leaves it at 60.
    const struct { BankPatch patch; int key; double heard, loudness; } rows[] = {
        {{"basc", TONE}, 69, 69, -15.1}, {{"basc", TONE}, 72, 72, -15.1},
        {{"basc", "<generator> loopmode=continuous, keytrack=50, tune=100 </generator> <envelope> sustainlevel=0.5 </envelope> <lfo> </lfo>"}, 73, 72, -21.1},
        {{"basc", sampled}, 69, 69, -15.9}, {{"basc", sampled}, 57, 57, -15.9},
        {{"fm2 ", waves + "<fm2c> a=1d, b=2d, c=0d, d=soft& </fm2c>"}, 60, 60, -15.1},
        {{"fm2 ", waves + "<fm2c> a=2d, b=1d, c=0d, d=soft& </fm2c>"}, 60, 72, -15.1},
    };
    for (const auto& row : rows) {
        const Ear& heard = Play("a.bank", BankFile(samples, row.patch), row.key);
        // Ear::Key searches in steps of 0.1, so a match can't be expected to be closer than that.
        EXPECT_NEAR(row.heard, heard.Key(0.1, 0.15), 0.11) << row.patch.parts;
        // The part from 0.1 to 0.4 seconds leaves out the beginning of the note and its release,
        // which starts at 0.5.
        EXPECT_NEAR(row.loudness, heard.Loudness(0.1, 0.3), 0.3) << row.patch.parts;
        EXPECT_LT(heard.Loudness(0.6, 0.3), -100);
    }
}

// SoundFonts

TEST_F(SynthFiles, SoundFontsSoundAsTheirZonesSay) {
    const auto font = [](FontFile::Zones preset, FontFile::Zones instrument) { return FontFile{std::move(preset), std::move(instrument)}; };
    const std::pair<int, int> sample{53, 0}, loop{54, 1}, instrument{41, 0};
    // Both bounds share one amount, the low one in the lower byte: 60 to 72 becomes 72 * 256 + 60.
    const auto range = [](int low, int high) { return high << 8 | low; };
    const double loud = -18.9;                              // of a sine in the middle
    // Velocity 64 costs 40 * log10(127 / 64) = 11.9 dB. Tunings of preset and instrument add up, 2
    // + 1 semitones, and so do attenuations, 60 + 60 tenths of a decibel. The root key doesn't:
    // the instrument's 57 holds and the preset's 20 is ignored. Where zones divide the keys, 69
    // falls into the second and is tuned an octave down. The -164.2 is plain silence: Ear starts
    // its sum at 1e-12 and divides by the 26460 values of the part.
    const struct { const char* name; FontFile font; int key, velocity; double heard, loudness; } rows[] = {
        {"plain", font({{instrument}}, {{loop, sample}}), 69, 127, 69.04, loud},
        {"softer velocity", font({{instrument}}, {{loop, sample}}), 69, 64, 69.04, loud - 11.9},
        {"tuning adds up", font({{{51, 2}}, {instrument}}, {{loop, {51, 1}, sample}}), 69, 127, 72.04, loud},
        {"attenuation adds up", font({{{48, 60}, instrument}}, {{{48, 60}}, {loop, sample}}), 69, 127, 69.04, loud - 12},
        {"root key is the instrument's own", font({{{58, 20}, instrument}}, {{loop, {58, 57}, sample}}), 57, 127, 69.04, loud},
        {"zones by key", font({{{43, range(60, 72)}, instrument}}, {{{43, range(0, 59)}, loop, {51, 12}, sample}, {{43, range(60, 127)}, loop, {51, -12}, sample}}), 69, 127, 57.04, loud},
        {"no zone for this key", font({{{43, range(70, 72)}, instrument}}, {{loop, sample}}), 69, 127, 0, -164.2},
        {"sustain", font({{instrument}}, {{loop, {36, -12000}, {37, 200}, sample}}), 69, 127, 69.04, loud - 20},
        {"low bytes of 24 bits", FontFile{{{instrument}}, {{loop, sample}}, 44100, 0, 44100, 0, 44100, 44100, std::string(44100, '\x11')}, 69, 127, 69.04, loud},
    };
    for (const auto& row : rows) {
        // Program 7 is the number that FontFile gives to its preset.
        const Ear& heard = Play("a.sf2", row.font, row.key, row.velocity, 7);
        // A row with 0 expects silence, in which there is no tone to look for, so the key is not
        // measured.
        EXPECT_NEAR(row.heard, row.heard ? heard.Key(0.1, 0.15) : 0, 0.11) << row.name;
        EXPECT_NEAR(row.loudness, heard.Loudness(0.1, 0.3), 0.3) << row.name;
    }
    const PatchBank bank(MadeFile("a.sf2", FontFile()));
    EXPECT_EQ("Small font", bank.Name());
    EXPECT_EQ("MultiPatch: First, IntervalCount: 1, IntervalType: Key", bank.GetPatch(0, 7)->ToText());
}

TEST_F(SynthFiles, BrokenSoundFontsSayWhatIsWrong) {
    const std::string good = FontFile();
    const auto zones = [](FontFile::Zones preset, FontFile::Zones instrument) -> std::string { return FontFile{std::move(preset), std::move(instrument)}; };
    // Rows with changed tags keep the length of the tag, so the sizes around it stay right. Rows
    // with changed sizes take one byte off, and the chunk no longer holds whole records. "info"
    // and "PDTA" are accepted, while "SDTA" is not. Amount 0x2010 means the keys 16 to 32 and
    // 0x4030 the keys 48 to 64: preset and instrument share no key, and still the font loads.
    const struct { std::string bytes, complaint; } rows[] = {
        {good, ""}, {With(With(good, "INFO", "info"), "pdta", "PDTA"), ""},
        {With(good, "RIFF", "RAFF"), "Invalid soundfont. Could not find RIFF header."},
        {With(good, "sfbk", "sfbx"), "Invalid soundfont. Riff type is invalid."},
        {With(good, "LIST", "LOST"), "Invalid soundfont. Could not find INFO LIST chunk."},
        {With(good, "INFO", "INFA"), "Invalid soundfont. The LIST chunk is not of type INFO."},
        {With(good, "INAM", "IXYZ"), "Invalid soundfont. The Chunk: IXYZ was not expected."},
        {With(good, "sdta", "SDTA"), "Invalid soundfont. List is not of type sdta."},
        {With(good, "smpl", "sample"s.substr(0, 4)), "Invalid soundfont. Unknown chunk id: samp."},
        {With(good, "smpl", "sm24"), "Only 16 and 24 bit samples are supported."},
        {With(good, "pdta", "pdtx"), "Invalid soundfont. The LIST chunk is not of type pdta."},
        {With(good, "pmod", "pmox"), "Invalid soundfont. Unrecognized sub chunk: pmox"},
        {With(good, "phdr" + Little(76, 4), "phdr" + Little(75, 4)), "Invalid SoundFont. The preset chunk was invalid."},
        {With(good, "pgen" + Little(8, 4), "pgen" + Little(7, 4)), "Invalid SoundFont. The presetzone chunk was invalid."},
        {With(good, "shdr" + Little(92, 4), "shdr" + Little(91, 4)), "Invalid SoundFont. The sample header chunk was invalid."},
        {zones({}, {{{53, 0}}}), "Invalid soundfont. A preset or an instrument has no zone."},
        {zones({{{51, 0}}, {}}, {{{53, 0}}}), "Invalid soundfont. A zone of a preset is empty."},
        {zones({{{43, 0x2010}, {44, 0x7F00}, {41, 0}}}, {{{43, 0x4030}, {53, 0}}}), ""},
        {good.substr(0, good.size() - 1), "The file ends too early."},
    };
    for (const auto& [bytes, complaint] : rows) EXPECT_EQ(complaint, BankComplaint("a.sf2", bytes));
    // The font has one instrument and one sample, both number 0, so number 1 is too high. In the
    // last row the closing record of the preset's zones points to generator 900, where the list
    // has just one and its end. Only the presence of a complaint is checked, not its words.
    for (const auto& broken : {zones({{{41, 1}}}, {{{53, 0}}}), zones({{{41, 0}}}, {{{53, 1}}}), zones({{{41, 0}}}, {{{61, 1}, {53, 0}}}),
                               With(good, "pbag" + Little(8, 4) + Little(0, 4) + Little(1, 2), "pbag" + Little(8, 4) + Little(0, 4) + Little(900, 2))})
        EXPECT_NE("", BankComplaint("a.sf2", broken)) << "a number points nowhere";
}

TEST_F(SynthFiles, AbsurdValuesAreNotHeard) {
    // LOUD holds a place in the text, which the rows below fill with a number. As With changes the
    // text before it is parsed, the word itself doesn't reach the parser.
    const std::string sfz = "<generator> type=sample, assetname=tone, loopmode=continuous </generator> <envelope> </envelope> <envelope> </envelope> <envelope> sustainlevel=1 </envelope> "
                            "<lfo> depth=1e30 </lfo> <lfo> depth=1e30 </lfo> <lfo> depth=1 </lfo> <filter> type=lowpass, cutoff=100 </filter> <sfzi> a=0i, b=0i, c=LOUDf, d=0f, e=0f, f=60b, g=1f </sfzi>";
    const std::pair<const char*, std::string> rows[] = {
        {"a.sf2", FontFile{{{{41, 0}}}, {{{48, -32768}, {54, 1}, {53, 0}}}}},
        {"a.sf2", FontFile{{{{41, 0}}}, {{{13, 32767}, {54, 1}, {53, 0}}}}},
        {"a.bank", BankFile("", BankPatch{"fm2 ", "<generator> loopmode=continuous </generator> <generator> loopmode=continuous </generator> <envelope> sustainlevel=1 </envelope> "
                                                  "<envelope> </envelope> <lfo> </lfo> <fm2c> a=1e308d, b=1e308d, c=0d, d=soft& </fm2c>"})},
        {"a.bank", BankFile("", BankPatch{"basc", With(TONE, "sustainlevel=1", "sustainlevel=3e38")})},
        {"a.bank", BankFile(BankSample(), BankPatch{"sfz ", With(sfz, "LOUD", "1e30")})},
        {"a.bank", BankFile(BankSample(), BankPatch{"sfz ", With(sfz, "LOUD", "0")})},
    };
    for (const auto& [name, bytes] : rows) {
        Play(name, bytes, 60, 127, 7);
        // The comparison is false for NaN as well as for infinity, so a single such sample fails
        // the row.
        EXPECT_TRUE(std::all_of(sound.begin(), sound.end(), [](float value) { return std::abs(value) < 1000; })) << &name - &rows[0].first;
    }
}

// Others

TEST_F(SynthFiles, SfzTextsDescribeTheirRegions) {
    // The nearest header wins: the group's tune=5 replaces the global 10, and the second region's
    // own 20 replaces both, while it keeps the group's volume of -3. A new group starts afresh.
    // Words before the first header, comments and unknown headers are passed over.
    const std::string text = "made by hand <global> tune=10 // all\n<group>tune=5 volume=-3\n<region>sample=Dir/Piano Low key=f#4 lochan=1 hichan=16 loop_mode=LOOP_SUSTAIN\n"
                             "<region> sample=b.wav lokey=eb4 hikey=60 tune=20 fil_type=bpf_2p ampeg_release=0.5 count=1\n<group> <region> tune=3\n<other> sample=x\n";
    const Sfz::SfzReader reader(std::make_unique<std::istringstream>(text), "folder/piano.sfz");
    EXPECT_EQ("piano", reader.Name);
    // The regions are used by index below, so a wrong number has to end the test here.
    ASSERT_EQ(2u, reader.Regions().size()) << "one has no sample";
    const auto &first = reader.Regions()[0], &second = reader.Regions()[1];
    EXPECT_EQ("dir/piano low.wav, Chan: 0-15, Key: 66-66", first.ToText());
    // eb4 is key 63, counted from c4 as 60. Bounds given the wrong way round are kept as they
    // stand.
    EXPECT_EQ("b.wav, Chan: 0-15, Key: 63-60", second.ToText());
    EXPECT_EQ((std::tuple(5, 20, -3.0f, 0.5f)), (std::tuple(first.Tune, second.Tune, second.Volume, second.AmpEG.Release)));
    // count=1 makes the second region a one-shot, and its filter type bpf_2p comes out as no
    // filter. The upper case of the first region's loop mode makes no difference.
    EXPECT_EQ((std::tuple(Bank::Components::LoopModeEnum::LoopUntilNoteOff, Bank::Components::LoopModeEnum::OneShot, Bank::Components::FilterTypeEnum::None)),
              (std::tuple(first.LoopMode, second.LoopMode, second.FilterType)));
    // One value is no number, one is out of range, and one is neither the name nor the number of a
    // key.
    for (const char* const broken : {"<region> tune=much ", "<region> tune=99999 ", "<region> key=x "})
        EXPECT_NE("", Complaint([&] { Sfz::SfzReader(std::make_unique<std::istringstream>(broken), ""); })) << broken;
}

TEST_F(SynthFiles, WavesAreReadAsTheyWereWritten) {
    // The last value lies beyond full volume, to see how the writer deals with it.
    const std::vector<float> sound{0, 0.5f, -0.5f, 0.99f, -1, 1.5f};
    for (const int bits : {8, 16, 24, 32}) {
        MadeFile unfinished("a.part", ""), file("a.wav", "");
        // The writer is a temporary and ends with this statement, so both files are complete when
        // they are looked at.
        Wave::WaveFileWriter(44100, 2, bits, unfinished, file).Write(std::span(sound));
        // A header of 44 bytes and six values: with 16 bits that makes 56.
        EXPECT_EQ(44u + 6 * std::size_t(bits) / 8, file.bytes.size());
        // The writer's first file is a workplace, which has to be empty once the real one is done.
        EXPECT_EQ("", unfinished.bytes);
        const auto read = Wave::WaveHelper::GetSampleDataInterleaved(Wave::WaveFileReader(file).ReadWaveFile(), 2);
        ASSERT_EQ(sound.size(), read.size());
        // What is louder than 1 comes back as 1. With 8 bits a step is 1 / 128, about 0.008, hence
        // the wider tolerance.
        for (std::size_t i = 0; i < sound.size(); ++i) EXPECT_NEAR(std::min(1.0f, sound[i]), read[i], bits == 8 ? 0.01 : 1e-4) << bits;
    }
}

TEST_F(SynthFiles, WavesHaveManyKindsOfChunks) {
    const std::string format = Little(1, 2) + Little(1, 2) + Little(22050, 4) + Little(0, 6) + Little(16, 2);
    // Root key 72, and half of the 32-bit range as its fraction, which is half a semitone or 50
    // cents. Then come one loop of type 7, from frame 2 to frame 5, and its closing zeros.
    const std::string sampler = Little(0, 8) + Little(45350, 4) + Little(72, 4) + Little(1 << 31, 4) + Little(0, 8) + Little(1, 4) + Little(0, 8) + Little(7, 4) + Little(2, 4) + Little(5, 4) + Little(0, 8);
    const auto file = [](const std::string& chunks) { return MadeFile("a.wav", Chunk("RIFF", "WAVE" + chunks)); };
    // Longer than it need be, and an odd size with the zero behind it
    const std::string all = Chunk("fmt ", format + "more"s) + Chunk("LIST", "adtl" + Chunk("labl", Little(1, 4) + "hi\0"s) + "\0"s) + Chunk("smpl", sampler) + Chunk("odd ", "abc") + "\0"s +
                            Chunk("data", SineOf(10, 1));
    const Wave::WaveFile wave = Wave::WaveFileReader(file(all)).ReadWaveFile();
    // The label lies within the list, so it isn't counted here, while the unknown chunk is.
    EXPECT_EQ(5u, wave.Chunks().size());
    EXPECT_EQ(Wave::CompressionCode::Pcm, wave.Format().FormatCode());
    EXPECT_EQ(Wave::LoopType::Unknown, wave.FindChunk<Wave::SamplerChunk>()->Loops[0].Type());
    EXPECT_EQ("hi", dynamic_cast<const Wave::LabelChunk&>(*wave.FindChunk<Wave::ListChunk>()->SubChunks[0]).Text);
    const SampleDataAsset sample("tone", wave);
    EXPECT_EQ("Name: tone, SampleRate: 22050Hz, Size: 20 bytes", sample.ToText());
    // The file names the last frame of the loop, 5, and the asset the one after it, 6. The end is
    // 10, as 20 bytes of 16-bit mono sound are 10 frames.
    EXPECT_THAT((std::vector<double>{double(sample.RootKey), double(sample.Tune), sample.LoopStart, sample.LoopEnd, sample.End}), ElementsAre(72, 50, 2, 6, 10));

    std::string nested = "abcd";
    // Each round wraps the list into another one, until 20 lie in each other.
    for (int i = 0; i < 20; ++i) nested = Chunk("LIST", "adtl" + nested);
    // The sizes and the number of loops promise far more than the file holds: INT_MAX loops, for
    // example, in a chunk of 36 bytes. A size of -5 must end in the same complaint as one that is
    // too large.
    const struct { MadeFile file; std::string complaint; } rows[] = {
        {MadeFile("", Chunk("RIFF", "WAVX")), "The asset could not be loaded because the RIFF chunk was missing or was not of type WAVE."},
        {file("data" + Little(-5, 4)), "The file ends too early."}, {file("data" + Little(5, 4)), "The file ends too early."},
        {file("smpl" + Little(36, 4) + Little(0, 28) + Little(INT_MAX, 4) + Little(0, 4)), "The file ends too early."},
        {file(nested), "The lists of the file lie too deep in each other."}, {file(""), "The wave file has no format chunk."}};
    // Reading the file and making the asset from it are one piece of work here, so a complaint may
    // come from either.
    for (const auto& row : rows) EXPECT_EQ(row.complaint, Complaint([&] { SampleDataAsset("a", Wave::WaveFileReader(row.file).ReadWaveFile()); }));
}
