#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/draw/Drawable.h"
#include "engine/motion/StateMachine.h"
#include "engine/physics/Collider.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables::CategoryGames::PanFlute {

using KivCommon::SoundInfo;

/// A worm with a tone of its own.
class OrderedItem : public Component {
public:
    Ref<Collider> HintPoint;                        ///< where the hand takes it

    float GetOffset() const { return _offsetHeight; }
    /// After so many delays, which are seconds.
    void Appear(int index, float delay) { Start(AppearLater(float(index) * delay)); }
    void Idle();
    void StartTapped();
    void StopTapped();
    void StopAllAnimation();
    /// After so many seconds.
    void StartSing(float delay) { Start(SingAndStay(delay)); }
    /// Sings once more, and is gone.
    void Disapear(float delay) { Start(DisapearSequence(delay)); }
    Routine DisapearSequence(float delay);

private:
    void OnCreate() override;
    Routine AppearLater(float seconds);
    Routine Sing(float delay);
    Routine SingAndStay(float delay);
    void ShowIdle(bool isIdle) const;
    void StopPickedSounds() const;
    void BringForward(bool isHeld) const;
    /// Its face, and the whole worm with it.
    void Play(const Ref<SingleSequenceAnimator>& face, const char* motion) const;

    Ref<SoundInfo> _onPicked, _onPickedLoop, _onSing, _onEnter, _onVanish;
    Ref<SingleSequenceAnimator> _appearAnim, _idleAnim, _singAnim, _tappedAnim, _disapearAnim;
    Ref<StateMachine> _body;                        // its states are called appear, idle, sing, tapped and disappear
    Ref<Presentation::EffectController> _startNumberFx, _endNumberFx, _noteFx;
    float _offsetHeight = 0;                        // how far it hangs below the finger
    std::vector<Ref<Drawable>> _activeOnIdle;
    int _pickedLoop = -1;

    BOOST_DESCRIBE_CLASS(OrderedItem, (Component), (HintPoint, Idle, StartSing), (), (_onPicked, _onPickedLoop, _onSing, _onEnter, _onVanish, _appearAnim, _idleAnim, _singAnim, _tappedAnim,
        _disapearAnim, _body, _startNumberFx, _endNumberFx, _noteFx, _offsetHeight, _activeOnIdle))
};

}
