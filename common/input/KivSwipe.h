#pragma once
#include "KivGesture.h"

/// Single directions are told; the others are sets of them to compare with.
enum class SwipeDirection {
    Left = 1, Right = 2, Up = 4, Down = 8, UpLeft = 16, DownLeft = 32, UpRight = 64, DownRight = 128,
    Horizontal = Left | Right, Vertical = Up | Down, Cardinal = Horizontal | Vertical,
    DiagonalUp = UpLeft | UpRight, DiagonalDown = DownLeft | DownRight, DiagonalLeft = UpLeft | DownLeft, DiagonalRight = UpRight | DownRight,
    Diagonal = DiagonalUp | DiagonalDown,
    RightSide = Right | DiagonalRight, LeftSide = Left | DiagonalLeft, TopSide = Up | DiagonalUp, BottomSide = Down | DiagonalDown,
    All = 255
};
BOOST_DESCRIBE_ENUM(SwipeDirection, Left, Right, Up, Down, UpLeft, DownLeft, UpRight, DownRight, Horizontal, Vertical, Cardinal, DiagonalUp,
                    DiagonalDown, DiagonalLeft, DiagonalRight, Diagonal, RightSide, LeftSide, TopSide, BottomSide, All)

struct KivSwipeResult {
    SwipeDirection swipeDirection;
    float velocity;                                         ///< centimetres a second, along the way
    Vec2 startPoint, endPoint;                              ///< pixels
};

/// One finger that goes straight and far enough in the time it has.
class KivSwipe : public KivGesture {
public:
    Event<KivSwipeResult> OnSwipe;

    /// In centimetres and seconds; without limit if the time is 0.
    KivSwipe(float minDistance, float maxTime) : minDistance(minDistance), maxTime(maxTime) {}

    void TouchDown(KivTouch& touch) override;
    void Touching(KivTouch& touch) override;
    void TouchUp(KivTouch& touch) override;
    void TriggerEvent() override;
    void Reset() override;

    Vec2 StartPoint() const { return touchPoints.empty() ? Vec2(0) : touchPoints.front(); }
    Vec2 EndPoint() const { return touchPoints.empty() ? Vec2(0) : touchPoints.back(); }

private:
    bool IsSwipeCompleted();

    float minDistance, maxTime;
    float swipeVelocity = 0;
    double startTime = 0;
    SwipeDirection swipeDirection = SwipeDirection::Right;
    std::vector<Vec2> touchPoints;
};
