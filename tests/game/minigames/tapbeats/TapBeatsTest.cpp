// How a song is cut into steps, and how soon a tap is heard.
#include "engine/sound/AudioMixer.h"
#include "game/minigames/midi/MidiPlayers.h"
#include "game/minigames/tapbeats/TapBeatsSong.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables::CategoryGames::TapBeats;
using MIDISynthesis::MidiMessage;

// Songs over a board of three keys, 60, 62 and 64; a tone without a line in the configuration has
// no key.
class Songs : public testing::Test {
protected:
    Songs() {
        world.resources.folders = {"build/content", "assets"};
        // Time moves by one step whenever the clock is read, so a run does not depend on how fast
        // the machine is.
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        world.LoadProject();
        world.resources.memory["data/lines.json"] = R"({ "type": "TapBeatsConfiguration", "musicScoreConfig": [
            { "KeyBoardIndex": 0, "NoteKeys": [60] }, { "KeyBoardIndex": 1, "NoteKeys": [62] }, { "KeyBoardIndex": 2, "NoteKeys": [64] } ] })";
    }
    using Notes = std::vector<std::pair<int, int>>;             // stamp and tone
    // Makes note ons without note offs, enough for cutting, which goes by where notes begin.
    TapBeatsSong Song(const Notes& notes, int span) {
        std::vector<MidiMessage> messages;
        for (const auto& [stamp, tone] : notes) messages.emplace_back(stamp, 0, 0x90, std::uint8_t(tone), 80);
        return {world.Load<TapBeatsConfiguration>("data/lines"), messages, span};
    }
    World world;
};

// The end is exclusive: it is the stamp of the first note of the next step, or one past the last
// note if no further step follows, as in 4410 + 1. That is why an empty song ends at 1.
TEST_F(Songs, AreCutIntoSteps) {
    const struct { Notes notes; int span, end; } CASES[] = {
        {{{0, 60}, {4410, 62}, {4411, 64}}, 4410, 4411},
        {{{0, 60}, {4410, 62}, {4410, 64}}, 4410, 4411},                    // the end of the song
        {{{0, 60}, {4411, 60}, {5000, 62}}, 20000, 4411},                   // the same key again
        {{{0, 60}, {5000, 62}, {10000, 60}}, 20000, 10001},                 // but not when another came between
        {{{0, 60}, {4000, 72}, {30000, 62}}, 4410, 30000},                  // what has no key is only heard
        {{}, 4410, 1},
    };
    for (const auto& one : CASES) EXPECT_EQ(one.end, Song(one.notes, one.span).GetNextStepEndStamp(0));
    // With a span of 4410, a key struck again 4409 stamps later is no second note to tap; at 4410
    // it is.
    EXPECT_EQ(1u, Song({{0, 60}, {4409, 60}}, 4410).Notes().size());
    EXPECT_EQ(2u, Song({{0, 60}, {4410, 60}}, 4410).Notes().size());
}

TEST_F(Songs, RingOnAfterATap) {
    const TapBeatsSong song(world.Load<TapBeatsConfiguration>("data/lines"), {{100, 0, 0xC0, 12, 0}, {100, 0, 0x90, 60, 80}, {200, 0, 0x80, 60, 0}, {300, 0, 0x90, 62, 80}}, 4410);
    EXPECT_EQ(0, song.Messages()[0].Msg.data1) << "one instrument plays all";
    EXPECT_EQ(255, song.Messages()[1].Msg.data2);
    // The note that starts at message 1 is released at 200; 200 more make 400, and one stamp
    // further there is no end to give.
    EXPECT_EQ(400, song.StretchedEndOf(1, 3, 200)->delta);
    EXPECT_FALSE(song.StretchedEndOf(1, 3, 201)) << "it ends with its step";
    // Message 3 has no release after it.
    EXPECT_FALSE(song.StretchedEndOf(3, 3, 0));
}

TEST_F(Songs, ATapIsHeardWithinTwoBuffers) {
    static constexpr int BUFFER = 128;
    std::vector<float> heard;
    world.resources.memory["templates/player.json"] = R"({ "AudioSource": {}, "MidiPlayerByStream": { "audioSource": "." } })";
    const auto player = world.Template("player").Instantiate()->Get<::External::MIDIPlayer::MidiPlayerByStream>();
    player->Initialize(44100, 2, BUFFER, world.Load<RawFile>("banks/band.bank"));
    // Lets the player run for a while, so that the delay is measured in steady playing and not at
    // its start.
    for (int i = 0; i < 30; ++i) world.Frame();
    The<AudioMixer>().Capture(&heard);
    player->PushMidiMessage({player->CurrentStamp(), 0, 0x90, 72, 255});
    world.Frame();
    const auto first = std::ranges::find_if(heard, [](float sample) { return std::fabs(sample) > 1e-4f; });
    ASSERT_NE(heard.end(), first);
    // Samples alternate between left and right, so half the index is the frame. The limit is 256
    // frames, not quite 6 ms.
    EXPECT_LE((first - heard.begin()) / 2, 2 * BUFFER);
}
