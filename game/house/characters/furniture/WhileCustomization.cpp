/*
 * Connects the switches to the camera's two messages: the base listens for the start and the
 * arrival, and its subclasses settle in SwitchOn what is turned off or on.
 */
#include "WhileCustomization.h"
#include "common/input/KivRaycastReceiver.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/food/FoodItem.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
BASE(WhileCustomizationBase);
COMPONENT(DisableWhileHouseCustomizationUIIsOpen);
COMPONENT(DisableOnHouseAreaTransition);
COMPONENT(DisableRaycastReceiverWhileCustomizationUI);
COMPONENT(DisableFoodItemWhileCustomizationUI);

void WhileCustomizationBase::OnCreate() {
    MessageCenter::Instance().AddEventListener(MessageID::House_CameraToHouseArea, this, &WhileCustomizationBase::OnGoingToArea);
    // The handler is virtual, so DisableOnHouseAreaTransition receives this in its own override.
    MessageCenter::Instance().AddEventListener(MessageID::House_OnCameraReachHouseArea, this, &WhileCustomizationBase::OnReachHouseArea);
}

// Needs a KivRaycastReceiver for Get to find, as the next one needs a FoodItem.
void DisableRaycastReceiverWhileCustomizationUI::SwitchOn(bool isOn) { Get<KivRaycastReceiver>()->Enabled = isOn; }
void DisableFoodItemWhileCustomizationUI::SwitchOn(bool isOn) { Get<FoodItem>()->Enabled = isOn; }

}
