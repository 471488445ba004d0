// Children play the frogs their song, key by key.
#include "engine/sound/AudioMixer.h"
#include "game/minigames/tapbeats/TapBeats.h"
#include "tests/game/minigames/synth/Ear.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables::CategoryGames::TapBeats;

class TapBeatsStory : public GameStory {
protected:
    TapBeatsStory() : GameStory("TapBeats") {}

    static TapBeatsLevel& Song() { return *Level().Get<TapBeatsLevel>(); }
    static bool IsReady() { return !Song().InRhythmNotes().empty(); }
    static SceneObject& Key(int index) { return Song().KeyBoard()->Keys()[std::size_t(index)]->Object(); }
    // Waits until a note can be played or the song is over. After the goal no note has to come, so
    // the second condition spares a failed wait, and nothing is pressed then.
    void TapNext() {
        player->Until([&] { return IsReady() || heard.ends_with("goal "); }, 10);
        if (IsReady()) Press(Song().InRhythmNotes().front()->Message.KeyIndex);
        player->Wait(0.2);
    }
    /// Fingers that tap twice: here it takes a second until the next tap counts.
    void TapTooSoon() {
        // A reference into the loaded configuration, so the game itself sees the longer time. The
        // usual value has to be put back below, or all later taps would be slowed, too.
        float& cooldown = World::Get().Load<TapBeatsConfiguration>("data/tapbeats/Configuration").TapCooldown;
        const float usual = std::exchange(cooldown, 1);
        TapNext();
        // TapNext has already waited 0.2 seconds after its tap. With at most 0.7 more, the next
        // press comes after about 0.9 and still falls within the second.
        player->Until(IsReady, 0.7);
        const auto before = Song().InRhythmNotes();
        Press(before.front()->Message.KeyIndex);
        // The notes were copied before the press. If the early tap had counted, its note would be
        // missing now.
        EXPECT_EQ(before, Song().InRhythmNotes());
        cooldown = usual;
        // Lets the long second run out, so the next tap of the story counts again.
        player->Wait(1);
    }
    void Press(int key) { player->Tap(*The<Stage>().ToPixels(Key(key), Vec3(0, -0.3f, 0)), 0.04); }
};
INSTANTIATE_TEST_SUITE_P(Fps, TapBeatsStory, testing::Values(30, 60));

TEST_P(TapBeatsStory, ThreeSongsWithAMistake) {
    std::vector<float> sound;
    The<AudioMixer>().Capture(&sound);
    PlayThreeLevels([&](int level) {
        for (int taps = 0; !heard.ends_with("goal "); ++taps) {
            // A song that doesn't move on would keep this loop going forever, as TapNext also
            // returns after a tap that had no effect.
            ASSERT_LT(taps, 80) << "the song never ends";
            TapNext();
            if (level == 3 && taps == 4) TapTooSoon();
            if (taps == 7) player->Shoot("song" + std::to_string(level));
            if (level == 2 && taps == 4) {
                player->Until(IsReady, 5);
                const auto before = Song().InRhythmNotes();
                // Four keys further, around the end of the eight: 6 becomes 2. The result is
                // always a valid key and never the right one.
                Press((before.front()->Message.KeyIndex + 4) % 8);
                EXPECT_EQ(before, Song().InRhythmNotes()) << "another key plays nothing";
            }
        }
        EXPECT_GT(Level().GetBelow<TapBeatsMusicScore>()->GetFrogCountInParty(), 0);
        player->Shoot("party" + std::to_string(level));
    });
    // The mixer was given the address of a local vector, so the capture ends before the sound is
    // judged and the vector goes.
    The<AudioMixer>().Capture(nullptr);
    const Ear ear{sound};
    EXPECT_LT(ear.Peak(), 0.95f) << "never distorted";
    EXPECT_GT(ear.Loudness(10, 20), -32);
    EXPECT_GT(Played(Type::GameTapBeats), 0);
}

/// The keys lie in two rows in a high window.
TEST_P(TapBeatsStory, TheWindowIsTurned) {
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
        player->app.Resize(window);
        // Some notes are played in each window before the keys are checked, so the song has to go
        // on through every turn.
        for (int taps = 0; taps < 4; ++taps) TapNext();
        player->Until(IsReady, 10);
        for (int i = 0; i < 8; ++i) EXPECT_TRUE(IsWhole(*Key(i).Get<Collider>())) << window.x << Key(i).name << i;
        // The notes must follow the new layout as well as the keys. Until has made sure that there
        // is a first one.
        EXPECT_TRUE(IsWhole(*Song().InRhythmNotes().front()->Get<Collider>())) << window.x;
        player->Shoot("turned" + std::to_string(int(window.x)));
    }
    while (!heard.ends_with("goal ")) TapNext();
    player->Shoot("upright-party");
}

TEST_P(TapBeatsStory, AHandHelpsTheIdle) {
    using namespace KivoWorld::Playables;
    player->Until(IsReady, 10);
    // The hand may not exist yet, so it is tested before its finger is asked for.
    player->Until([] { const auto hand = HintSystem::Instance()->Object().GetBelow<HintTapVisual>(); return hand && hand->_finger->IsActive(); }, 15);
    player->Shoot("hand");
}
