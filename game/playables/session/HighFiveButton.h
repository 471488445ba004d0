#pragma once
#include "common/input/KivRaycastReceiver.h"
#include "engine/physics/Collider.h"
#include "game/core/base/IInitializable.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables {

/// Waits for the child to clap a raised hand, or to open a box, and goes on by itself after a while. Each time that it is enabled it
/// tells of one tap.
class HighFiveButton : public Component, public Core::Base::Initializable {
public:
    Event<> OnTapHighFiveAction;

    void Initialize() override;
    void EnableHighFive(bool state);

private:
    void OnCreate() override { Initialize(); }
    Routine TapByItself();
    void Touch(KivRaycastHit) { Tap(); }
    void Tap();

    float _autoWaitingTime = 3;
    Ref<Presentation::EffectController> _tapEffect;

    Ref<Collider> _highFiveCollider;
    Ref<KivRaycastReceiver> _raycastReceiver;
    Routine _auto;

    BOOST_DESCRIBE_CLASS(HighFiveButton, (Component), (OnTapHighFiveAction, EnableHighFive), (), (_autoWaitingTime, _tapEffect))
};

}
