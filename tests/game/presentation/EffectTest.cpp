/*
 * Plays particle effects through an EffectController and checks when they start, where they stand,
 * which colours they take and when their copies end. The fixture keeps one effect template, Stars,
 * in the world's memory; Make() builds a scene around a controller that refers to it, and
 * Seconds() moves time on by whole frames. Play() starts the effect and the triggers beside it,
 * while Effect() gives the copy in use, whose particles the tests look into.
 */
#include "game/presentation/effects/EffectPlayers.h"
#include "game/presentation/effects/EffectTriggerList.h"
#include "engine/data/Describe.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Presentation;

/// Counts the plays.
class Drum : public EffectTrigger {
public:
    void TriggerMe() override { ++beats; }
    int beats = 0;
    BOOST_DESCRIBE_CLASS(Drum, (EffectTrigger), (), (), ())
};
COMPONENT(Drum);

class Effects : public testing::Test {
protected:
    Effects() {
        // Time moves by one step at each reading, so the tests do not depend on how fast the
        // machine runs.
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        // Dust is not in the "fx" list and is reached only through atEnd of the first particles,
        // so it shows whether settings are passed on to what follows.
        world.resources.memory["templates/Stars.json"] = R"({ "name": "Stars", "position": [5, 5, 0], "EffectData": { "fx": { "Particles": ["", "Glow"] } },
            "Particles": { "playsAtOnce": false, "bursts": [ { "count": 5 } ], "atEnd": ["Dust"] }, "children": [
                { "name": "Glow", "Particles": { "playsAtOnce": false, "color": [1, 1, 0], "otherColor": [0, 1, 1] } },
                { "name": "Dust", "Particles": { "playsAtOnce": false } } ] })";
        world.Frame();
    }
    /// At (1, 2), beside a place at (3, 4) with the drawing "Fence" of order 7.
    EffectController& Make(const std::string& fields) {
        // A test may build several scenes, so each gets a template name of its own. The fields
        // follow another member and must begin with a comma.
        const std::string scene = "Scene" + std::to_string(++scenes);
        world.resources.memory["templates/" + scene + ".json"] = R"({ "name": "Scene", "children": [ { "name": "Place", "position": [3, 4] }, { "name": "Fence", "Sprite": { "order": 7 } },
            { "name": "Effect", "position": [1, 2], "Drum": {}, "EffectController": { "fxPrefab": "@Stars")" + fields + " } } ] }";
        return *world.Template(scene).Instantiate()->Find("Effect")->Get<EffectController>();
    }
    void Seconds(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) world.Frame();
    }
    World world;
    int scenes = 0;
};

TEST_F(Effects, WaitForTheirTime) {
    EffectController& effect = Make("");
    effect.Play(0.04f);
    EXPECT_TRUE(effect.IsPlaying()) << "too short to wait for";
    effect.Stop();
    effect.Play(1);
    Seconds(0.5);
    // Asked again at 0.5 seconds, the effect is now due at 1.5: still silent at 1.2, playing at
    // 1.6.
    effect.Play(1);
    EXPECT_FALSE(effect.IsPlaying());
    Seconds(0.7);
    EXPECT_FALSE(effect.IsPlaying()) << "the second play took the place of the first";
    Seconds(0.4);
    EXPECT_TRUE(effect.IsPlaying());
    EXPECT_EQ(effect.Object().Get<Drum>()->beats, 3) << "triggers do not wait";
    effect.Stop();
    effect.SetEnabled(false);
    effect.Play(0.1f);
    Seconds(0.5);
    EXPECT_FALSE(effect.IsPlaying());
}

TEST_F(Effects, StandWhereTheyAreTold) {
    // The third case takes order 7 from the fence and adds -2, which gives 5. In the last,
    // "Static" leaves the order at 0 although 3 is given, and the copy keeps the template's own
    // place.
    const struct { const char* fields; Vec2 place; int order, dust; } cases[] = {
        {"", {0, 0}, 0, 0},
        {R"(, "attachPoint": "../Place", "sortingOrder": 3)", {3, 4}, 3, 3},
        {R"(, "attachPoint": "../Place", "parentToAttachPoint": false, "sortingMode": "BasedOnRenderer", "renderer": "../Fence", "sortingOrderOffset": -2)", {3, 4}, 5, 5},
        {R"(, "parentToAttachPoint": false, "sortingMode": "Static", "sortingOrder": 3)", {5, 5}, 0, 0}};
    for (const auto& one : cases) {
        const Fx& fx = Make(one.fields).Effect();
        ASSERT_EQ(fx.Particles.size(), 2u);
        EXPECT_EQ(Vec2(fx.Particles[0]->Object().WorldPosition()), one.place) << one.fields;
        EXPECT_EQ(fx.Particles[1]->order, one.order) << one.fields;
        EXPECT_EQ(fx.Particles[0]->atEnd[0]->order, one.dust) << one.fields;
    }
}

TEST_F(Effects, TakeColours) {
    constexpr Color RED{1, 0, 0}, BLUE{0, 0, 1}, AQUA{0, 1, 1};
    EffectController& effect = Make("");
    effect.ReceiveColor(RED);
    const Fx& fx = effect.Effect();
    EXPECT_EQ(fx.Particles[0]->color, Color()) << "from the next play on";
    effect.Play();
    EXPECT_EQ(fx.Particles[0]->color, RED);
    EXPECT_FALSE(fx.Particles[0]->otherColor) << "one colour stays one";
    EXPECT_EQ(fx.Particles[1]->color, RED);
    EXPECT_EQ(fx.Particles[1]->otherColor, AQUA);
    effect.ReceiveSecondColor(BLUE);
    effect.Play();
    EXPECT_EQ(fx.Particles[1]->otherColor, BLUE);
}

TEST_F(Effects, GoWithTheirController) {
    EffectController& effect = Make(R"(, "attachPoint": "../Place")");
    const Ref<SceneObject> first = effect.Effect().Particles[0]->Object(), place = first->Parent();
    effect.ResetAttachPoint(effect.Object().Parent()->Find("Fence"));
    effect.Play();
    EXPECT_EQ(effect.Effect().Particles[0]->Object().Parent(), place) << "for the next copy";
    // The copy hangs below this place and goes with it, so the next play has to make a new one,
    // and only that one uses the new attach point.
    place->Destroy();
    effect.Play();
    const Ref<SceneObject> second = effect.Effect().Particles[0]->Object();
    EXPECT_EQ(second->Parent()->name, "Fence");
    effect.Play(world.Template("Stars").Get<EffectData>(), 0);
    EXPECT_TRUE(second->IsEnding());
    const Ref<SceneObject> third = effect.Effect().Particles[0]->Object();
    effect.Object().Destroy();
    world.Frame();
    EXPECT_FALSE(third);
}
