#pragma once
#include "engine/core/Math.h"
#include <algorithm>
#include <deque>

namespace KivCommon {

/// Content that follows a finger, rolls on when it lifts, and comes back when it has left its window. It reckons in any unit and moves
/// nothing itself: each step tells the way that the content is to go.
class Scroller {
public:
    static constexpr float EndZoneRollBackEase = 4;         ///< shares of the way back a second
    static constexpr float EndZoneSpeedPercentage = 0.25f;  ///< of the finger's speed beyond the ends
    static constexpr std::size_t SpeedSampleLenght = 5;

    enum class ScrollerState { Idle, Scrolling, Decelerating };
    /// How wide a gap each side of the window may show; a negative one has no limit.
    struct Padding { float Left = -1, Right = -1, Bottom = -1, Top = -1; };

    Scroller(const Box& viewportBounds, const Box& containerBounds, float maxReleaseSpeed, float decelerationSpeed)
        : Scroller(viewportBounds, containerBounds, Padding(), maxReleaseSpeed, decelerationSpeed) {}
    Scroller(const Box& viewportBounds, const Box& containerBounds, const Padding& padding, float maxReleaseSpeed, float decelerationSpeed)
        : _viewportBounds(viewportBounds), _containerBounds(containerBounds), _maxReleaseSpeed(maxReleaseSpeed), _decelerationSpeed(decelerationSpeed), _padding(padding) {}

    void DoTouch(Vec2 touchPosition);
    Vec2 DoUpdate(Vec2 touchPosition, float deltaTime);
    void DoUntouch();
    ScrollerState State() const { return _scrollerState; }

private:
    /// Whether the content would leave its window if it went on by 'delta', and the way back to the nearer edges.
    bool NeedCorrection(Vec2 delta, Vec2& correction) const;
    Vec2 GetPaddingCorrection(Vec2 correction) const;
    Vec2 GetDeltaCorrection(Vec2 delta) const;
    Vec2 GetDeceleratingSpeed(float deltaTime);
    float ClampWithMaxReleaseSpeed(float speed) const { return std::clamp(speed, -_maxReleaseSpeed, _maxReleaseSpeed); }
    Vec2 Move(Vec2 way);

    Box _viewportBounds, _containerBounds;
    float _maxReleaseSpeed, _decelerationSpeed;             // units a second, and units a second lost each second
    ScrollerState _scrollerState = ScrollerState::Idle;
    Vec2 _lastTouchPosition{0}, _speed{0};
    Padding _padding;
    std::deque<Vec2> _touchSpeedQueue;
};

}
