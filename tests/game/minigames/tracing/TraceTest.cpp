// The rule of a stroke, on a straight path of 8 units, 100 pixels each; and the strokes of all figures.
#include "engine/canvas/Fingers.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "game/minigames/letters/TracingLettersAnimation.h"
#include "game/minigames/numbers/SequenceItemController.h"
#include "game/minigames/tracing/Strokes.h"
#include "game/minigames/tracing/Trace.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables::CategoryGames::Tracing;
using namespace KivoWorld::Playables::CategoryGames::TracingLetters;

namespace {
/// What a finger does: it lands at a share of the path, goes on to another, or lifts. 'up' are units beside the path.
struct Move {
    enum Kind { DOWN, TO, LIFT, WAIT } kind;
    // For WAIT this is a time in seconds. Shares above 1 lie beyond the end of the path.
    double share = 0;
    float up = 0;
};
// A list of moves and what must be true after the last one.
struct Case {
    const char* name;
    std::vector<Move> moves;
    double filled;
    bool isDone;
    // Stays at -1 if the hint must not be called at all, which is also where the fixture's own
    // value starts.
    double told = -1;                                       // what the hint hears
    bool recedes = false;
};
// Lets the test framework print a case by its name rather than by its bytes.
std::ostream& operator<<(std::ostream& out, const Case& one) { return out << one.name; }

constexpr auto DOWN = Move::DOWN, TO = Move::TO, LIFT = Move::LIFT, WAIT = Move::WAIT;
const Case CASES[] = {
    {"the line comes along", {{DOWN, 0}, {TO, 0.5}}, 0.5, false},
    {"it waits where the finger lifts, and goes on from there", {{DOWN, 0}, {TO, 0.5}, {LIFT}, {DOWN, 0.45}, {TO, 0.7}, {LIFT}}, 0.7, false, 0.7},
    {"a lift near the end finishes it", {{DOWN, 0}, {TO, 0.93}, {LIFT}}, 1, true, 0.93},
    {"not so near", {{DOWN, 0}, {TO, 0.9}, {LIFT}}, 0.9, false, 0.9},
    {"nor a finger that stays", {{DOWN, 0}, {TO, 1}, {WAIT, 1}}, 1, false},
    {"it never goes back", {{DOWN, 0}, {TO, 0.5}, {TO, 0.2}}, 0.5, false},
    {"a finger must land near its head", {{DOWN, 0.4}, {TO, 0}, {TO, 0.5}}, 0, false},
    {"whoever strays loses it", {{DOWN, 0}, {TO, 0.4}, {TO, 0.4, 4.2f}, {TO, 0.4}, {TO, 0.8}}, 0.4, false, 0.4},
    {"but not at the end", {{DOWN, 0}, {TO, 0.97}, {TO, 0.97, 4.2f}, {LIFT}}, 1, true, 0.97},
    {"a line that recedes can be caught again", {{DOWN, 0}, {TO, 0.6}, {LIFT}, {WAIT, 0.8}, {DOWN, 0.2}, {TO, 0.5}}, 0.5, false, 0.6, true},
    {"or is gone", {{DOWN, 0}, {TO, 0.6}, {LIFT}, {WAIT, 1.3}}, 0, false, 0.6, true},
};
}

// Runs a case at a given frame rate, because the result must not depend on how finely a movement
// is sampled. Touch turns moves into fingers and frames, the trace reports to Told, and the test
// compares at the end.
class StrokeRule : public testing::TestWithParam<std::tuple<Case, int>>, public Tracked {
protected:
    StrokeRule() {
        world.resources.folders = {"build/content", "assets"};
        // One reading of the clock is one frame at the rate under test.
        world.clock = [this] { return now += 1.0 / std::get<int>(GetParam()); };
        world.LoadProject();
        The<Stage>().size = {1000, 500};
        // The camera shows 5 units over 500 pixels, hence 100 pixels a unit. The way runs from -4
        // to 4, pixels 100 to 900, and the dot lies at pixel 500, a share of 0.5.
        world.resources.memory["templates/stage.json"] = R"({ "name": "Stage", "children": [
            { "name": "Camera", "tag": "MainCamera", "position": [0, 0, -10], "Camera": { "size": 2.5 } },
            { "name": "Way", "Spline": { "points": [[-4, 0], [4, 0]] }, "Line": {}, "SplineLine": {}, "Trace": { "paths": ["."], "pointer": { "name": "Ball" }, "unfill": )" +
            std::string(std::get<Case>(GetParam()).recedes ? "true" : "false") + R"( } },
            { "name": "Dot", "Spline": { "points": [[0, 0]] }, "Trace": { "pointer": { "name": "Ball" }, "dotRenderer": "Spot" }, "children": [ { "name": "Spot", "Sprite": {} } ] } ] })";
        stage = world.Template("stage").Instantiate();
        stage->Find("Way")->Get<Trace>()->OnTraceHandler = Handler<double>(this, &StrokeRule::Told);
        world.Frame();
    }
    int Fps() const { return std::get<int>(GetParam()); }
    void Frames(double seconds) {
        // The half rounds to the nearest frame, so 0.8 seconds at 30 a second are 24 frames even
        // if the product falls a little short.
        for (int i = 0; i < int(seconds * Fps() + 0.5); ++i) world.Frame();
    }
    /// Five units a second.
    void Go(Vec2 to) {
        // Half the path, 400 pixels, takes 0.8 seconds: 24 frames at 30 a second, 48 at 60. At
        // least one frame keeps the step below from dividing by zero.
        const int frames = std::max(1, int(distance(at, to) / 500 * float(Fps())));
        for (const Vec2 from = at, step = (to - from) / float(frames); at != to; world.Frame()) {
            // Jumps to the goal when less than one and a half steps are left. Sums of floats might
            // miss it by a hair, and the loop ends on exact equality.
            at = distance(at, to) < length(step) * 1.5f ? to : at + step;
            The<Fingers>().Move(0, at);
        }
    }
    void Touch(const Move& move) {
        // A share of 0 is pixel 100 and 1 is pixel 900; a unit beside the path is 100 pixels up or
        // down the stage.
        const Vec2 place(100 + 800 * float(move.share), 250 + 100 * move.up);
        switch (move.kind) {
            case DOWN: The<Fingers>().Down(0, at = place); break;
            case TO: Go(place); break;
            // Lifts where the finger is, as a LIFT in the table carries no place.
            case LIFT: The<Fingers>().Up(0, at); break;
            case WAIT: Frames(move.share); break;
        }
        // Every move gets a frame of its own, so that a landing is seen before the finger goes on.
        world.Frame();
    }
    void Told(double share) { told = share; }

    World world;
    double now = 0, told = -1;
    Vec2 at{0};
    Ref<SceneObject> stage;
};
// Eleven cases at two rates make 22 tests.
INSTANTIATE_TEST_SUITE_P(All, StrokeRule, testing::Combine(testing::ValuesIn(CASES), testing::Values(30, 60)));

TEST_P(StrokeRule, Holds) {
    const Case& one = std::get<Case>(GetParam());
    const auto trace = stage->Find("Way")->Get<Trace>();
    for (const Move& move : one.moves) Touch(move);
    EXPECT_NEAR(one.filled, trace->Get<SplineUser>()->to, 0.02);
    EXPECT_EQ(one.isDone, trace->IsDone);
    EXPECT_NEAR(one.told, told, 0.02);
}

// Needs the stage but none of the cases, so an empty one fills the place and just the frame rate
// varies.
class Dot : public StrokeRule {};
INSTANTIATE_TEST_SUITE_P(Fps, Dot, testing::Combine(testing::Values(Case{"dot", {}, 0, false}), testing::Values(30, 60)));

// The dot is at 0.5; 0.55 is 40 pixels away and still counts, 1.3 is 640 pixels away and does not.
// The tap that succeeds comes last, because all three use the same trace.
TEST_P(Dot, WantsATapThatBeginsAndEndsOnIt) {
    const auto dot = stage->Find("Dot")->Get<Trace>();
    const auto tap = [&](double from, double to) {
        Touch({DOWN, from});
        Touch({TO, to});
        Touch({LIFT});
        Frames(0.5);
        return dot->IsDone;
    };
    EXPECT_FALSE(tap(0.5, 1.3));
    EXPECT_FALSE(tap(1.3, 0.5));
    EXPECT_TRUE(tap(0.55, 0.5));
}

TEST(Figures, HaveStrokes) {
    World world;
    world.resources.folders = {"build/content", "assets"};
    world.LoadProject();
    const auto files = world.resources.List("art/figures", ".svg");
    EXPECT_EQ(43u, files.size());
    for (std::string file : files) {
        // Cuts a path down to the name that ReadStrokes takes, from "figures" up to the dot of the
        // ending.
        file = file.substr(file.find("figures"), file.rfind('.') - file.find("figures"));
        const auto strokes = ReadStrokes(file);
        EXPECT_FALSE(strokes.empty()) << file;
        // Holds in both directions: the small figures end with a dot, and no other figure does.
        EXPECT_EQ(file.starts_with("figures/small"), !strokes.empty() && IsDot(strokes.back())) << file;
    }
}

class Layout : public testing::Test {
protected:
    Layout() {
        world.resources.folders = {"build/content", "assets"};
        world.clock = [this] { return now += 1.0 / 30; };
        world.LoadProject();
    }
    /// What a template makes, once its component has begun.
    template <class T> T& Make(const std::string& text) {
        // A new name each time, so that a second template does not replace the first one.
        const std::string name = "made" + std::to_string(count++);
        world.resources.memory["templates/" + name + ".json"] = text;
        const auto made = world.Template(name).Instantiate()->GetBelow<T>();
        made->Initialize();
        return *made;
    }
    World world;
    double now = 0;
    int count = 0;
};

TEST_F(Layout, RowsOfCountedThingsStandInTheMiddle) {
    auto& seven = Make<SequenceItemController>(R"({ "name": "Seven", "SequenceItemController": { "item": "@numbers/Item", "count": 7 } })");
    seven.InstantiateItems();
    std::vector<std::pair<float, float>> places;
    for (const auto& item : seven.Object().Children()) places.emplace_back(std::round(item->position.x * 10), std::round(item->position.y * 10));
    EXPECT_THAT(places, testing::ElementsAreArray(std::vector<std::pair<float, float>>{{9, -18}, {-9, -18}, {36, 0}, {18, 0}, {0, 0}, {-18, 0}, {-36, 0}}));
}

TEST_F(Layout, WordsFit) {
    struct Word { const char* letters; float scale; };
    for (const Word& word : {Word{"CAT", 0.25f}, Word{"XYLOPHONE", 0.2f}}) {
        // Three letters keep a scale of 0.25, while nine have to shrink to 0.2 to stay within the
        // greatest width.
        auto& level = Make<TracingLettersAnimation>(R"({ "name": "Word", "template": "letters/Figure", "set": { "Strokes/TracingLettersLevel.figure": "figures/A", "TracingLettersAnimation.word": ")" +
                                                    std::string(word.letters) + "\" } }");
        level.DoLettersSequence();
        // Four seconds at 30 frames each, for the letters to reach their places.
        for (int i = 0; i < 120; ++i) world.Frame();
        float left = 0, right = 0, last = -100;
        for (const auto& letter : level.Object().GetAllBelow<TracingLettersLetter>()) {
            const SceneObject& object = letter->Object();
            const float half = letter->Get<Sprite>()->Area().Size().x * object.scale.x / 2;
            EXPECT_NEAR(word.scale, object.scale.x, 0.02f) << word.letters;
            // The left edge must lie beyond the right edge of the letter before, so letters
            // neither overlap nor change their order. The -100 lets the first one pass.
            EXPECT_GT(object.position.x - half, last) << word.letters;
            last = object.position.x + half;
            left = std::min(left, object.position.x - half);
            right = std::max(right, last);
        }
        // Edges at equal distances from 0 cancel out, so the word is centred.
        EXPECT_NEAR(0, left + right, 0.01f) << word.letters;
        EXPECT_LE(right - left, TracingLettersAnimation::MaxWidth + 0.01f) << word.letters;
        level.Object().Destroy();
    }
}
