#pragma once
#include "IceCreamBallCone.h"
#include "IceCreamRole.h"

namespace KivoWorld::IceCream {

/// Carries balls to a cone, one at a time, and lets them fall there. The customer looks on.
class DressingHand : public Tracked {
public:
    /// Told with the ball of which it was a copy, which is seen again; null if there is none. It was dropped, or lost on its way.
    Event<Ref<IceCreamBall>> OnDrop, OnLose;

    explicit DressingHand(const Component& owner) : _owner(owner) {}
    void SetCone(Ref<IceCreamBallCone> cone) { _cone = cone; }
    void SetCustom(Ref<IceCreamRole> custom) { _custom = custom; }
    bool IsFree() const { return !_dressingBall && _cone; }
    void StartDragBall(IceCreamBall& ball, const KivRaycastHit& hit);
    void LiftCopy(IceCreamBall& ball, SceneObject& parent, const KivRaycastHit& hit);
    /// What it carries is gone, and nobody is told.
    void Clear();

private:
    Ref<IceCreamBall> Release();
    void Drop(House::DraggableBase& item);
    void Lose(IceCreamBall& ball);
    Ref<IceCreamBall> ShowOrigin();

    const Component& _owner;
    Ref<IceCreamBallCone> _cone;
    Ref<IceCreamRole> _custom;                              // who refuses a ball without a cone
    Ref<IceCreamBall> _dressingBall, _dressingOriginBall;
};

}
