#pragma once
#include "engine/core/SceneObject.h"

/// In which directions an object takes the size of its content.
enum class Fit { None, Width, Height, Both };
BOOST_DESCRIBE_ENUM(Fit, None, Width, Height, Both)

inline void FitTo(SceneObject& object, Vec2 content, Fit fit) {
    const Vec2 change = content - object.Extent();
    if (fit == Fit::Width || fit == Fit::Both) object.size.x += change.x;
    if (fit == Fit::Height || fit == Fit::Both) object.size.y += change.y;
}
