#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables {

enum class Axis { None = 0, X = 1, Y = 2, XY = 3, Z = 4, XZ = 5, YZ = 6, XYZ = 7 };
BOOST_DESCRIBE_ENUM(Axis, None, X, Y, XY, Z, XZ, YZ, XYZ)

/// Makes the movements of another object, along some axes. What that did while this was off is passed over.
class PositionFollower : public Component {
    void OnUpdate() override;

    Ref<SceneObject> _toFollow;
    Axis _followIn = Axis::None;
    Vec3 previousPosition{0};
    std::int64_t previousFrame = 0;

    BOOST_DESCRIBE_CLASS(PositionFollower, (Component), (), (), (_toFollow, _followIn))
};

}
