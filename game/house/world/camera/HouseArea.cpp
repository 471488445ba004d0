#include "HouseArea.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(HouseArea);

void HouseArea::OnReachedArea() { MessageCenter::Instance().TriggerEvent(MessageID::House_OnCameraReachHouseArea, Ref(this)); }

}
