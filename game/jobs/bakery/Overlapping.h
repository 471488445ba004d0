#pragma once
#include "common/input/KivDrag.h"
#include "game/jobs/runner/JobTask.h"
#include "game/jobs/runner/SceneHelpers.h"

namespace KivoWorld::Jobs {

class OverlapMultipleCentersContainer;

/// Something that belongs on a target, and snaps there as soon as its middle is over it.
class ToOverlapCenterDraggable : public Component {
public:
    void Initialize(OverlapMultipleCentersContainer& target);

private:
    void OnCreate() override;
    void OnDestroy() override { _moveTween.Kill(); }
    void Dragging(KivCommon::KivDrag& drag);
    void DragEnded(KivCommon::KivDrag& drag);

    // Played when it is in its place.
    std::vector<Ref<Playables::SingleSequenceAnimator>> _droppedInPlaceAnimation;
    std::vector<Ref<CommonTween>> _droppedInPlaceTween;
    float _goingBackAnimationDuration = 0.5f;
    bool _restrictXMovement = false;                        // it only goes up and down
    Ref<SceneObject> _targetPoint;                          // it settles at this height
    Vec3 _originalPosition{0};                              // beside its parent's other children: a turned window moves them all
    Ref<OverlapMultipleCentersContainer> _overlapMultipleCentersContainer;
    Ref<KivCommon::KivDrag2D> _kivDrag2D;
    Tween _moveTween;

    BOOST_DESCRIBE_CLASS(ToOverlapCenterDraggable, (Component), (), (),
        (_droppedInPlaceAnimation, _droppedInPlaceTween, _goingBackAnimationDuration, _restrictXMovement, _targetPoint))
};

/// The task to bring several things onto the collider beside it.
class OverlapMultipleCentersContainer : public JobTask {
public:
    Event<> OnItemsPlaced;
    void StartTask(const TaskEnd& onTaskEnd) override;
    void OnItemOverlapping(ToOverlapCenterDraggable& item);
    Ref<Collider> Container() const { return Get<Collider>(); }

private:
    std::vector<Ref<ToOverlapCenterDraggable>> _toFullyOverlapDraggables;      // those that are not there yet; if none are named, all of the block

    BOOST_DESCRIBE_CLASS(OverlapMultipleCentersContainer, (JobTask), (OnItemsPlaced), (), (_toFullyOverlapDraggables))
};

}
