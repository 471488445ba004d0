#pragma once
#include "engine/core/World.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Core::Helpers::MathTools {

/// From 0 to below 360, for an angle that is at most one turn off.
inline float BoundAnglePosition(float angle) { return angle < 0 ? angle + 360 : angle >= 360 ? angle - 360 : angle; }
/// What a division leaves, with the sign of 'n': so -1 of 5 is the last one, 4.
inline int Modulo(int a, int n) {
    const int rest = a % n;
    return rest != 0 && (rest < 0) != (n < 0) ? n + rest : rest;
}
/// As a share of the screen's width.
inline float ScreenPixelsToPercentage(float pixelDistance) { return pixelDistance / The<Stage>().size.x; }

}
