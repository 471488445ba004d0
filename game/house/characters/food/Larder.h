#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

/// Holds the things of a template. Those that were eaten are there again whenever this wakes: when its door is opened.
class Larder : public Component {
    void OnEnable() override;

    Ref<SceneObject> _supply;                       // the template
    std::vector<Ref<SceneObject>> _things;          // in its order

    BOOST_DESCRIBE_CLASS(Larder, (Component), (), (), (_supply))
};

}
