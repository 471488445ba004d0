#pragma once
#include "engine/core/SceneObject.h"

/// Cuts things to the shape of a drawing that stands here and is not itself seen: everything below this object, and everything that
/// names it as its mask, wherever that stands.
class ShapeMask : public Component {
public:
    std::string art;

    /// The shape's box as seen from the object.
    Box Area() const;
    void Cut(View& view) const;

private:
    void OnShade(View& view) override;

    BOOST_DESCRIBE_CLASS(ShapeMask, (Component), (art), (), ())
};
