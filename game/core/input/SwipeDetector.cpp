/*
 * Gathers recent speeds and the length of the finger's way, then judges both when it lifts.
 * TouchDown has to come first, as it sets the place from which the first movement is measured.
 * TouchUp counts as one more movement before the judgement.
 */
#include "SwipeDetector.h"
#include "common/math/MathTools.h"
#include <numeric>

namespace KivoWorld::Core::Input {

using Helpers::MathTools::ScreenPixelsToPercentage;

void SwipeDetector::Touching(Vec2 touchPosition, float deltaTime) {
    if (deltaTime <= 0) return;                             // the game's time stands still
    // The exchange stores the new place and hands back the old one. Time that stands still returns
    // earlier, so that way goes into the next sample.
    const Vec2 way = touchPosition - std::exchange(_previousPosition, touchPosition);
    if (_speeds.size() == MaxPositionSample) _speeds.pop_front();
    _speeds.push_back(way / deltaTime);
    _distance += ScreenPixelsToPercentage(length(way));
}

void SwipeDetector::TouchUp(Vec2 touchPosition, float deltaTime) {
    Touching(touchPosition, deltaTime);
    const SwipeResult result = GetSwipeResult();
    // The speeds stay, so the average can still be read after release, but GetSwipeResult then
    // finds no distance.
    _distance = 0;
    if (result.Swiped && _listener) _listener->DoSwipe(result.SwipeDirection);
}

Vec2 SwipeDetector::AverageSpeed() const {
    return _speeds.empty() ? Vec2(0) : std::accumulate(_speeds.begin(), _speeds.end(), Vec2(0)) / float(_speeds.size());
}

SwipeResult SwipeDetector::GetSwipeResult() const {
    const Vec2 speed = AverageSpeed();
    const bool isHorizontal = std::abs(speed.x) > std::abs(speed.y);
    const float along = isHorizontal ? speed.x : speed.y;
    // The distance is the whole path, so moving back and forth adds up.
    const bool isSwiped = ScreenPixelsToPercentage(std::abs(along)) > _minNormalizedSpeedOnScreen && _distance > _minScreenNormalizedDistance;
    // Without a swipe the direction is merely Left or Down; read Swiped first.
    if (isHorizontal) return {isSwiped, isSwiped && along > 0 ? Direction::Right : Direction::Left};
    return {isSwiped, isSwiped && along > 0 ? Direction::Up : Direction::Down};
}

}
