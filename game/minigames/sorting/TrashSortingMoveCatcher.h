#pragma once
#include "TrashSortingTrash.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// A critter that carries a thing to and fro on its back, waits while the child has it, and runs away when it is sorted.
class TrashSortingMoveCatcher : public Component {
public:
    static constexpr float RUNAWAT_SPEED = 2;       // units a second

    /// Walks between here and there. The curve says how, from 0 to 1 and back.
    void SetRandomMove(const Vec3& targetLocalPosition, float speed, const Curve& curve, TrashSortingTrash& trash);
    /// Walks between other places from now on.
    void ChangeWay(const std::function<Vec3(const Vec3& place)>& moved);
    const Vec3& Back() const { return _sortingNode->position; }
    void RunAway();
    void StartMoveAnimation() { Show(true); }
    void StopMoveAnimation() { Show(false); }

private:
    void OnUpdate() override;
    void OnDestroy() override { _movingTweener.Kill(); }
    void HandleTrashBeenDrag(TrashSortingTrash&);
    void HandleTrashReturnedToOrigin(TrashSortingTrash&);
    void HandleTrashBeenAttached(TrashSortingTrash&) { RunAway(); }
    void Show(bool isWalking);
    void Walk();

    Ref<SingleSequenceAnimator> _idleAnimator, _walkAnimator;       // of one sprite, which looks to the right and turns to where it goes
    std::vector<Ref<Invokable>> _onRunAway;
    Ref<SceneObject> _sortingNode;                  // its back
    Vec3 _from{0}, _to{0};
    float _speed = 1;
    Curve _curve;
    Tween _movingTweener;
    float _last = 0;

    BOOST_DESCRIBE_CLASS(TrashSortingMoveCatcher, (Component), (RunAway), (), (_idleAnimator, _walkAnimator, _onRunAway, _sortingNode))
};

}
