/*
 * Works out how far a content moves under a finger and after its release, and keeps it near the
 * viewport. DoTouch starts Scrolling, DoUntouch starts Decelerating with the mean of the latest
 * speeds, and DoUpdate returns the way for one step until the content rests in Idle. The ways pass
 * through GetDeltaCorrection, and Move carries the stored bounds along, so the caller must apply
 * what it gets.
 */
#include "Scroller.h"
#include <numeric>

namespace KivCommon {

static constexpr float NOTHING = 1e-4f;                     // units; a content so near to its edge has arrived

static Vec2 Clamped(Vec2 speed, float most) { return length(speed) > most ? speed * (most / length(speed)) : speed; }

void Scroller::DoTouch(Vec2 touchPosition) {
    // Speeds from an earlier touch must not count in the next release.
    _touchSpeedQueue.clear();
    _scrollerState = ScrollerState::Scrolling;
    _speed = Vec2(0);
    _lastTouchPosition = touchPosition;
}

Vec2 Scroller::DoUpdate(Vec2 touchPosition, float deltaTime) {
    // Both branches divide by deltaTime. The last touch position stays as it was, so a movement
    // skipped here is made up in the next update.
    if (_scrollerState == ScrollerState::Idle || deltaTime <= 0) return Vec2(0);
    if (_scrollerState == ScrollerState::Scrolling) {
        const Vec2 way = GetDeltaCorrection(touchPosition - std::exchange(_lastTouchPosition, touchPosition));
        _touchSpeedQueue.push_back(way / deltaTime);
        if (_touchSpeedQueue.size() > SpeedSampleLenght) _touchSpeedQueue.pop_front();
        return Move(way);
    }
    const Vec2 way = GetDeltaCorrection(GetDeceleratingSpeed(deltaTime) * deltaTime);
    // Taken from the corrected way, so speed that the edge swallowed does not return in the next
    // step.
    _speed = way / deltaTime;
    if (length(_speed) < NOTHING) _scrollerState = ScrollerState::Idle;
    return Move(way);
}

void Scroller::DoUntouch() {
    _scrollerState = ScrollerState::Decelerating;
    const auto& all = _touchSpeedQueue;
    _speed = all.empty() ? Vec2(0) : Clamped(std::accumulate(all.begin(), all.end(), Vec2(0)) / float(all.size()), _maxReleaseSpeed);
}

Vec2 Scroller::Move(Vec2 way) {
    _containerBounds = {_containerBounds.from + way, _containerBounds.to + way};
    return way;
}

/// On one axis.
static float GetCorrection(float viewportMin, float viewportMax, float containerMin, float containerMax) {
    const float low = viewportMin - containerMin, high = viewportMax - containerMax;
    // Nonzero only if both edges are off to the same side; the smaller shift wins. For a viewport
    // of 0 to 10, a content of 2 to 22 gives -2 and 12, taken as -2 and -12, so the way is -2. A
    // content of -5 to 15 covers the viewport and gives 0.
    const float way = low < 0 && high < 0 ? std::max(low, high) : low > 0 && high > 0 ? std::min(low, high) : 0;
    return std::abs(way) < NOTHING ? 0 : way;
}

bool Scroller::NeedCorrection(Vec2 delta, Vec2& correction) const {
    for (int axis = 0; axis < 2; ++axis)
        correction[axis] = GetCorrection(_viewportBounds.from[axis], _viewportBounds.to[axis], _containerBounds.from[axis] + delta[axis],
                                         _containerBounds.to[axis] + delta[axis]);
    return correction != Vec2(0);
}

Vec2 Scroller::GetPaddingCorrection(Vec2 correction) const {
    const auto beyond = [](float way, float ahead, float behind) {
        // Leaves only what exceeds the padding: a correction of -5 with a left padding of 3 gives
        // -2. A negative padding sets no limit on its side.
        return ahead >= 0 && way > ahead ? way - ahead : behind >= 0 && way < -behind ? way + behind : 0;
    };
    return {beyond(correction.x, _padding.Right, _padding.Left), beyond(correction.y, _padding.Top, _padding.Bottom)};
}

Vec2 Scroller::GetDeltaCorrection(Vec2 delta) const {
    Vec2 correction;
    if (!NeedCorrection(delta, correction)) return delta;
    const Vec2 beyond = GetPaddingCorrection(correction);
    // Inside the padding the finger drags at a reduced rate. Past it the way is cut to end at the
    // limit: with the left edge at 1, a viewport from 0 and padding 3, a delta of 4 becomes 2.
    return _scrollerState == ScrollerState::Scrolling && beyond == Vec2(0) ? delta * EndZoneSpeedPercentage : delta + beyond;
}

Vec2 Scroller::GetDeceleratingSpeed(float deltaTime) {
    const float fast = length(_speed), loss = _decelerationSpeed * deltaTime;
    // The first case also avoids a division by zero and a speed that turns backwards.
    _speed = fast <= loss ? Vec2(0) : _speed * ((fast - loss) / fast);
    Vec2 correction;
    if (NeedCorrection(Vec2(0), correction))
        for (int axis = 0; axis < 2; ++axis)
            if (correction[axis] != 0) _speed[axis] = ClampWithMaxReleaseSpeed(correction[axis] * EndZoneRollBackEase);
    // On an axis that is out of place, the way back has replaced the momentum. It shrinks with the
    // distance, so the content slows as it comes home, while the other axis rolls on.
    return _speed;
}

}
