#pragma once
#include "game/house/rewards/SetupRewardIcon.h"

namespace KivoWorld::Menu {

/// The presents of this run lie before the menu, one after the other. Each tap takes one home.
class RewardPopUp : public Component {
public:
    void Initialize();
    /// The next present.
    void Show();
    /// It was taken home.
    void Hide();

private:
    Ref<SceneObject> _treasureBox, _giftBox;        // for hats and clothes the second
    Ref<SceneObject> _block;                        // keeps taps from the menu
    Event<> _onTouch;                               // a present is shown
    Ref<House::SetupRewardIcon> _setupRewardIcon;

    std::vector<int>* _rewardIdList = nullptr;      // the save's own
    int _rewardCount = 0;

    BOOST_DESCRIBE_CLASS(RewardPopUp, (Component), (Initialize, Show, Hide), (), (_treasureBox, _giftBox, _block, _onTouch, _setupRewardIcon))
};

}
