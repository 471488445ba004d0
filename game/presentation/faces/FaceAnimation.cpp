/*
 * Swaps two objects for a while, so that one of the two faces shows.
 */
#include "FaceAnimation.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(FaceAnimation);
COMPONENT(FaceAnimationTrigger);

static constexpr double EATING = 2;                         // seconds

void FaceAnimation::DoFaceAnimation() {
    // Calls at 0 and 1.5 seconds end at 3.5: without the stop, the first run would bring the usual
    // face back at 2.
    _faceCorroutine.Stop();
    _faceCorroutine = Start(EatingSequence());
}

void FaceAnimation::Show(bool isEating) {
    _turnOn->SetActive(isEating);
    _turnOff->SetActive(!isEating);
}

Routine FaceAnimation::EatingSequence() {
    Show(true);
    AWAIT(Seconds(EATING));
    Show(false);
}

void FaceAnimationTrigger::InvokeAction() {
    if (!_anim) _anim = Object().GetBelow<FaceAnimation>();
    if (_anim) _anim->DoFaceAnimation();
}

}
