#pragma once
#include "HouseArea.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::House {

/// Carries a camera: shows more or less of the house, and glides to a room.
class CameraBase : public Component {
public:
    static constexpr float CAMERA_ZOOM_OUT_SIZE = 4.6f, CAMERA_ZOOM_OUT_WIDTH = 6.6f, CAMERA_MOVE_UP_LOCAL_POSITION = 0, CAMERA_MOVE_DOWN_LOCAL_POSITION = -0.3f;
    static constexpr float CAMERA_ZOOM_DURATION = 0.5f, CAMERA_LOCAL_MOVE_DURATION = 0.5f;

    Ref<::Camera> Camera;                           ///< a child of this object
    std::vector<std::function<void()>> OnCameraZoomIn;      ///< called once, when it has zoomed in next

    void CameraZoomIn();
    void CameraZoomOut();
    void CameraUp();
    void CameraDown();
    void ResetCameraPositionY() { Camera->Object().position.y = 0; }
    virtual void SnapCameraToPosition(Vec3 position) { Object().SetWorldPosition(position); }
    void CameraCullCachedNothing() { Camera->layers.bits = 0; }
    void CameraCullCachedMask() { Camera->layers = _cachedCullingMask; }

protected:
    // Call these first when you override them.
    void OnCreate() override;
    void OnDestroy() override;

    float _cachedZoomInSize = 0, _cachedZoomInWidth = 0;

private:
    void CameraMoveToHouseArea(Ref<HouseArea> area);
    void ZoomTo(float size, float width, float seconds);
    void LiftTo(float height, float seconds);

    Layers _cachedCullingMask;
    Tween _cameraZoomTween, _cameraVerticalMovingTween, _cameraHorizontalMovingTween;

    BOOST_DESCRIBE_CLASS(CameraBase, (Component), (Camera, CameraZoomIn, CameraZoomOut, CameraUp, CameraDown, ResetCameraPositionY, SnapCameraToPosition,
        CameraCullCachedNothing, CameraCullCachedMask), (), ())
};

}
