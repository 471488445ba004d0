#pragma once
#include "engine/core/SceneObject.h"

/// Cuts everything below it, for the eye to the shape of a drawing, and for fingers to its own upright rectangle.
class Mask : public Component {
public:
    std::string art;                        ///< the shape; without one the rectangle is it

protected:
    void OnShade(View& view) override;

    BOOST_DESCRIBE_CLASS(Mask, (Component), (art), (), ())
};
