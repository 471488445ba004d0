/*
 * Runs the row of worms from its introduction to its end. PreloadItem must come before the level
 * starts; the start event runs Intro, which shows the right order, mixes the row and only then
 * makes the touch input. From there a touch goes through FindItem to DoTouchDown, DoTouching and
 * DoTouchUp, and OnReleaseItem turns the drop into new places, animates them and renews the hint.
 * The shared state is _places: entry i is the slot of worm i, so it holds each number from 0 to
 * n-1 once. TriggerEnding closes the input and reports the goal.
 */
#include "OrderedItemHandler.h"
#include "PanFluteLevelBuilder.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/core/helpers/SortedRaycaster.h"
#include "game/playables/loop/HintSystem.h"
#include "game/playables/loop/MinigameController.h"
#include <numeric>

namespace KivoWorld::Playables::CategoryGames::PanFlute {

using Core::Helpers::SortedRaycaster;
using InvokeExtensions::InvokeArray;

COMPONENT(OrderedItemHandler);

/// Follows the finger that takes a worm; others may rest on the glass.
struct OrderedItemHandler::Validator : Core::Input::StandartTouchValidator {
    explicit Validator(const OrderedItemHandler& handler) : StandartTouchValidator(0), handler(handler) {}
    // DoTouchDown relies on this test: it uses what FindItem gives without asking whether there is
    // a worm.
    bool TouchDownIsValid(KivTouch& touch) override { return StandartTouchValidator::TouchDownIsValid(touch) && handler.FindItem(touch.touchPosition); }
    const OrderedItemHandler& handler;
};

// A worm's index in _items is also the slot where it belongs. The slots must exist already, as
// SlotAt reads them.
void OrderedItemHandler::PreloadItem(const std::vector<ItemData>& items) {
    _slotPositioner = Get<SlotPositioner>();
    _goal = Object().Add<BcUpdateGoal>();
    for (const ItemData& data : items) {
        _places.push_back(int(_items.size()));
        const auto item = data.OrderedItem->Object().Instantiate(&SlotAt(_places.back()))->Get<OrderedItem>();
        item->Object().position = Vec3(0);
        _items.push_back(item);
        item->Appear(int(_items.size()), _delayBetweenWormsAppear);
    }
}

void OrderedItemHandler::OnEnable() {
    const auto game = MinigameController::Instance();
    if (!game) return;
    game->OnStartLevelAction.Add(this, &OrderedItemHandler::HandleStartLevel);
    game->OnEndLevelAction.Add(this, &OrderedItemHandler::HandleEndLevel);
}

void OrderedItemHandler::OnDisable() {
    if (const auto game = MinigameController::Instance()) {
        game->OnStartLevelAction.Remove(this, &OrderedItemHandler::HandleStartLevel);
        game->OnEndLevelAction.Remove(this, &OrderedItemHandler::HandleEndLevel);
    }
    _input = nullptr;
}

/// When the window is turned, the hand has to show other places, and a worm in the child's hand keeps its shape.
void OrderedItemHandler::OnUpdate() {
    const float closeness = Object().scale.x;
    if (std::exchange(_closeness, closeness) == closeness) return;
    if (_selectedItem) _selectedItem->Object().scale = SlotAt(0).scale;
    if (_input) ResetHint();
}

/// They show their order, and mix before the child's eyes.
Routine OrderedItemHandler::Intro() {
    if (_input) co_return;                          // the level before still hears of this one
    std::vector<int> ordered(_items.size());
    std::iota(ordered.begin(), ordered.end(), 0);
    const auto shuffles = SequenceGenerator::GetRandomizedSequence(ordered).SnapShots;
    SyncItemToSlotMapping(ordered);
    AWAIT(Seconds(0.9 * double(_items.size())));
    for (const auto& places : shuffles) {
        SyncItemToSlotMapping(places);
        AWAIT(Seconds(0.35));
    }
    // Only the last snapshot counts, those before it are for show. It has to be stored before the
    // input is made, because a release works on _places.
    _places = shuffles.back();
    _input = std::make_unique<Core::Input::UserInput>(nullptr, std::make_shared<Validator>(*this));
    _input->Listener = {this, *this};
    AWAIT(Seconds(1));
    ResetHint();
}

bool OrderedItemHandler::CheckOrder() const { return std::ranges::is_sorted(_places); }

// Carried

Ref<OrderedItem> OrderedItemHandler::FindItem(Vec2 position) const {
    // No worm can be taken while the row flies, so that the finger and _itemSequence do not pull
    // at the same one.
    if (IsItemSequencePlaying()) return nullptr;
    const auto found = SortedRaycaster::RaycastForwardUnsorted<OrderedItem>(SlotPositioner::WorldAt(position), _itemLayer);
    return found ? found.targets.front() : nullptr;
}

void OrderedItemHandler::DoTouchDown(Vec2 position) {
    _currentTouchPosition = position;
    StartSelectedAnimation(*FindItem(position));
    // Taken out of its slot, so that the slot can slide in the spreading row without pulling the
    // worm along.
    _selectedItem->Object().SetParent(Object(), Keep::WorldPlace);
    _slotPositioner->DoTouchDown(position);
}

void OrderedItemHandler::StartSelectedAnimation(OrderedItem& item) {
    _selectedItem = item;
    item.StartTapped();
}

void OrderedItemHandler::DoTouching(Vec2 delta) {
    if (IsItemSequencePlaying()) return;
    _currentTouchPosition += delta;
    if (!_selectedItem) return;
    const Vec3 place = SlotPositioner::WorldAt(_currentTouchPosition);
    _selectedItem->Object().SetWorldPosition({place.x, place.y - _selectedItem->GetOffset(), _selectedItem->Object().WorldPosition().z});
    _slotPositioner->DoTouching(delta);
}

void OrderedItemHandler::DoTouchUp() {
    if (const auto item = std::exchange(_selectedItem, nullptr)) {
        item->StopTapped();
        _slotPositioner->DoTouchUp();
        OnReleaseItem(*item);
    }
    _currentTouchPosition = Vec2(0);
}

void OrderedItemHandler::OnReleaseItem(OrderedItem& item) {
    const std::size_t index = IndexOf(item);
    // The slots still stand spread here, since they slide back only in later updates, so the
    // target fits what the child saw.
    const int own = _places[index], target = int(FindClosestSlotFromItem(item, std::size_t(own)));
    const std::vector<int> before = std::exchange(_places, MoveItemToOtherSlots(_places, own, target));
    SyncItemToSlotMapping(_places);
    ResetHint();
    if (CheckOrder()) {
        InvokeArray(_onCorrect);
        Start(TriggerEnding());
    } else if (target != own && !HasHelped(index, before)) InvokeArray(_onWrong);
}

/// So many worms must still be moved, if none is moved in vain: all but the longest part that is in order.
static int MovesLeft(const std::vector<int>& places) {
    std::vector<int> ends;                                  // the lowest place on which ordered worms can end, by their number
    for (const int place : places) {
        // In {1, 2, 0} the ends become {1}, {1, 2} and {0, 2}: two worms can stay, so one move is
        // left.
        const auto at = std::ranges::lower_bound(ends, place);
        if (at == ends.end()) ends.push_back(place);
        else *at = place;
    }
    return int(places.size() - ends.size());
}

/// A step on the way is no mistake: fewer are left, or the worm has come to its own slot.
bool OrderedItemHandler::HasHelped(std::size_t worm, const std::vector<int>& before) const {
    // The first test is needed for the way the hint shows: in {1, 2, 0} it sends worm 0 to slot 0,
    // which gives {0, 2, 1}. One move is left before and after, yet the worm is home and the step
    // must not count as wrong.
    return _places[worm] == int(worm) || MovesLeft(_places) < MovesLeft(before);
}

/// Where the row has made room: the nearest slot ahead of it, as seen from its own.
std::size_t OrderedItemHandler::FindClosestSlotFromItem(const OrderedItem& item, std::size_t own) const {
    const auto& slots = _slotPositioner->Slots();
    const Vec2 place = item.Object().WorldPosition();
    // Only slots on the same side of the worm as its own can be chosen. Carried right from slot 0
    // and dropped between 2 and 3, it gets slot 2 even if 3 is nearer, because the worms it has
    // passed close up to the left.
    const auto isLeftOf = [&](std::size_t slot) { return place.x < slots[slot]->WorldPosition().x; };
    std::size_t nearest = own;
    for (std::size_t i = 0; i < slots.size(); ++i)
        if (isLeftOf(i) == isLeftOf(own) && distance(place, Vec2(slots[i]->WorldPosition())) < distance(place, Vec2(slots[nearest]->WorldPosition()))) nearest = i;
    return nearest;
}

// In {0, 1, 2, 3}, going from 3 to 1 gives {0, 2, 3, 1}: worm 3 takes slot 1, and worms 1 and 2
// move one to the right. When a worm goes right, those between move left; when from equals to,
// nothing changes.
std::vector<int> OrderedItemHandler::MoveItemToOtherSlots(std::vector<int> places, int from, int to) {
    for (int& place : places) {
        if (place == from) place = to;
        else if (place >= to && place < from) ++place;
        else if (place > from && place <= to) --place;
    }
    return places;
}

Tween OrderedItemHandler::MoveItemInsideSlot(OrderedItem& item, SceneObject& slot) const {
    SceneObject& object = item.Object();
    object.SetParent(slot, Keep::WorldPlace);
    // With the slot as parent the position counts from the slot, so its length is the way left to
    // go: 6 units take 0.5 seconds.
    return To(object, object.position, Vec3(0), length(Vec2(object.position)) / TweenMoveSpeed);
}

void OrderedItemHandler::SyncItemToSlotMapping(const std::vector<int>& places) {
    // The old flight has to end first, or two tweens would move the same worms.
    _itemSequence.Kill();
    Sequence all(this);
    for (std::size_t i = 0; i < _items.size(); ++i) all.Join(MoveItemInsideSlot(*_items[i], SlotAt(places[i])));
    _itemSequence = all;
}

void OrderedItemHandler::ResetHint() const {
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    for (std::size_t i = 0; i < _items.size(); ++i) {
        if (_places[i] == int(i)) continue;
        hints->ClearHints();
        // A worm that stands too far right is to be dropped left of its slot, where the row makes
        // room and FindClosestSlotFromItem picks that slot.
        Vec3 end = _slotPositioner->DropPoint(i, _places[i] > int(i));
        end.y += (_items[i]->HintPoint->Object().WorldPosition() - _items[i]->Object().WorldPosition()).y;     // the worms may still fly
        hints->AddHintDrag(end, _items[i]->HintPoint, 0);
        return;
    }
}

Routine OrderedItemHandler::TriggerEnding() {
    _input = nullptr;
    _slotPositioner->DisableComponent();
    AWAIT(Seconds(0.5));
    float delay = 0;
    // With the default delay three worms leave at 0, 0.5 and 1 second. Afterwards delay holds 1.5,
    // which is waited out before the goal is told.
    for (const auto& item : _items) item->Disapear(std::exchange(delay, delay + _delayBetweenWormsSing));
    AWAIT(Seconds(delay));
    _goal->OnReceiveTap();
}

}
