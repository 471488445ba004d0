// When actions fire, and how long they say that they last.
#include "Bench.h"
#include "game/actions/InvokableLists.h"
#include "game/actions/InvokeExtensions.h"
#include "game/playables/blocks/GroupMotion.h"
#include "game/playables/blocks/PositionUpdater.h"
#include "game/playables/blocks/TimedInvokables.h"

using namespace KivoWorld::Playables;

COMPONENT(Probe);

class Invokables : public Bench {};

// The two callers judge differently. InvokeArray goes by what still exists, so the inactive `off`
// fires too. ListInvokable looks at the target's own active flag: it leaves out `off`, but fires
// `below`, whose inactive parent doesn't count. In the array, a GroupPath with an empty entry must
// not keep those behind it from firing.
TEST_F(Invokables, ListsSkipWhatIsOffAndArraysOnlyWhatIsGone) {
    SceneObject& top = Make(R"({ "name": "Top", "ListInvokable": { "invokables": ["on", "off", "Away/below", "gone"] }, "children": [
        { "name": "on", "Probe": {} }, { "name": "broken", "GroupPath": { "moveEntries": [ {} ] } }, { "name": "off", "active": false, "Probe": {} },
        { "name": "Away", "active": false, "children": [ { "name": "below", "Probe": {} } ] }, { "name": "gone", "Probe": {} } ] })");
    std::vector<Ref<Invokable>> all;
    for (const char* name : {"on", "gone", "broken", "off", "Away/below"}) all.push_back(top.Find(name)->Get<Invokable>());
    top.Find("gone")->Destroy();
    world.Frame();
    InvokeExtensions::InvokeArray(all);
    EXPECT_EQ("on@0 off@0 below@0", Heard());
    // Adding what is in the list already is allowed: `on` then fires a second time, at the end.
    top.Get<ListInvokable>()->AddonInvokable(all[0]);
    top.Get<ListInvokable>()->InvokeAction();
    EXPECT_EQ("on@0 below@0 on@0", Heard());
}

TEST_F(Invokables, FireInTheirTime) {
    struct Case { const char* name; const char* data; std::vector<double> asked; double until; const char* heard; };
    // In the timed loops the last round is silent: 3 loops fire twice, 1 loop not at all. The
    // correction shortens the first wait alone: 3 - 0.5 = 2.5, and 3 more make 5.5.
    for (const Case& c : {
        // The cool-down must be exceeded: after the call at 2.5, the one at 4.5 comes exactly 2 s
        // later and is dropped, while 4.6 goes through.
        Case{"a cool-down is dead at first, and at its very end", R"("CooldownInvokable": { "cooldown": 2, "invokables": ["x"] })", {1.5, 2.5, 4.5, 4.6}, 5, "x@2.5 x@4.6"},
        {"three loops fire twice", R"("RandomTimeInvokable": { "randomTime": { "start": 0.5, "end": 0.5 }, "loopTimes": 3, "invokables": ["x"] })", {1}, 5, "x@1 x@1.5"},
        {"one loop never fires", R"("RandomTimeInvokable": { "randomTime": { "start": 0.5, "end": 0.5 }, "loopTimes": 1, "invokables": ["x"] })", {1}, 3, ""},
        {"endless, by itself", R"("RandomTimeInvokable": { "playOnAwake": true, "randomTime": { "start": 1, "end": 1 }, "loopTimes": -1, "invokables": ["x"] })", {}, 2.5, "x@0 x@1 x@2"},
        {"each second", R"("PeriodicInvokeAction": { "periodicInSecond": 1, "targets": ["x"] })", {}, 2.5, "x@1 x@2"},
        {"every three seconds, a little earlier", R"("PeriodicInvokeAction": { "periodicInSecond": 3, "periodicCorrection": 0.5, "targets": ["x"] })", {}, 6, "x@2.5 x@5.5"}}) {
        SCOPED_TRACE(c.name);
        world.time.now = 0;
        SceneObject& object = Make(std::string(R"({ "name": "Case", "children": [ { "name": "x", "Probe": {} } ], )") + c.data + "}");
        double passed = 0;
        for (const double at : c.asked) {
            // `asked` holds times since the case began, so the wait is the difference to the one
            // before: 1.5, 1, 2 and 0.1 s in the first case.
            Seconds(at - std::exchange(passed, at));
            object.Get<Invokable>()->InvokeAction();
        }
        Seconds(c.until - passed);
        EXPECT_EQ(c.heard, Heard());
        // Endless and periodic actions have no end of their own and would go on into the next
        // case's log.
        object.Destroy();
        world.Frame();
    }
}

TEST_F(Invokables, LaterCallsNeedSomebodyAwake) {
    const auto component = Make(R"({ "name": "x", "Probe": {} })").Get<Probe>();
    const auto call = [&] { component->InvokeAction(); };
    std::ignore = InvokeExtensions::InvokeFrame(*component, call, 0);
    EXPECT_EQ("x@0", Heard());
    // Two calls wait side by side. Stopping one leaves the other alone, which runs although its
    // handle was dropped.
    const Routine stopped = InvokeExtensions::Invoke(*component, call, 1);
    std::ignore = InvokeExtensions::Invoke(*component, call, 0.5f);
    InvokeExtensions::StopIEnumerator(stopped);
    Seconds(2);
    EXPECT_EQ("x@0.5", Heard());
    component->SetEnabled(false);
    // A disabled component starts no routine, even with the zero delay that fired on the spot
    // above.
    EXPECT_FALSE(InvokeExtensions::Invoke(*component, call, 0).Running());
    Seconds(1);
    EXPECT_EQ("", Heard());
}

TEST_F(Invokables, GroupsMoveWhatIsActive) {
    SceneObject& top = Make(R"({ "name": "Top", "children": [ { "name": "a" }, { "name": "b", "active": false }, { "name": "c" } ], "GroupMove": { "moveEntries": [
        { "MoveTransform": "a", "TargetPosition": [1, 0], "Delay": 1, "TweenTime": 0.5 }, { "MoveTransform": "b", "TargetPosition": [1, 0], "TweenTime": 9 },
        { "MoveTransform": "c", "TargetPosition": [3, 0], "TweenTime": 2 } ] } })");
    const auto group = top.Get<GroupMove>();
    const auto places = [&] {
        std::vector<float> all;
        for (const auto& child : top.Children()) all.push_back(std::round(child->position.x * 100) / 100);
        return all;
    };
    // The longest active entry counts: `a` takes 1 + 0.5, `c` takes 2, and the 9 of the inactive
    // `b` is left out.
    EXPECT_EQ(2, group->DelayTimeToInvokeNext());
    group->InvokeAction();
    Seconds(1);
    EXPECT_THAT(places(), testing::ElementsAre(0, 0, 1.5f));
    // Two places serve the two active objects: `a` goes to 7 and `c` to 8, while `b` uses none up.
    group->ResetDestinationPositions({{}, {}, {"two", {{7, 0, 0}, {8, 0, 0}}}});
    group->InvokeAction();                          // from where they are
    EXPECT_THAT(places(), testing::ElementsAre(0, 0, 1.5f));
    Seconds(2);
    EXPECT_THAT(places(), testing::ElementsAre(7, 0, 8));
}
