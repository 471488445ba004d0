#include "FaceAnimation.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(FaceAnimation);
COMPONENT(FaceAnimationTrigger);

static constexpr double EATING = 2;                         // seconds

void FaceAnimation::DoFaceAnimation() {
    _faceCorroutine.Stop();
    _faceCorroutine = Start(EatingSequence());
}

Routine FaceAnimation::EatingSequence() {
    _turnOn->SetActive(true);
    _turnOff->SetActive(false);
    AWAIT(Seconds(EATING));
    _turnOn->SetActive(false);
    _turnOff->SetActive(true);
}

void FaceAnimationTrigger::InvokeAction() {
    if (!_anim) _anim = Object().GetBelow<FaceAnimation>();
    if (_anim) _anim->DoFaceAnimation();
}

}
