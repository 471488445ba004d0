// What timelines of the house do beside moving, speaking and calling.
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Director.h"
#include "tests/game/playables/Bench.h"

COMPONENT(Probe);

class Tracks : public Bench {
protected:
    /// Somebody whose only track this is.
    SceneObject& Play(const std::string& track, const std::string& components) {
        return Make(R"({ "name": "Bell", "Director": { "playsByItself": true, "roles": { "Bell": "." }, "timeline": { "type": "Timeline", "roles": { "Bell": { )" + track + " } } } }, " + components + " }");
    }
};

TEST_F(Tracks, FireAnActionWhenAClipBegins) {
    Play(R"("InvokableTriggerTrack": [ { "at": 0, "length": 0.3 }, { "at": 0.5, "length": 0.4 } ])", R"("Probe": {})");
    Seconds(1.2);
    EXPECT_THAT(Heard(), testing::MatchesRegex("Bell@0[.0-9]* Bell@0.5[0-9]*"));
}

TEST_F(Tracks, LetParticlesFlyDuringClips) {
    auto& bell = Play(R"("ParticlePlayerTrack": [ { "at": 0.2, "length": 0.4 }, { "at": 0.5, "length": 0.3 } ])", R"("Particles": { "playsAtOnce": false })");
    std::string flies;
    for (int i = 0; i < 10; ++i) {
        Seconds(0.1);
        flies += bell.Get<Particles>()->IsPlaying() ? '!' : '.';
    }
    EXPECT_THAT(flies, testing::MatchesRegex("\\.\\.?!!!!!!?\\.\\.\\.?"));
}

TEST_F(Tracks, FlipThroughDrawings) {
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
        auto& bell = Play(R"("SVGFrameAnimationTrack": [ { "at": 0, "length": 0.8, "frames": ["a", "b"], )" + std::string(one.clip) + " } ]", R"("Sprite": { "art": "z" })");
        std::string seen;
        Seconds(0.05);
        for (int i = 0; i < 8; ++i) {
            const std::string& art = bell.Get<Sprite>()->art;
            seen += art.empty() ? "-" : art;
            Seconds(0.1);
        }
        EXPECT_EQ(seen, one.frames) << one.name;
    }
}
