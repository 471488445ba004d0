/*
 * Announces that the camera has reached a room, finds a room by its type, and tells which room a
 * piece of furniture belongs to.
 */
#include "HouseArea.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(HouseArea);

void HouseArea::OnReachedArea() { MessageCenter::Instance().TriggerEvent(MessageID::House_OnCameraReachHouseArea, Ref(this)); }

Ref<HouseArea> HouseArea::GetArea(HouseAreaType type) {
    for (const auto& area : World::Get().All<HouseArea>())
        if (area->Type() == type) return area;
    return nullptr;
}

HouseAreaType HouseArea::GetFurnitureArea(SwitchableFurniture furniture) {
    if (furniture == SwitchableFurniture::NONE) return HouseAreaType::NONE;
    // Rests on the order of the enum: everything up to and including KITCHEN_FURNITURESET is
    // kitchen and everything after it living room, so the place of a new value decides its room.
    return furniture <= SwitchableFurniture::KITCHEN_FURNITURESET ? HouseAreaType::KITCHEN : HouseAreaType::LIVING_ROOM;
}

}
