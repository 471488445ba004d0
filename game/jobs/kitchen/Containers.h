#pragma once
#include "common/input/KivDrag.h"
#include "engine/motion/StateMachine.h"
#include "game/house/world/DraggableSorting.h"
#include "game/jobs/runner/JobBlock.h"
#include "game/minigames/tracing/SpawningStepConfig.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/presentation/effects/EffectPlayers.h"

namespace KivoWorld::Jobs {

class ContainerToReceiveAction;

/// Something that belongs into a container: whole, or poured out over it. Can be dragged once a container waits for it.
class DraggableAction : public House::DraggableSorting {
public:
    Event<Ref<ContainerToReceiveAction>> OnDroppedEvent;
    Event<> OnRejectedEvent, OnDragStartEvent;

    virtual void Initialize(ContainerToReceiveAction& container) = 0;
    /// Whether it counts for the containers that it was given, and may end their block.
    bool TriggerContainerToReceive() const { return _triggerContainerToReceive; }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    virtual void DragStarted(KivCommon::KivDrag& drag);
    virtual void DragEnded(KivCommon::KivDrag& drag) = 0;
    /// While it is carried it lies before its neighbours.
    void Lift(int by) { SetSorting(GetSortingLayer(), _originalSortingOrder + by); }
    void AddHint(const Ref<SceneObject>& target);

    bool _triggerContainerToReceive = true;
    Ref<KivCommon::KivDrag2D> _kivDrag2D;

private:
    void OnPause(bool) override { _kivDrag2D->ForceStopDragging(); }

    BOOST_DESCRIBE_CLASS(DraggableAction, (House::DraggableSorting), (OnDroppedEvent, OnRejectedEvent, OnDragStartEvent), (_triggerContainerToReceive), ())
};

/// Flies into the container over which it is let go, else back.
class DraggableToContainer : public DraggableAction {
public:
    void Initialize(ContainerToReceiveAction& container) override;

private:
    void OnCreate() override;
    void OnDestroy() override;
    void DragStarted(KivCommon::KivDrag& drag) override;
    void DragEnded(KivCommon::KivDrag& drag) override;
    void Dragging(KivCommon::KivDrag& drag);
    Ref<ContainerToReceiveAction> FindContainer() const;
    void MakeDroppingTweeners(ContainerToReceiveAction& container);
    void Arrive();

    float _travelTime = 0.12f, _delayTravelTime = 0.3f;     // seconds until it counts; and until it is there
    bool _scaleToZeroWhileDropping = true, _destoryWhileDropped = true;
    bool _allowDraggingOnStart = false;                     // before a container waits for it
    std::vector<Ref<SceneObject>> _hintTargets;             // the hint leads to any of them; else to each container
    bool _isReleaseTouchWhenAttached = false;               // held over a container for a while it goes there by itself
    float _delayCheckAttachToForceRelease = 1, _attachTime = 0;
    Event<> _onTriggerWhenHold, _onStopTriggerWhenHold;
    Vec3 _originalLocalPosition{0};
    std::vector<Ref<ContainerToReceiveAction>> _dragMultipleToOneContainers;
    Sequence _flight{nullptr};
    Ref<ContainerToReceiveAction> _target;

    BOOST_DESCRIBE_CLASS(DraggableToContainer, (DraggableAction), (), (),
        (_travelTime, _delayTravelTime, _scaleToZeroWhileDropping, _destoryWhileDropped, _allowDraggingOnStart, _hintTargets,
         _isReleaseTouchWhenAttached, _delayCheckAttachToForceRelease, _onTriggerWhenHold, _onStopTriggerWhenHold))
};

/// Goes to its place over the container, pours, and goes away.
class PourToContainer : public DraggableAction {
public:
    Event<> OnStartPouring, OnComplete;
    void Initialize(ContainerToReceiveAction& container) override;

private:
    void OnDestroy() override { _pourSequence.Kill(); }
    void DragStarted(KivCommon::KivDrag& drag) override;
    void DragEnded(KivCommon::KivDrag& drag) override;
    void Pour();
    void PlayEffect() { if (_onPour) _onPour->InvokeAction(); }
    void Finish();

    float _pouringTime = 1;                                 // seconds, without an animation
    Ref<Playables::SingleSequenceAnimator> _pouringAnim;
    Ref<SceneObject> _pourPosition, _hidePosition;
    Ref<Presentation::ParticlePlayer> _onPour;
    float _delayPlayEffect = 0;
    Ref<KivCommon::SoundInfo> _dragStartSound, _pouringSound;
    Ref<ContainerToReceiveAction> _container;
    Vec3 _place{0};
    Sequence _pourSequence{nullptr};

    BOOST_DESCRIBE_CLASS(PourToContainer, (DraggableAction), (OnStartPouring, OnComplete), (),
        (_pouringTime, _pouringAnim, _pourPosition, _hidePosition, _onPour, _delayPlayEffect, _dragStartSound, _pouringSound))
};

enum class ContainerCapacityType { Unassigned = 0, One = 1, Custom = 2, All = 3 };
BOOST_DESCRIBE_ENUM(ContainerCapacityType, Unassigned, One, Custom, All)

/// Counts what comes into it. When that is enough its block ends.
class ContainerToReceiveAction : public Component, public Core::Base::Initializable {
public:
    Event<> OnReceiveAction;
    Event<Ref<ContainerToReceiveAction>> OnComplete;

    void Initialize() override;
    /// In place of those that it expected.
    void SetDraggableItems(std::vector<Ref<DraggableAction>> items) { _draggableItems = std::move(items); }
    const std::vector<Ref<DraggableAction>>& DraggablesInContainer() const { return _draggablesInContainer; }
    void OnDraggableDroppedOnContainer(DraggableAction& item);
    /// Where the hint leads.
    Ref<SceneObject> HintPlace() const { return _hintPlace ? _hintPlace : Ref(Object()); }

private:
    void OnCreate() override;
    bool IsFull();

    ContainerCapacityType _containerCapacityType{};
    int _customCapacity = 0, _itemsInTheContainer = 0;
    Ref<JobBlockInteger> _jobBlock;                         // else the one above
    Ref<SceneObject> _hintPlace;                            // else its own
    std::vector<Ref<DraggableAction>> _draggableItems;      // still expected; if none are named, all of the block
    float _delayFinishTime = 0;                             // seconds that the block waits
    bool _jobBlockEndsByOtherComponent = false;
    std::vector<Ref<DraggableAction>> _draggablesInContainer;   // since it was full the last time

    BOOST_DESCRIBE_CLASS(ContainerToReceiveAction, (Component), (OnReceiveAction, OnComplete), (),
        (_containerCapacityType, _customCapacity, _jobBlock, _hintPlace, _draggableItems, _delayFinishTime, _jobBlockEndsByOtherComponent))
};

/// What food is made of, as guests taste it. Noted on its pieces.
inline constexpr char PROP_CATEGORY[] = "prop_category";
using FoodCategory = Playables::CategoryGames::Tracing::SpawningStepConfig::Category;

/// A guest has tastes: the first that the food meets counts.
class FoodReaction : public Component {
public:
    struct Reaction {
        FoodCategory Category{};
        std::string Trigger;
        BOOST_DESCRIBE_CLASS(Reaction, (), (Category, Trigger), (), ())
    };
    void CheckReactions(Ref<ContainerToReceiveAction> container);

private:
    Ref<StateMachine> _animator;
    std::vector<Reaction> _reactions;
    std::string _fallbackReactionTrigger;

    BOOST_DESCRIBE_CLASS(FoodReaction, (Component), (CheckReactions), (), (_animator, _reactions, _fallbackReactionTrigger))
};

}
