// Paths: a square hook of 4 units, up and then to the right, on an object of double size.
#include "Actor.h"
#include "engine/draw/Line.h"
#include "engine/motion/SplineFollower.h"
#include "engine/motion/SplineUser.h"

// With its position and double scale the hook runs in the world from (1,0) up to (1,2) and right
// to (3,2), 4 units in all, so one unit is a share of 0.25. The numbers in the cases follow from
// this.
static const std::map<std::string, std::string> FILES = {
    {"paths/hook.json", R"({ "type": "SplineShape", "points": [{ "at": [0, 0], "corner": true }, { "at": [0, 1], "corner": true }, { "at": [1, 1], "corner": true }] })"},
    {"scenes/Stage.json", R"({ "children": [
        { "name": "Bear", "Actor": {} },
        { "name": "Hook", "position": [1, 0, 5], "scale": 2, "Spline": { "shape": "paths/hook" }, "Line": {}, "SplineLine": { "from": 0.25, "to": 0.75, "step": 0.5 } },
        { "name": "Row", "SplineRow": { "spline": "../Hook", "to": 0.5 }, "children": [{ "name": "A" }, { "name": "B" }, { "name": "C" }] },
        { "name": "Ring", "Spline": { "points": [[1, 0], [0, 1], [-1, 0], [0, -1]], "isClosed": true } },
        { "name": "Ant", "SplineFollower": { "spline": "../Hook", "speed": 10, "turns": true } } ] })"},
};

static Spline& Path(const char* name) { return *Top().Find(name)->Get<Spline>(); }
// Tenths of a unit, since the log rounds to whole numbers. z is not written.
static void Place(const Vec3& at) { Note(at.x * 10); Note(at.y * 10); }
static SplineFollower& Ant() { return *Top().Find("Ant")->Get<SplineFollower>(); }

static const Case CASES[] = {
    {"points by shares of the length, lengths between shares, a distance further on", [] { const Spline& hook = Path("Hook"); Place(hook.At(0.25)); Place(hook.At(0.75)); Place(hook.Direction(0.75)); Note(float(hook.Length(0.25, 0.75) * 10)); Note(float(hook.Travel(0.25, 2) * 100)); },
        "10 10 20 20 10 0 20 75"},
    {"the nearest share, also within a window", [] { const Spline& hook = Path("Hook"); Note(float(hook.Nearest({2, 3, 5}) * 100)); Note(float(hook.Nearest({2, 3, 5}, 0, 0.4) * 100)); Note(float(hook.Nearest({0, 1, 5}, 0.3, 1) * 100)); }, "75 40 30"},
    {"it goes with its object; its points can change", [] { Path("Hook").Object().position.x = 0; Place(Path("Hook").At(0)); Path("Ring").points[0].at = {5, 0, 0}; Path("Ring").Rebuild(); Place(Path("Ring").At(0)); }, "0 0 50 0"},
    {"round: smooth, and back to its beginning", [] { const Spline& ring = Path("Ring"); Place(ring.At(0.25)); Place(ring.At(1)); Note(float(ring.Length() * 100)); Place(ring.At(0.125)); }, "0 10 10 0 594 6 6"},
    {"a line is drawn from one share to another, as seen from its object", [] { const auto line = Top().Find("Hook")->Get<Line>(); Note(float(line->points.size())); Place(line->points.front()); Place(line->points.back());
        // The ends were noted in the object's own measure: (1,1) in the world is (0,0.5) there,
        // hence 0 5. Now "to" equals "from", the stretch is empty, and no point may be left over
        // from before.
        Top().Find("Hook")->Get<SplineUser>()->to = 0.25; World::Get().Frame(); Note(float(line->points.size())); }, "5 0 5 5 10 0"},
    {"a row of children; those that the stretch has reached are there", [] { for (const char* name : {"Row/A", "Row/B", "Row/C"}) { Place(Top().Find(name)->WorldPosition()); Note(Top().Find(name)->IsActive() ? "on" : "off"); } }, "10 0 on 10 20 on 30 20 off"},
    {"a follower that gets its path later begins at its beginning, which lies at the end for one that goes backwards", [] { const auto late = At("Bear").Object().Add<SplineFollower>(); late->arrived.Add(&At("Bear"), &Actor::Done);
        // The first frame passes without a path and must not use up the beginning. Once the path
        // is there, a speed of -1 starts at share 1, and the frame after it goes 0.1 of 4 units
        // back, to 0.975.
        late->speed = -1; Frames(1); late->spline = Path("Hook"); Frames(1); Note(float(late->Share() * 100)); World::Get().Frame(); Note(float(late->Share() * 1000)); }, "| | 100 975"},
    {"a follower goes to the end and stays; placed by distance; round and round", [] { Ant().arrived.Add(&At("Bear"), &Actor::Done); Ant().SetShare(0); for (int i = 0; i < 5; ++i) { World::Get().Frame(); Note(float(Ant().Share() * 100)); } Note(Ant().Object().rotation.z);
        // At speed 10 a frame covers one unit, a share of 0.25. With "to" at 0.5 the second frame
        // reaches the end, which is told as "done" and counts as the beginning, so the shares go
        // 25, 0, 25.
        Ant().SetDistance(1); Place(Ant().Object().WorldPosition()); Ant().loops = true; Ant().to = 0.5; Ant().Restart(); Watch(0, 0); for (int i = 0; i < 3; ++i) { World::Get().Frame(); Note(float(Ant().Share() * 100)); } },
        "25 50 75 done 100 100 0 10 10 25 done 0 25"},
};

class SplineRules : public Played {
protected:
    // The Ant already moves in the frame that Played runs, which is why its case first sets the
    // share to 0.
    SplineRules() : Played(FILES) {}
};
TEST_P(SplineRules, Hold) { Run(); }
INSTANTIATE_TEST_SUITE_P(All, SplineRules, testing::ValuesIn(CASES));
