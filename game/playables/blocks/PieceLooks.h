#pragma once
#include "engine/core/SceneObject.h"

// Games whose pieces differ in colour, shape and size keep a list of each, in the order of the flags that name them.

namespace KivoWorld::Playables {

struct ColorConfiguration {
    std::string colorName;
    Color colorValue{0, 0, 0, 1};
    BOOST_DESCRIBE_CLASS(ColorConfiguration, (), (colorName, colorValue), (), ())
};
struct ShapeConfiguration {
    std::string shapeName;
    Ref<SceneObject> shapeValue;                    ///< the template of a body
    BOOST_DESCRIBE_CLASS(ShapeConfiguration, (), (shapeName, shapeValue), (), ())
};
struct SizeConfiguration {
    std::string sizeName;
    float sizeValue = 0;
    BOOST_DESCRIBE_CLASS(SizeConfiguration, (), (sizeName, sizeValue), (), ())
};

/// The polygon of the object takes the shape of its child's, which ends. False when one of them has none.
bool PatchColliderShape(SceneObject& object, SceneObject& child);

}
