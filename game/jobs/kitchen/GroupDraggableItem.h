#pragma once
#include "Containers.h"
#include "game/house/world/items/DraggableItem.h"

namespace KivoWorld::Jobs {

enum class GroupDraggableState { Group = 0, Break = 1, Enable = 2, Disable = 3 };
BOOST_DESCRIBE_ENUM(GroupDraggableState, Group, Break, Enable, Disable)

/// A pizza: one thing until it is taken apart, and then several, each with what lies on it. Every part has a DraggableToContainer that sleeps until then.
class GroupDraggableItem : public House::DraggableItemOnProvidedPlane {
public:
    Event<> OnCompleteAppear;

    void SetGroupState(GroupDraggableState state);
    /// To their places, as large as this in the world.
    void SetAllParts(float scale);
    /// From here on they are served.
    std::vector<Ref<DraggableAction>> GetAllParts();
    /// It has come to the table.
    void TweenCompleteCallback() { OnCompleteAppear(); }
    /// When the next sprayer rests, it goes to its plate by itself.
    void AutomaticMove() { _automaticMove = true; }

private:
    void OnCreate() override;
    void StopSpray();

    std::vector<Ref<SceneObject>> _parts, _partsBreakPoint;
    Ref<SceneObject> _plate;                                // appears with the parts
    std::vector<Ref<Collider>> _colliders;                  // of the parts, without what comes onto them later
    bool _automaticMove = false;

    BOOST_DESCRIBE_CLASS(GroupDraggableItem, (House::DraggableItemOnProvidedPlane), (OnCompleteAppear, AutomaticMove), (), (_parts, _partsBreakPoint, _plate))
};

}
