#pragma once
#include "TrashSortingSortable.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/blocks/BcDraggableEvent.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// A thing that lies where it doesn't belong. It knows what kind it is and where it lay.
class TrashSortingTrash : public BcDraggableEvent {
public:
    static constexpr int DRAG_PICKUP_OFFSET = 30, UNDRAG_PICKUP_OFFSET = 0;         // the special order in the hand and at rest

    int PositionId = 0;                             ///< which place in its room is its own
    Event<TrashSortingTrash&> OnDragStartEvent, OnDragEndEvent, OnBeenAttachedEvent, OnReturnedToOriginEvent;

    void Initialize(int trashType);
    int TrashType() const { return _trashType; }
    Ref<BcDraggable> Draggable() const { return _draggable; }
    Ref<Collider> CacheCollider();
    TrashSortingSortable& Sortable() const { return *_sortable; }
    Ref<SortingGroup> GetSortingGroup() const { return _sortingGroup; }

    /// Where it is now is where it lies.
    void ResetOriginPosition();
    /// Back to the parent, at the size and the angle that it had there; not to the place.
    void HangAsBefore();
    /// Flies back to where it lay.
    void BackToOriginPoint() { _draggable->TryResetToOrigin(); }
    void DoLocalMove(const Vec3& localPosition, float duration, std::function<void()> callback);
    void SafeKillAttachSequence() { _attachSequence.Kill(); }

    /// It has been sorted.
    void SetBeenAttach() { _isWaitingForRecycle = false; }
    bool IsWaitingForRecycle() const { return _isWaitingForRecycle; }
    /// Somebody holds it in the mouth, and will spit it out.
    void SetIsPlayingSpitout(bool isPlaying) { _isPlayingSpitAnimation = isPlaying; }
    bool IsPlayingSpitAnimation() const { return _isPlayingSpitAnimation; }
    /// A critter carries it.
    void SetBeenCatchByCatcher(bool isCaught) { _isBeenCatch = isCaught; }
    bool IsBeenCatch() const { return _isBeenCatch; }
    bool IsInOriginPosition() const { return _isInOriginPosition; }

private:
    void OnDragStart() override;
    void OnDragEnd() override { OnDragEndEvent(*this); }
    void OnStartAttached() override;
    void OnReturnedToOrigin() override;
    void OnDestroy() override { SafeKillAttachSequence(); }
    void SetSpecialSortingOrder(int order);

    Ref<SortingGroup> _sortingGroup;

    int _trashType = 0;
    Ref<BcDraggable> _draggable;
    Ref<Collider> _collider;
    Ref<TrashSortingSortable> _sortable;
    Ref<SceneObject> _originParent;
    Vec3 _originLocalScale{1}, _originLocalEulerAngles{0};
    Tween _attachSequence;
    bool _isPlayingSpitAnimation = false, _isWaitingForRecycle = true, _isBeenCatch = false, _isInOriginPosition = true;

    BOOST_DESCRIBE_CLASS(TrashSortingTrash, (BcDraggableEvent), (PositionId), (), (_sortingGroup))
};

/// Keeps its tilt in the hand, and waits in a mouth until it is spat out.
class TrashSortingDraggable : public BcDraggable {
public:
    void TryResetToOrigin() override;

private:
    void HandleOnDragStartSpecificActions() override;

    BOOST_DESCRIBE_CLASS(TrashSortingDraggable, (BcDraggable), (), (), ())
};

}
