#pragma once
#include "DraggableBase.h"
#include "game/core/helpers/Attributes.h"
#include "game/house/world/areas/ActionArea.h"
#include "game/house/world/camera/ICameraBlocker.h"

namespace KivoWorld::House {

/// Is offered to the areas under it when it is dropped, then to those below and above. What none of them takes stays where it is.
class DraggableItem : public DraggableBase, public ICameraBlocker {
    HidePropertiesInInspectorAttribute("baseSortingLayer", "baseSortingOrder")
public:
    static constexpr float ITEM_MOVE_SPEED = 3;
    using IsIgnored = std::function<bool(Interaction::ActionArea&)>;

    void SimulateEndTouch() override;
    /// 'isIgnored' names areas that are not asked; without a position its own counts.
    virtual void TryToAttach(const IsIgnored& isIgnored = {}, std::optional<Vec2> desiredPosition = {}, bool useTween = true);
    // Places on the item itself, where it can't lie.
    void AddOwnArea(Interaction::ActionArea& area) { _ownedAreas.push_back(area); }
    void RemoveOwnArea(Interaction::ActionArea& area) { std::erase(_ownedAreas, Ref(area)); }

protected:
    void OnCreate() override;
    void OnDragEnd(KivCommon::KivDrag& drag) override;
    float RaycastDistance() const override { return _shouldFallToTheGround ? SortedRaycaster::BIG_DISTANCE : SortedRaycaster::SHORT_DISTANCE; }
    bool CheckHooverArea(Interaction::ActionArea& area) override { return !IsOwnSlot(area) && DraggableBase::CheckHooverArea(area); }
    virtual bool IsOwnSlot(Interaction::ActionArea& area) const { return std::ranges::find(_ownedAreas, Ref(area)) != _ownedAreas.end(); }

private:
    using Found = SortedRaycaster::Found<Interaction::ActionArea>;
    bool TryTriggerArea(const Found& found, const IsIgnored& isIgnored, bool useTween);

    Areas _ownedAreas;
    bool _shouldFallToTheGround = true;

    BOOST_DESCRIBE_CLASS(DraggableItem, (DraggableBase), (), (), (_ownedAreas, _shouldFallToTheGround))
};

/// Follows the plane that something above it provides, and tells the scene what happens to it.
class DraggableItemOnProvidedPlane : public DraggableItem {
public:
    Event<DraggableBase&> OnAttachingFailedEvent, OnItemDragStartEvent, OnItemDragEndEvent, OnItemDraggingEvent;
    Event<DraggableBase&, Interaction::ActionArea&> OnAttachingSuccessfulEvent;

    void OnTriggerAreaFailed() override;
    void OnTriggerAreaSuccessful(Interaction::ActionArea& area) override;

protected:
    void OnEnable() override;
    void OnDisable() override;
    Ref<KivPlane> FindDragPlane() override;

private:
    void TellDragStart(DraggableBase& item);
    void TellDragging(DraggableBase& item) { OnItemDraggingEvent(item); }
    void TellDragEnd(DraggableBase& item);

    BOOST_DESCRIBE_CLASS(DraggableItemOnProvidedPlane, (DraggableItem),
        (OnAttachingFailedEvent, OnAttachingSuccessfulEvent, OnItemDragStartEvent, OnItemDragEndEvent, OnItemDraggingEvent), (), ())
};

}
