/*
 * Checks the game's helper functions, mostly with small tables of inputs and worked results. The
 * fixture loads the real project into a fresh World, so that art and drawing layers can be looked
 * up, and its makers put objects and a camera into the scene. Later lines of a test often build on
 * the state that earlier ones left, such as a moved object, a parked copy or an advanced clock, so
 * their order matters.
 */
#include "common/math/MathTools.h"
#include "engine/canvas/Picture.h"
#include "engine/core/World.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/AudioExtensions.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/helpers/Chance.h"
#include "game/core/helpers/GraphicExtensions.h"
#include "game/core/helpers/GraphicHelper.h"
#include "game/core/helpers/GridBuilder.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/helpers/ObjectPool.h"
#include "game/core/helpers/PhysicsExtensions.h"
#include "game/core/helpers/RendererLayerValue.h"
#include "game/core/helpers/ResourcesManager.h"
#include "game/core/helpers/ScreenHelper.h"
#include "game/core/helpers/TransformExtensions.h"
#include "game/core/helpers/TweenAndSequenceExtensions.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Core::Helpers;
using namespace KivoWorld::Core::Helpers::Extensions;
using testing::ElementsAre, testing::UnorderedElementsAre;

class Helpers : public testing::Test {
protected:
    Helpers() {
        world.resources.folders = {"build/content", "assets"};
        world.LoadProject();
    }
    SceneObject& Make(const std::string& name = "Thing") { return world.MakeObject(world.Scene(), name); }
    /// 10 units high.
    Camera& See() {
        SceneObject& eye = Make("Eye");
        // Moved back along z, so that things placed around z 0 are in front of the camera.
        eye.position.z = -10;
        return *eye.Add<Camera>();
    }
    World world;
};

TEST_F(Helpers, GridsGrowFromTheirCorner) {
    // The first index runs along x and the second along y. Three columns of width 1 from a middle
    // corner are centred on 0, so x is -1, 0 or 1, while from a left corner they begin at 0. The
    // two lines lie at 0.5 and -0.5 in both cases, and the corner decides which of them is first.
    const struct { StartCorner corner; int row, line; Vec3 place; } cases[] = {
        {StartCorner::UpperMiddle, 0, 0, {-1, 0.5f, 0}}, {StartCorner::UpperMiddle, 2, 1, {1, -0.5f, 0}}, {StartCorner::LowerMiddle, 0, 0, {-1, -0.5f, 0}},
        {StartCorner::UpperLeft, 1, 0, {1, 0.5f, 0}}, {StartCorner::LowerLeft, 0, 0, {0, -0.5f, 0}}};
    for (const auto& one : cases)
        EXPECT_EQ(GridHelper::CalculateLocalPositionByIndex(one.row, one.line, {3, 2}, {1, 1}, one.corner), one.place);

    SceneObject &root = Make(), &red = Make("red"), &blue = Make("blue");
    red.tag = "red";
    blue.tag = "blue";
    const auto names = [&] {
        std::string all;
        // Cuts the first five characters off the tile's name, which leaves its two indexes, and
        // adds the first letter of the tag to tell which template the tile was copied from.
        for (const auto& tile : root.Children()) all += tile->name.substr(5) + tile->tag.substr(0, 1) + " ";
        return all;
    };
    // Horizontal filling completes the three columns of the first line before the fourth tile
    // starts the next one, and the two templates take turns.
    GridBuilder(std::vector<Ref<SceneObject>>{red, blue}, {3, 2}, {1, 1}, root, StartCorner::LowerLeft, StartAxis::Horizontal).Build(4);
    EXPECT_EQ(names(), "0_0r 1_0b 2_0r 0_1b ");
    for (const auto& tile : root.Children()) tile->Destroy();
    GridBuilder masked({red}, {3, 2}, {1, 1}, root, StartCorner::LowerLeft, StartAxis::Vertical);
    // The mask is smaller than the 3 by 2 grid. Cells beyond it stay empty, which is why the entry
    // for column 2 is null below.
    masked.Build(std::vector<std::vector<bool>>{{true, false}, {false, true}});
    EXPECT_EQ(names(), "0_0r 1_1r ");
    EXPECT_EQ(masked.TilesObjects[1][1]->position, Vec3(1, 0.5f, 0));
    EXPECT_FALSE(masked.TilesObjects[2][0]);
}

TEST_F(Helpers, WidthsAreBroughtIntoARange) {
    // A width below the range is scaled up to its minimum and one above it down to its maximum:
    // 100 needs 2 to reach 200, and 400 needs 0.5. A width already inside gets 1. A width of 0 has
    // no factor, so the scale keeps the 7 it had.
    const struct { float own, min, max, factor; } cases[] = {{100, 200, 200, 2}, {400, 200, 200, 0.5f}, {200, 200, 200, 1}, {150, 100, 200, 1}, {0, 200, 200, 7}};
    for (const auto& one : cases) {
        Texture texture(int(one.own), 10);
        Picture& picture = *Make().Add<Picture>();
        picture.texture = &texture;
        // Starts at an odd scale to show that the result replaces the old scale and is not
        // multiplied with it.
        picture.Object().scale = Vec3(7);
        GraphicHelper::Adjust(picture, one.min, one.max);
        EXPECT_EQ(picture.Object().scale.x, one.factor) << one.own;
    }
    Sprite& apple = *Make().Add<Sprite>();
    apple.art = "pictures/red-apple";
    GraphicHelper::Adjust(apple, 3, 3);
    // The sprite's area does not include the object's scale, so the two are multiplied to get the
    // width on show.
    EXPECT_NEAR(apple.Area().Size().x * apple.Object().scale.x, 3, 1e-4f);
}

TEST_F(Helpers, ThingsKeepTheirShareOfTheScreen) {
    Camera& camera = See();
    world.resources.memory["templates/Old.json"] = R"({ "name": "Old", "ScreenHelper": { "mode": "RelativeToScreenSizeBased" } })";
    world.resources.memory["templates/Half.json"] = R"({ "name": "Half", "ScreenHelper": {} })";
    The<Stage>().size = {2000, 1000};                   // 20 units wide; the old screen showed 13.3
    // The old half width was 20 / 3 and the new one is 10, so x grows by 1.5: the old right edge
    // goes to the new one, and -10 / 3 to -5. With default settings the thing goes from 3 to the
    // middle of the screen. Y stays as it was in each case.
    const struct { const char* kind; float before, after; } cases[] = {{"Old", 5 * 4 / 3.0f, 10}, {"Old", 0, 0}, {"Old", -10 / 3.0f, -5}, {"Half", 3, 0}};
    for (const auto& one : cases) {
        const auto thing = world.Template(one.kind).Instantiate();
        thing->position = {one.before, 2, 5};
        // The camera has to be known before Align, which measures the screen through it.
        thing->Get<ScreenHelper>()->CameraToAlignTo = camera;
        thing->Get<ScreenHelper>()->Align();
        EXPECT_NEAR(thing->position.x, one.after, 1e-3f) << one.kind << " " << one.before;
        EXPECT_NEAR(thing->position.y, 2, 1e-4f);
    }
    // The margin is a share of the full width: 0.1 of 20 units is 2, which brings the edge from
    // -10 to -8.
    EXPECT_NEAR(CameraExtensions::GetWorldLeftEdge(camera, 0, 0.1f).x, -8, 1e-3f);
    EXPECT_NEAR(CameraExtensions::GetWorldRightEdge(camera, 0, 0.1f).x, 8, 1e-3f);
    // With the same margin the inner frame reaches to 8 sideways and to 4 up and down. A height of
    // 4.5 is therefore outside the frame, yet still inside when only x is asked for.
    for (const auto& [point, isInside, isBetween] : {std::tuple{Vec3(7, 3, 0), true, true}, {Vec3(7, 4.5f, 0), false, true}, {Vec3(9, 0, 0), false, false}}) {
        EXPECT_EQ(Vector3Extensions::IsInsideCameraFrustum(point, camera, 0.1f), isInside);
        EXPECT_EQ(Vector3Extensions::IsInsideCameraX(point, camera, 0.1f), isBetween);
    }
}

TEST_F(Helpers, ClosestPointsOfOutlines) {
    const Path square{{0, 0}, {0, 2}, {2, 2}, {2, 0}};
    // Read as a polygon, the path also has a side from its last point back to its first, and (1,
    // 0) is on that side. Without it (0, 0) and (2, 0) are equally far away, and the one on the
    // earlier side is returned.
    EXPECT_EQ(PhysicsExtensions::ClosestPointToPolygon(square, {1, -1}, false), Vec2(1, 0));
    EXPECT_EQ(PhysicsExtensions::ClosestPointToPolygon(square, {1, -1}, true), Vec2(0, 0)) << "an edge has no closing side";
    // An empty outline gives the zero point.
    EXPECT_EQ(PhysicsExtensions::ClosestPointToPolygon({}, {1, 1}, false), Vec2(0, 0));
    SceneObject& thing = Make();
    thing.position.x = 10;
    thing.scale = Vec3(2);
    PolygonCollider& shape = *thing.Add<PolygonCollider>();
    shape.SetPaths({square, {{5, 0}, {5, 1}, {6, 0}}});
    // Paths are local and the answer is in world space. Position 10 and scale 2 put the second
    // path's left side at x 20, nearer to 19 than the square, which ends at 14. So all paths have
    // to be searched, not just the first.
    EXPECT_EQ(PhysicsExtensions::FindClosestToPolygonCollider2D(shape, {19, 1}), Vec2(20, 1));
    LineCollider& line = *thing.Add<LineCollider>();
    line.SetPoints(square);
    EXPECT_EQ(PhysicsExtensions::FindClosestToEdgeCollider2D(line, {12, 9}), Vec2(12, 4));
}

TEST_F(Helpers, Numbers) {
    // The rest takes the sign of the divisor, unlike the % operator. For -7 by 3, % gives -1 and
    // adding 3 makes 2. For 7 by -3, % gives 1 and adding -3 makes -2. A rest of 0 must stay 0.
    const struct { int a, n, rest; } cases[] = {{-7, 3, 2}, {7, -3, -2}, {7, 3, 1}, {-6, 3, 0}, {6, -3, 0}};
    for (const auto& one : cases) EXPECT_EQ(MathTools::Modulo(one.a, one.n), one.rest) << one.a << " by " << one.n;
    EXPECT_EQ(MathTools::BoundAnglePosition(-30), 330);
    EXPECT_EQ(MathTools::BoundAnglePosition(370), 10);
    // The result is a fraction of the screen and not a number up to 100.
    EXPECT_EQ(MathTools::ScreenPixelsToPercentage(640), 0.5f);
    // Keeps what follows the Resources folder, without the extension. A path without that folder,
    // or with nothing after it, gives an empty string.
    EXPECT_EQ(PathHelper::GetResourcePath("Assets/Game/Resources/Levels/Level1.txt"), "Levels/Level1");
    EXPECT_EQ(PathHelper::GetResourcePath("Assets/Game/Levels/Level1.txt"), "");
    EXPECT_EQ(PathHelper::GetResourcePath("Assets/Resources"), "");
}

TEST_F(Helpers, Sounds) {
    KivCommon::SoundInfo sound;
    // No clips must give 0 and not a division by zero.
    EXPECT_EQ(AudioExtensions::GetAverageLength(sound), 0);
    const std::vector<float> second(Samples::RATE);
    AudioClip one(second), two(second, 2);                  // half as long, as it has two channels
    sound.audioClips = {one, two};
    EXPECT_FLOAT_EQ(AudioExtensions::GetAverageLength(sound), 0.75f);
    AudioSource& source = *world.MakeObject(world.Scene(), "Radio").Add<AudioSource>();
    source.spatialBlend = 1;
    AudioExtensions::SetAudioSource2D(source, true, true);
    EXPECT_EQ(source.spatialBlend, 0);
}

TEST_F(Helpers, Chance) {
    // A fixed seed makes the draws repeatable, so the tolerance below cannot fail by chance.
    The<Random>().Seed(5);
    std::map<int, int> drawn;
    const std::map<char, int> weights{{'a', 1}, {'b', 3}, {'c', 0}}, nothing{{'x', 0}, {'y', 0}};
    WeightedRandomizer<char> picker(weights);
    for (int i = 0; i < 4000; ++i) ++drawn[picker.TakeOne()];
    // The weights add up to 4, so a weight of 1 should win about a quarter of the 4000 draws.
    EXPECT_NEAR(drawn['a'], 1000, 100);
    EXPECT_EQ(drawn['c'], 0);
    // With only zero weights the last key is taken, so there is still a result.
    EXPECT_EQ(WeightedRandomizer<char>(nothing).TakeOne(), 'y');
    std::set<int> ranged, directions;
    for (int i = 0; i < 50; ++i) {
        // Both ends of the range can be drawn.
        ranged.insert(MinMaxIntRange{2, 4}.GetRandomValue());
        directions.insert(int(EnumTools::GetRandomValue<StartCorner>()));
    }
    EXPECT_THAT(ranged, ElementsAre(2, 3, 4));
    EXPECT_THAT(directions, ElementsAre(0, 1, 2, 3));
}

TEST_F(Helpers, Lists) {
    const std::vector<int> list{1, 2, 3, 4, 5};
    EXPECT_THAT(ListExtensions::RandomEntries(list, 5), UnorderedElementsAre(1, 2, 3, 4, 5));
    // Asking for more than there is returns the list in its own order, while asking for its exact
    // size may shuffle it.
    EXPECT_EQ(ListExtensions::RandomEntries(list, 6), list);
    EXPECT_EQ(ListExtensions::RandomEntries(list, 2).size(), 2u);
    EXPECT_EQ(ListExtensions::NextCircularIndex(list, 4), 0);
    EXPECT_EQ(ListExtensions::PreviousCircularItem(list, 0), 5);
    EXPECT_THAT(ListExtensions::GetRangeOrRemaining(list, 3, 5), ElementsAre(4, 5));
    EXPECT_THAT(ListExtensions::GetRangeOrRemaining(list, 1, 2), ElementsAre(2, 3));
    EXPECT_EQ(ListExtensions::RandomEntry(std::vector{7}), 7);
}

TEST_F(Helpers, PlacesAndLooks) {
    SceneObject &parent = Make(), &thing = world.MakeObject(parent, "Child");
    parent.position = {10, 0, 0};
    parent.scale = Vec3(2);
    TransformExtensions::SetLossyScale(thing, Vec3(1));
    // The parent doubles everything, so a world scale of 1 needs a local scale of 0.5.
    EXPECT_EQ(thing.scale, Vec3(0.5f));
    // Takes and returns world coordinates. With the parent at 10 and scaled by 2, world x 14 is
    // stored as (14 - 10) / 2 = 2.
    EXPECT_EQ(TransformExtensions::ChangeX(thing, 14), Vec3(14, 0, 0));
    EXPECT_EQ(thing.position.x, 2);
    // Returns the target and not the place reached: the thing itself goes only one step, from 2 to
    // 3.
    EXPECT_EQ(TransformExtensions::LocalMoveTowardX(thing, 5, 1), Vec3(5, 0, 0));
    EXPECT_EQ(thing.position.x, 3);
    world.time.delta = 0.5;
    // Local x 3 is world x 16, and a speed of 4 over half a second moves it by 2, to 14. The
    // target's z of 9 is replaced by the thing's own, as the returned point shows.
    EXPECT_EQ(TransformExtensions::MoveTowardTarget2D(thing, {0, 0, 9}, 4), Vec3(0));
    EXPECT_EQ(thing.WorldPosition().x, 14);

    Sprite& sprite = *thing.Add<Sprite>();
    SetAlphaExtensions::SetAlpha(sprite, 1.5f);
    EXPECT_EQ(sprite.color.a, 1);
    // The cast picks the overload for any drawable, which writes to the material and does not
    // clamp, whereas the sprite overload stops at 1.
    SetAlphaExtensions::SetAlpha(static_cast<Drawable&>(sprite), 1.5f);
    EXPECT_EQ(sprite.material.Get()->Get("_Alpha").x, 1.5f);
    RendererLayerValue{sprite, 2}.ApplyConfig(SortingExtensions::LayerName::FrontObject, 5);
    EXPECT_EQ(sprite.layer, DrawingLayer("FrontObject"));
    // The value's own 2 is added to the 5 passed in.
    EXPECT_EQ(sprite.order, 7);
    for (const EnumName& name : NamesOf<SortingExtensions::LayerName>())
        EXPECT_EQ(SortingExtensions::GetSortingLayerValue(SortingExtensions::LayerName(name.value)), name.value) << "the project's drawing layers";
    Picture& picture = *thing.Add<Picture>();
    picture.color.a = 0.3f;
    GraphicExtensions::CrossFadeAlphaFixed(picture, 0.8f, 1, false);
    // The fade starts from nothing and not from the colour's own 0.3. Once its time is over it
    // shows 0.8 itself, not 0.8 of 0.3.
    EXPECT_EQ(picture.Shown().a, 0);
    world.time.now += 2;
    EXPECT_EQ(picture.Shown().a, 0.8f);
}

TEST_F(Helpers, ParkedThingsComeBackByTheirTemplate) {
    Sprite &apple = *Make("apple").Add<Sprite>(), &pear = *Make("pear").Add<Sprite>();
    const auto one = ObjectPool<Sprite>::PopFromPool(apple), two = ObjectPool<Sprite>::PopFromPool(apple);
    EXPECT_NE(one, two);
    ObjectPool<Sprite>::PushToPool(*one);
    ObjectPool<Sprite>::PushToPool(*two);
    EXPECT_EQ(one->Object().Parent()->name, "SpritePoolContainer");
    // A parked copy is scaled to zero as well as moved under the container.
    EXPECT_EQ(one->Object().WorldScale(), Vec3(0));
    // Copies are kept apart by template, so asking for a pear must not bring back a parked apple.
    EXPECT_NE(ObjectPool<Sprite>::PopFromPool(pear), two);
    // The copy parked last comes back first, which leaves the other one parked for Dispose to end.
    EXPECT_EQ(ObjectPool<Sprite>::PopFromPool(apple), two);
    ObjectPool<Sprite>::Dispose(apple);
    EXPECT_TRUE(one->IsEnding());
    EXPECT_NE(ObjectPool<Sprite>::PopFromPool(apple), one);
}
