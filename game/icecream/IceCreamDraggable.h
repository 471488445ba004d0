#pragma once
#include "IceCreamConfiguration.h"
#include "game/house/world/items/DraggableItem.h"

namespace KivoWorld::IceCream {

class IceCreamActionArea;

/// Something of the stand that fingers carry. It says what it is, and hears whether an area took it.
class IceCreamDraggable : public House::DraggableItem {
public:
    Event<Ref<IceCreamActionArea>> OnTriggerAreaSuccessfulAction;   ///< null for an area of another kind
    Event<> OnTriggerAreaFailedAction;

    IceCreamDraggableType DraggableType() const { return _dragType; }
    void OnTriggerAreaSuccessful(House::Interaction::ActionArea& area) override;
    void OnTriggerAreaFailed() override { OnTriggerAreaFailedAction(); }

private:
    IceCreamDraggableType _dragType{};

    BOOST_DESCRIBE_CLASS(IceCreamDraggable, (House::DraggableItem), (OnTriggerAreaFailedAction), (), (_dragType))
};

/// Takes such things, and leaves them where they were dropped.
class IceCreamActionArea : public House::Interaction::ActionArea {
public:
    Event<Ref<IceCreamDraggable>, IceCreamActionArea&> OnPositionItem;

    bool CanItemTriggerArea(House::DraggableBase& item, bool ignoreActiveStatus) override;

protected:
    void PositionItem(House::DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition) override;

private:
    int _receiveType = 0;                                   // all bits of the kinds that it takes

    BOOST_DESCRIBE_CLASS(IceCreamActionArea, (House::Interaction::ActionArea), (), (), (_receiveType))
};

}
