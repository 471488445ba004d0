#pragma once
#include "common/input/KivInput.h"

namespace KivoWorld::Core::Input {

enum class Direction { Left, Right, Up, Down };
BOOST_DESCRIBE_ENUM(Direction, Left, Right, Up, Down)

/// Sets of directions.
enum class Directions {
    NONE = 0, LEFT = 1, RIGHT = 2, UP = 4, DOWN = 8, HORIZONTAL = LEFT | RIGHT, VERTICAL = UP | DOWN,
    UP_RIGHT = UP | RIGHT, RIGHT_DOWN = RIGHT | DOWN, DOWN_LEFT = DOWN | LEFT, LEFT_UP = LEFT | UP, ALL = HORIZONTAL | VERTICAL
};
BOOST_DESCRIBE_ENUM(Directions, NONE, LEFT, RIGHT, UP, DOWN, HORIZONTAL, VERTICAL, UP_RIGHT, RIGHT_DOWN, DOWN_LEFT, LEFT_UP, ALL)

/// Hears of the one finger that is followed. All places and ways are pixels.
class IUserInputListener {
public:
    virtual ~IUserInputListener() = default;
    virtual void DoTouchDown(Vec2 position) = 0;
    virtual void DoTouching(Vec2 delta) = 0;
    virtual void DoTouchUp() = 0;
};

/// Makes something of the finger's way.
class IGestureDetector {
public:
    virtual ~IGestureDetector() = default;
    virtual void TouchDown(Vec2 touchPosition) = 0;
    virtual void Touching(Vec2 touchPosition, float deltaTime) = 0;
    virtual void TouchUp(Vec2 touchPosition, float deltaTime) = 0;
};

/// Decides which fingers are followed, and which of their movements count.
class ITouchValidator {
public:
    virtual ~ITouchValidator() = default;
    virtual bool TouchDownIsValid(KivTouch& touch) = 0;
    virtual bool TouchingIsValid(KivTouch& touch, Vec2 delta) = 0;
};

/// Follows the first finger that may begin until it lifts, and ignores all others meanwhile.
class UserInput : public Tracked {
public:
    /// The detector may be null.
    UserInput(std::shared_ptr<IGestureDetector> gestureDetector, std::shared_ptr<ITouchValidator> validator);

    Ref<IUserInputListener> Listener;
    bool IsActivated() const { return _activated; }
    /// A finger that is down already is not picked up.
    void Activate() { _activated = true; }
    /// Ends the touch that it follows.
    void Deactivate();

private:
    void KivInput_OnTouchDown(KivTouch& touch);
    void KivInput_OnTouching(KivTouch& touch);
    void KivInput_OnTouchUp(KivTouch& touch);
    void End(Vec2 position);

    std::shared_ptr<IGestureDetector> _gestureDetector;
    std::shared_ptr<ITouchValidator> _validator;
    std::optional<int> _touchID;
    bool _activated = true;
    Vec2 _oldPosition{0};
};

/// Fingers that land beside the canvases. Movements count once the finger has gone far enough to the sides.
class StandartTouchValidator : public ITouchValidator {
public:
    /// As a share of the screen's width.
    explicit StandartTouchValidator(float minNormalizedMove) : _minNormalizedMove(minNormalizedMove) {}
    bool TouchDownIsValid(KivTouch& touch) override;
    bool TouchingIsValid(KivTouch& touch, Vec2 delta) override;

private:
    float _minNormalizedMove, _cummulativeDelta = 0;
};

/// The same, but only fingers that no touchable thing has taken.
class KivRaycasterTouchValidator : public StandartTouchValidator {
public:
    using StandartTouchValidator::StandartTouchValidator;
    bool TouchDownIsValid(KivTouch& touch) override;
};

}
