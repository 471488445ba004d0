#pragma once
#include "engine/motion/Tween.h"
#include "game/core/helpers/Attributes.h"
#include "game/house/world/items/DraggableBase.h"

namespace KivoWorld::House::Interaction {

/// Whether an area takes what it would refuse.
enum class ForceReposition { NONE = 0, FORCE = 1, ONLY_IF_FALLBACK = 2 };

/// A place where items can be dropped. What it takes becomes its child, and glides to where it was dropped or to the nearest point inside.
class ActionArea : public SortedObject {
public:
    static constexpr float RANDOM_OFFSET = 1;

    EnumFlagAttribute() DraggableTypes AllowedTypes{};  ///< none: nothing may lie here
    bool IsItemTransitionSmooth = false;            ///< items come without bouncing
    Event<SortedObject&> OnItemHoveringInArea;
    Event<DraggableBase&> OnPositionedItem;
    Ref<Collider> AreaCollider;                     ///< else the one beside it
    Ref<ActionArea> FallbackArea;                   ///< is offered what is refused here
    std::vector<Ref<DraggableBase>> ItemInitialized;    ///< lie here from the start

    /// What lies here has this one, and the layer and order of the area.
    Depth MaterialDepth() const { return _depth; }

    virtual bool CanItemTriggerHooverArea(SortedObject&) { return true; }
    virtual void OnItemHovering(SortedObject& item) { OnItemHoveringInArea(item); }
    /// Whether this area or a fallback took it.
    virtual bool TriggerAction(DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition = {}, ForceReposition forceReposition = ForceReposition::NONE);
    virtual bool CanItemTriggerArea(DraggableBase& item, bool /*ignoreActiveStatus*/) { return item.CanMatchArea(*this); }
    /// The item is picked up, or must not go on to its place.
    virtual void OnActionInterrupted(DraggableBase& item);

protected:
    // Call these first when you override them.
    void OnCreate() override { if (!AreaCollider) AreaCollider = Get<Collider>(); }
    void OnStart() override;
    void OnDestroy() override;
    virtual void DoInitializeItem(DraggableBase& item);
    virtual void OnActionTriggered(DraggableBase& item);
    virtual void PositionItem(DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition);
    virtual void StartPositionItemSequence(DraggableBase& item, Vec2 targetPosition);
    virtual Tween DoPlaceSequence(DraggableBase& item);
    virtual Tween DoMoveSequence(DraggableBase& item, Vec2 localTargetPosition);
    virtual Vec2 GetItemTargetPosition(Vec2 itemPosition, std::optional<Vec2> desiredPosition);
    virtual Vec2 GetClampPositionInArea(Collider& area, Vec2 targetPosition);
    virtual void OnItemPlaced(DraggableBase& item) { OnItemPositioned(item); }
    virtual void OnItemPositioned(DraggableBase& item);

    /// Up to a unit to the left or right of it.
    static Vec3 RandomPosition(Vec3 position);
    /// Puts it there at once, as it is when it lies still.
    void SetDown(DraggableBase& item, Vec2 target);
    /// Those on their way to their places, each once.
    using Placing = std::pair<Ref<DraggableBase>, Tween>;
    std::vector<Placing> ItemDraggableSequences;

private:
    void TryKillItemDraggableSequence(DraggableBase& item);

    Depth _depth = Depth::BACK;
    Event<> _onCompleteAttach, _onInterrupted, _onActionTriggered;
    bool _isPassingOn = false;

    BOOST_DESCRIBE_CLASS(ActionArea, (SortedObject), (AllowedTypes, IsItemTransitionSmooth, AreaCollider, FallbackArea, ItemInitialized), (),
        (_depth, _onCompleteAttach, _onInterrupted, _onActionTriggered))
};

/// What an area means to things that are thrown.
enum class AreaType { None = 0, Reposition = 1, Props = 2 };
BOOST_DESCRIBE_ENUM(AreaType, None, Reposition, Props)
class AreaIdentification : public Component {
public:
    Interaction::AreaType AreaType = Interaction::AreaType::None;

private:
    BOOST_DESCRIBE_CLASS(AreaIdentification, (Component), (AreaType), (), ())
};

}
