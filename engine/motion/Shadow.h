#pragma once
#include "engine/core/SceneObject.h"

/// Lies on the floor below something, and shrinks the higher that is.
class Shadow : public Component {
    void OnStart() override;
    void OnLateUpdate() override;

    Ref<SceneObject> _of;
    std::optional<float> _floor;                    // its height in the world; without one it is where the parent stands
    float _vanishes = 2.5f;                         // units that the thing is up when nothing is left of it

    float _rest = 0;
    Scale _size;

    BOOST_DESCRIBE_CLASS(Shadow, (Component), (), (), (_of, _floor, _vanishes))
};
