#pragma once
#include "engine/motion/Tween.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/world/areas/ActionAreaSlot.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::House {

/// A character's mouth. It opens for food that comes near, and takes one thing at a time.
class MouthArea : public ActionAreaSlot {
public:
    static constexpr float SCALE_TIME = 0.35f;

    bool CanItemTriggerHooverArea(SortedObject& item) override;
    void OnItemHovering(SortedObject& item) override;
    bool CanItemTriggerArea(DraggableBase& item, bool ignoreActiveStatus) override;
    void OnActionInterrupted(DraggableBase& item) override;

private:
    void OnCreate() override;
    void OnActionTriggered(DraggableBase& item) override;
    void OnItemPositioned(DraggableBase& item) override;
    void Swallow(DraggableBase& item);

    Ref<ActorBridge> _actorBridge;                  // whose mouth it is
    Ref<Presentation::EffectController> _eatEffect;
    Event<> _onDrink;                               // beside what happens with all food
    Tween _itemScaleTween;

    BOOST_DESCRIBE_CLASS(MouthArea, (ActionAreaSlot), (), (), (_eatEffect, _onDrink))
};

}
