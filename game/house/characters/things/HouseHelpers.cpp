/*
 * Independent little components: they hide a target by a stored number, report the camera's
 * arrival on a floor, hold back touches, turn a thing to the left and replay a scene.
 */
#include "HouseHelpers.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/camera/CameraController.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(SaveDataByPlayerPref);
COMPONENT(OnFloorSequenceEventTrigger);
COMPONENT(CanvasGroupBlockingRaycastAfterXSeconds);
COMPONENT(FlipXInWorldSpace);
COMPONENT(TvMenuTrigger);
COMPONENT(MarketingStartCutscene);

// Shown while the stored number is 0; InvokableSave writes 1, which keeps it hidden at later
// starts.
void SaveDataByPlayerPref::OnCreate() { UpdateState(The<Settings>().Number(_dateKey) == 0); }

void SaveDataByPlayerPref::InvokableSave() {
    The<Settings>().Set(_dateKey, 1);
    The<Settings>().Save();
    UpdateState(false);
}

void OnFloorSequenceEventTrigger::OnStart() {
    if (const auto camera = World::Get().First<CameraController>()) _currentFloor = camera->CurrentFloorLevelID();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_CameraMovingEnds, this, &OnFloorSequenceEventTrigger::OnCameraMovingEnds);
}

void OnFloorSequenceEventTrigger::OnCameraMovingEnds(int floor) {
    // With target 1, going from 0 to 1 fires, but 1 to 1 does not. If no floor was known before,
    // the first message is only remembered. The optional is tested, not its number, so floor 0
    // counts as known.
    const auto before = std::exchange(_currentFloor, floor);
    if (before && before != floor && floor == _targetFloor) _onChangedFloor();
}

void CanvasGroupBlockingRaycastAfterXSeconds::OnCreate() {
    if (_disableRaycastBlockingAtAwake) Get<Group>()->touchable = false;
    After(_enableRaycastAfterXSeconds, this, &CanvasGroupBlockingRaycastAfterXSeconds::Block, Clock::Real);
}

void FlipXInWorldSpace::OnStart() {
    // The world transform includes the parents: under a mirrored one x is negative already, and
    // another flip would turn it to the right.
    if (flipX && Object().ToWorld()[0].x > 0) Object().scale.x = -Object().scale.x;
}

void MarketingStartCutscene::OnUpdate() {
    if (The<Device>().WentUp(Key::Space) && KivBaseTestMode::Instance()->IsEnabled()) dir->Replay();
}

}
