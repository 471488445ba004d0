#pragma once
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorState.h"
#include "game/house/characters/walking/ItemToReachInfo.h"

namespace KivoWorld::House {

class ReachItemTrigger;

/// On the way to something. Whoever leaves before he is there tells everybody that he does not come.
class GoToItemState : public ActorStateArgs<ItemToReachInfo> {
public:
    Vec3 ItemPosition() const;

private:
    void OnEnter() override;
    void OnExit() override;
    void OnReached();

    Ref<ReachItemTrigger> _reachItemTrigger;
    bool _positionWasReached = false;

    BOOST_DESCRIBE_CLASS(GoToItemState, (ActorStateArgs<ItemToReachInfo>), (), (), (_reachItemTrigger))
};

/// Walks from one place to another, which may be on another floor: then it is there already when the walk begins.
class WalkingState : public ActorStateArgs<HousePositionChange> {
    void OnEnter() override;
    void OnExit() override;

    BOOST_DESCRIBE_CLASS(WalkingState, (ActorStateArgs<HousePositionChange>), (), (), ())
};

/// Does nothing in particular where the child can see it.
class IdleOnComfortZoneState : public ActorState {
    void OnEnter() override;

    VisibilityZone _visibilityZone = VisibilityZone::COMFORT;

    BOOST_DESCRIBE_CLASS(IdleOnComfortZoneState, (ActorState), (), (), (_visibilityZone))
};

}
