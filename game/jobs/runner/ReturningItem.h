#pragma once
#include "game/house/world/items/DraggableItem.h"

namespace KivoWorld::Jobs {

/// A thing of a job. What no area takes goes back to where it was.
class ReturningItem : public House::DraggableItem {
public:
    Event<> onStartMoveBack, onBackComplete;                ///< it sets off for its place; it is there

    /// Its place is where it stands now; unless it is said, where it was made.
    void KeepPlace();
    /// Can't be held until it is there.
    void ReturnToOriginalPosition(float delay = 0);
    void OnTriggerAreaFailed() override { ReturnToOriginalPosition(); }
    /// The hint may lead from it to a place.
    void AddHint(SceneObject& place);

protected:
    void OnCreate() override;
    void OnDestroy() override { _wayBack.Kill(); }

    Ref<SceneObject> _hintPlace;

private:
    void OnReturned();

    Ref<SceneObject> _originalParent;
    Vec3 _originalPosition{0};
    Angles _originalRotate;
    Sequence _wayBack{nullptr};

    BOOST_DESCRIBE_CLASS(ReturningItem, (House::DraggableItem), (onStartMoveBack, onBackComplete), (_hintPlace), ())
};

}
