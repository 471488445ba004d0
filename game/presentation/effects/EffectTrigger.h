#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation {

/// Happens together with the effect of the controller on the same object.
class EffectTrigger : public Component {
public:
    virtual void TriggerMe() {}
    virtual void StopTrigger() {}

    BOOST_DESCRIBE_CLASS(EffectTrigger, (Component), (TriggerMe, StopTrigger), (), ())
};

}
