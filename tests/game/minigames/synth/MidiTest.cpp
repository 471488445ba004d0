// Songs: what files say, what synthesizers are told, and when.
#include "Files.h"
#include "engine/core/World.h"
#include "game/minigames/midi/Sequencers.h"
#include <gmock/gmock.h>

using namespace MIDISynthesis;
using namespace MIDISynthesis::Sequencer;
using Midi::MidiFile;
using testing::ElementsAre, testing::ElementsAreArray;
using namespace std::string_literals;

TEST(MidiFile, ReadsEventsAsTheirBytesSay) {
    // A row holds one track's bytes and the text wanted for them: delta time, name, channel and
    // two data bytes, or else the complaint. The bytes 81 00 make 1 * 128 + 0 = 128 ticks, and a
    // NoteOn with velocity 0 reads as a NoteOff. A running status outlives a meta event but not a
    // system exclusive one, after which the stray 3E yields no event. The suffix s keeps the zero
    // bytes, at which a plain literal would end.
    const struct { std::string bytes, events; } rows[] = {
        {"\0\x90\x3C\x40\0\x3E\x40"s, "0 MidiEvent: NoteOn 0 60 64,0 MidiEvent: NoteOn 0 62 64"},                       // the second goes on with the status
        {"\x81\0\x92\x3C\0"s, "128 MidiEvent: NoteOff 2 60 0"},
        {"\0\x90\x3C\x40\0\xFF\x51\3\x07\xA1\x20\0\x3E\x40"s, "0 MidiEvent: NoteOn 0 60 64,0 MetaEvent: Tempo -1 81 0,0 MidiEvent: NoteOn 0 62 64"},
        {"\0\x90\x3C\x40\0\xF0\x43\1\2\xF7\0\x3E\xC1\5"s, "0 MidiEvent: NoteOn 0 60 64,0 SystemCommon: SystemExclusive -1 67 0,0 MidiEvent: ProgramChange 1 5 0"},
        {"\0\xB3\7\x50\0\xE3\0\x40"s, "0 MidiEvent: Controller(VolumeCoarse) 3 7 80,0 MidiEvent: PitchBend 3 0 64"},
        {"\0\xF0\xF7\0\xF8\0\xF2\1\2"s, "0 MidiEvent:  -1 0 0,0 SystemCommon: SongPosition -1 1 2"},
        {"\0\xFF\x21\1\3\0\xFF\x2F\0"s, "0 MetaEvent: MidiPort -1 33 3,0 MetaEvent: EndOfTrack -1 47 0"},
        {"\0\xFF\x54\5abcd"s, "The file ends too early."},
        {"\0\xFF\0\1a"s, "Invalid sequence number event."},
        {"\0\xFF\x20\2ab"s, "Invalid midi channel event. Expected size of 1."},
        {"\0\xFF\x21\2ab"s, "Invalid midi port event. Expected size of 1."},
        {"\0\xFF\x51\2ab"s, "Invalid tempo event. Expected size of 3."},
        {"\0\xFF\x54\2ab"s, "Invalid smpte event. Expected size of 5."},
        {"\0\xFF\x58\2ab"s, "Invalid time signature event. Expected size of 4."},
        {"\0\xFF\x59\1a"s, "Invalid key signature event. Expected size of 2."},
        {"\0\xFF\x0A\1a"s, "Not a valid meta message Status: 255 Meta: 10"},
        {"\0\xF4"s, "The system common message was invalid or unsupported : 244"},
        {"\0\xFD"s, "The real time message was invalid or unsupported : 253"},
        {"\xFF\xFF\xFF\xFF\x7F\x90\x3C\x40"s, "A number of variable length has more than four bytes."},
    };
    for (const auto& [bytes, events] : rows) {
        std::string read;
        const std::string complaint = Complaint([&] {
            const MidiFile song(MadeFile("a.mid", Song({bytes})));
            for (const auto& event : song.Tracks()[0].MidiEvents)
                read += (read.empty() ? "" : ",") + std::to_string(event->DeltaTime) + " " + event->ToText() + " " + std::to_string(event->Channel()) + " " +
                        std::to_string(event->Data1()) + " " + std::to_string(event->Data2());
        });
        // Only one of the two strings has text: a bad file throws in the constructor, before the
        // loop adds an event, and a good one leaves no complaint.
        EXPECT_EQ(events, complaint + read);
    }
}

TEST(MidiFile, FindsItsTracksAmongOtherThings) {
    const std::string song = Song({"\0\x99\x24\x40\0\xC9\5"s});
    // The search has to pass a lone M and a T before it meets the real MThd.
    EXPECT_EQ(480, MidiFile(MadeFile("", "xxMxT" + song)).Division());
    // The header takes 14 bytes: 4 of name, 4 of length and 6 of data. The unknown chunk put
    // behind it is skipped by its own length of 3, so the track is still found.
    EXPECT_EQ(1, MidiFile(MadeFile("", song.substr(0, 14) + "Junk" + Big(3, 4) + "abc" + song.substr(14))).Tracks()[0].NoteOnCount);
    const MidiFile read(MadeFile("", song));
    EXPECT_TRUE(read.Tracks()[0].isChannelActive(9));
    EXPECT_THAT(read.Tracks()[0].DrumInstruments, ElementsAre(5, 0));
    const auto complaint = [](const std::string& bytes) { return Complaint([&] { MidiFile{MadeFile("", bytes)}; }); };
    // The search gives up within 500 strange bytes, though a good song follows them.
    EXPECT_EQ("Invalid midi file : MThd chunk could not be found.", complaint(std::string(500, 'x') + song));
    EXPECT_EQ("Midi header is invalid.", complaint("MThd" + Big(7, 4) + song));
    EXPECT_EQ("Midi header is invalid.", complaint(Song({}, 0))) << "no ticks in a beat: its time would be endless";
    // Bytes 18 to 21 are the track's length. Six bytes end it right after C9, so the 5 that
    // belongs to the program change lies outside.
    EXPECT_EQ("The track length was invalid for the current MTrk chunk.", complaint(song.substr(0, 18) + Big(6, 4) + song.substr(22)));
}

TEST(MidiFile, TellsEveryMessageItsPlaceInTheSound) {
    // The first beat takes half a second, those after it a whole one. Track 0 comes first where both have something.
    MidiFile song(MadeFile("", Song({"\0\x90\x3C\x40\x83\x60\xFF\x51\3\x0F\x42\x40"s, "\0\x91\x3C\x40\x81\x70\x91\x3E\x40\x81\x70\x91\x40\x40\x83\x60\x81\x40\0\xFF\xFF\xFF\x7F\x81\x3E\0"s})));
    std::vector<std::pair<int, int>> heard;
    // Here delta is a place in frames counted from the song's beginning, not a distance from the
    // message before.
    for (const MidiMessage& message : song.ToMessages(44100)) heard.emplace_back(message.delta, message.channel);
    // A beat has 480 ticks. Tick 240 is a quarter of a second in, frame 11025, and tick 480 is
    // frame 22050, where the tempo changes (channel 255, as it has none). The next 480 ticks take
    // a whole second: 22050 + 44100 = 66150. The last rest of 268435455 ticks would need more
    // frames than an int holds, so it stops at INT_MAX.
    EXPECT_THAT(heard, ElementsAreArray({std::pair(0, 0), {0, 1}, {11025, 1}, {22050, 255}, {22050, 1}, {66150, 1}, {INT_MAX, 1}})) << "a rest of a week is the longest there is";
    EXPECT_EQ(MidiFile::SingleTrack, song.MidiFormat());
    // Track 0 had one NoteOn and track 1 had three, so both have been merged into the one track
    // that is left.
    EXPECT_EQ(4, song.Tracks()[0].NoteOnCount);
}

// Sequencers, as the synthesizer hears them

class Sequencers : public testing::Test {
protected:
    /// Renders until some time has come, and returns the messages with the beginnings of their micro-buffers.
    std::vector<std::pair<int, int>> Hear(MidiSequencer& sequencer, int frames) {
        std::vector<std::pair<int, int>> heard;
        // Time starts at 0 in each call, wherever the sequencer stands. The messages must be read
        // between filling the queue and rendering, while they still wait.
        for (int now = 0; now < frames; now += synth.MicroBufferSize()) {
            sequencer.FillMidiEventQueue();
            for (const MidiMessage& message : synth.WaitingMessages()) heard.emplace_back(now, message.data1);
            synth.GetNext();
        }
        return heard;
    }
    /// Notes of a beat each, on channel 0 and 1 in turn; a beat has 22050 frames.
    static MidiFile Scale(int notes) {
        std::string track;
        // The bytes 83 60 are 3 * 128 + 96 = 480 ticks, one beat. The next note follows with delta
        // 0, so a note ends on the very tick where its successor begins.
        for (int i = 0; i < notes; ++i) track += "\0"s + char(0x90 | i % 2) + char(60 + i) + "\x40\x83\x60"s + char(0x80 | i % 2) + char(60 + i) + "\0"s;
        return MidiFile(MadeFile("", Song({track})));
    }

    World world;
    Synthesis::Synthesizer synth{44100, 2, 128, 1};
};

TEST_F(Sequencers, AStreamPlaysWhatIsPushedWhenItIsDue) {
    MidiStreamSequencer stream(synth);
    // They are pushed out of order, and each key is a quarter of its time, so that the key tells
    // which message was heard: 300 becomes 75.
    for (const int due : {300, 0, 128, 127}) stream.PushMessageToPlayList({due, 0, 0x90, std::uint8_t(due / 4), 64});
    stream.PushMessageToPlayList({10, 3, 0x90, 1, 64});
    stream.SetMute(3, true);
    // Messages come with the micro-buffer their time falls in: 127 still belongs to the one at 0,
    // 128 opens the next, and 300 lies in 256 to 383. Channel 3 is muted, so its key 1 is missing.
    EXPECT_THAT(Hear(stream, 640), ElementsAreArray({std::pair(0, 0), {0, 31}, {128, 32}, {256, 75}}));
    EXPECT_FALSE(stream.IsPlaying());
    EXPECT_EQ(384, stream.CurrentStamp()) << "it stands still once all has been said";

    stream.PushMessageToPlayList({5000, 0, 0x90, 2, 64});
    stream.SetPlaySpeed(10);
    EXPECT_EQ(8, stream.PlaySpeed());
    // Speed 10 was cut to 8, so a micro-buffer covers 8 * 128 = 1024 frames of the stream. From
    // 384 the fifth one, at 512, covers 4480 to 5503 and with it 5000.
    EXPECT_THAT(Hear(stream, 1280), ElementsAre(std::pair(512, 2)));
    stream.Stop();
    EXPECT_EQ(0, stream.CurrentStamp());
}

TEST_F(Sequencers, ASongRunsToItsEndAndCanBeginAnywhere) {
    MidiFileSequencer player(synth);
    MidiFile song = Scale(4);
    player.Play();
    EXPECT_FALSE(player.IsPlaying()) << "without a song";
    EXPECT_TRUE(player.LoadMidi(song));
    player.SetMute(1, true);
    player.Play();
    EXPECT_FALSE(player.LoadMidi(song)) << "while it plays";
    // Beats begin at 22050, 44100 and 66150, and are heard in the micro-buffers from 22016, 44032
    // and 66048. Channel 1 has keys 61 and 63.
    EXPECT_THAT(Hear(player, 22050 * 3), ElementsAreArray({std::pair(0, 60), {22016, 60}, {44032, 61}, {44032, 62}, {66048, 62}})) << "the muted notes end, but never begin";
    player.UnMuteAllChannels();
    player.Seek(1);
    // One second is frame 44100, where 61 ends and 62 begins. Messages exactly at the target are
    // played, not skipped.
    EXPECT_THAT(Hear(player, 22050 * 2 + 128), ElementsAreArray({std::pair(0, 61), {0, 62}, {22016, 62}, {22016, 63}, {44032, 63}}));
    Hear(player, 256);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(0, player.CurrentTime());
}

TEST_F(Sequencers, AStepHasTheNotesThatBeginWithinItsSpan) {
    MidiStepSequencer steps(synth);
    MidiFile song = Scale(4);
    steps.LoadMidi(song);
    steps.PlayNextStep(22050);
    std::vector<int> keys;
    for (const auto& [now, key] : Hear(steps, 22050 * 3)) keys.push_back(key);
    // Key 61 begins at 22050, the very end of the span, and still belongs to the step; 62 begins
    // at 44100. Hear also returns the ends of notes, so the test asks only which keys occur.
    EXPECT_THAT(keys, testing::IsSupersetOf({60, 61}));
    EXPECT_THAT(keys, testing::Not(testing::Contains(62)));
}

TEST_F(Sequencers, AnImitatedSongWaitsAtTheEndOfEachNote) {
    MidiImitateSequencer teacher(synth);
    MidiFile song = Scale(2);
    teacher.LoadMidi(song);
    teacher.IsAutoPauseAtNote = true;
    teacher.Play();
    // It halts before it sends anything of frame 22050: neither the end of 60 nor the beginning of
    // 61 is heard.
    EXPECT_THAT(Hear(teacher, 44100), ElementsAre(std::pair(0, 60)));
    EXPECT_FALSE(teacher.IsPlaying());
    std::vector<MidiMessage> awaited;
    EXPECT_EQ(22050, teacher.GetCurrentStampWaitNotes(awaited));
    EXPECT_EQ(1u, awaited.size());
    // Without this, Play would meet the same stamp again and halt at once.
    teacher.SetIgnoreAutoPauseStamp(22050);
    teacher.Play();
    // These frames reach past 44100, where 61 ends, yet that end is not heard: the exemption holds
    // for one stamp only, and the next pause works as before.
    EXPECT_THAT(Hear(teacher, 22050), ElementsAre(std::pair(0, 60), std::pair(0, 61)));
}
