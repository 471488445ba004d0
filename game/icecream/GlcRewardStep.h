#pragma once
#include "IceCreamRole.h"
#include "IceCreamStepBase.h"
#include "game/actions/GameObjSelector.h"

namespace KivoWorld::IceCream {

/// A present, with something that the stand has from now on.
class GlcRewardStep : public IceCreamStepBase {
public:
    IceCreamStepType IceCreamStep() const override { return IceCreamStepType::Reward_Step; }
    /// The present was touched: its prize comes out.
    void GetReward();
    /// The prize was touched. Quick fingers must wait until it is there.
    void OpenReward();

private:
    void OnStepPrepare() override;
    void OnStepReady() override;

    Ref<SceneObject> _coinNode, _getRewardButton, _rewardItemParent;
    std::vector<Ref<Playables::GameObjSelector>> _resultBallColorSelector;     // parts of the present: all have the same colour
    Event<> _onIntro, _onGetReward, _onOpenReward;
    float _openTime = 0.8f;                                 // seconds
    Ref<SceneObject> _rewardShowItem;
    std::optional<double> _shownSince;
    bool _isOpened = false;

    BOOST_DESCRIBE_CLASS(GlcRewardStep, (IceCreamStepBase), (GetReward, OpenReward), (),
        (_coinNode, _getRewardButton, _rewardItemParent, _resultBallColorSelector, _onIntro, _onGetReward, _onOpenReward, _openTime))
};

}
