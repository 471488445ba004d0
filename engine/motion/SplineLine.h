#pragma once
#include "SplineUser.h"

/// Draws its stretch of the path with the Line of its object.
class SplineLine : public SplineUser {
    void Lay() override;

    float _step = 0.05f;                            // units between two points of the line

    BOOST_DESCRIBE_CLASS(SplineLine, (SplineUser), (), (), (_step))
};
