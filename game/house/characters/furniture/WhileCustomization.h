#pragma once
#include "game/house/world/camera/HouseArea.h"

namespace KivoWorld::House {

/// Does something to its object while the child furnishes rooms: from the moment it goes to one until the camera is back.
class WhileCustomizationBase : public Component {
protected:
    virtual void SwitchOn(bool isOn) = 0;

private:
    void OnCreate() override;
    void OnDestroy() override;
    void OnGoingToArea(Ref<HouseArea>) { SwitchOn(false); }
    void OnReachHouseArea(Ref<HouseArea> area) { if (!area) SwitchOn(true); }

    BOOST_DESCRIBE_CLASS(WhileCustomizationBase, (Component), (), (), ())
};

/// Fingers don't find it then; they choose furniture.
class DisableRaycastReceiverWhileCustomizationUI : public WhileCustomizationBase {
    void SwitchOn(bool isOn) override;
    BOOST_DESCRIBE_CLASS(DisableRaycastReceiverWhileCustomizationUI, (WhileCustomizationBase), (), (), ())
};

/// Nobody talks about it then.
class DisableFoodItemWhileCustomizationUI : public WhileCustomizationBase {
    void SwitchOn(bool isOn) override;
    BOOST_DESCRIBE_CLASS(DisableFoodItemWhileCustomizationUI, (WhileCustomizationBase), (), (), ())
};

}
