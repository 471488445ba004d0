#pragma once
#include "CameraController.h"

namespace KivoWorld::House {

/// Shows which ways there are from the floor that the camera shows.
class FloorWays : public Component {
    void OnStart() override;
    void Show();

    Ref<CameraController> _camera;
    Ref<SceneObject> _up, _down;

    BOOST_DESCRIBE_CLASS(FloorWays, (Component), (), (), (_camera, _up, _down))
};

}
