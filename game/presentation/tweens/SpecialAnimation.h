#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation {

/// A scene that plays by itself, staged for one place of the game.
class SpecialAnimation : public Component {
public:
    virtual void StartSequence() {}
    /// Seconds.
    virtual float TotalLength() const { return 0; }

    BOOST_DESCRIBE_CLASS(SpecialAnimation, (Component), (StartSequence), (), ())
};

}
