// Where pieces come to rest, whatever they are dropped on and whatever happens on the way.
#include "game/playables/blocks/BcDraggable.h"
#include "game/minigames/dumplings/BcSlotCalculate.h"
#include "tests/common/input/Playmat.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables;

// Pieces and slots share names and are told apart by their parent. Paths start at the object that
// holds them, so "../Basket" is a neighbouring slot and "../../Bin" lies on the table. Stone
// doesn't use the piece template and so has no BcCacheWorldPosition, which leaves it without a
// home to return to.
static constexpr const char* TABLE = R"({ "name": "Table", "children": [
    { "name": "Apple", "position": [-2, -2], "template": "piece" },
    { "name": "Pear", "position": [0, -2], "template": "piece" },
    { "name": "Plum", "position": [2, -2], "template": "piece", "set": { "BcDraggable.isUniqueDraggable": true } },
    { "name": "Fig", "position": [3.5, -2], "template": "piece", "set": { "BcDraggable.isUniqueDraggable": true } },
    { "name": "Stone", "position": [-3.5, -2], "BoxCollider": { "isTrigger": true }, "BcDraggable": {} },
    { "name": "Slots", "children": [
        { "name": "Apple", "position": [-3, 2], "template": "slot" },
        { "name": "Pear", "position": [-1, 2], "template": "slot", "set": { "BcSlot.FallbackArea": "../Basket" } },
        { "name": "Plum", "position": [1, 2], "template": "slot", "set": { "BcSlot.redirectItemOnWrongSLot": "../../Bin" } },
        { "name": "Basket", "position": [3.5, 2], "scale": 0.5, "template": "slot" } ] },
    { "name": "Bin", "position": [5, 0] } ] })";

class Drops : public Playmat {
protected:
    static constexpr int AREAS = 12;

    Drops() {
        // The slots are put on this layer below. With it masked out, a press on a piece that rests
        // in a slot finds the piece and not the slot.
        AddCamera(KivRaycastMode::Raycast2D).mask.bits = ~(1u << AREAS);         // slots don't lie over their pieces
        world.resources.memory["templates/piece.json"] =
            R"({ "name": "Piece", "BoxCollider": { "isTrigger": true }, "BcDraggable": {}, "BcCacheWorldPosition": {} })";
        world.resources.memory["templates/slot.json"] = R"({ "name": "Slot", "BoxCollider": { "isTrigger": true, "size": [1, 1] }, "BcSlot": {} })";
        world.resources.memory["templates/table.json"] = TABLE;
        table = world.Template("table").Instantiate();
        for (const auto& piece : table->GetAllBelow<BcDraggable>()) piece->Initialize();
        for (const auto& slot : table->GetAllBelow<BcSlot>()) slot->Object().layer.index = AREAS;
        // Basket takes every piece, whatever its name. Without this, an Apple handed on by the
        // Pear slot would not match there.
        Slot("Basket").RegisterFitInMethod([](BcDraggable&) { return true; });
        Frame();
    }
    // Looks only where the piece starts, directly under the table. Once a piece has been moved
    // into a slot, it has to be put back before this finds it again.
    SceneObject& Piece(const char* name) const { return *table->Find(name); }
    BcSlot& Slot(const std::string& name) const { return *table->Find("Slots/" + name)->Get<BcSlot>(); }
    static Vec2 PlaceOf(const SceneObject& object) { return Vec2(object.WorldPosition()); }
    // Presses on the piece where it lies now, moves the finger, and gives the piece forty frames
    // to follow. The finger stays down, so the caller must lift it.
    void Carry(const char* piece, Vec2 to, int finger = 0) {
        Down(PlaceOf(Piece(piece)), finger);
        Move(to, finger);
        Frame(40);
    }
    void Drop(const char* piece, Vec2 to) {
        Carry(piece, to);
        Up(to);
    }
    Ref<SceneObject> table;
};

TEST_F(Drops, EachPieceFindsItsPlace) {
    struct Case { const char* name; const char* piece; Vec2 drop, rests; const char* on = "Table"; };
    // The Apple slot is at (-3, 2): a drop 1.3 below it still counts, one 1.7 below does not. In
    // the case between two slots, (-2.1, 1.2) is about 1.20 from the Apple slot and 1.36 from the
    // Pear slot. Apple is nearer and refuses, and Pear goes home without its own slot being tried.
    for (const Case& c : {
        Case{"into its slot", "Apple", {-2.7f, 2.3f}, {-3, 2}, "Apple"},
        {"below its slot", "Apple", {-3, 0.7f}, {-3, 2}, "Apple"},
        {"too far from it", "Apple", {-3, 0.3f}, {-2, -2}},
        {"into a wrong slot", "Pear", {-3, 2}, {0, -2}},
        {"into a wrong slot that hands it on", "Apple", {-1, 2}, {3.5f, 2}, "Basket"},
        {"into a wrong slot that sends it away", "Pear", {1, 2}, {5, 0}},
        {"between two slots: only the nearer one is asked", "Pear", {-2.1f, 1.2f}, {0, -2}},
        {"nowhere", "Pear", {4, 0}, {0, -2}},
        {"nowhere, without a home", "Stone", {4, 0}, {4, 0}}}) {
        SCOPED_TRACE(c.name);
        // Taken before the drop, because a piece that lands becomes a child of its slot.
        SceneObject& piece = Piece(c.piece);
        const Vec2 home = PlaceOf(piece);
        Drop(c.piece, c.drop);
        Frame(150);
        EXPECT_LT(distance(PlaceOf(piece), c.rests), 1e-3f) << PlaceOf(piece).x << " " << PlaceOf(piece).y;
        EXPECT_EQ(c.on, piece.Parent()->name);
        // Basket is scaled by 0.5, so a piece that rests in it must make up for that to keep its
        // size in the world.
        EXPECT_LT(distance(Vec3(1), piece.WorldScale()), 1e-3f);
        // A piece at rest must be open to touch again, or it could not be picked up a second time.
        EXPECT_TRUE(piece.Get<Collider>()->IsEnabled());
        // Puts the piece back under the table and at its old place, so that each case starts from
        // the same table.
        piece.SetParent(*table, Keep::WorldPlace);
        piece.SetWorldPosition(Vec3(home, 0));
        Frame();
    }
}

TEST_F(Drops, APiecePulledOutOnItsWayLeavesTheSlotOpen) {
    // The piece is caught at different moments after the drop, from before the first frame to well
    // into its way to the slot.
    for (const int frames : {0, 1, 10, 30}) {
        SCOPED_TRACE(frames);
        Drop("Apple", {-2.6f, 2.4f});
        Frame(frames);
        // The piece belongs to the slot as soon as it is dropped, even with no frame in between,
        // so it is looked up there.
        SceneObject& apple = *Slot("Apple").Object().Find("Apple");
        Down(PlaceOf(apple));
        Move({0, 0});
        Frame(60);
        EXPECT_LT(distance(PlaceOf(apple), Vec2(0)), 0.5f) << "in the hand";
        Up({0, 0});
        Frame(60);
        EXPECT_LT(distance(PlaceOf(apple), Vec2(-2, -2)), 1e-3f) << "at home";
        // A slot that stayed locked after the piece was pulled out would refuse the next round's
        // drop.
        EXPECT_FALSE(Slot("Apple").Locked);
        // The piece already lies at home, so only its parent has to be restored for the next Drop
        // to find it.
        apple.SetParent(*table, Keep::WorldPlace);
        Frame();
    }
}

TEST_F(Drops, OfUniquePiecesOneIsHeldAtATime) {
    Carry("Plum", {2, 0});
    // A second finger tries the other unique piece while the first still holds Plum. Fig must
    // neither count as dragged nor move from its place.
    Carry("Fig", {3, 0}, 1);
    EXPECT_TRUE(Piece("Plum").Get<BcDraggable>()->IsBeingDragged());
    EXPECT_FALSE(Piece("Fig").Get<BcDraggable>()->IsBeingDragged());
    EXPECT_LT(distance(PlaceOf(Piece("Fig")), Vec2(3.5f, -2)), 1e-3f);
    Up({2, 0});
    Up({3, 0}, 1);
    // Leaves Plum time to get home. The refusal lasts only while another unique piece is held, so
    // Fig can be carried afterwards.
    Frame(60);
    Carry("Fig", {3, 0});
    EXPECT_TRUE(Piece("Fig").Get<BcDraggable>()->IsBeingDragged());
    Up({3, 0});
}

TEST_F(Drops, APieceCanBeHeldAgainHoweverItsWayHomeEnds) {
    const auto piece = Piece("Apple").Get<BcDraggable>();
    // The ways in which the move can end: it runs out, its tween is killed, it is started afresh
    // and then runs out, or the piece is switched off and on. Each must give the collider back.
    for (const auto& end : std::vector<std::function<void()>>{
        [&] { Frame(40); },
        [&] { piece->CachePosition->MoveTween.Kill(); },
        [&] { piece->TryResetToOrigin(); Frame(40); },
        [&] { piece->Object().SetActive(false); piece->Object().SetActive(true); }}) {
        // Moves the piece away from home first, so that there is a way to go.
        piece->Object().position.x = 3;
        piece->TryResetToOrigin();
        // The collider is off during the way home, so the piece can't be grabbed until it has
        // ended.
        EXPECT_FALSE(piece->Get<Collider>()->IsEnabled());
        end();
        EXPECT_TRUE(piece->Get<Collider>()->IsEnabled());
    }
}

TEST_F(Drops, PlatesStayWhileTheyCanAddUp) {
    struct Case { const char* name; std::vector<const char*> plates, dropped, stay; };
    // The slot values 3 and 4 make 7, and a plate's worth is its name. A plate stays if it makes 7
    // by itself or if another plate on the table could complete it: 3 waits for 4, but 2 next to 3
    // reaches only 5 and goes back. When 3 and 5 make 8, both leave.
    for (const Case& c : std::vector<Case>{
        {"two that make seven", {"3", "4", "5"}, {"3", "4"}, {"3", "4"}},
        {"one that waits for its partner", {"3", "4", "5"}, {"3"}, {"3"}},
        {"too much", {"3", "4", "5"}, {"3", "5"}, {}},
        {"nothing completes it", {"2", "3"}, {"2"}, {}},
        {"one alone", {"7", "2"}, {"7"}, {"7"}},
        {"another try", {"3", "4", "5"}, {"5", "3", "4"}, {"3", "4"}}}) {
        SCOPED_TRACE(c.name);
        // The plates of the last case, or the fixture's own table, must go before a new table
        // takes their place.
        table->Destroy();
        std::string data = R"({ "name": "Table", "children": [ { "name": "Bowl", "position": [0, 1], "BoxCollider": { "isTrigger": true }, "BcSlotCalculate": { "attachPositions": ["First", "Second"], "plates": [)", plates;
        // Two texts grow together: the bowl's list of paths to its plates, and the plates
        // themselves, which follow the bowl as its neighbours at x = -2, 0, 2.
        for (std::size_t i = 0; i < c.plates.size(); ++i) {
            data += (i ? ", \"../" : "\"../") + std::string(c.plates[i]) + "\"";
            plates += ", { \"name\": \"" + std::string(c.plates[i]) + "\", \"template\": \"piece\", \"position\": [" + std::to_string(-2 + 2 * int(i)) + ", -2] }";
        }
        world.resources.memory["templates/" + std::string(c.name) + ".json"] =
            data + R"(], "slotValues": [3, 4] }, "children": [ { "name": "First", "position": [-0.5, 0] }, { "name": "Second", "position": [0.5, 0] } ] })" + plates + "] }";
        table = world.Template(c.name).Instantiate();
        const auto bowl = table->Find("Bowl")->Get<BcSlotCalculate>();
        bowl->Object().layer.index = AREAS;
        // The fixture initialised only the pieces of its own table, so those of each new one need
        // it as well.
        for (const auto& piece : table->GetAllBelow<BcDraggable>()) piece->Initialize();
        Frame(3);
        for (const char* plate : c.dropped) {
            Drop(plate, {0, 1});
            Frame(150);
        }
        std::vector<std::string> stay;
        for (const char* plate : c.plates)
            if (PlaceOf(Piece(plate)).y > 0) stay.push_back(plate);
        EXPECT_THAT(stay, testing::ElementsAreArray(c.stay));
        EXPECT_FALSE(bowl->Locked);
    }
}
