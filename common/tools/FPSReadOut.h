#pragma once
#include "engine/core/Component.h"
#include <optional>

class Text;

namespace KivCommon {

/// Counts frames of the game's time.
class FrameCount {
public:
    /// Once a frame. When an interval in seconds is over: how many frames a second it had, taken the mean.
    std::optional<double> Next(float interval);

private:
    double _time = 0, _sum = 0;
    int _frames = 0;
};

/// Writes the frames a second into the text beside it, twice a second. It goes on through all scenes, so give it a canvas of its own.
class FPSReadOut : public Component {
    void OnStart() override;
    void OnUpdate() override;

    float updateInterval = 0.5f;
    FrameCount _count;

    BOOST_DESCRIBE_CLASS(FPSReadOut, (Component), (), (), (updateInterval))
};

/// The same in a small window that can be moved away, coloured by how well the scene runs.
class FramesPerSecond : public Component {
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;
    void Draw();

    FrameCount _count;
    double _fps = 0;

    BOOST_DESCRIBE_CLASS(FramesPerSecond, (Component), (), (), ())
};

}
