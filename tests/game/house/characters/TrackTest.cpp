// What timelines of the house do beside moving, speaking and calling.
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/driver/Player.h"
#include "engine/motion/Director.h"
#include "common/sound/SoundPlayer.h"
#include "tests/game/playables/Bench.h"

// Plays short timelines written as JSON and samples what they do to an object: calls, particles
// and drawings. Play gives one track to a Director that starts by itself, Seconds lets time pass,
// and the tests read the component or what the bench has heard. The sound test runs a whole house
// and starts its Directors by hand.
COMPONENT(Probe);

class Tracks : public Bench {
protected:
    /// Somebody whose only track this is.
    SceneObject& Play(const std::string& track, const std::string& components) {
        // Both arguments are JSON members without braces around them. The role "Bell" points to
        // ".", so the track works on the very object that carries the components.
        return Make(R"({ "name": "Bell", "Director": { "playsByItself": true, "roles": { "Bell": "." }, "timeline": { "type": "Timeline", "roles": { "Bell": { )" + track + " } } } }, " + components + " }");
    }
};

TEST_F(Tracks, FireAnActionWhenAClipBegins) {
    Play(R"("InvokableTriggerTrack": [ { "at": 0, "length": 0.3 }, { "at": 0.5, "length": 0.4 } ])", R"("Probe": {})");
    Seconds(1.2);
    // The whole text has to match, so there is one call at 0 and one at 0.5, and none when the
    // clips end at 0.3 and 0.9.
    EXPECT_THAT(Heard(), testing::MatchesRegex("Bell@0[.0-9]* Bell@0.5[0-9]*"));
}

TEST_F(Tracks, LetParticlesFlyDuringClips) {
    // The clips overlap from 0.5 to 0.6. The end of the first must not stop the particles, which
    // fly on until 0.8.
    auto& bell = Play(R"("ParticlePlayerTrack": [ { "at": 0.2, "length": 0.4 }, { "at": 0.5, "length": 0.3 } ])", R"("Particles": { "playsAtOnce": false })");
    std::string flies;
    for (int i = 0; i < 10; ++i) {
        Seconds(0.1);
        flies += bell.Get<Particles>()->IsPlaying() ? '!' : '.';
    }
    // The optional characters leave room for samples that fall right on the edge of a clip.
    EXPECT_THAT(flies, testing::MatchesRegex("\\.\\.?!!!!!!?\\.\\.\\.?"));
}

TEST_F(Tracks, FlipThroughDrawings) {
    // frames has one letter for each sample, taken every 0.1 seconds, and a dash where the sprite
    // has no drawing.
    struct Flip { const char *name, *clip, *frames; };
    const Flip cases[] = {
        {"once, then the last one stays", R"("duration": 0.4)", "aabbbbbb"},
        {"backwards, and the last of the row stays all the same", R"("duration": 0.4, "direction": false)", "bbaabbbb"},
        {"twice", R"("mode": "LOOP", "duration": 0.2, "loops": 2)", "ababbbbb"},
        {"for ever", R"("mode": "LOOP", "duration": 0.1, "isFrameDuration": true)", "abababab"},
        {"there and back", R"("mode": "PING_PONG", "duration": 0.2, "direction": false)", "abbaabba"},
        {"no time for it", R"("duration": 0)", "--------"},
    };
    for (const Flip& one : cases) {
        // The sprite starts with "z", so a track that left it alone would show up as z and not as
        // a dash.
        auto& bell = Play(R"("SVGFrameAnimationTrack": [ { "at": 0, "length": 0.8, "frames": ["a", "b"], )" + std::string(one.clip) + " } ]", R"("Sprite": { "art": "z" })");
        std::string seen;
        // Half a step ahead, the samples fall at 0.05, 0.15 and so on, in the middle between two
        // changes of drawing.
        Seconds(0.05);
        for (int i = 0; i < 8; ++i) {
            const std::string& art = bell.Get<Sprite>()->art;
            seen += art.empty() ? "-" : art;
            Seconds(0.1);
        }
        EXPECT_EQ(seen, one.frames) << one.name;
    }
}

TEST_F(Tracks, LastAsLongAsTheirDrawings) {
    struct Row { const char* clip; double length; };
    // Without a length of its own a clip takes it from its drawings: 2 frames of 0.2 make 0.4, and
    // 4 loops of 0.3 make 1.2. An endless loop counts as 1, and a given length of 2 wins over the
    // 0.3.
    for (const Row& one : {Row{R"("duration": 0.4)", 0.4}, {R"("duration": 0.2, "isFrameDuration": true)", 0.4}, {R"("duration": 0.3, "mode": "LOOP", "loops": 4)", 1.2},
                           {R"("duration": 0.3, "mode": "LOOP")", 1}, {R"("duration": 0.3, "length": 2)", 2}}) {
        const auto& bell = Play(R"("SVGFrameAnimationTrack": [ { "frames": ["a", "b"], )" + std::string(one.clip) + " } ]", R"("Sprite": {})");
        EXPECT_NEAR(bell.Get<Director>()->Current()->Length(), one.length, 1e-6) << one.clip;
    }
}

TEST(SoundTracks, EndWithTheirOwnTimelineOnly) {
    Player player("House");
    // A length of 9 goes far beyond this test, so neither timeline can end by itself before the
    // last count.
    player.world.resources.memory["templates/cloud.json"] = R"({ "Director": { "roles": { "Cloud": "." }, "timeline": { "type": "Timeline", "length": 9, "roles": {
        "Cloud": { "PlayKivSoundTrack": [ { "soundInfo": "sounds/rain" } ] } } } } })";
    const auto sounds = player.Find("Sounds/Effects")->Get<KivCommon::SoundPlayer>();
    const auto count = [&] { return std::ranges::count_if(sounds->PlayingSounds(), [](const auto& one) { return one->Name() == "rain"; }); };
    Ref<Director> clouds[2];
    for (auto& cloud : clouds) {
        cloud = player.world.Template("cloud").Instantiate()->Get<Director>();
        cloud->Replay();
    }
    player.Wait(0.5);
    EXPECT_EQ(count(), 2);
    // Both clouds play a sound of the same name, so stopping by name would silence the other one,
    // too.
    clouds[0]->Stop();
    player.Wait(0.7);
    EXPECT_EQ(count(), 1) << "it rains on";
}
