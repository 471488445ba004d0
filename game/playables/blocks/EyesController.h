#pragma once
#include "game/core/base/IInitializable.h"
#include "game/core/input/UserInput.h"

namespace KivoWorld::Playables {

/// Eyes that live: they blink, look about, and follow a finger, but not those that were initialized before they first woke.
class EyesController : public Component, public Core::Base::Initializable, public Core::Input::IUserInputListener {
public:
    struct EyeStructure {
        Ref<SceneObject> Globe, Pupil;
        Vec2 TargetPosition{0};                             ///< where the pupil rests, as seen from its parent
        Ref<SceneObject> ClosedEye;                         ///< may be missing
        BOOST_DESCRIBE_CLASS(EyeStructure, (), (Globe, Pupil, TargetPosition, ClosedEye), (), ())
    };

    void DoTouchDown(Vec2 position) override;
    void DoTouching(Vec2 delta) override { _lastTouchPosition += delta; }
    void DoTouchUp() override { _isTouching = false; }

    /// Units a second; 0 stops the pupils.
    void SetEyeLerpSpeed(float speed) { _eyeLerpSpeed = speed; }
    /// How long a blink takes.
    void SetEyeCloseTime(float time) { _closedTime = time; }
    void SetCloseTime(float length) { SetEyeCloseTime(length); }
    void SetEyeCloseColor(Color color);
    /// Blinks now, for so many seconds.
    void ForceClose(float length);
    /// Begins the wait for the next blink anew.
    void CacheTimer();
    void SetEyeState(bool open);

private:
    void OnEnable() override;
    void OnUpdate() override;
    void OnEndLevel();
    void SetPupilPosition();
    /// Where the finger draws the pupil of this eye.
    Vec2 AimOf(const EyeStructure& eye) const;

    Ref<SceneObject> _checkDisabled;                        // the eyes stand still while it is active
    std::vector<EyeStructure> _eyes;
    float _eyeLerpSpeed = 4;
    float _minBlinkTime = 1, _maxBlinkTime = 4, _closedTime = 0.15f;
    float _maxDistanceFromCenter = 0.15f;                   // units; a finger draws the pupils twice as far

    float _currentTimeBeforeClose = 0, _currentTimeBeforeOpen = 0;
    bool _isOpen = false, _isTouching = false;
    Vec2 _lastTouchPosition{0};                             // pixels
    std::unique_ptr<Core::Input::UserInput> _userInput;

    BOOST_DESCRIBE_CLASS(EyesController, (Component), (SetEyeLerpSpeed, SetEyeCloseTime, SetCloseTime, SetEyeCloseColor, ForceClose), (),
        (_checkDisabled, _eyes, _eyeLerpSpeed, _minBlinkTime, _maxBlinkTime, _closedTime, _maxDistanceFromCenter))
};

}
