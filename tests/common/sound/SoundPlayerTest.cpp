/*
 * Tests the sound player in a world where a frame is a sixtieth of a second. Make builds a
 * SoundInfo in memory with silent clips of given lengths, Player puts it into a list with four
 * sources, and Play returns the id by which the tests ask for volume, source or end. An end
 * reaches the Audience only while a frame is cleaned up, so a test has to run frames before it
 * looks for one. Where loudness itself counts, samples are rendered from the mixer and compared.
 */
#include "common/sound/SoundPlayer.h"
#include "engine/canvas/Canvas.h"
#include "engine/data/Describe.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/AudioMixer.h"
#include <gmock/gmock.h>

using KivCommon::SoundInfo, KivCommon::SoundList, KivCommon::SoundPlayer;

/// Writes down the ids that end, then does what the case asks.
class Audience : public Component {
public:
    std::vector<int> ended;
    std::function<void(int)> then;
    void Hear(int id) {
        ended.push_back(id);
        if (then) then(id);
    }
    BOOST_DESCRIBE_CLASS(Audience, (Component), (), (), ())
};
COMPONENT(Audience);

class Sounds : public testing::Test {
protected:
    static constexpr int SECOND = 60;                   // frames

    Sounds() {
        // Each reading moves time on by one step, so 60 frames are a second only as long as the
        // world reads its clock once a frame.
        world.clock = [this] { return now += World::STEP; };
        Log::SetSink([this](const Log::Line& line) { if (line.kind >= Log::ERROR) errors.push_back(line.text); });
        world.Frame();
        // Shared by all players and not part of this fixture, so every test begins by setting it.
        SoundPlayer::SfxGameSettingsState() = true;
    }
    // The sink points to this test, so it must go before the test does.
    ~Sounds() override { Log::SetSink({}); }

    /// A sound that plays clips of these lengths.
    Ref<SoundInfo> Make(const std::string& name, std::vector<double> lengths, const std::string& fields = "") {
        world.resources.memory[name + ".json"] = "{ \"type\": \"SoundInfo\"" + (fields.empty() ? "" : ", " + fields) + " }";
        SoundInfo& sound = world.Load<SoundInfo>(name);
        for (const double length : lengths) {
            // Zeros are enough where only the length counts: 0.5 s are half of RATE samples. The
            // sound merely refers to the clip, which clips owns at an address that stays the same
            // when the vector grows.
            clips.push_back(std::make_unique<AudioClip>(std::vector<float>(std::size_t(std::llround(length * Samples::RATE)))));
            sound.audioClips.push_back(clips.back().get());
        }
        return sound;
    }
    /// On an object of its own, so that it listens after the player is complete.
    SoundPlayer& Player(std::vector<Ref<SoundInfo>> sounds) {
        SceneObject& object = world.MakeObject(world.Scene(), "Player");
        SceneObject& list = world.MakeObject(object, "List");
        list.Add<SoundList>()->sounds = std::move(sounds);
        SoundPlayer& player = *object.Add<SoundPlayer>();
        list.Get<SoundList>()->Initialize(4);
        player.AddSoundList(list.Get<SoundList>());
        audience = object.Add<Audience>();
        player.OnSoundComplete.Add(audience.Get(), &Audience::Hear);
        return player;
    }
    static AudioSource& SourceOf(const SoundPlayer& player, int id) {
        for (const auto& event : player.PlayingSounds())
            if (event->EventID() == id) return *event->Sound().audioSource;
        throw std::logic_error("not playing");
    }
    void Frames(int count) { while (count--) world.Frame(); }

    double now = 0;
    World world;
    std::vector<std::string> errors;
    std::vector<std::unique_ptr<AudioClip>> clips;
    Ref<Audience> audience;
};

TEST_F(Sounds, EndOnTheFrameAndSaySo) {
    SoundPlayer& player = Player({Make("short", {0.5}), Make("late", {0.5}, R"("delayAtStart": 0.5)"), Make("round", {0.1}, R"("looping": true)"), Make("empty", {})});
    const int first = player.Play("short"), late = player.Play("late"), round = player.Play("round");
    EXPECT_EQ(first, 1);
    world.time.scale = 0;                               // the delay is real time, and so is sound
    // Half a second is 30 frames: after 29 the sound is still there, and the 30th ends it. The
    // late one adds its delay, 0.5 + 0.5 s, and ends with frame 60.
    Frames(SECOND / 2 - 1);
    EXPECT_TRUE(player.IsSoundPlaying(first));
    Frames(1);
    EXPECT_FALSE(player.IsSoundPlaying(first));
    Frames(SECOND / 2 - 1);
    EXPECT_TRUE(player.IsSoundPlaying("late"));
    Frames(1);
    EXPECT_FALSE(player.IsSoundPlaying("late"));
    EXPECT_TRUE(player.IsSoundPlaying(round));
    player.Stop(round);
    // A second Stop must not bring a second end: the list checked below holds round once.
    player.Stop(round);
    EXPECT_TRUE(player.IsSoundPlaying(round)) << "until the end of the frame";
    Frames(1);
    EXPECT_THAT(audience->ended, testing::ElementsAre(first, late, round));

    EXPECT_EQ(player.Play("Short"), -1);
    EXPECT_EQ(player.Play("empty"), -1);
    EXPECT_THAT(errors, testing::ElementsAre("The sound Short is not included on the playlists of the SoundPlayer Player", "The sound empty has no clip"));
    EXPECT_EQ(player.GetVolume(first), -1);
    player.Stop(first);
    player.Mute(99);
}

TEST_F(Sounds, ListenersMayPlayAndStopWhileTheFrameIsCleanedUp) {
    SoundPlayer& player = Player({Make("one", {0.1}), Make("two", {9})});
    const int one = player.Play("one"), two = player.Play("two");
    int three = 0;
    audience->then = [&](int id) {
        // The end of two comes here as well, and without this line it would start yet another
        // sound.
        if (id != one) return;
        // This runs while the player is going through what has ended. The old two has to end
        // exactly once, and the new one must survive the same clean-up.
        player.Stop(two);
        three = player.Play("two");
    };
    Frames(SECOND);
    EXPECT_THAT(audience->ended, testing::ElementsAre(one, two));
    EXPECT_TRUE(player.IsSoundPlaying(three));
    EXPECT_TRUE(SourceOf(player, three).IsPlaying());
}

/// Each row is a sound, what is done to it, and its volume after that many seconds (gone: -1).
TEST_F(Sounds, Fade) {
    constexpr auto FADES = R"("fading": true, "fadeInTime": 2, "fadeOutTime": 1)", LOOP = R"("looping": true)";
    constexpr auto FADING_LOOP = R"("looping": true, "fading": true, "fadeOutTime": 1)", QUIET = R"("customVolume": true, "volume": 0.4)";
    // All clips last 5 s, so a fade-out of 1 s starts at 4 and is half done at 4.5. One of 6 s is
    // longer than the sound and is left out. With 2 s in and 4 s out only 3 s remain after the
    // fade-in, so the way out is shortened to them and is half done at 3.5. A later Stop replaces
    // the time of an earlier one, and UnMute calls it off.
    const struct {
        const char *what, *fields;
        std::function<void(SoundPlayer&, int)> act;
        std::vector<std::pair<double, float>> volumes;
    } cases[] = {
        {"comes in and goes out by itself", FADES, {}, {{1, 0.5f}, {2, 1}, {4, 1}, {4.5, 0.5f}, {5, -1}}},
        {"shorter than its fade-out", R"("fading": true, "fadeOutTime": 6)", {}, {{0, 1}, {4.9, 1}, {5, -1}}},
        {"hardly longer than both fades", R"("fading": true, "fadeInTime": 2, "fadeOutTime": 4)", {}, {{1, 0.5f}, {2, 1}, {3.5, 0.5f}, {4.95, 0}, {5, -1}}},
        {"plain", "", {}, {{0, 1}, {4.9, 1}, {5, -1}}},
        {"its own volume", QUIET, {}, {{0, 0.4f}}},
        {"stopped with its own fade", FADING_LOOP, [](auto& player, int id) { player.Stop(id); }, {{0.5, 0.5f}, {1.05, -1}}},
        {"stopped twice", FADING_LOOP, [](auto& player, int id) { player.Stop(id, 2); player.Stop(id, 1); }, {{0.5, 0.5f}, {1.05, -1}}},
        {"a fade needs 'fading'", LOOP, [](auto& player, int id) { player.Stop(id, 0.5f); }, {{0, 1}, {9, 1}}},
        {"muted it runs on", FADING_LOOP, [](auto& player, int id) { player.Mute(id); }, {{0, 0}, {9, 0}}},
        {"unmuting calls a stop off", FADING_LOOP, [](auto& player, int id) { player.Stop(id); player.UnMute(id, 1); }, {{1.05, 1}, {9, 1}}},
        {"unmuted slowly", FADING_LOOP, [](auto& player, int id) { player.Mute(id); player.UnMute(id, 1); }, {{0.5, 0.5f}, {1.05, 1}}},
        {"set for good", FADES, [](auto& player, int id) { player.SetVolume(id, 0.3f, true); }, {{1, 0.3f}, {3, 0.3f}, {4.5, 0.15f}}},
        {"set under a fade", FADES, [](auto& player, int id) { player.SetVolume(id, 0.5f, false); }, {{2.1, 0.5f}, {3, 0.5f}}},
        {"set without a fade", "", [](auto& player, int id) { player.SetVolume(id, 0.5f, false); }, {{0, 0.5f}}},
        {"set while muted", "", [](auto& player, int id) { player.Mute(id); player.SetVolume(id, 0.5f, false); }, {{0, 0}}},
    };
    for (const auto& one : cases) {
        // Each row gets a name of its own, so that it does not meet the SoundInfo of another row.
        const std::string name = std::string("fade") + std::to_string(&one - cases);
        SoundPlayer& player = Player({Make(name, {5}, one.fields)});
        const int id = player.Play(name);
        if (one.act) one.act(player, id);
        int frame = 0;
        for (const auto& [seconds, volume] : one.volumes) {
            // The count goes on from one check to the next, because the seconds are all measured
            // from Play: 1.05 s is frame 63.
            for (; frame < int(std::lround(seconds * SECOND)); ++frame) world.Frame();
            EXPECT_NEAR(player.GetVolume(id), volume, 0.03f) << one.what << ", after " << seconds << " s";
        }
        player.Object().Destroy();
    }
    SoundPlayer::SetRelativeVolume(0.5f);
    SoundPlayer& player = Player({Make("half", {1})});
    EXPECT_EQ(player.GetVolume(player.Play("half")), 0.5f);
}

/// A device asks for sound at any time, also between the call that plays and the end of the frame.
TEST_F(Sounds, BeginWithTheirOwnVolumeWhateverTheirSourcePlayedBefore) {
    AudioClip hum(std::vector<float>(Samples::RATE, 0.5f));
    SoundPlayer& player = Player({Make("soft", {}, R"("fading": true, "fadeInTime": 1)"), Make("loud", {}), Make("quiet", {}, R"("customVolume": true, "volume": 0.2)")});
    for (const char* name : {"soft", "loud", "quiet"}) world.Load<SoundInfo>(name).audioClips = {&hum};
    // loud comes between the others, so that a source last used at full volume has to begin soft
    // or quiet, and the other way round. The fade-in of soft starts at 0, so nothing is heard of
    // it yet.
    for (const auto& [name, volume] : {std::pair("loud", 1.0f), {"soft", 0.0f}, {"loud", 1.0f}, {"quiet", 0.2f}, {"loud", 1.0f}}) {
        const int id = player.Play(name);
        float heard[64 * 2];
        The<AudioMixer>().Render(heard, 64);
        EXPECT_NEAR(heard[64], 0.5f * volume, 0.001f) << name;
        player.Stop(id, 0);
        Frames(2);
    }
}

TEST_F(Sounds, ThatWaitBeginWhereTheirParentThenIs) {
    AudioClip hum(std::vector<float>(Samples::RATE, 0.5f));
    const auto late = Make("late", {}, R"("delayAtStart": 0.5, "fading": true, "fadeOutTime": 0.3)");
    late->audioClips = {&hum};
    SoundPlayer& player = Player({late});
    SceneObject& parent = world.MakeObject(world.Scene(), "Parent");
    AudioSource& source = SourceOf(player, player.Play("late", parent));
    source.spatialBlend = 1;
    // Moved while the sound still waits out its delay. At 25 a quarter of the hum is left, 0.5 *
    // 0.25 = 0.125; a source that stayed where Play found the parent would be louder.
    parent.position.x = 25;
    while (!source.IsPlaying()) world.Frame();
    float heard[64 * 2];
    The<AudioMixer>().Render(heard, 64);
    EXPECT_NEAR(heard[65], 0.5f * 0.25f, 0.001f) << "a quarter is left of it over there";

    const int stopped = player.Play("late");
    player.Stop(stopped);
    // Two frames are far fewer than the 30 of the delay or the 18 of the fade-out, so a waiting
    // sound is dropped without a fade.
    Frames(2);
    EXPECT_FALSE(player.IsSoundPlaying(stopped)) << "it never begins";
}

TEST_F(Sounds, FadeOutAlsoWhenALongFrameJumpsOverItsBeginning) {
    SoundPlayer& player = Player({Make("long", {5}, R"("fading": true, "fadeOutTime": 1)")});
    const int id = player.Play("long");
    // 230 frames are 3.83 s, just before the fade-out begins at 4. The next frame jumps past 4.1,
    // and the other 29 lead to about 4.63, where a volume near 0.37 is left. A fade that began
    // only on meeting its exact moment would be missed.
    Frames(230);
    now += 0.3;
    Frames(30);
    EXPECT_LT(player.GetVolume(id), 0.5f);
}

TEST_F(Sounds, ASourceGoesBackAsItCame) {
    SoundPlayer& player = Player({Make("loop", {0.1}, R"("looping": true)")});
    std::vector<int> ids;
    for (int i = 0; i < 5; ++i) ids.push_back(player.Play("loop"));
    std::vector<Ref<AudioSource>> sources;
    for (const int id : ids) {
        sources.push_back(SourceOf(player, id));
        player.SetPitch(id, 2);
    }
    player.StopAll();
    Frames(2);
    for (int i = 0; i < 4; ++i) {
        EXPECT_FALSE(sources[i]->IsPlaying());
        // The sources come back in the order they went out, with pitch 1 again although each was
        // set to 2. Nothing is stopped in between, so every Play has to take the next one.
        EXPECT_EQ(&SourceOf(player, player.Play("loop")), sources[i].Get());
        EXPECT_EQ(sources[i]->pitch, 1);
    }
    EXPECT_FALSE(sources[4]) << "four are kept";
}

TEST_F(Sounds, NeedNoFileOfTheirOwn) {
    // These are relative paths to real content, so the test has to run where the folders are. Load
    // then makes each SoundInfo from the audio files of that name.
    world.resources.folders = {"build/content", "assets"};
    EXPECT_GT(world.Load<SoundInfo>("sounds/pop").audioClips.size(), 1u) << "all variants";
    EXPECT_EQ(world.Load<SoundInfo>("speech/English/red").audioClips.size(), 1u) << "its text has the same name";
    EXPECT_EQ(world.Load<SoundInfo>("sounds/pads/claps").audioClips.size(), 4u);
    EXPECT_FALSE(world.TryLoad<SoundInfo>("sounds/nobody-makes-this"));
}

TEST_F(Sounds, EndWhenTheirListIsGone) {
    SoundPlayer& player = Player({Make("loop", {0.1}, R"("looping": true)")});
    const int id = player.Play("loop");
    const auto list = player.Object().GetBelow<SoundList>();
    player.RemoveSoundList(list);
    // The loop would never end by itself, and its source goes with the list. The player has to
    // notice that and close the sound.
    list->Object().Destroy();
    Frames(2);
    EXPECT_FALSE(player.IsSoundPlaying(id));
}

TEST_F(Sounds, AreMutedByKind) {
    SoundPlayer& player = Player({Make("loop", {0.1}, R"("looping": true)")});
    const int id = player.Play("loop");
    // The setting comes first: with it off, sounds stay muted even when the call asks for the
    // opposite, as in the third row. The last row shows that this does not stick once the setting
    // is on again.
    const struct { bool setting, ask, mute; } cases[] = {{true, true, true}, {true, false, false}, {false, false, true}, {true, false, false}};
    for (const auto& one : cases) {
        SoundPlayer::SfxGameSettingsState() = one.setting;
        SoundPlayer::ToggleSoundsMute(one.ask);
        EXPECT_EQ(SourceOf(player, id).mute, one.mute);
        EXPECT_EQ(SourceOf(player, player.Play("loop")).mute, one.mute) << "also what begins later";
        // Asks the opposite for music, so a mix-up of the two kinds would flip the result.
        SoundPlayer::ToggleMusicMute(!one.ask);
        EXPECT_EQ(SourceOf(player, id).mute, one.mute) << "music is another kind";
    }
}

TEST_F(Sounds, FollowTheirParentAndChangeTheirClips) {
    const auto sound = Make("walk", {0.2, 0.3, 0.4}, R"("randomPitch": true, "minPitch": 0.5, "maxPitch": 2)");
    SoundPlayer& player = Player({sound});
    SceneObject& parent = world.MakeObject(world.Scene(), "Parent");
    std::set<const AudioClip*> heard;
    // Three plays for three clips: the set reaches 3 only if no clip repeats before the others
    // have had their turn.
    for (int i = 0; i < 3; ++i) {
        const int id = player.Play("walk", parent);
        heard.insert(SourceOf(player, id).clip.Get());
        EXPECT_EQ(SourceOf(player, id).Object().WorldPosition(), parent.WorldPosition()) << "from the first moment";
        EXPECT_GE(SourceOf(player, id).pitch, 0.5f);
        parent.position.x += 1;
        world.Frame();
        EXPECT_EQ(SourceOf(player, id).Object().WorldPosition(), parent.WorldPosition());
    }
    EXPECT_EQ(heard.size(), 3u);
    const int id = player.Play("walk", Vec3(0, 7, 0));
    EXPECT_EQ(SourceOf(player, id).Object().WorldPosition().y, 7);
    player.SetNormalizedTime(id, 0.5f);
    EXPECT_NEAR(player.GetNormalizedTime(id), 0.5f, 0.001f);
}

TEST_F(Sounds, OfButtonsAreHeardWhereverTheListenerIs) {
    SoundPlayer& player = Player({Make("click", {0.2})});
    SceneObject& ear = world.MakeObject(world.Scene(), "Ear");
    ear.position.x = 70;
    ear.Add<AudioListener>();
    SceneObject& screen = world.MakeObject(world.Scene(), "Screen");
    screen.Add<Canvas>();
    SceneObject& button = world.MakeObject(screen, "Button");
    button.position.x = 400;
    AudioSource& source = SourceOf(player, player.Play("click", button));
    // Fully spatial and far from the ear, the button would lose loudness. Below a Canvas distance
    // does not count, so the gain stays 1.
    source.spatialBlend = 1;
    world.Frame();
    EXPECT_EQ(source.Gain(), 1);
}

TEST_F(Sounds, ListsFromElsewhereAreCopiedUnderThePlayer) {
    Make("hello", {0.1});
    world.resources.memory["templates/Greetings.json"] = R"({ "name": "Greetings", "SoundList": { "sounds": ["hello"], "poolSize": 2 } })";
    world.resources.memory["templates/Player.json"] = R"({ "name": "Player", "SoundPlayer": { "soundLists": ["@Greetings", "Own"] },
        "children": [ { "name": "Own", "SoundList": {} } ] })";
    const auto player = world.Template("Player").Instantiate();
    // @Greetings names a template from elsewhere, which is copied next to Own. Its poolSize of 2
    // shows as two children of the list, while Own gives no size and gets ten.
    EXPECT_EQ(player->Children().size(), 2u);
    EXPECT_EQ(player->Find("Greetings")->Children().size(), 2u);
    EXPECT_EQ(player->Find("Own")->Children().size(), 10u);
    EXPECT_EQ(player->Get<SoundPlayer>()->Play("hello"), 1);
}
