#pragma once
#include "engine/core/SceneObject.h"

/// For developers: writes what all fingers do into the text beside it.
class TouchReadout : public Component {
    void OnLateUpdate() override;

    BOOST_DESCRIBE_CLASS(TouchReadout, (Component), (), (), ())
};
