#pragma once
#include "game/house/world/camera/HouseArea.h"

namespace KivoWorld::House {

/// Switches something off while the child furnishes rooms: from the moment it goes to one until the camera is back.
class WhileCustomizationBase : public Component {
protected:
    virtual void SwitchOn(bool isOn) = 0;
    virtual void OnReachHouseArea(Ref<HouseArea> area) { if (!area) SwitchOn(true); }

private:
    void OnCreate() override;
    void OnGoingToArea(Ref<HouseArea>) { SwitchOn(false); }

    BOOST_DESCRIBE_CLASS(WhileCustomizationBase, (Component), (), (), ())
};

/// For anything else: tells it whether it may work.
class DisableWhileHouseCustomizationUIIsOpen : public WhileCustomizationBase {
protected:
    void SwitchOn(bool isOn) override { _enable(isOn); }

private:
    Event<bool> _enable;

    BOOST_DESCRIBE_CLASS(DisableWhileHouseCustomizationUIIsOpen, (WhileCustomizationBase), (), (), (_enable))
};

/// Only while the camera is on its way, to a room or back.
class DisableOnHouseAreaTransition : public DisableWhileHouseCustomizationUIIsOpen {
    void OnReachHouseArea(Ref<HouseArea>) override { SwitchOn(true); }

    BOOST_DESCRIBE_CLASS(DisableOnHouseAreaTransition, (DisableWhileHouseCustomizationUIIsOpen), (), (), ())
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
