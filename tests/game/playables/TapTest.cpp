// Taps and touches on things.
#include "Bench.h"
#include "game/playables/blocks/BcTappable.h"
#include "game/playables/blocks/BcTouchable.h"
#include "tests/common/input/Playmat.h"

using namespace KivoWorld::Playables;

// Builds objects with a trigger box and a raycast receiver, then plays fingers over them through
// Playmat. What an object fires is read back through Probe.
class Taps : public Playmat {
protected:
    Taps() { AddCamera(KivRaycastMode::Raycast2D); }
    /// With a box, a receiver, and what else the data says.
    SceneObject& Make(const char* name, Vec2 place, const std::string& data) {
        // The data is spliced in after a comma, so it must hold at least one JSON member and must
        // not end in a comma.
        world.resources.memory["templates/" + std::string(name) + ".json"] =
            std::string(R"({ "name": ")") + name + R"(", "BoxCollider": { "isTrigger": true }, "KivRaycastReceiver": {}, )" + data + "}";
        SceneObject& object = *world.Template(name).Instantiate();
        object.position = Vec3(place, 0);
        Frame();
        return object;
    }
    static std::string Diarist(const char* event) { return std::string("\"") + event + R"(": [ { "target": ".", "call": "Probe.InvokeAction" } ])"; }
    void Tap(Vec2 from, Vec2 to) {
        Down(from);
        Move(to);
        Up(to);
    }
    /// How often it was fired since the last time.
    static std::ptrdiff_t Count() { return std::ranges::count(std::exchange(Probe::heard, {}), '@'); }
};

TEST_F(Taps, CountWhenTheyEndWhereTheyBegan) {
    const std::string data = R"("Probe": {}, "BcTappable": {)" + Diarist("OnTapAndReleaseEvent") + "}";
    SceneObject& a = Make("a", {-2, 0}, data);
    Make("b", {2, 0}, data);
    Count();
    Tap({-2, 0}, {-1.8f, 0.2f});
    EXPECT_EQ(1, Count());
    // This drifts 0.7 units and no longer counts, while the tap above drifted about 0.28 and did.
    Tap({-2.4f, 0}, {-1.7f, 0}) ;
    EXPECT_EQ(0, Count()) << "drifted too far";
    Tap({-2, 0}, {-3, 0});
    EXPECT_EQ(0, Count()) << "lifted beside it";
    // Switching off and on must not leave a second listener behind, or the next tap would count
    // twice.
    a.SetActive(false);
    a.SetActive(true);
    Frame();
    Tap({-2, 0}, {-2, 0});
    EXPECT_EQ(1, Count()) << "listens once";
    Put("Rest").Add<TappableGlobalCoolDown>();
    // The tap on "a" starts the rest, which "b" then shares; 60 frames later "b" answers again.
    Tap({-2, 0}, {-2, 0});
    Tap({2, 0}, {2, 0});
    EXPECT_EQ(1, Count()) << "all rest together";
    Frame(60);
    Tap({2, 0}, {2, 0});
    EXPECT_EQ(1, Count());
}

TEST_F(Taps, ATouchEndsOnceWhereverTheFingerLifts) {
    Make("a", {0, 0}, R"("Probe": {}, "BcTouchable": {)" + Diarist("OnTouchEvent") + ", " + Diarist("OnReleaseEvent") + "}");
    Count();
    for (const Vec2& lifted : {Vec2(0, 0), Vec2(3, 0)}) {
        Down({0, 0});
        EXPECT_EQ(1, Count());
        Move(lifted);
        Up(lifted);
        EXPECT_EQ(1, Count());
    }
}

TEST_F(Taps, LeaveTheNewestCopies) {
    world.resources.memory["templates/Flower.json"] = R"({ "name": "Flower" })";
    SceneObject& lawn = Make("lawn", {0, 0}, R"("GeneratorByTouch": { "prefab": "@Flower", "raycastReceiver": ".", "maxCount": 3 })");
    // Taps fall at 0, 0.1, 0.2, 0.3 and 0.4. With room for three, the first two copies go and the
    // oldest one left stands at 0.2.
    for (int i = 0; i < 5; ++i) Tap({0.1f * float(i), 0}, {0.1f * float(i), 0});
    ASSERT_EQ(3u, lawn.Children().size());
    EXPECT_NEAR(0.2f, lawn.Children()[0]->position.x, 1e-4f);
}
