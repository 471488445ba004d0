/*
 * Moves two characters to a point in front of the child and back with tweens, while their state
 * machines are told what to play. Play shows them and listens to the button; a tap, or a direct
 * Stop, starts the routine Disappear, whose tween ends in Away, where they are hidden and the out
 * event is raised. Dispose ends tweens and routine and removes the listener, which Reset uses to
 * start from a clean state.
 */
#include "HighFiveAnimator.h"

namespace KivoWorld::Playables {

// In seconds: from Stop until Away it takes about 0.5 + 0.1 + 1.5 = 2.1.
static constexpr float COMING = 0.3f, LEAVING = 1.5f;
static constexpr double CLAPPING = 0.5, TURNING_AWAY = 0.1;

HighFiveAnimator::HighFiveAnimator(Ref<SceneObject> charactorHiFiveRoot, Ref<SceneObject> mibuHiFiveRoot, Ref<SceneObject> originTransform,
                                   Ref<SceneObject> moveInTransform, Ref<SceneObject> kivo, Ref<SceneObject> mibu, Ref<HighFiveButton> highFiveButton)
    : _charactorHiFiveRoot(charactorHiFiveRoot), _mibuHiFiveRoot(mibuHiFiveRoot), _originTransform(originTransform), _moveInTransform(moveInTransform),
      _kivo(kivo), _mibu(mibu), _highFiveButton(highFiveButton), _kivoAnimator(kivo->Get<StateMachine>()), _mibuAnimator(mibu->Get<StateMachine>()) {
    // This reaches EnableHighFive, which uses the button's collider, so the button must be
    // initialized before an animator is made.
    Reset();
}

void HighFiveAnimator::Reset() {
    Dispose();
    _kivo->SetActive(false);
    _mibu->SetActive(false);
    _highFiveButton->EnableHighFive(false);
}

void HighFiveAnimator::Dispose() {
    _showAnimalsTween.Kill();
    _hideAnimalsTween.Kill();
    CancelDisappearTask();
    if (_highFiveButton) _highFiveButton->OnTapHighFiveAction.Remove(this, &HighFiveAnimator::Stop);
}

void HighFiveAnimator::Play(int animationValue) {
    _charactorHiFiveRoot->SetWorldPosition(_originTransform->WorldPosition());
    _mibu->SetParent(*_mibuHiFiveRoot);
    // Set after the change of parent, so that Mibu stands exactly at its own place, without an
    // offset kept from before.
    _mibu->position = Vec3(0);
    _mibu->scale = Vec3(1);
    _kivo->SetActive(true);
    _mibu->SetActive(true);
    for (const auto& animator : {_kivoAnimator, _mibuAnimator}) {
        animator->Set("highFiveType", float(animationValue));
        animator->On("appear");
    }
    _highFiveButton->OnTapHighFiveAction.Add(this, &HighFiveAnimator::Stop);        // for this showing
    _showAnimalsTween = MoveTo(*_charactorHiFiveRoot, _moveInTransform->WorldPosition(), COMING).Ease(Ease::OutExpo)
                            .OnDone([this] { OnCompleteIntroInAnimationAction(); });
}

void HighFiveAnimator::Stop() {
    // Removed first, so that one showing reacts to one tap.
    _highFiveButton->OnTapHighFiveAction.Remove(this, &HighFiveAnimator::Stop);
    _highFiveButton->EnableHighFive(false);
    CancelDisappearTask();
    _disappearTask = World::Get().Start(Disappear(CLAPPING));
}

Routine HighFiveAnimator::Disappear(double delay) {
    AWAIT(Seconds(delay));
    _kivoAnimator->On("disappear");
    _mibuAnimator->On("disappear");
    AWAIT(Seconds(TURNING_AWAY));
    // Both tweens move the same root. After an early tap the one coming in might still run and
    // would pull against the one going out.
    _showAnimalsTween.Kill();
    _hideAnimalsTween = MoveTo(*_charactorHiFiveRoot, _originTransform->WorldPosition(), LEAVING).Ease(Ease::OutExpo).OnDone(this, &HighFiveAnimator::Away);
}

void HighFiveAnimator::Away() {
    _kivo->SetActive(false);
    _mibu->SetActive(false);
    OnCompleteIntroOutAnimationAction();
}

}
