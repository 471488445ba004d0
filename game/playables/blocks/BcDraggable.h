#pragma once
#include "BcCachePosition.h"
#include "common/input/KivDrag.h"
#include "common/sound/SoundInfo.h"

namespace KivoWorld::Playables {

class BcDraggableEvent;
class MoveRandomlyInArea;

/// A piece that the child picks up, carries and drops. It grows a little while it is held. Dropped, it is offered to the action area under
/// it; when that does not take it, it goes back to where it came from. Needs a collider.
class BcDraggable : public Component, public Initializable {
public:
    using DraggableHandler = Handler<BcDraggable&>;
    Event<BcDraggable&> OnItemDragStart, OnItemDragging, OnItemDragEnd, OnItemReachedDestinationSlotEvent;
    Ref<KivCommon::SoundInfo> OnDragStartSound, OnDragEndSound, OnReachedDestination, OnAttachWrong;
    Layers RaycastMask;                             ///< where it looks for areas
    Ref<BcCachePosition> CachePosition;             ///< knows the way home; without it the piece stays where it is dropped

    /// From here on fingers can drag it.
    void Initialize() override;

    /// Its size at rest: the one that it has when this is first asked for.
    const Vec3& OriginalScale();
    bool IsBeingDragged() const;
    /// As if the finger were lifted.
    void CancelDrag();
    /// Drops it, and lets no finger pick it up.
    void DisableDrag();
    void EnableDrag();
    /// Offers it to the nearest area just above or below the place, or else below itself; sends it home when that refuses.
    void TryToAttach(std::optional<Vec2> position = {});
    void TryKillScaleSequence() { _scaleSequence.Kill(); }
    void SetColliderState(bool isOn);
    /// Makes it a child where it is, and as large as it is, whatever the parent's scale.
    void HangOn(SceneObject& parent);
    /// At once, and at rest from now on.
    void SetSize(const Vec3& scale);
    void FireEvent(const Event<BcDraggable&>& handler) { handler(*this); }

    // What areas and slots tell it.
    virtual void OnStartAttached();
    virtual void OnFailToAttach();
    virtual void OnItemReachedDestinationSlot();
    /// Nobody can pick it up on the way.
    virtual void TryResetToOrigin();

protected:
    virtual void HandleOnDragStartSpecificActions();
    virtual void HandleOnDraggingSpecificActions() {}
    virtual void HandleOnDragEndSpecificActions();
    void OnDestroy() override { TryKillScaleSequence(); }

    std::vector<Ref<Invokable>> _actionsOnStartDrag;
    Ref<BcDraggableEvent> _dragEvent;

private:
    void HandleOnDragStart(KivCommon::KivDrag& drag);
    void HandleOnDragging(KivCommon::KivDrag& drag);
    void HandleOnDragEnd(KivCommon::KivDrag& drag);
    void ShrinkBack();
    void BeReachable() { SetColliderState(true); }

    bool _disableColliderOnAttached = false;
    std::vector<Ref<Invokable>> _actionsBeforeAttached, _actionsAfterAttached, _actionsBeforeAttachedFailed;
    bool _isUniqueDraggable = false;                // only one of these is dragged at a time
    static inline Ref<BcDraggable> _uniqueDraggable;
    Tween _scaleSequence;
    Ref<KivCommon::KivDrag2D> _drag;
    Ref<SceneObject> _raycastTransform;
    Ref<MoveRandomlyInArea> _moveRandom;
    Ref<Collider> _collider2D;
    Vec3 _originalScale{0};

    BOOST_DESCRIBE_CLASS(BcDraggable, (Component), (OnDragStartSound, OnDragEndSound, OnReachedDestination, OnAttachWrong, RaycastMask, CancelDrag,
        DisableDrag, EnableDrag, TryResetToOrigin, SetColliderState), (_actionsOnStartDrag), (_disableColliderOnAttached, _actionsBeforeAttached,
        _actionsAfterAttached, _actionsBeforeAttachedFailed, _isUniqueDraggable))
};

}
