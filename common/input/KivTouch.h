#pragma once
#include "engine/canvas/Fingers.h"

class KivRaycastReceiver;

/// One touch from landing to lifting. The records belong to KivInput, which uses them again: copy what is to be kept.
class KivTouch : public Tracked {
public:
    static constexpr int NO_FINGER = std::numeric_limits<int>::min();

    int fingerId = NO_FINGER;
    TouchPhase touchPhase = TouchPhase::Began;
    Vec2 touchPosition{0}, deltaPosition{0};                ///< pixels, from the lower left corner
    float deltaTime = 0;
    bool isFake = false;
    bool isOverUI = false;
    Ref<KivRaycastReceiver> raycastReceiver;                ///< the one that it began on
    Vec2 startPosition{0};

    KivTouch& Init(int finger, TouchPhase phase, Vec2 position, Vec2 delta, float time, bool overUI, bool fake);
    void Reset();
    std::string ToString() const;
    /// The finger is down, and its end has not been told yet.
    bool IsLive() const { return _isLive; }

private:
    friend class KivInput;
    bool _isLive = false;
};
