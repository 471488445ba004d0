/*
 * Moves and zooms a camera in answer to messages of the house. Zoom, height and sideways glide run
 * in three separate tweens, so they can overlap; a new move of one kind first kills the former one
 * of that kind. The carrying object glides sideways while the camera below it is lifted, so those
 * two don't disturb each other. Calls waiting in OnCameraZoomIn run when a zoom in is done.
 */
#include "CameraBase.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(CameraBase);

static constexpr float MOVES_AWAY = 0.35f, GLIDES = 0.5f;       // seconds

void CameraBase::OnCreate() {
    if (!Camera) throw std::logic_error("Main camera needs to be assigned on the " + Object().name + " game object!");
    // Zooming in and CameraCullCachedMask return to these values, so they are read here, before a
    // message can change the camera.
    _cachedZoomInSize = Camera->size;
    _cachedZoomInWidth = Camera->width;
    _cachedCullingMask = Camera->layers;
    MessageCenter& center = MessageCenter::Instance();
    center.AddUniqueEventListener(MessageID::House_CameraZoomIn, this, &CameraBase::CameraZoomIn);
    center.AddUniqueEventListener(MessageID::House_CameraZoomIn, this, &CameraBase::CameraUp);
    center.AddUniqueEventListener(MessageID::House_CameraZoomOut, this, &CameraBase::CameraZoomOut);
    center.AddUniqueEventListener(MessageID::House_CameraZoomOut, this, &CameraBase::CameraDown);
    center.AddUniqueEventListener(MessageID::House_CameraToHouseArea, this, &CameraBase::CameraMoveToHouseArea);
}

void CameraBase::OnDestroy() {
    for (const Tween& tween : {_cameraZoomTween, _cameraVerticalMovingTween, _cameraHorizontalMovingTween}) tween.Kill();
}

void CameraBase::ZoomTo(float size, float width, float seconds) {
    _cameraZoomTween.Kill();
    _cameraZoomTween = Sequence(*this).Append(To(*this, Camera->size, size, seconds)).Join(To(*this, Camera->width, width, seconds));
}

void CameraBase::LiftTo(float height, float seconds) {
    _cameraVerticalMovingTween.Kill();
    _cameraVerticalMovingTween = To(*this, Camera->Object().position.y, height, seconds);
}

void CameraBase::CameraZoomIn() {
    ZoomTo(_cachedZoomInSize, _cachedZoomInWidth, CAMERA_ZOOM_DURATION);
    // The list is emptied before its calls run, so a call that adds another one leaves it for the
    // next zoom in.
    _cameraZoomTween.OnDone([this] { for (const auto& call : std::exchange(OnCameraZoomIn, {})) call(); });
}
void CameraBase::CameraZoomOut() { ZoomTo(CAMERA_ZOOM_OUT_SIZE, CAMERA_ZOOM_OUT_WIDTH, MOVES_AWAY); }
void CameraBase::CameraUp() { LiftTo(CAMERA_MOVE_UP_LOCAL_POSITION, CAMERA_LOCAL_MOVE_DURATION); }
void CameraBase::CameraDown() { LiftTo(CAMERA_MOVE_DOWN_LOCAL_POSITION, MOVES_AWAY); }

void CameraBase::CameraMoveToHouseArea(Ref<HouseArea> area) {
    _cameraHorizontalMovingTween.Kill();            // nobody hears of a room any more that it doesn't reach
    // Without a room nothing glides; the message with an empty reference waits until the next zoom
    // in is done.
    if (!area || area->Type() == HouseAreaType::NONE) {
        OnCameraZoomIn.push_back([] { MessageCenter::Instance().TriggerEvent(MessageID::House_OnCameraReachHouseArea, Ref<HouseArea>()); });
        return;
    }
    const Vec3 place = Object().WorldPosition();
    _cameraHorizontalMovingTween = MoveTo(Object(), {area->Center().x, place.y, place.z}, GLIDES).OnDone(Ref(area).Get(), &HouseArea::OnReachedArea);
}

}
