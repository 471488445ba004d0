// The hard rules of timelines, flip-books and clip players as a table.
#include "Actor.h"
#include "engine/data/Value.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Director.h"
#include "engine/motion/FlipBook.h"
#include "engine/motion/Speech.h"

/// A WAV file: a second of one even sound.
static std::string Second() {
    // Two bytes a sample, for one second.
    constexpr std::uint32_t SIZE = 2 * Samples::RATE;
    const auto number = [](std::uint32_t value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
    // Some of these numbers hold two fields of 16 bits, the first in the lower half: 1 << 16 | 1
    // is plain samples and one channel, 16 << 16 | 2 is two bytes a sample and 16 bits. SIZE
    // stands twice, as bytes a second and as the length of the data, which agree because the sound
    // lasts one second. The 36 counts the header after its first eight bytes.
    return "RIFF" + number(36 + SIZE) + "WAVEfmt " + number(16) + number(1 << 16 | 1) + number(Samples::RATE) + number(SIZE) + number(16 << 16 | 2) + "data" + number(SIZE) +
           std::string(SIZE, 'a');
}

// Most tracks climb by 10 in each 0.1 s, so a number in the log tells the time: 20 on a track from
// 0 to 30 means 0.2 s into the clip. "Ghost", "Actor.nose" and "soon" are faults on purpose, and
// the cases say how each is reported or left out.
static const std::map<std::string, std::string> FILES = {
    {"sounds/second.wav", Second()},
    {"scenes/Stage.json", R"({ "children": [
        { "name": "Bear", "Actor": {} }, { "name": "Cat", "Actor": {} },
        { "name": "Book", "Sprite": {}, "FlipBook": { "rows": { "go": { "art": "p", "count": 3, "rate": 10, "way": "BackAndForth" }, "back": { "art": "p", "count": 3, "rate": -10, "way": "Once" },
            "twice": { "pictures": ["a", "b"], "rate": 10, "passes": 2, "delay": 0.2 } } } },
        { "name": "Player", "Actor": {}, "ClipPlayer": { "tracks": ["clips/swing", { "clip": "clips/round", "speed": 2 }, "clips/torn"] } },
        { "name": "Director", "Director": { "roles": { "Bear": "../Bear", "Cat": "../Cat" } } } ] })"},
    {"timelines/play.json", R"({ "length": 1, "roles": {
        "Bear": { "Events": [[0, { "call": "Say", "with": "first" }], [0.25, { "call": "Say", "with": "quarter" }], [1, { "call": "Say", "with": "last" }]] },
        "Cat": { "Clips": [{ "at": 0.2, "clip": { "tracks": { "Actor.number": [[0, 0], [0.3, 30]] } } }], "Active": [[0.1, 0.55]] } } })"},
    {"timelines/blend.json", R"({ "length": 1, "end": "Hold", "roles": {
        "Cat": { "Clips": [{ "at": 0, "length": 1, "in": 0.4, "clip": { "tracks": { "Actor.number": [[0, 100]] } } }] },
        "Ghost": { "Events": [] } } })"},
    {"timelines/broken.json", R"({ "roles": { "Bear": { "Clips": [{ "at": 0, "clip": { "tracks": { "Actor.nose": [[0, 0], [0.3, 30]] } } }] }, "Cat": { "Events": [[0.1, { "call": "Say", "with": "on" }]] } } })"},
    {"timelines/rise.json", R"({ "roles": { "Cat": { "Clips": [{ "clip": { "tracks": { "Actor.number": [[0, 0], [0.3, 30]] } } }] } } })"},
    {"timelines/round.json", R"({ "length": 0.3, "end": "Loop", "roles": { "Bear": { "Events": [[0, { "call": "Say", "with": "tick" }]] } } })"},
    {"timelines/talk.json", R"({ "roles": { "Bear": { "Sound": [[0.1, "sounds/second"]], "Sound#2": [[0.1, "sounds/second"]], "Voice": [[0.2, "sounds/second"]] } } })"},
    {"clips/swing.json", R"({ "tracks": { "Actor.number": [[0, 0], [0.3, 30]] }, "events": [[0.1, { "call": "Actor.Say", "with": "tock" }]] })"},
    {"clips/torn.json", R"({ "tracks": { "Actor.number": [[0, 0], [0.3, 30]] }, "events": [["soon", { "call": "Actor.Say", "with": "tock" }]] })"},
    {"clips/round.json", R"({ "loop": true, "tracks": { "Actor.number": [[0, 0], [0.5, 50]] }, "events": [[0, { "call": "Actor.Say", "with": "turn" }]] })"},
};

// What an actor does right after writing a word. This is how a case acts from inside an event, and
// Run empties it afterwards so that no case inherits it.
static auto& ON = Actor::ON;
static Director& Stage() { return *Top().Find("Director")->Get<Director>(); }
// Asking twice for one name must give the same timeline: StopOne(Named("play")) has to find the
// one that plays, and isMuted set through one call has to hold for the next.
static Ref<Timeline> Named(const char* name) { return World::Get().Load<Timeline>(std::string("timelines/") + name); }
static void Play(const char* name) { Stage().Play(Named(name)); }
// Bear writes the path of a timeline when it stops. That path is a word like any other, so a case
// can hang an answer on it through ON["timelines/play"].
static void SayEnds() { Stage().stopped.Add(&At("Bear"), &Actor::Ended); }
static FlipBook& Book() { return *Top().Find("Book")->Get<FlipBook>(); }
static void Leaf(int frames) { for (int i = 0; i <= frames; ++i) { Note(Book().Get<Sprite>()->art); if (i < frames) World::Get().Frame(); } }
// One mark for each source below Bear, '!' while it plays and '.' while it doesn't. Before a
// source is made the text is empty, and noting it still adds a space, hence the two spaces after
// the first 0 in the sound case.
static std::string Sounds() {
    std::string all;
    for (const auto& source : At("Bear").Object().GetAllBelow<AudioSource>()) all += source->IsPlaying() ? '!' : '.';
    return all;
}

// Words before the first '|' were written while the case made its calls, those behind a '|' during
// that frame. A timeline's first frame stands at time 0, so frame n shows (n - 1) * 0.1 s: the
// event at 0.25 is told in the fourth frame, at 0.3, and the one at 1 in the eleventh, together
// with the end.
static const Case CASES[] = {
    {"each event once; the last one and the end too", [] { SayEnds(); Play("play"); Frames(13); }, "| first | | | quarter | | | | | | | last timelines/play | |"},
    {"in frames longer than the tracks", [] { FRAME = 0.3; Play("play"); Frames(2); Note(At("Cat").number); Frames(3); Note(At("Cat").number); }, "| first | quarter 10 | | | last 30"},
    {"stop is told inside Stop, and only if it was playing", [] { SayEnds(); Stage().Stop(); Play("play"); Frames(1); Stage().Stop(); Note("-"); Stage().Stop(); Frames(1); }, "| first timelines/play - |"},
    {"an event stops its own timeline, or plays another", [] { ON["first"] = [](Actor&) { Play("round"); }; ON["tick"] = [](Actor&) { Stage().Stop(); }; Play("play"); Frames(4); }, "| first | tick | |"},
    {"whoever hears of the end may play on", [] { SayEnds(); ON["timelines/play"] = [](Actor&) { Play("round"); }; Play("play"); Stage().Stop(); Frames(1); Note(Stage().IsPlaying() ? "plays" : "stopped"); }, "timelines/play | tick plays"},
    {"active in its spans only; a role without an object is skipped with one warning; a layer fades in over rest, and is held", [] {
        // The span from 0.1 to 0.55 covers the frames at 0.1 to 0.5, which gives 0 1 1 1 1 1 0.
        // The last of the seven frames leaves the cat switched off, so it is switched on by hand
        // for the second half.
        SceneObject& cat = At("Cat").Object(); Play("play"); for (int i = 0; i < 7; ++i) { World::Get().Frame(); Note(float(cat.IsActive())); } Stage().Stop(); cat.SetActive(true);
        // The fade of 0.4 s over a number of 0 gives 0 25 50 75 100. The longer frames then pass
        // the end at 1 s, and the 7 written afterwards is overwritten with 100, which shows that
        // "Hold" goes on writing and doesn't just leave the last value behind.
        Note("-"); cat.Get<Actor>()->number = 0; Play("blend"); Watch(6, cat.Get<Actor>()->number); FRAME = 0.3; Watch(3, cat.Get<Actor>()->number); cat.Get<Actor>()->number = 7; Watch(1, cat.Get<Actor>()->number); },
        "first 0 1 1 quarter 1 1 1 0 - (/Director: nobody plays 'Ghost' in 'timelines/blend') 0 25 50 75 100 100 100 100 100 100"},
    {"loops", [] { Play("round"); Frames(8); }, "| tick | | | tick | | | tick |"},
    {"several at once, stopped alone or together; another one takes the place of all", [] { SayEnds(); Play("play"); Stage().PlayBeside(Named("round")); Frames(2); Stage().StopOne(Named("play")); Frames(2); Play("blend"); },
        "| first tick | timelines/play | | tick timelines/round (/Director: nobody plays 'Ghost' in 'timelines/blend')"},
    {"pause holds the picture; the time can be set", [] { Play("play"); Stage().SetTime(0.3); Watch(1, At("Cat").number); Stage().Pause(); At("Cat").number = 0; Watch(1, At("Cat").number); Stage().Resume(); Watch(1, At("Cat").number); Note(float(Stage().Time() * 10)); },
        "20 20 30 5"},
    {"a track that fails holds up neither the others nor the end", [] { SayEnds(); Play("broken"); Frames(5); },
        "| (timelines/broken: Bear: a clip moves 'Actor.nose', which '/Bear' does not have) | on | | timelines/broken |"},
    {"one that begins when all was animated shows its beginning at once", [] { At("Cat").number = 7;
        // Play is called in the middle of a frame, after the animation. The number must leave 7 in
        // that same frame, or the old picture would show once, and the test for 7 also keeps Play
        // from being called again. The next frame is the timeline's first and stands at 0 too,
        // hence 0 0 10 20.
        World::Get().During(World::MOTION, [] { if (At("Cat").number == 7) Play("rise"); }); Watch(4, At("Cat").number); }, "0 0 10 20"},
    {"roles are bound again while it plays", [] { Stage().Bind("Bear", At("Cat").Object()); ON["first"] = [](Actor& who) { Note(who.Object().name); }; Play("play"); Frames(1); }, "| first Cat"},
    {"switched off: it ends without a word, and comes back still", [] { SayEnds(); Play("play"); Stage().Object().SetActive(false); Stage().Object().SetActive(true); Frames(1); Note(Stage().IsPlaying() ? "plays" : "stopped"); }, "| stopped"},
    {"sounds: one source a track, silent with the timeline; muted for good", [] {
        // The file gives no length, so the last sound sets it: it begins at 0.2 and lasts 1 s,
        // written as 12. The frames at 0, 0.1 and 0.2 then show no source, two, and three with the
        // voice. Watch(1, 0) just runs a frame and leaves a 0 as its mark.
        Note(float(Named("talk")->Length() * 10)); Note(Named("talk")->Has("Voice", "Bear") && !Named("play")->Has("Voice") ? "voice" : "none"); Play("talk"); Watch(1, 0); Note(Sounds()); Watch(1, 0); Note(Sounds()); Watch(1, 0); Note(Sounds());
        // Pause and Stop silence all three sources, and Resume brings them back. The mute is set
        // before Play, and three frames later, when all three would sound, none does.
        Note(At("Bear").Get<Speech>()->IsTalking() ? "talks" : "silent"); Stage().Pause(); Note(Sounds()); Stage().Resume(); Note(Sounds()); Stage().Stop(); Note(Sounds()); Named("talk")->isMuted = true; Play("talk"); Watch(3, 0); Note(Sounds()); },
        "12 voice 0  0 !! 0 !!! talks ... !!! ... 0 0 0 ..."},
    {"speech that can't be heard, or is stopped at once, ends too", [] { const auto speech = At("Bear").Object().Add<Speech>(); speech->ended.Add(&At("Bear"), &Actor::Done);
        // A missing clip ends in the next frame and not inside Say, so "done" comes after the '|'.
        // Stop tells the end at once, and the second Stop has nothing left to end.
        speech->Say(nullptr); Frames(2); speech->Mumble(9); speech->Stop(); speech->Stop(); }, "| done | done"},

    {"a flip-book back and forth; backwards once; passes after a delay", [] { Book().ended.Add(&At("Bear"), &Actor::Done); Book().Play("go"); Leaf(6); Note("-"); Book().Play("back"); Leaf(4); Note("-"); Book().Play("twice"); Leaf(7); },
        "p1 p2 p3 p3 p2 p1 p1 - p3 p2 p1 done p1 p1 - p1 p1 a b a b done b b"},
    {"a flip-book paused, faster, at a share", [] { Book().Play("go"); World::Get().Frame(); Book().Pause(); Leaf(1); Book().SetShare(0.9); Book().Resume(); Book().speed = 3; Leaf(1); Book().Hide(); Leaf(0); }, "p2 p2 p3 p1 "},

    {"a clip player that begins when all was animated shows its beginning at once", [] { At("Player").number = 7;
        // Unlike a timeline, a clip player already moves on in the first frame after Play, so 0 is
        // followed directly by 10, and "tock" at 0.1 comes with it.
        World::Get().During(World::MOTION, [] { if (At("Player").number == 7) At("Player").Get<ClipPlayer>()->Play("swing"); }); Watch(3, At("Player").number); },
        "0 tock 10 20"},
    {"a clip player: once, and held; backwards; another round and round", [] { ClipPlayer& player = *At("Player").Get<ClipPlayer>(); player.ended.Add(&At("Bear"), &Actor::Done); player.Play("swing"); Watch(4, At("Player").number);
        // Backwards, "tock" at 0.1 is told in the step from 0.1 to 0, in the same frame as the
        // end. "round" moves 0.2 s a frame at its speed of 2, and wraps at 0.5: 20 40, then 0.6
        // becomes 0.1 and gives 10, with "turn" told again. Sample writes the picture for a time
        // set by hand without a frame, here 10 for 0.1.
        player.Find("swing")->speed = -1; player.Play(""); Watch(3, At("Player").number); player.Play("round"); Watch(4, At("Player").number); player.Find("round")->time = 0.1; player.Sample("round"); Note(At("Player").number); player.Play("none"); },
        "tock 10 20 done 30 30 20 10 tock done 0 turn 20 40 turn 10 30 10 (/Player/ClipPlayer: no clip 'none')"},
    {"a clip player: an event that could not be read is left out", [] { At("Player").Get<ClipPlayer>()->Play("torn"); Watch(3, At("Player").number); }, "10 20 30"},
};

class DirectorRules : public Played {
protected:
    DirectorRules() : Played(FILES) {}
};
// Each case is a test with a fixture of its own, so it gets a new world and can't see what another
// one left.
TEST_P(DirectorRules, Hold) { Run(); }
INSTANTIATE_TEST_SUITE_P(All, DirectorRules, testing::ValuesIn(CASES));
