#pragma once
#include "engine/core/SceneObject.h"

namespace KivCommon::SoundExample {

/// Floats up and down about the height where it starts.
class ConstantHover : public Component {
public:
    /// Goes on from where it was.
    void Toggle(bool on);
    bool IsOn() const { return on; }

private:
    void OnStart() override;
    void OnUpdate() override;

    bool startAtRandomDistance = false, on = true;
    float hoverDistance = 0.3f, timePerHover = 1;
    float origY = 0;
    double startTime = 0, lastTimeDelta = 0;

    BOOST_DESCRIBE_CLASS(ConstantHover, (Component), (Toggle), (), (startAtRandomDistance, on, hoverDistance, timePerHover))
};

}
