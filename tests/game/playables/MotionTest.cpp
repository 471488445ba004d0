// How long shared motions take and where they end; rows of drawings, strips and scattered points.
#include "Bench.h"
#include "engine/device/Settings.h"
#include "engine/draw/Stage.h"
#include "engine/physics/Shapes.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/blocks/MultipleSequencesAnimator.h"
#include "game/playables/blocks/NodeCyclicScroll.h"
#include "game/playables/blocks/PositioningUtils.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/playables/blocks/TweenerHelper.h"
#include "game/playables/blocks/TweenInvokables.h"

using namespace KivoWorld::Playables;

class Motions : public Bench {
protected:
    /// Seconds until it is over.
    double Length(const Tween& tween) {
        // Counts in whole steps and gives up after about ten seconds, so a motion that doesn't end
        // fails the test instead of hanging it.
        const double from = now;
        while (tween.Running() && now < from + 10) Seconds(World::STEP);
        return now - from;
    }
};

TEST_F(Motions, LastAsTheirWayIsLong) {
    SceneObject& object = Make(R"({ "name": "Piece", "BcDraggable": {} })");
    BcDraggable& piece = *object.Get<BcDraggable>();
    SceneObject& slot = Make(R"({ "name": "Slot" })");
    const auto fly = [&](float distance, bool smooth) {
        object.position = Vec3(0);
        slot.position = {distance, 0, 0};
        return TweenerHelper::SnapObjectToSlot(piece, slot, smooth, {});
    };
    // The starting size chooses the direction: from 1 the piece is picked up and grows to 1.16,
    // from 1.16 it is let go and shrinks to 1.
    const auto scale = [&](float from) {
        object.scale = Vec3(from);
        return from < 1.1f ? TweenerHelper::ScaleUpItemDraggable(piece, {}) : TweenerHelper::ScaleDownItemDraggable(piece, {});
    };
    struct Case { const char* name; std::function<Tween()> begin; double seconds; Vec3 ends; float scale = 1; };
    // The order matters: the hop puts the object at (1, 2, 0), and the cases after it expect to
    // find it there. Two bounces, each 0.1 s out and 0.1 s back, make 0.4 s.
    for (const Case& c : std::vector<Case>{
        {"a far slot", [&] { return fly(30, false); }, 2, {30, 0, 0}},
        {"a near one", [&] { return fly(0.3f, false); }, 0.45, {0.3f, 0, 0}},
        {"already there", [&] { return fly(0, false); }, 0.35, {0, 0, 0}},
        {"smoothly", [&] { return fly(7.5f, true); }, 0.5, {7.5f, 0, 0}},
        {"a hop", [&] { object.position = {1, 2, 0}; return TweenerHelper::PlaceItemDraggable(piece, {}); }, 0.25, {1, 2, 0}},
        {"picked up", [&] { return scale(1); }, 0.18, {1, 2, 0}, 1.16f},
        {"let go", [&] { return scale(1.16f); }, 0.18, {1, 2, 0}},
        {"two bounces", [&] { return TweenerHelper::BounceItem(object, 2, 2, 0.1f); }, 0.4, {1, 2, 0}}}) {
        SCOPED_TRACE(c.name);
        // Length sees whole steps, so a motion may seem up to two steps off.
        EXPECT_NEAR(c.seconds, Length(c.begin()), 2.01 * World::STEP);
        EXPECT_LT(distance(object.position, c.ends), 1e-4f);
        EXPECT_NEAR(c.scale, object.scale.x, 1e-4f);
    }
}

TEST_F(Motions, FlipThroughTheirFrames) {
    struct Case { const char* name; const char* mode; int loops; bool forward; const char* shown; const char* events; };
    // `loops` counts the repeats after the first round: LOOP with 1 shows the row twice and comes
    // to rest on its first frame. -1 repeats without end, but ONCE stops all the same.
    for (const Case& c : {
        Case{"once", "ONCE", -1, true, "abcd", "stop complete"}, {"once backwards", "ONCE", -1, false, "dcba", "stop complete"},
        {"twice", "LOOP", 1, true, "abcdabcda", "stop complete"}, {"endlessly", "LOOP", -1, true, "abcdabcdabcd", ""},
        {"there and back", "PING_PONG", 1, true, "abcdcba", "stop complete"}}) {
        SCOPED_TRACE(c.name);
        const auto animator = Make(std::string(R"({ "name": "Book", "Sprite": {}, "SingleSequenceAnimator": { "frames": ["a", "b", "c", "d"], "wrapMode": ")") + c.mode +
            R"(", "loops": )" + std::to_string(c.loops) + R"(, "direction": )" + (c.forward ? "true" : "false") + "} }").Get<SingleSequenceAnimator>();
        struct Ear : Tracked {
            std::string text;
            void Stop() { text += "stop "; }
            void Complete() { text += "complete"; }
        } ear;
        animator->OnStop.Add(&ear, &Ear::Stop);
        animator->OnComplete.Add(&ear, &Ear::Complete);
        std::string shown;
        animator->Play();
        // Long enough for the endless case to show twelve drawings and no thirteenth. Another
        // number of steps would change its expected text.
        for (int i = 0; i < 175; ++i) {
            Seconds(World::STEP);
            // Adds a letter when the drawing changes, so the text lists the frames and not the
            // steps.
            if (const std::string art = animator->SvgRenderer()->art; !shown.ends_with(art)) shown += art;
        }
        EXPECT_EQ(c.shown, shown);
        EXPECT_EQ(c.events, ear.text);
    }
}

TEST_F(Motions, OneRowOfDrawingsMayFollowAnother) {
    // `close` runs backwards and so shows \"ba\"; the \"c\" after it is the start of `knock`.
    world.resources.memory["rows.json"] = R"({ "type": "SequencialAnimationLibrary", "sequentialConfiguration": [
        { "AnimationName": "close", "Direction": false, "Frames": ["a", "b"] },
        { "AnimationName": "knock", "Mode": "LOOP", "Loops": 0, "Frames": ["c", "d"] } ] })";
    const auto animator = Make(R"({ "name": "Door", "Sprite": {}, "MultipleSequencesAnimator": { "sequentialAnimationLibrary": "rows" } })").Get<MultipleSequencesAnimator>();
    struct Visitor : Tracked {
        Ref<MultipleSequencesAnimator> door;
        // Called from OnComplete, while the animator is still finishing `close`. The row begun
        // here must not be undone by that.
        void Knock() { door->Play("knock"); }
    } visitor;
    visitor.door = animator;
    animator->Play("close");
    animator->OnComplete.Add(&visitor, &Visitor::Knock);
    std::string shown;
    for (int i = 0; i < 80; ++i) {
        Seconds(World::STEP);
        if (const std::string art = animator->SvgRenderer()->art; !shown.ends_with(art)) shown += art;
    }
    EXPECT_EQ("bac", shown);
}

TEST_F(Motions, StripsGoRound) {
    SceneObject& top = Make(R"({ "name": "Strip", "children": [ { "name": "a" }, { "name": "b" }, { "name": "c" } ], "NodeCyclicScroll": { "direction": [1, 0], "nodes": [
        { "Node": "a", "NodeWidth": 2 }, { "Node": "b", "NodeWidth": 2 }, { "Node": "c", "NodeWidth": 2 } ] } })");
    // The three widths make a round of 6, and places beyond 3 come back at the other end: at
    // offset 0 `c` would stand at 4 and goes to 4 - 6 = -2, while at offset 5 its 9 becomes 3.
    // Offsets don't add up from call to call: 61 is ten rounds and 1, and gives the same places as
    // 1.
    for (const auto& [offset, a, b, c] : std::vector<std::array<float, 4>>{{0, 0, 2, -2}, {1, 1, 3, -1}, {5, -1, 1, 3}, {-4, 2, -2, 0}, {61, 1, 3, -1}}) {
        top.Get<NodeCyclicScroll>()->SetOffset(offset);
        EXPECT_EQ(std::vector({a, b, c}), std::vector({top.Find("a")->position.x, top.Find("b")->position.x, top.Find("c")->position.x})) << offset;
    }
}

TEST_F(Motions, ScatteredPointsKeepTheirDistance) {
    // `apart` is the distance asked for, `found` the least that must come out. Four points 3 apart
    // don't fit a box of 2, whose diagonal is about 2.83, so there 0.8 is enough. The line and the
    // empty box promise no distance.
    for (const auto& [size, shape, amount, apart, found] : std::vector<std::tuple<float, std::string, int, float, float>>{
        {10, "Box", 4, 1, 1}, {10, "Box", 8, 2, 2}, {2, "Box", 4, 3, 0.8f}, {10, "Line", 3, 1, 0}, {0, "Box", 2, 1, 0}}) {
        SCOPED_TRACE(shape + std::to_string(size));
        SceneObject& object = world.MakeObject(world.Scene(), "Area");
        object.position = {5, 5, 3};
        if (shape == "Box") object.Add<BoxCollider>()->SetSize({size, size});
        else object.Add<LineCollider>()->SetPoints({{-1, 0}, {1, 1}});
        const auto points = PositioningUtils::GetRandomPointsInCollider(*object.Get<Collider>(), amount, apart);
        // The number of points is kept even where the distance can't be.
        ASSERT_EQ(std::size_t(amount), points.size());
        float least = 99;
        for (std::size_t i = 0; i < points.size(); ++i) {
            EXPECT_EQ(0, points[i].z);
            // The points lie around the object's place at (5, 5), at most half a box away. The
            // empty box is allowed half a unit.
            EXPECT_LE(std::max(std::abs(points[i].x - 5), std::abs(points[i].y - 5)), std::max(size / 2, 0.5f));
            for (std::size_t j = 0; j < i; ++j) least = std::min(least, distance(points[i], points[j]));
        }
        EXPECT_GE(least, found);
    }
}

TEST_F(Motions, ABounceIsCountedForGood) {
    const std::string data = R"({ "name": "Star", "BounceTween": { "transform": ".", "limitInvokeCount": 1 } })";
    // Looks at the size a tenth of a second in, while a bounce would still be under way.
    const auto grows = [&](const Ref<BounceTween>& bounce) {
        bounce->InvokeAction();
        Seconds(0.1);
        return bounce->Object().scale.x > 1;
    };
    const auto bounce = Make(data).Get<BounceTween>();
    EXPECT_TRUE(grows(bounce));
    // Brings the count to the limit of 1, so the next call leaves the size alone.
    bounce->AddInvokeCount();
    EXPECT_FALSE(grows(bounce));
    EXPECT_EQ(1, bounce->Object().scale.x);
    // A new object of the same name is held back too, so the count is kept outside the object. The
    // check below shows that its key isn't the bare name.
    EXPECT_FALSE(grows(Make(data).Get<BounceTween>())) << "the next one of that name";
    EXPECT_FALSE(The<Settings>().Has("Star")) << "other settings may have that name";
}

TEST_F(Motions, ABounceKeepsTheSizeThatATurnedWindowGives) {
    The<Stage>().size = {720, 1280};
    const auto star = Make(R"({ "name": "Star", "Portrait": { "scale": 3 }, "BounceTween": { "transform": "." } })").Get<BounceTween>();
    // An upright window gives the star the size 3, a wide one gives 1. Turning there and back
    // shows whether a size is carried over in either direction.
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
        The<Stage>().size = window;
        Seconds(0.1);
        for (int taps = 0; taps < 2; ++taps) {
            star->InvokeAction();
            Seconds(0.2);
        }
        Seconds(1);
        // By now the bounces are over. One that returned to a size remembered from the window
        // before would end at 3 in the wide window, or at 1 in the upright one.
        EXPECT_NEAR(window.y > window.x ? 3 : 1, star->Object().scale.x, 1e-4f);
        star->InvokeAction();
        Seconds(0.1);                                       // the next turn comes in the middle of it
    }
}
