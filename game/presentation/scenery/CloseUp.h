#pragma once
#include "engine/draw/Camera.h"

namespace KivoWorld::Presentation {

/// In a window that is higher than wide the camera comes nearer: it shows this much of the stage to each side, so all is larger.
class CloseUp : public Component {
    void OnUpdate() override;
    void OnDisable() override { Look(false); }
    void Look(bool isNear);

    float _width = 4.6f;
    Ref<Camera> _camera;                    // while it is near

    BOOST_DESCRIBE_CLASS(CloseUp, (Component), (), (), (_width))
};

}
