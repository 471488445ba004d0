#pragma once
#include "IceCreamBallCone.h"
#include "engine/motion/ClipPlayer.h"

namespace KivoWorld::IceCream {

/// Finished balls wait in dishes, until there is one in each.
class CombineIceCreamView : public Component {
public:
    Event<> OnCompleteAll, OnFinishTimelineFinish;

    /// The next one that is empty, for the ball that will be ready soon.
    void ShowAnEmptySlot();
    /// Pushes another one out when there is no room.
    void ApplyNewBall(IceCreamBall& ball);
    void PlayFinishTimeline();
    /// In the order of the dishes.
    std::vector<Ref<IceCreamBall>> PopCompleteBalls();

private:
    void OnCreate() override;
    void HandleArrived(IceCreamBallContainer& slot, IceCreamBall& ball);
    void HandleFinished() { OnFinishTimelineFinish(); }
    Ref<IceCreamBallContainer> EmptySlot() const;

    std::vector<Ref<IceCreamBallContainer>> _completeSlots;
    Ref<ClipPlayer> _finishTimeline;                        // else it is over at once

    BOOST_DESCRIBE_CLASS(CombineIceCreamView, (Component), (OnCompleteAll, OnFinishTimelineFinish), (), (_completeSlots, _finishTimeline))
};

}
