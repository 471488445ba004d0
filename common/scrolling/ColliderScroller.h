#pragma once
#include "Scroller.h"
#include "engine/core/SceneObject.h"

class Camera;

namespace KivCommon {

/// Lets the first finger roll a thing of the world, as large as the collider beside it, across what a camera sees.
class ColliderScroller : public Component {
    void OnStart() override;
    void OnUpdate() override;
    Vec2 GetWorldPosition(Vec2 screenPosition) const;

    Ref<Camera> _camera;
    std::optional<Scroller> _scroller;

    BOOST_DESCRIBE_CLASS(ColliderScroller, (Component), (), (), (_camera))
};

}
