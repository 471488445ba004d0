#pragma once
#include "common/input/KivInput.h"
#include "common/sound/SoundInfo.h"
#include "engine/canvas/Button.h"
#include "engine/draw/Graphic.h"
#include "engine/motion/Tween.h"
#include "game/actions/Invokable.h"
#include "game/core/messaging/MessageID.h"

namespace KivoWorld::Presentation {

/// The button of the game's screens. Each tap is heard; one that is taken sends its message, fires its actions and raises 'clicked'. None
/// is taken while parents are busy or touches are off. After a tap it can rest for a while, and with it all buttons of its group.
class UiButton : public Button {
public:
    static constexpr float BLOCK_INPUT_AFTER_PRESSING_BUTTON = 0.5f, BOUNCE_SCALE = 1.2f, BOUNCE_DURATION = 0.2f,
                           BUTTON_APPEAR_Duration = 0.5f;

    /// A tap: the sound, and DoClick if it is taken.
    void Click() override;
    /// What a tap does, without asking.
    virtual void DoClick();
    void DoClickSound();
    /// When the answer is yes, a button that rests after taps also switches all touches off for a moment.
    bool CanBePressed();
    /// Neither it nor another one of its group rests.
    bool CanBeClicked() const;
    bool ActiveBounce() const { return _activeBounce; }

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Resting { std::vector<Ref<UiButton>> all; };
    bool IsResting() const;
    Routine BlockInput();
    void Grow();
    void Shrink();
    void TouchedElsewhere(KivTouch&);
    void TouchEnded(KivTouch&);

    Ref<KivCommon::SoundInfo> _clickSound;
    bool _activeBounce = false;
    Ref<SceneObject> _bounceTrans;                  // grows under the finger
    float _disableDuration = 0;                     // seconds of rest after a tap, also while the game is paused
    int _disableGroup = -1;                         // of buttons that rest together; -1 is none
    Core::Messaging::MessageID _clickId{};
    std::vector<Ref<Playables::Invokable>> _invokables;
    bool _activeHideButton = false;                 // shrinks away while fingers touch something else

    Vec3 _cachedScale{1};
    Tween _bounceTween, _buttonAppearTween;
    std::optional<double> _clickedAt;               // while it rests

    BOOST_DESCRIBE_CLASS(UiButton, (Button), (DoClick, DoClickSound), (),
        (_clickSound, _activeBounce, _bounceTrans, _disableDuration, _disableGroup, _clickId, _invokables, _activeHideButton))
};

/// Can ask for a second tap: the first one tips it over, and while it wobbles back, another one counts. It turns round for joy.
class UiRotateButton : public UiButton {
public:
    void Click() override;
    void RotateButton();
    void RotateButtonConfirm();
    /// The tap counts, and there is no other.
    void ConfirmButton();
    bool IsPressedOnce() const { return _buttonRotationSequence.Running(); }
    bool IsConfirmed() const { return _buttonConfirmedSequence.Running(); }
    void SetActiveState(bool isActive);
    void Reset() { Object().rotation = {}; }
    void TryKillSequence();

private:
    void OnDestroy() override { TryKillSequence(); }

    bool _oneTap = true, _confirmRotate = true;
    Ref<Button> _buttonToDisable;
    Ref<Graphic> _graphic;                          // catches touches only while the button is active
    Tween _buttonRotationSequence, _buttonConfirmedSequence;

    BOOST_DESCRIBE_CLASS(UiRotateButton, (UiButton), (RotateButton, RotateButtonConfirm, ConfirmButton, SetActiveState, Reset), (),
        (_oneTap, _confirmRotate, _buttonToDisable, _graphic))
};

}
