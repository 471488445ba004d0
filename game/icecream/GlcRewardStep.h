#pragma once
#include "IceCreamStepBase.h"

namespace KivoWorld::IceCream {

/// A present with something that will be offered from now on.
class GlcRewardStep : public IceCreamStepBase {
public:
    Event<> OnOpenRewardEvent;
    void OpenReward();

private:
    void OnStepReady() override;

    Ref<SceneObject> _present, _lid, _rewardItemParent, _lidNode, _rewardNode;     // the nodes say where lid and prize fly to
    bool _isOpen = false;

    BOOST_DESCRIBE_CLASS(GlcRewardStep, (IceCreamStepBase), (OnOpenRewardEvent, OpenReward), (), (_present, _lid, _rewardItemParent, _lidNode, _rewardNode))
};

}
