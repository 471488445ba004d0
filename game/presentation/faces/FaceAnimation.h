#pragma once
#include "game/actions/Invokable.h"

namespace KivoWorld::Presentation {

/// Shows another face for a moment: it eats.
class FaceAnimation : public Component {
public:
    void DoFaceAnimation();

private:
    void OnEnable() override { Show(false); }
    void Show(bool isEating);
    Routine EatingSequence();

    Ref<SceneObject> _turnOn, _turnOff;                     // the other face, and the usual one
    Routine _faceCorroutine;

    BOOST_DESCRIBE_CLASS(FaceAnimation, (Component), (DoFaceAnimation), (), (_turnOn, _turnOff))
};

/// The same as an action.
class FaceAnimationTrigger : public Playables::Invokable {
public:
    void InvokeAction() override;

private:
    Ref<FaceAnimation> _anim;                               // else the one at or below its object

    BOOST_DESCRIBE_CLASS(FaceAnimationTrigger, (Invokable), (), (), (_anim))
};

}
