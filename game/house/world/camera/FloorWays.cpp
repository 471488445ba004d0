/*
 * Switches the objects for up and down by whether the camera has a next and a previous floor, at
 * the start and after each change of floor.
 */
#include "FloorWays.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(FloorWays);

void FloorWays::OnStart() {
    MessageCenter::Instance().AddEventListener(MessageID::Gameplay_CameraChangedFloor, this, &FloorWays::Show);
    Show();
}

void FloorWays::Show() {
    // Only the returned bools matter; the floor handed out is dropped.
    Ref<CameraFloorLevel> floor;
    _up->SetActive(_camera->GetNextFloorLevel(floor));
    _down->SetActive(_camera->GetPreviousFloorLevel(floor));
}

}
