#pragma once
#include "IceCreamBall.h"
#include "game/house/world/areas/ActionArea.h"

namespace KivoWorld::IceCream {

/// A cone carries balls one on top of the other.
class IceCreamBallCone : public House::Interaction::ActionArea {
public:
    Event<int> OnBallCountChanged;

    std::vector<Ref<IceCreamBall>> Balls() const { return Object().GetAllBelow<IceCreamBall>(); }
    bool CanItemTriggerArea(House::DraggableBase& item, bool ignoreActiveStatus) override;

private:
    void OnActionTriggered(House::DraggableBase& item) override;
    void OnItemPositioned(House::DraggableBase& item) override;
    Vec2 GetItemTargetPosition(Vec2 itemPosition, std::optional<Vec2> desiredPosition) override;

    std::vector<Ref<SceneObject>> _ballNodes;               // from below

    BOOST_DESCRIBE_CLASS(IceCreamBallCone, (House::Interaction::ActionArea), (), (), (_ballNodes))
};

}
