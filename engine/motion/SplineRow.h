#pragma once
#include "SplineUser.h"

/// Lays its object's children evenly along the path; those outside the stretch are switched off.
class SplineRow : public SplineUser {
    void Lay() override;

    bool _turns = false;                            // the children follow the path's direction

    BOOST_DESCRIBE_CLASS(SplineRow, (SplineUser), (), (), (_turns))
};
