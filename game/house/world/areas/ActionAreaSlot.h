#pragma once
#include "ActionArea.h"

namespace KivoWorld::House {

/// A place for a few items, which all go to the same point.
class ActionAreaSlot : public Interaction::ActionArea {
public:
    Ref<SceneObject> SlotAttachPoint, ItemParent;   ///< else its own object

    bool CanItemTriggerArea(DraggableBase& item, bool ignoreActiveStatus) override { return ActionArea::CanItemTriggerArea(item, ignoreActiveStatus) && !IsFull(); }
    void OnActionInterrupted(DraggableBase& item) override;

protected:
    void PositionItem(DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition) override;
    void StartPositionItemSequence(DraggableBase& item, Vec2 targetPosition) override;
    void StartLocalPositionItemSequence(DraggableBase& item, Vec2 localTargetPosition);
    void Forget(DraggableBase& item) { std::erase(_attachItems, Ref(item)); }

private:
    SceneObject& Holder() const { return ItemParent ? *ItemParent : Object(); }
    bool IsFull();

    int _limitCount = 1;
    bool _isRandom = false;                         // not all at the same point
    std::vector<Ref<DraggableBase>> _attachItems;

    BOOST_DESCRIBE_CLASS(ActionAreaSlot, (ActionArea), (SlotAttachPoint, ItemParent), (), (_limitCount, _isRandom))
};

}
