#pragma once
#include "engine/core/SceneObject.h"

/// Lies on the floor below something, and shrinks the higher that is.
class Shadow : public Component {
public:
    std::optional<float> floor;                     ///< its height in the world; without one it is where the parent stands

private:
    void OnStart() override;
    void OnLateUpdate() override;

    Ref<SceneObject> _of;
    float _vanishes = 2.5f;                         // units that the thing is up when nothing is left of it

    float _rest = 0;
    Scale _size;

    BOOST_DESCRIBE_CLASS(Shadow, (Component), (floor), (), (_of, _vanishes))
};
