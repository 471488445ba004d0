#pragma once
#include "DressingHand.h"
#include "engine/motion/ClipPlayer.h"

namespace KivoWorld::IceCream {

/// Finished balls wait in dishes, until there is one in each. Where that is allowed, copies of them can be carried to a cone.
class CombineIceCreamView : public Component {
public:
    Event<> OnCompleteAll, OnFinishTimelineFinish;
    Event<> OnFinishIceCream, OnLoseBall;                   ///< enough balls rest on the cone; a copy was lost on its way
    Event<int, int> OnConeBallCountChange;                  ///< before and now

    /// The next one that is empty, for the ball that will be ready soon.
    void ShowAnEmptySlot();
    /// The last balls may still be on their way.
    bool IsFull() const { return !EmptySlot(); }
    /// Pushes another one out when there is no room.
    void ApplyNewBall(IceCreamBall& ball);
    void PlayFinishTimeline();
    /// In the order of the dishes.
    std::vector<Ref<IceCreamBall>> PopCompleteBalls();

    void SetCone(IceCreamBallCone& cone);
    const Ref<IceCreamBallCone>& GetCone() const { return _cone; }
    void SetConeVisible(bool isVisible) { _cone->Object().SetActive(isVisible); }
    /// Who refuses a ball without a cone.
    void SetCustom(IceCreamRole& custom) { _hand.SetCustom(custom); }
    void SetCanDressingBall(bool canDress) { _canDressingBall = canDress; }

private:
    void OnCreate() override;
    void HandleArrived(IceCreamBallContainer& slot, IceCreamBall& ball);
    void HandleFinished() { OnFinishTimelineFinish(); }
    Ref<IceCreamBallContainer> EmptySlot() const;
    void CountChanged(int before, int now);
    void LiftCopy(IceCreamBall& ball, KivRaycastHit hit);
    void CopyLost(Ref<IceCreamBall>) { OnLoseBall(); }

    std::vector<Ref<IceCreamBallContainer>> _completeSlots;
    Ref<ClipPlayer> _finishTimeline;                        // else it is over at once
    Ref<SceneObject> _newBallNode;                          // of copies
    Ref<IceCreamBallCone> _cone;
    DressingHand _hand{*this};
    bool _canDressingBall = false;

    BOOST_DESCRIBE_CLASS(CombineIceCreamView, (Component), (OnCompleteAll, OnFinishTimelineFinish, OnFinishIceCream, OnLoseBall, OnConeBallCountChange), (),
        (_completeSlots, _finishTimeline, _newBallNode))
};

}
