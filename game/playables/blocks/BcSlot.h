#pragma once
#include "ActionArea.h"
#include "BcUpdateGoal.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::Playables {

class BcSlotEvent;

/// Where one particular piece belongs: the one with the slot's own name, unless a game registers a check of its own.
class BcSlot : public ComponentUtils::ActionArea {
public:
    using FitCheck = std::function<bool(BcDraggable&)>;

    bool UseSnapping = true;                        ///< else a piece stays where it is dropped, and none comes after it
    Ref<SceneObject> SyncDisable;                   ///< is switched off with the slot
    Tween MovingSequence;
    Ref<BcUpdateGoal> Goal;                         ///< hears of each piece; found on the slot when it is needed
    Ref<BcSlotEvent> SlotEvent;

    /// In place of the one before.
    void RegisterFitInMethod(FitCheck fitsIn) { _fitsIn = std::move(fitsIn); }
    void OnItemHovering(BcDraggable& item) override;
    bool CanItemTriggerArea(BcDraggable& item, bool ignoreActiveStatus) override;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnActionInterrupted(BcDraggable& item) override;
    void PositionItem(BcDraggable& item, bool useTween, std::optional<Vec2> position) override;
    void StartPositionItemSequence(BcDraggable& item, Vec2 target) override;
    void OnItemPositioned(BcDraggable& item) override;
    virtual Routine Snap(Ref<BcDraggable> item);

    /// A frame later the piece flies to the place, and is positioned when it is there.
    Routine SnapTo(Ref<BcDraggable> item, Ref<SceneObject> place);
    /// Begins what brings a piece in; it can be interrupted.
    void Bring(const Routine& way) { _bringing = Start(way); }
    void SetColliderState(bool isOn);

    bool _disableColliderOnAttached = false;
    std::vector<Ref<Invokable>> _actionSlotReceivedObjectCorrect, _actionSlotReceivedObjectWrong;

private:
    Routine Redirect(Ref<BcDraggable> item);

    std::vector<Ref<Invokable>> _actionItemHovering;
    Ref<SceneObject> _redirectItemOnWrongSLot;      // where refused pieces go instead of home
    bool _triggerItemReachedDestinationSlot = true;
    Ref<Collider> _collider;
    FitCheck _fitsIn;
    Routine _bringing;

    BOOST_DESCRIBE_CLASS(BcSlot, (ActionArea), (UseSnapping, SyncDisable, Goal), (_disableColliderOnAttached, _actionSlotReceivedObjectCorrect,
        _actionSlotReceivedObjectWrong), (_actionItemHovering, _redirectItemOnWrongSLot, _triggerItemReachedDestinationSlot))
};

}
