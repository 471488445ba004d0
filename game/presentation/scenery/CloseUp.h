#pragma once
#include "engine/draw/Camera.h"

namespace KivoWorld::Presentation {

/// In a window that is higher than wide the camera comes nearer, so all is larger: it shows this much of the stage to each side, or more
/// where the window is too low for the height.
class CloseUp : public Component {
    void OnEnable() override { OnUpdate(); }            // it is never seen from afar
    void OnUpdate() override;
    void OnDisable() override;

    float _width = 4.6f, _height = 0;       // half of what is seen at least
    Ref<Camera> _camera;                    // while it is near
    float _usualWidth = 0;

    BOOST_DESCRIBE_CLASS(CloseUp, (Component), (), (), (_width, _height))
};

}
