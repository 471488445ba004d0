#pragma once
#include "KivFingerRotate.h"
#include "KivHold.h"
#include "KivPinch.h"
#include "KivSwipe.h"
#include "KivTap.h"
#include "KivTwist.h"

/// Shows what gestures can do: two fingers turn and scale an object, and the others are written to the log.
class KivGesturesExample : public Component {
    void OnStart() override;

    void Turn(KivTwistResult result);
    void Scale(KivPinchResult result);
    void TellRotation(KivFingerRotateResult result);
    void TellSwipe(KivSwipeResult result);
    void TellHold(float seconds);
    void TellTap(int taps);

    Ref<SceneObject> transformToModify;
    KivTwist _twist{0};
    KivPinch _pinch{0};
    KivFingerRotate _rotate{10, 0, 0};
    KivSwipe _swipe{1, 0.5f};
    KivHold _hold{1, 0.5f, 1};
    KivTap _doubleTap{2, 0.5f, 0.5f};

    BOOST_DESCRIBE_CLASS(KivGesturesExample, (Component), (), (), (transformToModify))
};
