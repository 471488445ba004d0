#pragma once
#include "engine/core/SceneObject.h"

/// Lies on the floor below something, and shrinks the higher that is.
class Shadow : public Component {
    void OnLateUpdate() override;

    Ref<SceneObject> _of;
    float _vanishes = 2.5f;                         // units above its place at rest

    float _rest = 0;
    Scale _size;
    bool _isMeasured = false;

    BOOST_DESCRIBE_CLASS(Shadow, (Component), (), (), (_of, _vanishes))
};
