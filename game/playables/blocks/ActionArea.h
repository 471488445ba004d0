#pragma once
#include "common/input/KivRaycastReceiver.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider.h"

namespace KivoWorld::Playables { class BcDraggable; }

namespace KivoWorld::ComponentUtils {

using Playables::BcDraggable;

/// A place where pieces can be dropped. It takes one in at a time: the piece becomes its child and moves to where it was dropped, or to the
/// nearest point inside.
class ActionArea : public Component, public IKivRaycastReceiverSortingProxy {
public:
    Ref<SceneObject> SlotAttachPoint;               ///< where slots put their pieces; else the middle of the area
    Ref<Collider> AreaCollider;
    Ref<ActionArea> FallbackArea;                   ///< is offered what does not fit here
    Event<BcDraggable&> OnItemHoveringInArea;
    bool IsItemTransitionSmooth = false;            ///< pieces come without bouncing
    bool Locked = false;                            ///< a piece is on its way in

    // Areas are found by the pieces, never by touches: these two throw.
    int GetLayerValue() override;
    int GetSortingOrder() override;

    virtual void OnItemHovering(BcDraggable& item) { OnItemHoveringInArea(item); }
    /// Whether this area or a fallback took the piece. Forced, it is there at once.
    virtual bool TriggerAction(BcDraggable& item, bool useTween, std::optional<Vec2> position);
    virtual bool ForceTriggerAction(BcDraggable& item, std::optional<Vec2> position);
    /// The piece no longer comes.
    virtual void InterruptAction(BcDraggable& item) { OnActionInterrupted(item); }
    /// Asked once a drop, because areas already react when they answer.
    virtual bool CanItemTriggerArea(BcDraggable&, bool /*ignoreActiveStatus*/) { return true; }
    virtual bool CanItemTriggerHooverArea(BcDraggable& item) { return CanItemTriggerArea(item, false); }

protected:
    virtual void OnActionTriggered(BcDraggable& item);
    virtual void OnActionInterrupted(BcDraggable& item);
    virtual void PositionItem(BcDraggable& item, bool useTween, std::optional<Vec2> position);
    virtual void OnItemPositioningStarted(BcDraggable&) {}
    virtual void StartPositionItemSequence(BcDraggable& item, Vec2 target);
    virtual Tween DoPlaceSequence(BcDraggable& item);
    /// Overrides call it, else the area stays locked.
    virtual void OnItemPositioned(BcDraggable& item);
    void OnDestroy() override;

    SceneObject& AttachPoint() const { return SlotAttachPoint ? *SlotAttachPoint : Object(); }
    bool IsMovingIn(const BcDraggable& item) const { return _movingIn.Get() == &item; }
    /// Opens the area for others, if a piece was on its way in.
    void GiveUpMovingIn() { if (std::exchange(_movingIn, nullptr)) Locked = false; }

private:
    Vec2 GetTargetPosition(Vec2 itemPosition, std::optional<Vec2> desired) const;
    Tween* FindSequence(const BcDraggable& item);
    void ForgetSequence(const BcDraggable& item);

    std::vector<std::pair<Ref<BcDraggable>, Tween>> _itemDraggableSequences;
    Ref<BcDraggable> _movingIn;                     // for which it is locked

    BOOST_DESCRIBE_CLASS(ActionArea, (Component), (SlotAttachPoint, AreaCollider, FallbackArea, OnItemHoveringInArea, IsItemTransitionSmooth), (), ())
};

}
