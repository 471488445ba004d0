/*
 * Fires an event when the camera has come to rest and a chosen pivot on its floor is no longer
 * within view from side to side. The check runs only on the message that the movement ended, and
 * only while this component is enabled.
 */
#include "CheckCameraVisibilityZone.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(CheckCameraVisibilityZone);

void CheckCameraVisibilityZone::OnEnable() {
    MessageCenter::Instance().AddEventListener(MessageID::Gameplay_CameraMovingEnds, this, &CheckCameraVisibilityZone::OnCameraMovingEnds);
}
void CheckCameraVisibilityZone::OnDisable() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Gameplay_CameraMovingEnds, this, &CheckCameraVisibilityZone::OnCameraMovingEnds);
}

void CheckCameraVisibilityZone::OnCameraMovingEnds(int floor) {
    if (!_camController) _camController = World::Get().First<CameraController>();
    if (!_camController) throw std::logic_error("There is no Camera Controller in the scene!... Please add one.");
    // The message also counts for nothing when it names another floor than the one the camera
    // shows now.
    if (!_checkingPivot || floor != _camController->CurrentFloorLevelID()) return;
    // CAMERA takes the full width. With 0.1, COMFORT leaves out a tenth at either side, so only
    // the middle 0.8 counts as inside.
    const float margin = _visibilityZone == Zone::COMFORT ? _comfortZonePercentage : _visibilityZone == Zone::PRESENTATION ? _presentationZonePercentage : 0;
    if (!Core::Helpers::Extensions::Vector3Extensions::IsInsideCameraX(_checkingPivot->WorldPosition(), *_camController->Camera, margin)) _onMovedOut();
}

}
