#pragma once
#include "engine/core/Component.h"

class Text;

namespace KivCommon {

/// Writes the frames a second into the text beside it, twice a second. It goes on through all scenes, so give it a canvas of its own.
class FPSReadOut : public Component {
    void OnStart() override;
    void OnUpdate() override;

    float updateInterval = 0.5f;
    double timeleft = 0, accum = 0;
    int frames = 0;

    BOOST_DESCRIBE_CLASS(FPSReadOut, (Component), (), (), (updateInterval))
};

}
