#pragma once
#include "OrderedItem.h"

namespace KivoWorld::Playables::CategoryGames::PanFlute {

struct ItemData {
    Ref<Playables::CategoryGames::PanFlute::OrderedItem> OrderedItem;      ///< a template
    BOOST_DESCRIBE_CLASS(ItemData, (), (OrderedItem), (), ())
};

/// The row of holes. It spreads while a worm is carried, and makes room where that would go.
class SlotPositioner : public Component {
public:
    void Initialize(const std::vector<ItemData>& items);
    /// From left to right.
    const std::vector<Ref<SceneObject>>& Slots() const { return _slotTransforms; }

    // Pixels.
    void DoTouchDown(Vec2 position);
    void DoTouching(Vec2 delta);
    void DoTouchUp() { _isInputDown = false; }
    void DisableComponent() { _isInputDown = false; }
    /// Where a worm is to be let go, in the world, so that it comes into that slot: there the row makes room for it.
    Vec3 DropPoint(std::size_t slot, bool isFromTheRight) const;
    /// What lies under a pixel.
    static Vec3 WorldAt(Vec2 pixel);

private:
    void OnUpdate() override;
    /// Among the slots.
    Vec2 PlaceAt(Vec2 pixel) const;
    /// Where a slot shall go while something is carried over the place.
    float TargetOf(std::size_t slot, Vec2 place) const;

    static constexpr float DistanceFromCamera = 5;

    Ref<SceneObject> _slotPrefab;
    float _slotLerpSpeed = 6;                       // units a second
    float _normalDistanceBetweenSlot = 1.5f, _onDragOffset = 1.5f;          // at rest, and how many times that while a worm is carried
    float _onHoverOffset = 0.5f, _hoverMinimumDistance = 12.5f;             // how far neighbours make way, and from how near

    std::vector<Ref<SceneObject>> _slotTransforms;
    std::vector<float> _originPosition, _stretchedSlotPositions;
    bool _isInputDown = false;
    Vec2 _currentTouchPosition{0};
    float _pickedAt = 0;

    BOOST_DESCRIBE_CLASS(SlotPositioner, (Component), (), (), (_slotPrefab, _slotLerpSpeed, _normalDistanceBetweenSlot, _onDragOffset, _onHoverOffset, _hoverMinimumDistance))
};

}
