#pragma once
#include "engine/core/SceneObject.h"

/// Gives what turns under a flat camera real depth: all below its object is seen as if the eye were so near.
class Perspective : public Component {
public:
    float distance = 5;                     ///< in units of the object

private:
    void OnShade(View& view) override;

    BOOST_DESCRIBE_CLASS(Perspective, (Component), (distance), (), ())
};
