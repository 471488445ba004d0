#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables {

/// One point of a level's goal: those that are switched on when the goals are set up make the goal, and each scores when its thing is done.
class BcUpdateGoal : public Component {
public:
    void OnReceiveTap();
    /// Also takes the thing away.
    void OnCollectItem();
    /// Counts what has its own object's name.
    void OnSlotReceiveObject(Ref<SceneObject> received);
    void OnDraggableAttachedToSlot() { OnReceiveTap(); }

private:
    void OnEnable() override;
    void OnDisable() override { Unregister(); }
    void Unregister();
    void IncreaseGoal();

    BOOST_DESCRIBE_CLASS(BcUpdateGoal, (Component), (OnReceiveTap, OnCollectItem, OnSlotReceiveObject, OnDraggableAttachedToSlot), (), ())
};

}
