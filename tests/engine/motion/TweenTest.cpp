// The hard rules of tweens as a table.
#include "Actor.h"
#include "engine/data/Enum.h"
#include "engine/data/Value.h"
#include "engine/motion/Tween.h"

static auto& ON = Actor::ON;
static SceneObject& Bear() { return At("Bear").Object(); }
static Actor* Cat() { return &At("Cat"); }
static Actor* Me() { return &At("Bear"); }
// Linear, so that the expected places can be worked out in the head: 20 in 0.2 seconds is 10 after
// one frame and 20 after two.
static Tween Walk(float to, float seconds) { return To(Bear(), Bear().position.x, to, seconds).Ease(Ease::Linear); }
static void WatchBoth(int count) { while (count--) { World::Get().Frame(); Note(Bear().position.x); Note(Bear().position.y); } }

static const Case CASES[] = {
    {"start values are read after the delay", [] { Walk(100, 0.2f).Delay(0.2f); Bear().position.x = 50; Watch(4, Bear().position.x); }, "50 50 75 100"},
    {"made inside a frame, it counts from the next one, without any length too", [] {
        // Both tweens are made during the first frame, which therefore still shows 0. Even the one
        // without length is done only in the second, just before the walk reaches 10.
        ON["now"] = [](Actor& bear) { Walk(20, 0.2f); Tween(bear, 0, nullptr).OnDone(&bear, &Actor::Done); };
        After(0.1, Me(), [] { Me()->Say("now"); }); Watch(3, Bear().position.x); }, "now 0 done 10 20"},
    {"append follows, join goes beside the element before it, an interval counts as one, insert stands anywhere", [] {
        // The walk fills 0 to 0.2 with the joined y beside it, A is called at 0.2, and the
        // interval reaches to 0.4. Insert() puts its tween at 0.3 but does not become the element
        // that Join() looks for. The last Join() stands beside the interval, from 0.2 to 0.3,
        // which is why c comes in the third frame and not in the fourth.
        Sequence(Me()).Append(Walk(20, 0.2f)).Join(To(Bear(), Bear().position.y, 20, 0.1f).OnDone(Me(), &Actor::B)).Call(Me(), &Actor::A)
            .Interval(0.2f).Insert(0.3f, Tween(Bear(), 0, nullptr).OnDone(Me(), &Actor::Killed)).Join(Tween(Bear(), 0.1f, nullptr).OnDone(Me(), &Actor::C)).OnDone(Me(), &Actor::Done);
        Frames(5); }, "| b | a | killed c | done |"},
    {"calls without length keep their order; an empty sequence finishes; they nest", [] {
        Sequence(Me()).Call(Me(), &Actor::A).Call(Me(), &Actor::B).OnDone(Me(), &Actor::C); Sequence(Me()).OnDone(Me(), &Actor::Done);
        // An empty Tween and an empty Sequence take no time inside another. The inner sequence
        // lasts 0.1 after the first 0.1, so b and done both fall into the second frame.
        Sequence(Me()).Interval(0.1f).Append(Sequence(Me()).Append(Tween()).Append(Sequence(Me())).Interval(0.1f).Call(Me(), &Actor::B)).Call(Me(), &Actor::Done); Frames(2); },
        "| a b c done | b done"},
    {"kill stops where it is; complete goes to the end and makes the calls on the way", [] {
        // Only the first Kill() counts. A second one, or a Complete() after it, makes no more
        // calls, and the bear stays at 10.
        const Tween killed = Walk(100, 1).OnDone(Me(), &Actor::Done).OnKill(Me(), &Actor::Killed); Frames(1); killed.Kill(); killed.Kill(); killed.Complete(); Note(Bear().position.x);
        // Complete() makes the calls in their order and ends with OnDone, not with OnKill, so
        // "killed" must not appear a second time.
        Sequence all(Me()); all.Append(Walk(50, 1)).Call(Me(), &Actor::A).OnDone(Me(), &Actor::Done).OnKill(Me(), &Actor::Killed); all.Complete(); all.Complete(); Note(Bear().position.x); Frames(1); },
        "| killed 10 a done 50 |"},
    {"everything on an object ends at once, for good, its components and elements of endless sequences too", [] {
        To(*Me(), Me()->number, 9, 0.3f); Sequence(Cat()).Append(Walk(100, 0.2f)).Call(Cat(), &Actor::A).Loop(Tween::ENDLESS);
        // The bear's walk is taken out of the cat's endless sequence, but the time it filled
        // remains: a still comes every 0.2 seconds, and no later round moves the bear away from 7.
        World::Get().Frame(); KillTweens(Bear()); Bear().position.x = 7; const float was = Me()->number; Frames(4); Note(Bear().position.x); Note(Me()->number == was ? "stays" : "moves"); }, "| a | | a | 7 stays"},
    {"complete everything on an object", [] { Walk(9, 1).OnDone(Me(), &Actor::A); To(*Me(), Me()->number, 8, 1).Delay(3).OnDone(Me(), &Actor::B); To(*Cat(), Cat()->number, 7, 1);
        // A delay doesn't protect a tween: the one that would wait 3 seconds is completed as well.
        // The cat's number stays 0, as it belongs to another object.
        CompleteTweens(Bear()); Note(Bear().position.x); Note(Me()->number); Note(Cat()->number); }, "a b 9 8 0"},
    {"what is gone takes its tweens along without a word; others in the sequence go on", [] {
        Walk(1, 0.2f).OnDone(Cat(), &Actor::Done).OnKill(Cat(), &Actor::Killed);
        // The object that a sequence was made for decides how long it lives. The cat's goes on
        // past the lost walk and calls A at 0.2, while the bear's ends with the bear and never
        // calls B.
        Sequence(Cat()).Append(Walk(1, 0.2f)).Call(Cat(), &Actor::A); Sequence(Me()).Interval(0.2f).Call(Cat(), &Actor::B);
        Bear().Destroy(); Frames(4); }, "| | a | |"},
    {"a paused one goes with its object, too, and all that it holds", [] { auto held = std::make_shared<int>(); const std::weak_ptr<int> left = held;
        // The callback holds the last reference once the local one is reset, so the weak pointer
        // tells whether the paused tween was really let go.
        Walk(1, 1).OnDone([held] {}).Pause(); held.reset(); Bear().Destroy(); Frames(2); Note(left.expired() ? "gone" : "left"); }, "| | gone"},
    {"a callback kills its own sequence", [] {
        static Tween all; all = Sequence(Me()).Call(Me(), &Actor::A).Call(Me(), &Actor::B).OnDone(Me(), &Actor::Done);
        // Neither b nor done may follow the kill. The static handle is emptied at the end, which
        // also shows that an empty handle can be asked and isn't running.
        ON["a"] = [](Actor&) { all.Kill(); }; Frames(2); Note(all.Running() ? "runs" : "over"); all = {}; Note(all.Running() ? "runs" : "over"); }, "| a | over over"},
    {"a callback destroys its own object, completes, restarts", [] {
        static Tween again; static int rounds; rounds = 0; again = Walk(10, 0.1f).OnDone(Me(), &Actor::Done);
        // Restart() inside the tween's own OnDone begins another round, twice. In the third,
        // Complete() must not call OnDone again, or there would be a fourth "done".
        ON["done"] = [](Actor& bear) { if (++rounds < 3) again.Restart(); else again.Complete(), bear.Object().Destroy(); }; Frames(5); again = {}; }, "| done | done | done | |"},
    {"loops: anew, back and forth, adding up", [] {
        // A round's end is already the next one's beginning: Loop(2) shows 0 at 0.2 seconds, not
        // 20. Only the last round stays at its end.
        Walk(20, 0.2f).Loop(2); Watch(5, Bear().position.x); Note("-"); Bear().position.x = 0; Walk(20, 0.2f).Loop(3, Tween::BACK_AND_FORTH); Watch(6, Bear().position.x); Note("-");
        Bear().position.x = 0; Walk(20, 0.2f).Loop(2, Tween::ADD_UP); Watch(4, Bear().position.x); }, "10 0 10 20 20 - 10 20 10 0 10 20 - 10 20 30 40"},
    {"a sequence goes back without calls, its own loops included", [] {
        Sequence(Me()).Append(Walk(20, 0.2f)).Call(Me(), &Actor::A).Loop(3, Tween::BACK_AND_FORTH); Watch(6, Bear().position.x); Note("-"); Bear().position.x = 0;
        // Forwards this is 10, 0, 30. On the way back the inner loop is played backwards too,
        // giving 0, 10, 0.
        Sequence(Me()).Append(Walk(10, 0.1f).Loop(2, Tween::BACK_AND_FORTH)).Append(Walk(30, 0.1f)).Loop(2, Tween::BACK_AND_FORTH); Watch(6, Bear().position.x); }, "10 a 20 10 0 10 a 20 - 10 0 30 0 10 0"},
    {"pause, resume, rewind, a later delay", [] {
        Tween walk = Walk(40, 0.4f).OnBegin(Me(), &Actor::A).OnDone(Me(), &Actor::Done); Watch(1, Bear().position.x); walk.Pause(); Watch(2, Bear().position.x); walk.Resume(); Watch(3, Bear().position.x);
        // Rewind() also pauses, so the frame after it still shows 0. The new delay uses up the
        // first frame after Resume(), and OnBegin is called again when it is over.
        walk.Rewind(); Note(Bear().position.x); Watch(1, Bear().position.x); walk.Delay(0.1f); walk.Resume(); Watch(2, Bear().position.x); }, "a 10 10 10 20 30 done 40 0 0 a 0 10"},
    {"real time, while the game's stands still; the short way round", [] {
        World::Get().time.scale = 0; Walk(20, 0.2f).Unscaled(); To(Bear(), Bear().position.y, 9, 0.1f); Watch(2, Bear().position.x); Note(Bear().position.y);
        // From 350 to 10 the short way is 20 forwards. The angle goes on to 370 rather than
        // jumping back to 10.
        World::Get().time.scale = 1; Bear().rotation = 350; TurnTo(Bear(), 10, 0.2f).Ease(Ease::Linear); Watch(2, Bear().rotation.z); }, "10 20 0 360 370"},
    {"a long frame leaves nothing out and keeps the order", [] { FRAME = 0.3; Sequence(Me()).Append(Walk(5, 0.1f)).Call(Me(), &Actor::A).Interval(0.1f).Call(Me(), &Actor::B)
        .Insert(0.15f, Tween(Bear(), 0, nullptr).OnDone(Me(), &Actor::C)); Frames(1); Note(Bear().position.x); }, "| a c b 5"},
    {"lengths that files hold as short numbers end together with a wait", [] { static const float LENGTH = 0.1f * 33; FRAME = 0.1; static Tween tween; tween = Tween(Bear(), LENGTH, nullptr).OnDone(Me(), &Actor::A);
        // Adding up 33 frames of 0.1 need not give exactly the float LENGTH. Both must stay silent
        // for 32 frames and end in the 33rd, none of them a frame late.
        After(LENGTH, Me(), [] { Note("wait"); }); for (int i = 0; i < 32; ++i) World::Get().Frame(); Note("-"); Frames(1); tween = {}; }, "- | wait a"},
    {"a broken step ends only its own tween", [] { To<float>(Bear(), 0, 1, 1, [](float) { throw std::runtime_error("lost"); }); Walk(20, 0.2f).OnDone({}); Watch(2, Bear().position.x); }, "(a tween of /Bear: lost) 10 20"},
    {"along points of the world at an even pace", [] { Along(Bear(), {{30, 0, 0}, {40, 0, 0}}, 0.4f).Ease(Ease::Linear); WatchBoth(4); }, "10 0 20 0 30 0 40 0"},
    {"to a point of the world, while the parent moves", [] { SceneObject& kid = *Top().Find("Bear/Kid"); Walk(100, 0.2f);
        // The goal is turned into the parent's space anew each frame. With the bear at 50 it is 20
        // - 50 = -30, half of which is -15; with the bear at 100 it is -80, which is 20 in the
        // world.
        MoveTo(kid, {20, 0, 0}, 0.2f).Ease(Ease::Linear); Watch(2, kid.position.x); Note(kid.WorldPosition().x); }, "-15 -80 20"},
    {"to what is at a point of the world and goes with the parent", [] { SceneObject& kid = *Top().Find("Bear/Kid"); Walk(100, 0.2f);
        // Here the goal is turned into the parent's space just once. The kid goes to 20 within the
        // bear and ends at 120 in the world.
        GlideTo(kid, {20, 0, 0}, 0.2f).Ease(Ease::Linear); Watch(2, kid.position.x); Note(kid.WorldPosition().x); }, "10 20 120"},
    {"trembling and springing end where they began", [] {
        Bear().position = {5, 6, 0}; Shake(Bear(), Bear().position, {9, 0, 0}, 0.4f); Punch(Bear(), Bear().scale, {1, 1, 0}, 0.4f, 3); bool moved = false, turned = false;
        // The trembling has no strength in y, so y has to be exactly 6 in each frame. Both effects
        // last four frames, after which the old values must be back.
        for (int i = 0; i < 4; ++i) { World::Get().Frame(); moved |= std::abs(Bear().position.x - 5) > 1; turned |= Bear().position.y != 6; } Note(moved && !turned ? "trembled" : "still"); Note(Bear().position.x); Note(Bear().scale.x); }, "trembled 5 1"},
    {"a stored curve is an ease", [] { Curve curve; ReadText("[[0, 0], [0.5, 2], [1, 1, \"Hold\"]]", "curve", [&](const Value& value) { Read(value, curve); });
        // An ease may go beyond 1: the value 2 takes the walk to 20. "Hold" belongs to the stretch
        // that leads up to its key, so at 0.75 the value is still 2 and not 1.5.
        Walk(10, 0.4f).Ease(curve); Watch(4, Bear().position.x); }, "10 20 20 10"},
};

class TweenRules : public Played {
protected:
    TweenRules() : Played({{"scenes/Stage.json", R"({ "children": [ { "name": "Bear", "Actor": {}, "children": [ { "name": "Kid" } ] }, { "name": "Cat", "Actor": {} } ] })"}}) {}
};
TEST_P(TweenRules, Hold) { Run(); }
INSTANTIATE_TEST_SUITE_P(All, TweenRules, testing::ValuesIn(CASES));

TEST(Ease, BeginsAndEndsAtTheEnds) {
    // Goes through the names of the enum, so an ease added later is checked without a change here.
    for (const EnumName& one : NamesOf<Ease>()) {
        EXPECT_NEAR(Eased(Ease(one.value), 0), 0, 0.001) << one.name;
        EXPECT_NEAR(Eased(Ease(one.value), 1), 1, 0.001) << one.name;
    }
    // Within the second arc of the usual bounce: 7.5625 * (0.5 - 1.5 / 2.75)² + 0.75 = 0.765625.
    EXPECT_NEAR(Eased(Ease::OutBounce, 0.5f), 0.765625, 0.0001);
    EXPECT_NEAR(Eased(Ease::OutBack, 0.6f), 1.0994, 0.001);
}
