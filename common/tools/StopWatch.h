#pragma once
#include "engine/core/World.h"

namespace KivCommon {

/// Counts real time from its making or its last reset.
class StopWatch {
public:
    void Reset() { lastTime = World::Get().time.real; }
    float GetTime() const { return float(World::Get().time.real - lastTime); }

private:
    double lastTime = World::Get().time.real;
};

namespace CoroutineUtil {
/// Also while the game's time stands still. Nothing to wait for takes no frame.
inline Routine WaitForRealSeconds(float waitTime) {
    if (waitTime > 0) AWAIT(RealSeconds(waitTime));
}
}

}
