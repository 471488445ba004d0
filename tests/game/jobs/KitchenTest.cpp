/*
 * Checks how kitchen and bakery jobs lay out items and when they count as done. ItemArea is asked
 * for its positions alone. The container tests drop or drag things in a block and watch Tabletop,
 * whose EndBlock merely counts, so a block that would be over can go on taking things. The
 * templates are put together from text for each case.
 */
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Shapes.h"
#include "game/jobs/bakery/Overlapping.h"
#include "game/jobs/kitchen/Containers.h"
#include "game/jobs/kitchen/ItemArea.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Jobs;

TEST(ItemArea, LaysItsItemsOut) {
    using enum ItemArea::Layout;
    // In a row the outer items touch the edges: width 4 and item 1 give (4 - 1) / 2 = 1.5 to each
    // side. Three items do not fit into width 2, so the row takes 3. All fills a grid column by
    // column from below, and its count matters just as none or some: one item still yields three
    // places.
    struct { ItemArea::Layout layout; int count; Vec2 size, item; std::vector<Vec2> places; } static const CASES[] = {
        {Horizontal, 3, {4, 1}, {1, 1}, {{-1.5f, 0}, {0, 0}, {1.5f, 0}}},
        {Horizontal, 3, {2, 1}, {1, 1}, {{-1, 0}, {0, 0}, {1, 0}}},                 // grows
        {Vertical, 2, {1, 3}, {1, 1}, {{0, -1}, {0, 1}}},
        {Vertical, 1, {1, 3}, {1, 1}, {{0, 0}}},
        {All, 6, {3, 2}, {1, 1}, {{-1, -0.5f}, {-1, 0.5f}, {0, -0.5f}, {0, 0.5f}, {1, -0.5f}, {1, 0.5f}}},
        {All, 1, {3, 1}, {1, 1}, {{-1, 0}, {0, 0}, {1, 0}}},                        // as many as fit, in a single row
        {All, 0, {3, 2}, {1, 1}, {}},
    };
    for (const auto& one : CASES) {
        World world;
        // Moved and scaled, so that places which forgot the object's own transform would show.
        world.resources.memory["templates/area.json"] = R"({ "position": [5, 2], "scale": 2, "ItemArea": { "size": [)" + std::to_string(one.size.x) + ", " + std::to_string(one.size.y) + "] } }";
        const auto area = world.Template("area").Instantiate()->Get<ItemArea>();
        area->UpdateLayoutAndItemCount(one.layout, one.count, one.item);
        std::vector<Vec2> places;
        // Positions are in the world; taking off (5, 2) and halving brings them back to the area's
        // own measure.
        for (const Vec3& place : area->Positions()) places.push_back((Vec2(place) - Vec2(5, 2)) / 2.0f);
        EXPECT_EQ(places, one.places) << ToText(one.layout) << " " << one.count;
    }
}

/// Counts how often it is told to end.
class Tabletop : public JobBlockInteger {
public:
    int ends = 0;
    // This override alone would hide other EndBlock overloads of the base; the using line below
    // keeps them callable.
    void EndBlock() override { ++ends; }
    using JobBlockInteger::EndBlock;
    // Opens OnBlockReady to the test, which has no job to start the block.
    void Ready() { OnBlockReady(); }

private:
    BOOST_DESCRIBE_CLASS(Tabletop, (JobBlockInteger), (), (), ())
};
COMPONENT(Tabletop);

/// Bite without a way of its own.
class Bite : public DraggableAction {
    // Both are left empty, so the container's own counting decides the outcome.
    void Initialize(ContainerToReceiveAction&) override {}
    void DragEnded(KivCommon::KivDrag&) override {}
    BOOST_DESCRIBE_CLASS(Bite, (DraggableAction), (), (), ())
};
COMPONENT(Bite);

TEST(Container, IsFullWhenItsCapacitySaysSo) {
    // The block holds three things and the custom capacity is 2. One is full from the first drop
    // on, All at the third, Custom at the second and still at the third, and Unassigned at none. A
    // drop into a full container tells the block to end again, so the counts go on rising.
    static const std::pair<const char*, std::vector<int>> CASES[] = {              // how often the block has ended after each thing
        {"One", {1, 2, 3}}, {"All", {0, 0, 1}}, {"Custom", {0, 1, 2}}, {"Unassigned", {0, 0, 0}}};
    for (const auto& [capacity, ends] : CASES) {
        World world;
        world.MakeObject(world.Scene(), "Camera").Add<Camera>();
        world.resources.memory["templates/table.json"] = R"({ "Tabletop": { "cameraPosition": ".", "hint": { "toggle": false } }, "children": [
            { "name": "Bowl", "BoxCollider": {}, "ContainerToReceiveAction": { "customCapacity": 2, "containerCapacityType": ")" + std::string(capacity) + R"(" } },
            { "name": "1", "SortingGroup": {}, "Bite": {} }, { "name": "2", "SortingGroup": {}, "Bite": {} }, { "name": "3", "SortingGroup": {}, "Bite": {} } ] })";
        const auto table = world.Template("table").Instantiate();
        table->Get<Tabletop>()->Ready();
        std::vector<int> found;
        for (const char* name : {"1", "2", "3"}) {
            table->Find("Bowl")->Get<ContainerToReceiveAction>()->OnDraggableDroppedOnContainer(*table->Find(name)->Get<Bite>());
            found.push_back(table->Get<Tabletop>()->ends);
        }
        EXPECT_EQ(found, ends) << capacity;
    }
}

TEST(Container, ThingsCanBeTakenBeforeItWaitsIfTheySaySo) {
    World world;
    world.MakeObject(world.Scene(), "Camera").Add<Camera>();
    for (const char* allowed : {"false", "true"}) {
        // A name for each value keeps the two templates apart in the same world.
        const std::string name = std::string("thing-") + allowed;
        world.resources.memory["templates/" + name + ".json"] = R"({ "SortingGroup": {}, "BoxCollider": {}, "DraggableToContainer": { "allowDraggingOnStart": )" + std::string(allowed) + " } }";
        // The template lists no KivDrag2D; it comes along with the components that are listed, and
        // is looked at before a frame has run.
        EXPECT_EQ(world.Template(name).Instantiate()->Get<KivCommon::KivDrag2D>()->IsEnabled(), std::string(allowed) == "true");
    }
}

/// Whatever is not named is looked for in the block.
TEST(Overlapping, EndsWhenAllThingsOfTheBlockAreInPlace) {
    World world;
    world.MakeObject(world.Scene(), "Camera").Add<Camera>();
    // Builds a thing that plays its own animator when it is in place: "." in
    // droppedInPlaceAnimation and svgRenderer means the object itself.
    const auto piece = [](const char* name, int x) {
        return R"({ "name": ")" + std::string(name) + R"(", "position": [)" + std::to_string(x) + R"(, 0], "BoxCollider": {}, "Sprite": {}, "ToOverlapCenterDraggable": { "droppedInPlaceAnimation": ["."] },
            "SingleSequenceAnimator": { "svgRenderer": ".", "frames": ["a", "b"] } })";
    };
    world.resources.memory["templates/table.json"] = R"({ "Tabletop": { "cameraPosition": ".", "hint": { "toggle": false } }, "children": [
        { "name": "Tray", "BoxCollider": { "size": [4, 4] }, "OverlapMultipleCentersContainer": {} }, )" + piece("Near", 1) + ", " + piece("Far", 9) + " ] }";
    const auto table = world.Template("table").Instantiate();
    // The tray names no pieces, so it has to find Near and Far in the block. The handler ties its
    // end to the counter of Tabletop.
    table->Find("Tray")->Get<OverlapMultipleCentersContainer>()->StartTask({&*table->Get<Tabletop>(), &Tabletop::EndBlock});
    for (const auto& [name, ends] : {std::pair("Near", 0), {"Far", 1}}) {
        const auto thing = table->Find(name);
        // The tray is 4 wide around 0 and reaches to 2, so at 1 the middle of the thing lies
        // inside, for Far too, which began at 9.
        thing->position.x = 1;
        const auto drag = thing->Get<KivCommon::KivDrag2D>();
        // Calls the drag event by hand, in place of a pointer. The thing locks in during the drag,
        // without being let go: its animation plays and it can no longer be dragged. The block
        // ends with the second one.
        drag->OnDragging(*drag);
        EXPECT_TRUE(thing->Get<KivoWorld::Playables::SingleSequenceAnimator>()->IsPlaying());
        EXPECT_FALSE(drag->IsEnabled());
        EXPECT_EQ(table->Get<Tabletop>()->ends, ends);
    }
}
