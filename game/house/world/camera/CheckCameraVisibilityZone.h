#pragma once
#include "CameraController.h"

namespace KivoWorld::House {

/// Tells when the camera rests and has left something behind.
class CheckCameraVisibilityZone : public Component {
    enum class Zone { CAMERA = 0, COMFORT = 1, PRESENTATION = 2 };
    BOOST_DESCRIBE_NESTED_ENUM(Zone, CAMERA, COMFORT, PRESENTATION)

    void OnEnable() override;
    void OnDisable() override;
    void OnCameraMovingEnds(int floor);

    Zone _visibilityZone = Zone::CAMERA;
    float _comfortZonePercentage = 0.1f, _presentationZonePercentage = 0.1f;        // of the screen's width, on each side
    Ref<SceneObject> _checkingPivot;
    Event<> _onMovedOut;
    Ref<CameraController> _camController;

    BOOST_DESCRIBE_CLASS(CheckCameraVisibilityZone, (Component), (), (),
        (_visibilityZone, _comfortZonePercentage, _presentationZonePercentage, _checkingPivot, _onMovedOut))
};

}
