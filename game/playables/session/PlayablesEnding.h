#pragma once
#include "HighFiveAnimator.h"
#include "common/sound/SoundInfo.h"
#include "engine/draw/Particles.h"
#include "game/playables/blocks/GroupLooks.h"

namespace KivoWorld::Playables {

/// Kivo and Mibu come and hold up their hands, and the child claps them. Any scene can end like that: it calls ShowRewardSequence and
/// goes on at OnHighFiveFinished. The sounds must be in one of the scene's sound lists.
class PlayablesEnding : public Component, public IInitializable {
public:
    Event<> OnHighFiveFinished;

    /// It moves far before the scene, where only a camera of its own sees it.
    void Initialize() override;
    bool IsInitialized() const override { return bool(_hiFiveAnimator); }
    void ShowRewardSequence();
    /// Everybody is away at once, and nothing is told.
    void Reset();

    /// The sound of the present variant.
    void PlayHighFive();
    void DoHighFiveFinished();
    Ref<KivoWorld::Playables::HighFiveButton> HighFiveButton() const { return _highFiveButton; }

private:
    void OnCreate() override { Initialize(); }

    std::vector<Ref<KivCommon::SoundInfo>> _highFiveSounds;                 // one for each variant
    Ref<SceneObject> _charactorOriginTransform, _charactorMoveInTransform;  // from out of sight to where the child sees them
    Ref<SceneObject> _charactorHiFiveRoot, _mibuHiFiveRoot, _kivo, _mibu;
    Ref<KivoWorld::Playables::HighFiveButton> _highFiveButton;
    int _hiFiveAnimationsCount = 4;
    Ref<Particles> _endParticle;
    Ref<GroupFader> _backgroudFader;

    std::unique_ptr<HighFiveAnimator> _hiFiveAnimator;
    int _hiFiveRandomValue = 0;

    BOOST_DESCRIBE_CLASS(PlayablesEnding, (Component), (OnHighFiveFinished, Initialize, ShowRewardSequence, Reset), (),
        (_highFiveSounds, _charactorOriginTransform, _charactorMoveInTransform, _charactorHiFiveRoot, _mibuHiFiveRoot, _kivo, _mibu, _highFiveButton,
         _hiFiveAnimationsCount, _endParticle, _backgroudFader))
};

/// Stands on a hero for its clips to call. Of two heroes who play the same clip, only the one with a listener is heard.
class HighFiveAnimationEvent : public Component {
public:
    void EnableButton() { Enable(true); }
    void DisableButton() { Enable(false); }
    void PlayHighFiveSound() { if (_endGameListener) _endGameListener->PlayHighFive(); }

private:
    void Enable(bool state) { if (_endGameListener) _endGameListener->HighFiveButton()->EnableHighFive(state); }

    Ref<PlayablesEnding> _endGameListener;

    BOOST_DESCRIBE_CLASS(HighFiveAnimationEvent, (Component), (EnableButton, DisableButton, PlayHighFiveSound), (), (_endGameListener))
};

}
