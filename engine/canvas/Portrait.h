#pragma once
#include "engine/core/SceneObject.h"

/// Gives its object another place or size while the screen is higher than wide. What moves it otherwise should move something below it.
class Portrait : public Component {
public:
    std::optional<Vec3> position;
    std::optional<Angles> rotation;
    std::optional<Scale> scale;
    std::optional<Box> anchor;
    std::optional<Vec2> pivot, size;

private:
    void OnCreate() override;
    void OnUpdate() override;

    bool _isHigh = false;

    BOOST_DESCRIBE_CLASS(Portrait, (Component), (position, rotation, scale, anchor, pivot, size), (), ())
};
