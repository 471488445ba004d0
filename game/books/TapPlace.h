#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Books {

/// Stands in the middle of what a finger can tap of the object above it: pictures stand with their feet on their place.
class TapPlace : public Component {
    void OnCreate() override;

    BOOST_DESCRIBE_CLASS(TapPlace, (Component), (), (), ())
};

}
