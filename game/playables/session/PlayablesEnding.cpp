/*
 * Stages the closing high five. One random number picks both the heroes' animation and the sound
 * that PlayHighFive plays when a clip calls for it. When the animator is done it calls
 * DoHighFiveFinished, which stops the particles before the listeners go on.
 */
#include "PlayablesEnding.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables {

static constexpr Vec3 BEFORE_THE_SCENE{0, 0, -100};

COMPONENT(PlayablesEnding);
COMPONENT(HighFiveAnimationEvent);

void PlayablesEnding::Initialize() {
    if (IsInitialized()) return;
    Object().SetWorldPosition(BEFORE_THE_SCENE);
    _highFiveButton->Initialize();
    _hiFiveAnimator = std::make_unique<HighFiveAnimator>(_charactorHiFiveRoot, _mibuHiFiveRoot, _charactorOriginTransform, _charactorMoveInTransform, _kivo, _mibu, _highFiveButton);
    _hiFiveAnimator->OnCompleteIntroOutAnimationAction.Add(this, &PlayablesEnding::DoHighFiveFinished);
    _backgroudFader->Initialize();
    Reset();
}

void PlayablesEnding::Reset() {
    _hiFiveAnimator->Reset();
    _endParticle->Stop();
    Object().SetActive(true);
}

void PlayablesEnding::ShowRewardSequence() {
    // Does nothing if OnCreate has already run it.
    Initialize();
    Reset();
    _backgroudFader->InvokeAction();
    // The max keeps the upper bound at 1 even if no variants are set.
    _hiFiveRandomValue = The<Random>().Between(0, std::max(_hiFiveAnimationsCount, 1));
    _hiFiveAnimator->Play(_hiFiveRandomValue);
    _endParticle->Play();
}

void PlayablesEnding::PlayHighFive() {
    // A variant beyond the list stays silent, such as number 3 with three sounds.
    if (std::size_t(_hiFiveRandomValue) < _highFiveSounds.size())
        Presentation::SoundManagerGame::PlaySfx(_highFiveSounds[std::size_t(_hiFiveRandomValue)], Object());
}

void PlayablesEnding::DoHighFiveFinished() {
    _endParticle->Stop();
    OnHighFiveFinished();
}

}
