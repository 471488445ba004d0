#pragma once
#include "TrashSortingTrash.h"
#include "engine/motion/StateMachine.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// Helps: walks to a thing, holds it out to the child until that takes it, and goes home. It looks to the left; to the right it is mirrored.
class TrashSortingCharacter : public Component {
public:
    static constexpr float PICKUP_TRASH_POINT_DISP = 0.7f;          // of the way from the thing's middle to its edge: there it takes hold

    Event<> OnResetToOrigin;                        ///< it turns back home

    /// Where it stands now is its home.
    void Initialize();
    /// At once, and without what it has: the window was turned.
    void BeAtHome();
    void Uninitialize();
    void WalkToPickTrash(TrashSortingTrash& trash);
    void BackToOriginPosition();
    void PauseMove();
    void ResumeMove();

private:
    void OnDestroy() override { Uninitialize(); }
    void HandleTrashDragStart(TrashSortingTrash& trash);
    void HandleWalkToTrashComplete();
    void HandleWalkToOriginComplete();
    void HandleOnReachedGoalAction() { PauseMove(); }
    void Face(bool isLeft) { Object().scale = Vec3(isLeft ? 1 : -1, 1, 1); }
    float TimeFor(float way) const { return way / std::max(0.1f, _walkSpeed); }

    Ref<StateMachine> _characterAnimator;
    std::string _startWalkTrigger, _stopWalkTrigger, _startPickupTrigger;
    Ref<SceneObject> _pickUpNode;
    float _walkSpeed = 3;                           // units a second

    Vec3 _originLocalPosition{0}, _originScale{1};
    Ref<TrashSortingTrash> _pickupTrash;            // it fetches this, or has it
    Tween _walk;

    BOOST_DESCRIBE_CLASS(TrashSortingCharacter, (Component), (PauseMove, ResumeMove), (),
                         (_characterAnimator, _startWalkTrigger, _stopWalkTrigger, _startPickupTrigger, _pickUpNode, _walkSpeed))
};

}
