// Things that are carried through the house: none is ever stuck or lost.
#include "Witness.h"
#include "engine/draw/Sprite.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/areas/ActionArea.h"
#include "game/house/world/items/DraggableItem.h"
#include "game/house/world/items/DraggingItemManager.h"
#include "tests/common/input/Playmat.h"

using namespace KivoWorld::House;
using namespace KivoWorld::Core::Messaging;
using Interaction::ActionArea, Interaction::ForceReposition;

COMPONENT(Witness);

static const std::string THING = R"({ "name": "Thing", "BoxCollider": { "size": [0.6, 0.6], "isTrigger": true }, "Sprite": { "layer": "Default", "order": 3 },
    "ItemIdentification": {}, "Witness": {}, "DraggableItemOnProvidedPlane": { "raycastMask": ["Area"], "itemIdentification": ".")" +
    Tell({"onDragEndEvent", "OnItemDragEndEvent", "OnAttachingSuccessfulEvent", "OnAttachingFailedEvent"}) + " } }";
// The Shelf is a line from x = -4 to -2 at height 1, the Basket has room for one thing, and the
// Plate, which allows no type itself, hands things on to the Basket. Tags in an inner list belong
// together: Fig is both Food and Big, and since no area allows Big, none takes it.
static const std::string ROOM = R"({ "name": "Room", "DefaultKivPlane": { "width": 50, "height": 50 }, "children": [
    { "name": "Floor", "DragPlaneProvider": { "dragPlane": "." }, "KivPlane": { "width": 12, "height": 7 }, "children": [
        { "name": "Ground", "layer": "Area", "position": [0, -3], "BoxCollider": { "isTrigger": true, "size": [12, 0.5] },
          "GroundArea": { "AllowedTypes": ["Food", "Props", "Small"], "depth": "MIDDLE", "baseSortingLayer": "Default", "baseSortingOrder": 5 } } ] },
    { "name": "Shelf", "layer": "Area", "position": [-3, 1], "LineCollider": { "points": [[-1, 0], [1, 0]] }, "Witness": {},
      "ActionArea": { "AllowedTypes": "Props", "baseSortingOrder": 7)" + Tell({"onActionTriggered", "onCompleteAttach", "onInterrupted"}) + R"( } },
    { "name": "Basket", "layer": "Area", "position": [3, 0], "BoxCollider": { "isTrigger": true }, "ActionAreaSlot": { "AllowedTypes": ["Food", "Small"], "depth": "FRONT" } },
    { "name": "Plate", "layer": "Area", "position": [5, 0], "BoxCollider": { "isTrigger": true }, "ActionArea": { "FallbackArea": "../Basket" } },
    { "name": "Cup", "position": [0, -3], "template": "thing", "set": { "ItemIdentification.ObjectTags": ["Props"] } },
    { "name": "Pear", "position": [1, -3], "template": "thing", "set": { "ItemIdentification.ObjectTags": ["Food"] } },
    { "name": "Plum", "position": [2, -3], "template": "thing", "set": { "ItemIdentification.ObjectTags": [["Food", "Small"]] } },
    { "name": "Fig", "position": [3, -3], "template": "thing", "set": { "ItemIdentification.ObjectTags": [["Food", "Big"]] } },
    { "name": "Cloud", "position": [-1, -3], "template": "thing", "set": { "DraggableItemOnProvidedPlane.shouldFallToTheGround": false } } ] })";

class HouseDrops : public Playmat {
protected:
    HouseDrops() {
        world.resources.folders = {"assets"};
        world.LoadProject();
        // Keeps the finger from hitting the areas, which overlap the things lying on them. The
        // things look for areas with their own raycastMask.
        AddCamera(KivRaycastMode::Raycast2D).mask.bits = ~(1u << AREAS);
        world.resources.memory["templates/thing.json"] = THING;
        world.resources.memory["templates/room.json"] = ROOM;
        world.Template("room").Instantiate();
        Frame();
        Witness::Heard();
    }
    SceneObject& Find(const char* name) const { return *world.Named(name); }
    DraggableItem& Item(const char* name) const { return *Find(name).Get<DraggableItem>(); }
    ActionArea& Area(const char* name) const { return *Find(name).Get<ActionArea>(); }
    Vec2 PlaceOf(const char* name) const { return Find(name).WorldPosition(); }
    void Carry(const char* name, Vec2 to, int finger = 0) {
        // Grabs the thing where it is now, even in mid-fall, and leaves the finger down. The
        // frames give it time to catch up with the finger.
        Down(PlaceOf(name), finger);
        Move(to, finger);
        Frame(40);
    }
    void Drop(const char* name, Vec2 to) {
        Carry(name, to);
        Up(to);
    }
    void ExpectAt(const char* name, Vec2 place, const char* on) const {
        EXPECT_LT(distance(PlaceOf(name), place), 0.01f) << PlaceOf(name).x << " " << PlaceOf(name).y;
        // The parent tells which area took the thing; Room means that none did.
        EXPECT_EQ(on, Find(name).Parent()->name);
    }

    static constexpr int AREAS = 12;
};

TEST_F(HouseDrops, EachThingFindsAPlace) {
    struct Case { const char* name; const char* item; Vec2 drop, rests; const char* on; };
    // The cases build on each other: Pear must lie in the Basket before Plum can find it full. A
    // thing falls to the first area below that takes it, so at x = -3.5 the Cup lands on the
    // Shelf, while at -4.5 it is past the end of the line and reaches the Ground. Dropped at a
    // height of -3.5 it is under the Ground's lower edge of -3.25 and is lifted back to -3.
    for (const Case& c : {
        Case{"onto the shelf below", "Cup", {-3.5f, 1.6f}, {-3.5f, 1}, "Shelf"},
        {"beside the shelf", "Cup", {-4.5f, 1.6f}, {-4.5f, -3}, "Ground"},
        {"from the air", "Cup", {0, 2}, {0, -3}, "Ground"},
        {"below the floor", "Cup", {0, -3.5f}, {0, -3}, "Ground"},
        {"through what refuses it", "Cup", {3.2f, 0.2f}, {3.2f, -3}, "Ground"},
        {"past a shelf for other things", "Pear", {-3, 1.6f}, {-3, -3}, "Ground"},
        {"into a basket, by way of what refuses it", "Pear", {5.2f, 0.2f}, {3, 0}, "Basket"},
        {"into a full basket", "Plum", {2.6f, 0.2f}, {2.6f, -3}, "Ground"},
        {"where only half of its kind is allowed", "Fig", {3, 2}, {3, 2}, "Room"},
        {"where it floats", "Cloud", {0, 2}, {0, 2}, "Room"}}) {
        SCOPED_TRACE(c.name);
        Drop(c.item, c.drop);
        Frame(150);
        ExpectAt(c.item, c.rests, c.on);
    }
    // Once Pear is out, the same Basket takes Plum.
    Drop("Pear", {0, 0});
    Drop("Plum", {3, 0});
    Frame(150);
    ExpectAt("Plum", {3, 0}, "Basket");
}

TEST_F(HouseDrops, AThingGrabbedOnItsWayFollowsTheFinger) {
    // Frames between the drop and the next grab, beginning with none at all, so that the thing is
    // caught at different points of its way.
    for (const int frames : {0, 1, 8, 25}) {
        SCOPED_TRACE(frames);
        Drop("Cup", {-3, 2.5f});
        Frame(frames);
        Carry("Cup", {0, 1});
        // It belongs to the Shelf from the drop on, even with no frame in between, and stays its
        // child while it is carried.
        ExpectAt("Cup", {0, 1}, "Shelf");
        Up({0, 1});
        Frame(150);
        ExpectAt("Cup", {0, -3}, "Ground");
    }
}

TEST_F(HouseDrops, ItsListenersHearTheDropBeforeTheArea) {
    Drop("Cup", {-3, 1.5f});
    // The area's onActionTriggered comes with the drop itself, and onCompleteAttach follows once
    // the fall is over.
    EXPECT_EQ("OnItemDragEndEvent onDragEndEvent OnAttachingSuccessfulEvent onActionTriggered", Witness::Heard());
    Frame(150);
    EXPECT_EQ("onCompleteAttach", Witness::Heard());
    Down(PlaceOf("Cup"));
    EXPECT_EQ("onInterrupted", Witness::Heard());
    Up(PlaceOf("Cup"));
    Drop("Cloud", {0, 0});
    // Just the end is compared, because letting go of the Cup has been heard before it.
    EXPECT_TRUE(Witness::Heard().ends_with("onDragEndEvent OnAttachingFailedEvent"));
}

TEST_F(HouseDrops, AThingLiesBeforeAllOthersWhileItIsHeld) {
    const auto picture = Find("Cup").Get<Sprite>();
    const auto lies = [&] {
        const Material* material = picture->material.Get();
        // Tuples compare from the left, so the band outweighs the layer and the layer outweighs
        // the order. A picture without a material counts as band 0.
        return std::tuple(material ? material->band : 0, picture->layer.index, picture->order);
    };
    const auto first = lies();
    Carry("Cup", {3, 0});
    const auto held = lies();
    EXPECT_GT(held, first);
    Item("Cup").SetSortingLayerValueAndOrder(Depth::FRONT, SortedObject::LayerName::FrontObject, 0);
    EXPECT_GT(held, lies()) << "carried less far in front";
    EXPECT_EQ(Depth::DRAGGABLE, Item("Cup").GetCachedMaterialDepth()) << "as it was before";
    // Two changes lie on top of each other, the grab and the one just made. Each call takes back
    // one of them: first to the held look, then to the look before the grab.
    Item("Cup").BackOriginalLayer();
    Item("Cup").BackOriginalLayer();
    EXPECT_EQ(first, lies());
    Up({3, 0});
    // Read without a frame in between: the Basket refuses the Cup, and the look of the Ground
    // below is taken over at the drop, before the Cup has landed.
    EXPECT_EQ(std::tuple(1, DrawingLayer("Default").index, 5), lies()) << "as the floor says";
    Drop("Cup", {-3, 1.5f});
    // The scene gives the Shelf its 7 but no depth or layer, so band 0 and Background are what an
    // area has by default.
    EXPECT_EQ(std::tuple(0, DrawingLayer("Background").index, 7), lies()) << "as the shelf says";
}

TEST_F(HouseDrops, WhatIsDrawnInFrontIsFoundFirst) {
    using KivoWorld::House::SortedRaycaster;
    const auto names = [](const auto& found) {
        std::string all;
        for (const auto& area : found.targets) all += area->Object().name + " ";
        return all;
    };
    const Layers areas{1u << AREAS};
    // The way down from 2 meets the Shelf at 1 and the Ground at -2.75; the way up from -4 meets
    // them the other way round. Both list the Ground first, since its band and not its order
    // decides: its 5 is lower than the Shelf's 7.
    EXPECT_EQ(names(SortedRaycaster::RaycastDownSorted<ActionArea>({-3, 2}, areas, 6)), "Ground Shelf ") << "though the shelf is nearer";
    EXPECT_EQ(names(SortedRaycaster::RaycastUpSorted<ActionArea>({-3, -4}, areas, 6)), "Ground Shelf ");
}

TEST_F(HouseDrops, AThingThatVanishesInTheHandIsLetGo) {
    struct Counter : Tracked {
        int held = 0, empty = 0;
        void Start(const std::vector<Ref<DraggableBase>>& all) { held = int(all.size()); }
        void End() { ++empty; }
    } counter;
    DraggingItemManager& manager = DraggingItemManager::Instance();
    manager.OnItemDragStart.Add(&counter, &Counter::Start);
    manager.OnItemDragEnd.Add(&counter, &Counter::End);
    Carry("Cup", {-1, 0});
    Carry("Pear", {1, 0}, 1);
    EXPECT_EQ(2, counter.held);
    EXPECT_EQ("Pear", manager.LastDraggable()->Object().name);
    // Switching off the component and switching off the whole object must both let go of the
    // thing.
    Item("Cup").SetEnabled(false);
    Find("Pear").SetActive(false);
    // The end is told once, when the last thing is let go, and not for each of the two.
    EXPECT_EQ(1, counter.empty);
    EXPECT_FALSE(manager.LastDraggable());
    // The fingers lift with nothing in them, and afterwards both things can be carried as before.
    Up({-1, 0});
    Up({1, 0}, 1);
    Item("Cup").SetEnabled(true);
    Find("Pear").SetActive(true);
    for (const char* item : {"Cup", "Pear"}) {
        Drop(item, {0, 0});
        Frame(150);
        ExpectAt(item, {0, -3}, "Ground");
    }
}

TEST_F(HouseDrops, AreasCanBeForced) {
    Vec2 place{3, 0};
    EXPECT_FALSE(Area("Plate").TriggerAction(Item("Cup"), false, place));
    // The Basket refuses Props, as the call before shows, but this mode makes it take what comes
    // to it as a fallback.
    EXPECT_TRUE(Area("Plate").TriggerAction(Item("Cup"), false, place, ForceReposition::ONLY_IF_FALLBACK));
    ExpectAt("Cup", {3, 0}, "Basket");
    // The place is brought to the nearest point of the Plate: its right edge is at 5.5, so 8
    // becomes 5.5, while 0.1 lies inside and stays.
    EXPECT_TRUE(Area("Plate").TriggerAction(Item("Cup"), false, Vec2(8, 0.1f), ForceReposition::FORCE));
    ExpectAt("Cup", {5.5f, 0.1f}, "Plate");
    Area("Basket").FallbackArea = Area("Plate");
    // Plate hands on to Basket and Basket back to Plate, so the search has to notice the ring and
    // give up. The second call must end the same way, with no trace left by the first.
    EXPECT_FALSE(Area("Plate").TriggerAction(Item("Fig"), false, place)) << "areas that send it round in a ring";
    EXPECT_FALSE(Area("Plate").TriggerAction(Item("Fig"), false, place));
}
