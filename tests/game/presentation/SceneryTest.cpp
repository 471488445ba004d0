// Views with depth, grounds without end, and values that timelines move.
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "engine/motion/Director.h"
#include "game/presentation/rendering/ParameterController.h"
#include "game/presentation/rendering/VectorArtHelpers.h"
#include "game/presentation/scenery/Fake3DControl.h"
#include "game/presentation/scenery/ScrollRepeatTransform.h"
#include "game/presentation/scenery/ScrollTileView2D.h"
#include "game/presentation/scenery/Strewn.h"
#include "game/presentation/timeline/TimelineComponent.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Presentation;
using testing::ElementsAre;

// The tolerance of a thousandth holds for each axis by itself. The text in what is printed on a
// failure, so that a loop over cases can tell which of them broke.
static void ExpectNear(Vec2 is, Vec2 should, const std::string& what = {}) {
    EXPECT_NEAR(is.x, should.x, 1e-3f) << what;
    EXPECT_NEAR(is.y, should.y, 1e-3f) << what;
}

class Scenery : public testing::Test {
protected:
    Scenery() {
        // The clock moves on by one STEP each time it is read, so time depends on the frames that
        // are run and not on the speed of the machine. The lambda is mutable because now lives
        // inside it.
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        world.Frame();
    }
    // Writes the JSON into the world's memory as a template and makes an object from it. The
    // counter gives each call its own name, so a second call does not overwrite the first one's
    // template.
    Ref<SceneObject> Make(const std::string& json) {
        const std::string name = "Made" + std::to_string(++made);
        world.resources.memory["templates/" + name + ".json"] = json;
        return world.Template(name).Instantiate();
    }
    /// Ten units to each side and five up and down, with a half-fast layer.
    Fake3DControl& View(const std::string& fields = "") {
        // The fields are put in right behind childNodes, still inside Fake3DControl, so a text
        // that isn't empty has to begin with a comma. Bird is not among the childNodes: it follows
        // only after a test adds it.
        return *Make(R"({ "name": "View", "Fake3DControl": { "targetNode": "Target", "followNode": "Follow", "limitRect": [-10, -5, 10, 5], "followFactor": 0.001,
            "childNodes": [ { "Factor": 0.5, "Trans": "Hills" } ])" + fields + R"( }, "children": [ { "name": "Target" }, { "name": "Follow" }, { "name": "Hills" },
            { "name": "Bird", "position": [2, 1] } ] })")->Get<Fake3DControl>();
    }
    // Counts sixty frames to a second and rounds to whole frames: 0.19 gives 11.4 and so runs 11.
    // The times in these tests fit only as long as World::STEP is a sixtieth too.
    void Seconds(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) world.Frame();
    }
    World world;
    int made = 0;
};

TEST_F(Scenery, TheViewKeepsToItsArea) {
    using enum NodePosLimitType;
    // The outer bounds come from limitRect; the inner ones are where springing back ends. Without
    // fields the inner ones are six tenths of the outer: 6 of 10 and 3 of 5. A curScale of 1.25
    // makes both larger by 1.2, to 7.2 and 12, so their ratio stays. A scrollBackRate of 1 leaves
    // no room between them.
    const struct { const char* fields; Vec2 inner, outer; } areas[] = {
        {"", {6, 3}, {10, 5}}, {R"(, "curScale": 1.25)", {7.2f, 3.6f}, {12, 6}}, {R"(, "scrollBackRate": 1)", {10, 5}, {10, 5}}};
    for (const auto& one : areas) {
        const auto bounds = View(one.fields).GetScrollBackLimitLocalPos();
        ExpectNear(bounds.maxPos, one.inner, one.fields);
        ExpectNear(bounds.minPos, -one.inner, one.fields);
        ExpectNear(bounds.maxLimitPos, one.outer, one.fields);
        ExpectNear(bounds.minLimitPos, -one.outer, one.fields);
    }
    Fake3DControl& view = View();
    const auto target = view.Object().Find("Target");
    // Each axis is held by itself, and z is dropped. From (-10, -9) x stays as it is and y is cut
    // to -5, yet both Left and Bottom are told: standing exactly on an edge counts as touching it,
    // as (0, 5) shows for Top.
    const struct { Vec3 to; Vec2 place; NodePosLimitType edges; } moves[] = {
        {{20, 0, 3}, {10, 0}, Right}, {{3, 2, 0}, {3, 2}, None}, {{-10, -9, 0}, {-10, -5}, Left | Bottom}, {{0, 5, 0}, {0, 5}, Top}};
    for (const auto& one : moves) {
        EXPECT_EQ(view.SetTargetNodePosition(one.to), one.edges);
        EXPECT_EQ(target->position, Vec3(one.place, 0));
    }
}

TEST_F(Scenery, LayersFollowByTheirShare) {
    Fake3DControl& view = View(R"(, "curScale": 1.5)");
    const auto hills = view.Object().Find("Hills"), bird = view.Object().Find("Bird");
    world.Frame();
    // The bird is added twice on purpose. The place and scale expected below are those of one
    // share of a half, so the two calls don't add up.
    view.AddExternalFollowNode(*bird, 0, true);
    view.AddExternalFollowNode(*bird, 7, false);
    view.SetTargetNodePosition({4, 2, 0});
    Seconds(0.1);
    // Half of the target's way, (4, 2), is (2, 1), and half of the zoom beyond 1 is 0.25, which
    // gives the scale of 1.25.
    ExpectNear(hills->position, {2, 1});
    EXPECT_FLOAT_EQ(hills->scale.x, 1.25f);
    // The bird has a place of its own, (2, 1), which is scaled before the shift is added: 2 * 1.25
    // + 2 = 4.5 and 1 * 1.25 + 1 = 2.25.
    ExpectNear(bird->position, {4.5f, 2.25f});
    EXPECT_FLOAT_EQ(bird->scale.x, 1.25f);
    view.RemoveExternalFollowNode(*bird);
    view.SetTargetNodePosition({0, 0, 0});
    Seconds(0.1);
    // Once removed, the bird stays where it was last put. It goes neither back to (2, 1) nor along
    // with the target to the middle.
    ExpectNear(bird->position, {4.5f, 2.25f});
}

TEST_F(Scenery, TheViewSpringsBack) {
    // The curve gives the speed of the way back by how deep the target is in the zone between the
    // inner and the outer bounds: one unit a second at its inner end, three at its outer end.
    Fake3DControl& view = View(R"(, "canUseLimit": true, "scrollBackCurve": [[0, 1], [1, 3]])");
    const auto target = view.Object().Find("Target");
    world.Frame();
    view.SetTargetNodePosition({8, 0, 0});
    world.Frame();
    // The zone reaches from 6 to 10, so 8 lies at (8 - 6) / (10 - 6) = 0.5. The target has already
    // moved a little in this frame, so the rate is the one from before that step.
    EXPECT_FLOAT_EQ(view.GetLimitAreaRate().x, 0.5f);
    // At a rate of 0.5 the curve gives 2 units a second, which is 2 / 60 for one frame.
    EXPECT_NEAR(target->position.x, 8 - 2.0 / 60, 1e-4);
    // The speed falls towards 1 as the target nears 6, so the way back takes about 1.4 seconds.
    // The rest of the time shows that it stops at 6 and doesn't run past.
    Seconds(3);
    EXPECT_FLOAT_EQ(target->position.x, 6);
}

TEST_F(Scenery, TheViewZoomsInOnAThingAndBack) {
    Fake3DControl& view = View(R"(, "focusInCurve": [[0, 0], [0.3, 1]], "focusOutCurve": [[0, 0], [0.3, 1]])");
    const auto bird = view.Object().Find("Bird");
    view.AddExternalFollowNode(*bird, 0, false);
    world.Frame();
    int calls = 0;
    view.SetScaleFocus(bird, [&] { ++calls; });
    // The curve is 0.3 seconds long. After 11 frames, about 0.18 seconds, the zoom is still under
    // way; the 12 frames that follow take it to 0.38, past the end, and the callback has come
    // exactly once.
    Seconds(0.19);
    EXPECT_EQ(calls, 0);
    Seconds(0.2);
    EXPECT_EQ(calls, 1);
    EXPECT_FLOAT_EQ(view.Object().Find("Hills")->scale.x, 1.25f) << "half of the largest zoom";
    // No object means to zoom out again, along focusOutCurve. The target comes back to the middle
    // as well, which is where the next part starts from.
    view.SetScaleFocus(nullptr);
    Seconds(0.5);
    EXPECT_FLOAT_EQ(view.Object().Find("Hills")->scale.x, 1);
    ExpectNear(view.Object().Find("Target")->position, {0, 0});

    // This call moves the view without a zoom, in the half second given last. The target goes to
    // -2, opposite to the bird at 2, since that is what brings the bird to the middle.
    view.SetFocus(bird, [&] { ++calls; }, 0.5f);
    Seconds(0.25);
    const float half = view.Object().Find("Target")->position.x;
    // One frame covers 2 / 0.5 / 60, about 0.07 units, so the tolerance of 0.1 allows for being
    // one frame off at half time.
    EXPECT_NEAR(half, -1, 0.1);
    Seconds(0.4);
    EXPECT_EQ(calls, 2);
    EXPECT_NEAR(view.Object().Find("Target")->position.x, -2, 0.01);
}

TEST_F(Scenery, ThePatternGoesRound) {
    const auto pattern = Make(R"({ "name": "Floor", "ScrollRepeatTransform": { "node": "Tiles", "scrollSize": [5, 5] }, "children": [ { "name": "Tiles" } ] })")->Get<ScrollRepeatTransform>();
    // A scrollSize of 5 gives a range from -5 up to but not including 5, ten units wide. So 6
    // becomes -4, 23 loses two rounds and becomes 3, and 5 itself becomes -5 while -5 stays.
    const std::pair<Vec2, Vec2> cases[] = {{{6, -7}, {-4, 3}}, {{5, 0}, {-5, 0}}, {{-5, 0}, {-5, 0}}, {{4.5f, 23}, {4.5f, 3}}};
    for (const auto& [to, place] : cases) {
        pattern->SetPosition(to);
        EXPECT_EQ(pattern->GetPosition(), place);
        EXPECT_EQ(pattern->Object().Find("Tiles")->position, Vec3(place, 0));
    }
    pattern->SetPosition({0, 0});
    // Small steps wrap as a jump does: the fifth one reaches 5 and so lands on -5.
    for (int i = 0; i < 5; ++i) pattern->AppendOffset({1, 0});
    EXPECT_EQ(pattern->GetPosition(), Vec2(-5, 0));
    pattern->SetScrollSize({4, 2});
    // Progress is a share of the scroll size and not of the whole range: 0.5 * 4 = 2 and -1 * 2 =
    // -2. The lower end is part of the range, so -2 is kept.
    pattern->SetPositionByProgress({0.5f, -1});
    EXPECT_EQ(pattern->GetPosition(), Vec2(2, -2));
}

TEST_F(Scenery, AGroundHasNoEnd) {
    world.resources.memory["templates/Tile.json"] = R"({ "name": "Tile" })";
    const auto floor = Make(R"({ "name": "Floor", "ScrollTileView2D": { "scrollNode": "Ground", "prefab": "@Tile", "itemSize": [2, 2],
        "visualRect": [-3.5, -3.5, 3.5, 3.5] }, "children": [ { "name": "Ground" } ] })");
    const auto ground = floor->Find("Ground");
    for (const Vec3& place : {Vec3(0), Vec3(0.4f, 0, 0), Vec3(3, 2, 0), Vec3(100, -70, 0)}) {       // the last one is a jump
        ground->position = place;
        world.Frame();
        // A set of whole places, so that two tiles on one spot count once and can't make up for a
        // gap. Spare tiles stay children but are not active, hence the check before adding.
        std::set<std::pair<int, int>> tiles;
        for (const auto& tile : ground->Children())
            if (tile->IsActive()) tiles.emplace(std::lround(tile->position.x), std::lround(tile->position.y));
        // Of 49 places 25 have a tile if the middle one has, and 24 if not, which is why the count
        // may be off by one.
        EXPECT_NEAR(tiles.size(), 25, 1) << "each second place of seven by seven";
        // For negative odd sums the remainder is -1, so comparing with 0 also works left of and
        // below the origin.
        for (const auto& [x, y] : tiles) EXPECT_EQ((x + y) % 2, 0);
    }
    EXPECT_LE(ground->Children().size(), 26u) << "they are used again";
    floor->Get<ScrollTileView2D>()->Uninitialize();
    // The tiles are looked for only after another frame has run, not straight after Uninitialize.
    world.Frame();
    EXPECT_TRUE(ground->Children().empty());
}

/// Notes what it hears.
class Listener : public TimelineComponent {
public:
    std::vector<std::string> heard;
    void OnStart(const std::string& name, const std::string& parameter) override { heard.push_back("start " + name + " " + parameter); }
    // The value is kept in whole hundredths, so that the notes can be compared as text without
    // rounding trouble.
    void OnEvaluate(const std::string& name, const std::string&, float lerp) override { heard.push_back(name + " " + std::to_string(int(std::lround(lerp * 100)))); }
    void OnEnd(const std::string& name, const std::string&) override { heard.push_back("end " + name); }
    void OnPause() override { heard.push_back("pause"); }
    void OnResume() override { heard.push_back("resume"); }
    // The lists of members are empty, so heard is not among what reflection sees of this class.
    BOOST_DESCRIBE_CLASS(Listener, (TimelineComponent), (), (), ())
};
COMPONENT(Listener);

TEST_F(Scenery, TimelinesTellTheirRoles) {
    // Each clip tells only the moment its triggerType names: sleep is heard at its end and not at
    // its start, and wake, which names none, is heard at its start only.
    world.resources.memory["timelines/story.json"] = R"({ "type": "Timeline", "roles": { "Bear": { "TimelineEventTrack": [
        { "at": 0, "length": 0.05, "EventName": "wake", "EventParam": "up" }, { "at": 0.1, "length": 0.05, "triggerType": "OnEvaluate", "EventName": "grow", "curve": [[0, 1], [1, 0]] },
        { "at": 0.2, "length": 0.05, "triggerType": "OnEnd", "EventName": "sleep" } ] } } })";
    const auto bear = Make(R"({ "name": "Bear", "Listener": {}, "Director": { "timeline": "timelines/story", "roles": { "Bear": "" } } })");
    const auto director = bear->Get<Director>();
    // The first clip begins at 0 and is told within this call. No frame runs before the pause and
    // the resume, and yet both are noted after it.
    director->Replay();
    director->Pause();
    director->Resume();
    world.Frame();
    // This second pause comes a frame later and is not noted, nor is the resume after it. The
    // second that passes in between brings no event, so the timeline stands still.
    director->Pause();
    Seconds(1);
    director->Resume();
    Seconds(1);
    // The clip grow lasts 0.05 seconds, three frames. Its curve falls from 1 to 0 over that length
    // and is read at both ends and twice in between, which gives 100, 67, 33 and 0.
    EXPECT_THAT(bear->Get<Listener>()->heard, ElementsAre("start wake up", "pause", "resume", "grow 100", "grow 67", "grow 33", "grow 0", "end sleep"));

    world.resources.memory["timelines/round.json"] = R"({ "type": "Timeline", "end": "Loop", "roles": { "Bear": { "TimelineEventTrack": [
        { "at": 0.1, "length": 0.1, "EventName": "hop", "EventParam": "high" } ] } } })";
    bear->Get<Listener>()->heard.clear();
    for (int times = 0; times < 2; ++times) {
        director->Play(world.Load<Timeline>("timelines/round"));
        // The clip reaches from 0.1 to 0.2, so this jumps into its middle, past the moment at
        // which it would begin. The start must be told all the same, and not again when the loop
        // comes round.
        director->SetTime(0.15);
        Seconds(1);
    }
    EXPECT_THAT(bear->Get<Listener>()->heard, ElementsAre("start hop high", "start hop high")) << "once a play, also when it begins in the middle";

    const auto deaf = Make(R"({ "name": "Bear", "Listener": { "timelineTriggerType": "Editor" }, "Director": { "timeline": "timelines/story", "roles": { "Bear": "" } } })");
    deaf->Get<Director>()->Replay();
    Seconds(1);
    EXPECT_TRUE(deaf->Get<Listener>()->heard.empty());
}

TEST_F(Scenery, ParametersBlend) {
    // The text in blend goes right behind the number, so it has to begin with a comma if there is
    // any.
    const auto clip = [](double at, const char* blend, const char* from, const char* to) {
        return "{ \"Name\": \"glow\", \"Type\": \"Color\", \"length\": 1, \"at\": " + std::to_string(at) + blend + R"(, "Start": { "ColorValue": )" + from + R"( }, "End": { "ColorValue": )" + to + " } }";
    };
    world.resources.memory["timelines/dusk.json"] = R"({ "type": "Timeline", "end": "Hold", "roles": { "Lamp": { "ParameterControllerGroupTrack": [ )" +
        clip(0, "", "[1, 0, 0, 0]", "[1, 0, 0, 1]") + ", " + clip(1, R"(, "in": 0.5)", "[0, 0, 1, 1]", "[0, 0, 1, 0]") + " ] } } }";
    const auto lamp = Make(R"({ "name": "Lamp", "ParameterControllerGroup": {}, "Director": { "timeline": "timelines/dusk", "roles": { "Lamp": "" } },
        "children": [ { "name": "Light", "Sprite": {}, "MaterialParameterController": { "group": "..", "renderer": "" } } ] })");
    lamp->Get<Director>()->Replay();
    // The second clip fades in over 0.5 seconds. At 1.25 it is half in: its own colour is (0, 0,
    // 1, 0.75), the first clip holds (1, 0, 0, 1), and the mean is (0.5, 0, 0.5, 0.875). At 1 its
    // weight is still 0, and from 1.5 on it stands alone.
    const std::pair<double, Color> cases[] = {{0.25, {1, 0, 0, 0.25f}}, {1, {1, 0, 0, 1}}, {1.25, {0.5f, 0, 0.5f, 0.875f}}, {1.75, {0, 0, 1, 0.25f}}, {2, {0, 0, 1, 0}}};
    for (const auto& [time, should] : cases) {
        lamp->Get<Director>()->SetTime(time);
        const Vec4 is = lamp->Find("Light")->Get<Sprite>()->material.Get()->Get("glow");
        for (int i = 0; i < 4; ++i) EXPECT_NEAR(is[i], (&should.r)[i], 0.01) << time << " " << i;
    }
}

TEST_F(Scenery, ATrackThatCantBeReadNeverPlays) {
    world.resources.memory["scenes/Dark.json"] = R"({ "children": [ { "name": "Lamp", "ParameterControllerGroup": {},
        "Director": { "timeline": { "length": 1, "roles": { "Lamp": { "ParameterControllerGroupTrack": [] } } }, "roles": { "Lamp": "" } } } ] })";
    world.Open("Dark");
    Seconds(0.1);
    const auto director = world.Scene().Find("Lamp")->Get<Director>();
    director->Replay();
    Seconds(0.1);
    EXPECT_TRUE(director->IsPlaying());
}

TEST_F(Scenery, AFrameStretchesWithItsContent) {
    world.resources.memory["art/box.svg"] = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><path d="M0 0h100v100H0z"/></svg>)";
    const auto frame = Make(R"({ "name": "Frame", "VariableHeightMosaicSVG": { "top": "Top", "middle": "Middle", "bottom": "Bottom", "topSpan": 0.5, "bottomSpan": 0.5, "contentHeight": 1 },
        "children": [ { "name": "Top", "Sprite": { "art": "box" } }, { "name": "Middle", "Sprite": { "art": "box" } }, { "name": "Bottom", "Sprite": { "art": "box" } } ] })")->Get<VariableHeightMosaicSVG>();
    // Top and bottom are one unit high, and the content covers half of each. A content of 5
    // therefore needs a middle of 5 - 0.5 - 0.5 = 4 and a whole of 1 + 4 + 1 = 6. The first case
    // comes again at the end to show that the frame also shrinks.
    const struct { float content, whole, stretch; } cases[] = {{2, 3, 1}, {5, 6, 4}, {2, 3, 1}};
    for (const auto& one : cases) {
        EXPECT_FLOAT_EQ(frame->SetContentHeight(one.content), one.whole);
        EXPECT_FLOAT_EQ(frame->Object().Find("Middle")->scale.y, one.stretch);
        EXPECT_FLOAT_EQ(frame->Object().Find("Bottom")->position.y, -one.stretch);
    }
}

TEST_F(Scenery, HighWindowsHoldAsManyRowsAsHaveRoom) {
    const auto scene = Make(R"({ "name": "Field", "children": [ { "name": "Eye", "position": [0, 0, -10], "Camera": { "size": 3.6, "width": 6.4 } },
        { "name": "Flowers", "Strewn": { "camera": "/Eye", "things": [ { "name": "Tulip" } ] } } ] })");
    const struct { Vec2 window; int rows; } cases[] = {{{1280, 720}, 0}, {{720, 1280}, 2}, {{1024, 768}, 0}, {{720, 1600}, 3}};
    for (const auto& one : cases) {
        The<Stage>().size = one.window;
        world.Frame();
        // The width of 6.4 to each side is kept, so a high window sees further down: 6.4 * 1280 /
        // 720 is about 11.4, which leaves 7.8 below the usual 3.6, enough for two rows. A window
        // of 1024 by 768 gains only 1.2, too little for one.
        const float edge = 6.4f * one.window.y / one.window.x;
        int rows = 0;
        // Rows without room stay as children that are not active, so only active ones are counted
        // and have their flowers checked. Those must lie wholly in the strip between 3.6 and the
        // lower edge.
        for (const auto& row : scene->Find("Flowers")->Children()) {
            rows += row->IsActive();
            for (const auto& flower : row->Children())
                EXPECT_TRUE(!row->IsActive() || (flower->WorldPosition().y > -edge && flower->WorldPosition().y < -3.6f && std::abs(flower->WorldPosition().x) < 6)) << one.window.x;
        }
        EXPECT_EQ(one.rows, rows) << one.window.x;
    }
}
