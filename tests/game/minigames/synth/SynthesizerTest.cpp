// The synthesizer without its instruments: channels, voices and buffers.
#include "Files.h"
#include "engine/core/World.h"
#include "game/minigames/synth/bank/PatchBank.h"
#include "game/minigames/synth/synthesis/Synthesizer.h"
#include "game/minigames/synth/util/SynthHelper.h"
#include <gmock/gmock.h>

using namespace MIDISynthesis;
using namespace MIDISynthesis::Synthesis;
using testing::ElementsAre;

/// An instrument that sounds as a steady tone of the note's velocity, left only, and fades away for as long as it is let.
class Probe : public Patch {
public:
    using Patch::Patch;
    // Mixes by adding, so voices that sound together sum up. The step of two leaves the right
    // samples alone. A released voice is marked as stopped after it has been mixed, so it is heard
    // for one more block; the tests below count on that.
    void Process(VoiceParameters& voice, int startIndex, int endIndex) const override {
        std::vector<float>& out = voice.synthParams->synth.WorkingBuffer();
        for (int i = startIndex; i < endIndex; i += 2) out[std::size_t(i)] += float(voice.velocity) / 64;
        if (voice.state == VoiceStateEnum::Stopping && !isFading) voice.state = VoiceStateEnum::Stopped;
    }
    // Remembers the voice even when it refuses the note, which it does for key 127.
    bool Start(VoiceParameters& voice) const override {
        last = &voice;
        return voice.note != 127;
    }
    // A lower key keeps a smaller mix, 2/128 against 3/128. In the test of stealing, key 2 has to
    // go before key 3, whichever was released first.
    void Stop(VoiceParameters& voice) const override { voice.mix1 = float(voice.note) / 128; }
    void Load(const Bank::Descriptors::DescriptorList&, AssetManager&) override {}

    // Points to a voice that it does not own, and outlasts the test as a static: read it only
    // after a NoteOn of the same test.
    static inline VoiceParameters* last;
    static inline bool isFading;
};

// A synthesizer with five voices and a bank whose one instrument is the probe, so that the samples
// tell which notes are sounding.
class Synthesizers : public testing::Test {
protected:
    Synthesizers() {
        // The type has to be known before a bank that names it is loaded.
        Bank::PatchBank::AddCustomPatchType<Probe>("prob");
        Probe::isFading = false;
        // Pairs of a bank and a range of programs, low byte first: 127 << 8 reaches from 0 to 127.
        // So banks 0, 128 and 5 exist, and bank 6 does not.
        const std::string everywhere = Little(0, 2) + Little(127 << 8, 2) + Little(128, 2) + Little(127 << 8, 2) + Little(5, 2) + Little(127 << 8, 2);
        synth.LoadBank(MadeFile("a.bank", BankFile("", BankPatch{"prob", "", "probe", everywhere})));
    }
    /// The keys that are heard, by their velocities: 10 + 20 + 40 is 70.
    int Heard() {
        // Renders a block at every call, so calling it also moves time on.
        synth.GetNext();
        return int(std::lround(synth.WorkingBuffer()[0] * 64));
    }
    World world;
    Synthesizer synth{44100, 2, 64, 1, 5};
};

// Sizes go to multiples of 64: 441 becomes 448, and 448 * 3 buffers * 2 channels are 2688 samples.
// Excess is cut, 5000 to 2240 and 1000 voices to 250; a count of 0 becomes 1, and a single voice
// becomes 5.
TEST_F(Synthesizers, HaveBuffersOfWholeBlocks) {
    const struct { int rate, channels, size, count, polyphony; std::vector<int> expected; } rows[] = {
        {44100, 1, 1024, 1, 40, {1024, 1, 1024, 40}}, {44100, 2, 441, 3, 40, {448, 3, 2688, 40}}, {44100, 2, 5000, 0, 1000, {2240, 1, 4480, 250}}, {44100, 1, 10, 1, 1, {64, 1, 64, 5}}};
    for (const auto& row : rows) {
        const Synthesizer one(row.rate, row.channels, row.size, row.count, row.polyphony);
        EXPECT_EQ(row.expected, (std::vector{one.MicroBufferSize(), one.MicroBufferCount(), const_cast<Synthesizer&>(one).WorkingBufferSize(), one.Polyphony()}));
    }
    EXPECT_THROW(Synthesizer(7999, 2), std::invalid_argument);
    EXPECT_THROW(Synthesizer(44100, 3), std::invalid_argument);
    EXPECT_THROW(synth.LoadBank(std::shared_ptr<const Bank::PatchBank>()), std::invalid_argument);
}

TEST_F(Synthesizers, ChannelsObeyTheirControllers) {
    using Channel = const SynthParameters&;
    // Pitches are in cents, with a range of 200 unless it is set. The wheel at 127, 127 stands at
    // 8191/8192 of its way, and 1199.85 is cut to 1199. Data entry acts on the parameter chosen by
    // 101 and 100, and 98 takes that choice away. Coarse tuning counts semitones from 64, so 76
    // gives 1200; fine tuning of 32 gives (32 - 64) / 64 * 100 = -50.
    const struct { std::vector<std::array<int, 3>> messages; std::function<double(Channel)> value; double expected; } rows[] = {
        {{{0xE0, 0, 0}}, [](Channel c) { return c.currentPitch; }, -200},
        {{{0xB0, 101, 0}, {0xB0, 100, 0}, {0xB0, 6, 12}, {0xE0, 127, 127}}, [](Channel c) { return c.currentPitch; }, 1199},     // a wider bend
        {{{0xB0, 101, 0}, {0xB0, 100, 0}, {0xB0, 6, 12}, {0xB0, 38, 50}, {0xE0, 0, 0}}, [](Channel c) { return c.currentPitch; }, -1250},
        {{{0xB0, 6, 12}, {0xE0, 0, 0}}, [](Channel c) { return c.currentPitch; }, -200},                                         // no parameter was chosen
        {{{0xB0, 101, 0}, {0xB0, 100, 0}, {0xB0, 98, 1}, {0xB0, 6, 12}, {0xE0, 0, 0}}, [](Channel c) { return c.currentPitch; }, -200},
        {{{0xB0, 101, 0}, {0xB0, 100, 2}, {0xB0, 6, 76}}, [](Channel c) { return c.Tuning(); }, 1200},
        {{{0xB0, 101, 0}, {0xB0, 100, 1}, {0xB0, 6, 32}}, [](Channel c) { return c.Tuning(); }, -50},
        {{{0xB0, 7, 255}}, [](Channel c) { return c.volume.Coarse(); }, 127},                                                    // as loud as can be
        {{{0xB0, 11, 64}, {0xB0, 43, 0}}, [](Channel c) { return c.currentVolume; }, 0.25},
        {{{0xB0, 10, 0}, {0xB0, 42, 0}}, [](Channel c) { return c.currentPan.Left; }, 1},
        {{{0xB0, 1, 127}, {0xB0, 33, 127}}, [](Channel c) { return c.currentMod; }, 100},
        {{{0xB0, 1, 127}, {0xE0, 0, 0}, {0xB0, 121, 0}}, [](Channel c) { return c.currentMod + c.currentPitch; }, 0},
        {{{0xC0, 5, 0}, {0xB0, 0, 5}}, [](Channel c) { return c.program * 1000 + c.bankSelect; }, 5005},
        {{{0xB0, 0, 6}}, [](Channel c) { return c.bankSelect; }, 0},                                                             // there is no such bank
        {{{0xA0, 60, 9}, {0xB0, 55, 9}, {0xF0, 1, 1}}, [](Channel c) { return c.holdPedal; }, 0},
    };
    for (const auto& row : rows) {
        // All rows share channel 3, so ranges, tunings and programs of the row before must go
        // first.
        synth.ResetSynthControls();
        synth.ResetPrograms();
        for (const auto& [command, data1, data2] : row.messages) synth.ProcessMidiMessage(3, command, data1, data2);
        // The note comes after the messages, because the channel is reached through the voice that
        // the probe saw last.
        synth.NoteOn(3, 60, 100);
        EXPECT_NEAR(row.expected, row.value(*Probe::last->synthParams), 0.004) << &row - rows;
    }
    synth.ProcessMidiMessage(9, 0xB0, 0, 0);
    synth.NoteOn(9, 60, 255);
    EXPECT_EQ(128, Probe::last->synthParams->bankSelect) << "drums have a bank of their own";
    EXPECT_EQ(127, Probe::last->velocity);
    // Nothing is expected but to survive: channels outside 0 to 15, and keys such as 188 and 383.
    // The -1 turns into key 127, which the probe refuses.
    for (const int channel : {-1, 16, 255})
        for (const int data : {-1, 60, 255}) synth.ProcessMidiMessage(channel, 0x90, data, 100), synth.ProcessMidiMessage(0, 0x90, data + 128, 100);
}

TEST_F(Synthesizers, NotesEndWhenTheirKeyAndThePedalAllowIt) {
    synth.NoteOn(0, 60, 10);
    synth.NoteOn(1, 60, 20);
    synth.NoteOn(1, 127, 64);                               // its instrument refuses
    EXPECT_EQ(30, Heard());
    EXPECT_EQ(2, synth.ActiveVoices());
    // The pedal goes down before the key comes up, so the voice on channel 0 is held, while
    // channel 1 has no pedal and lets go.
    synth.ProcessMidiMessage(0, 0xB0, 64, 127);
    // A note on with velocity 0 counts as a note off.
    synth.ProcessMidiMessage(0, 0x90, 60, 0);
    synth.ProcessMidiMessage(1, 0x80, 60, 0);
    EXPECT_EQ(30, Heard());
    EXPECT_EQ(10, Heard()) << "only the pedal holds it";
    synth.NoteOn(0, 62, 40);
    // 63 is the highest value that counts as pedal up. It frees key 60, but not key 62, which
    // nobody has released.
    synth.ProcessMidiMessage(0, 0xB0, 64, 63);
    Heard();
    EXPECT_EQ(40, Heard()) << "its key is still down";
    synth.NoteOn(0, 62, 20);
    EXPECT_EQ(60, Heard()) << "struck again: the old one is on its way out";
    EXPECT_EQ(20, Heard());
    // Sent on channel 5, yet it ends the note on channel 0. Controller 123 lets voices have their
    // last block; 120, further down, silences them at once.
    synth.ProcessMidiMessage(5, 0xB0, 123, 0);
    Heard();
    EXPECT_TRUE(synth.IsIdle());
    synth.NoteOn(0, 62, 20);
    synth.ProcessMidiMessage(5, 0xB0, 120, 0);
    EXPECT_EQ(0, Heard());
    EXPECT_EQ(5, synth.FreeVoices());
}

// Velocities 1, 2, 4, 8 and 16 fill all five voices and sum to 31, so the total names the voice
// that went: 31 - 4 + 64 means key 2. Released voices go before held ones. Skip drops the new
// note, even with released voices about.
TEST_F(Synthesizers, ANewNoteTakesTheVoiceThatIsMissedLeast) {
    // Released voices must stay active here, or their places would be free and nothing would have
    // to be stolen.
    Probe::isFading = true;
    const struct { VoiceStealEnum method; std::vector<int> released; int heard; } rows[] = {
        {VoiceStealEnum::Quietest, {}, 31 - 1 + 64}, {VoiceStealEnum::Oldest, {}, 31 - 1 + 64}, {VoiceStealEnum::Skip, {1, 2}, 31},
        {VoiceStealEnum::Quietest, {3, 2}, 31 - 4 + 64}, {VoiceStealEnum::Oldest, {3, 2}, 31 - 4 + 64}, {VoiceStealEnum::Quietest, {2, 3}, 31 - 4 + 64}};
    for (const auto& row : rows) {
        synth.NoteOffAll(true);
        synth.SetVoiceStealMethod(row.method);
        for (int i = 0; i < 5; ++i) synth.NoteOn(0, i, 1 << i);
        for (const int key : row.released) synth.NoteOff(0, key);
        synth.NoteOn(0, 60, 64);
        EXPECT_EQ(row.heard, Heard()) << &row - rows;
        EXPECT_EQ(5, synth.ActiveVoices());
    }
}

TEST_F(Synthesizers, GiveTheirSoundAsWholeNumbersToo) {
    const auto heard = [&](int velocity, float volume, bool isLittleEndian) {
        synth.NoteOffAll(true);
        synth.NoteOn(0, 60, velocity);
        synth.SetMasterVolume(volume);
        synth.SetEndianMode(isLittleEndian);
        std::vector<char> bytes(std::size_t(synth.RawBufferSize()));
        synth.GetNext(std::span(bytes));
        return std::vector<int>(bytes.begin(), bytes.begin() + 2);
    };
    // Velocity 32 is a sample of 0.5, which becomes 16384 = 0x4000, with the low byte first or
    // last.
    EXPECT_THAT(heard(32, 1, true), ElementsAre(0, 0x40));
    EXPECT_THAT(heard(32, 1, false), ElementsAre(0x40, 0));
    // The volume stops at 3, and a sample of 1 * 3 is held at 0x7FFF, whose low byte reads as -1
    // in a signed char.
    EXPECT_THAT(heard(64, 5, true), ElementsAre(-1, 0x7F)) << "no louder than it can be";
    EXPECT_EQ(3, synth.MasterVolume());
    synth.SetMixGain(0);
    EXPECT_EQ(0.05f, synth.MixGain());
}
