#pragma once
#include "common/input/KivGesture.h"

namespace KivoWorld::House {

/// Sets of directions.
enum class CameraControllerDirection { None = 1, Left = 2, Right = 4, Up = 8, Down = 16, Horizontal = Left | Right, Vertical = Up | Down };

/// Where to a finger goes.
namespace CameraControllerTouchCalculator {

inline constexpr float MIN_DISTANCE_IN_CENTIMETERS = 0.2f;          // until then it may be a tap

inline float ScreenDistanceToCm(float pixels) { return KivGestureRecognizer::ScreenPixelsToCM(pixels); }
inline bool IsAngleInRange(float angle, float reference, float delta) { return angle >= reference - delta && angle <= reference + delta; }

/// Of degrees that grow clockwise from the right. Steep ways count as vertical, those on the border too.
inline CameraControllerDirection GetDirection(float angle) {
    if (IsAngleInRange(angle, 270, 30)) return CameraControllerDirection::Up;
    if (IsAngleInRange(angle, 90, 30)) return CameraControllerDirection::Down;
    return IsAngleInRange(angle, 180, 60) ? CameraControllerDirection::Left : CameraControllerDirection::Right;
}
inline CameraControllerDirection GetDirection(Vec2 from, Vec2 to) {
    const float angle = glm::degrees(std::atan2(to.y - from.y, to.x - from.x));
    return GetDirection(angle > 0 ? 360 - angle : -angle);
}
inline bool IsVertical(CameraControllerDirection direction) { return int(direction) & int(CameraControllerDirection::Vertical); }

}

}
