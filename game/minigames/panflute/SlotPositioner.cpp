/*
 * Lays the slots out in a centred row and slides them as a worm is carried. The touch methods only
 * record the finger and whether it is down; OnUpdate turns that into a target for each slot and
 * moves the slot towards it at a limited speed. The slots, their resting places and their spread
 * places share one index, so the three lists must stay equally long.
 */
#include "SlotPositioner.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"

namespace KivoWorld::Playables::CategoryGames::PanFlute {

COMPONENT(SlotPositioner);

Vec3 SlotPositioner::WorldAt(Vec2 pixel) { return Camera::Main()->ToWorld(pixel, DistanceFromCamera); }

void SlotPositioner::Initialize(const std::vector<ItemData>& items) {
    for (std::size_t i = 0; i < items.size(); ++i) {
        // Centred on zero: with the default distance four slots rest at -2.25, -0.75, 0.75 and
        // 2.25.
        const float rest = (float(i) - float(items.size() - 1) / 2) * _normalDistanceBetweenSlot;
        const auto slot = _slotPrefab->Instantiate(&Object());
        slot->name = "Slot_" + std::to_string(i);
        slot->position.x = rest;
        _slotTransforms.push_back(slot);
        _originPosition.push_back(rest);
        _stretchedSlotPositions.push_back(rest * _onDragOffset);
    }
}

Vec2 SlotPositioner::PlaceAt(Vec2 pixel) const { return Vec2(Object().FromWorld() * Vec4(WorldAt(pixel), 1)); }

void SlotPositioner::DoTouchDown(Vec2 position) {
    _isInputDown = true;
    _currentTouchPosition = position;
    _pickedAt = PlaceAt(position).x;
}

void SlotPositioner::DoTouching(Vec2 delta) {
    _isInputDown = true;
    _currentTouchPosition += delta;
}

float SlotPositioner::TargetOf(std::size_t slot, Vec2 place) const {
    const auto& spread = _stretchedSlotPositions;                   // ascending
    const auto right = std::size_t(std::ranges::upper_bound(spread, place.x) - spread.begin());
    if (distance(place, Vec2(spread[slot], _slotTransforms[slot]->position.y)) > _hoverMinimumDistance) return spread[slot];
    // The two slots beside the place make way. With the spread at -2.25, 0 and 2.25 and the place
    // at 1, right is 2, so slot 1 goes to -0.5 and slot 2 to 2.75.
    return slot + 1 == right ? spread[slot] - _onHoverOffset : slot == right ? spread[slot] + _onHoverOffset : spread[slot];
}

Vec3 SlotPositioner::DropPoint(std::size_t slot, bool isFromTheRight) const {
    return Object().ToWorld() * Vec3(_stretchedSlotPositions[slot] + (isFromTheRight ? -_onHoverOffset : _onHoverOffset), 0, 0);
}

void SlotPositioner::OnUpdate() {
    const float step = _slotLerpSpeed * float(World::Get().time.delta);
    Vec2 place = _isInputDown ? PlaceAt(_currentTouchPosition) : Vec2(0);
    place.x += std::clamp(place.x - _pickedAt, -_onHoverOffset, _onHoverOffset);       // who is carried onto another takes its place
    for (std::size_t i = 0; i < _slotTransforms.size(); ++i) {
        float& x = _slotTransforms[i]->position.x;
        // Held to one step either way, so a slot stops on its target and does not swing past it.
        x += std::clamp((_isInputDown ? TargetOf(i, place) : _originPosition[i]) - x, -step, step);
    }
}

}
