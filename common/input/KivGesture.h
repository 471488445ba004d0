#pragma once
#include "KivTouch.h"

enum class KivGestureState { Idle = 0, Began = 1, FailedOrEnded = 2, RecognizedAndStillRecognizing = 3, Recognized = 4 };

/// Watches touches until they make a certain movement, and then tells. Every touch is handed to every gesture, which picks its own.
class KivGesture : public Tracked {
public:
    virtual void TouchDown(KivTouch& touch) = 0;
    virtual void Touching(KivTouch& touch) = 0;
    virtual void TouchUp(KivTouch& touch) = 0;
    virtual void TriggerEvent() = 0;
    virtual void Reset() { state = KivGestureState::Idle; }

    /// Starts over after a failure, and tells of a success.
    void SetState(KivGestureState next);

protected:
    bool IsTracked(KivTouch& touch) const { return std::ranges::find(trackedTouches, Ref(touch)) != trackedTouches.end(); }

    std::vector<Ref<KivTouch>> trackedTouches;
    KivGestureState state = KivGestureState::Idle;
};

/// Two fingers that move against each other, until one of them lifts.
class KivTwoFingerGesture : public KivGesture {
public:
    void TouchDown(KivTouch& touch) override;
    void TouchUp(KivTouch& touch) override;
    void Reset() override;

protected:
    /// How the fingers lie to each other now.
    virtual float Measure() const = 0;
    virtual void BothAreDown() {}
    virtual void TriggerEnd() = 0;

    float landed = 0, initial = 0, previous = 0;            // measured when both were down, when the gesture began, and last
};

/// Feeds the gestures that were added, and measures screens.
class KivGestureRecognizer : public Tracked {
public:
    /// A gesture that is gone drops out by itself.
    static void AddGesture(KivGesture& gesture) { Gestures().push_back(gesture); }
    static void RemoveGesture(KivGesture& gesture);
    static void RemoveAllGestures() { Gestures().clear(); }
    static std::vector<Ref<KivGesture>>& Gestures() { return The<KivGestureRecognizer>()._gestures; }

    static float ScreenPixelsPerCm();
    static float ScreenPixelsToCM(float pixels) { return pixels / ScreenPixelsPerCm(); }

    KivGestureRecognizer();

private:
    void Tell(KivTouch& touch, void (KivGesture::*what)(KivTouch&));
    void TouchDown(KivTouch& touch) { Tell(touch, &KivGesture::TouchDown); }
    void Touching(KivTouch& touch) { Tell(touch, &KivGesture::Touching); }
    void TouchUp(KivTouch& touch) { Tell(touch, &KivGesture::TouchUp); }

    std::vector<Ref<KivGesture>> _gestures;
};
