#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/motion/StateMachine.h"
#include "game/house/world/things/TogglableObject.h"
#include "game/presentation/effects/EffectPlayers.h"

namespace KivoWorld::House {

/// Where the music of the house comes from. Each time that it is switched on it plays the next piece.
class Radio : public TogglableObject {
public:
    void CycleNewMusic();
    void StopMusic();
    /// From elsewhere, until it is switched on again.
    void PlayBackground(Ref<KivCommon::SoundInfo> music);
    void EffectOn() { Show(true); }
    void EffectOff() { Show(false); }

private:
    void OnStart() override;
    void Show(bool isPlaying);

    std::vector<Ref<KivCommon::SoundInfo>> _musics;
    Ref<Presentation::ParticlePlayer> _particle;
    Ref<StateMachine> _animator;                    // its parameter "playing"

    std::size_t _currentMusic = 0;                  // plays already when the house opens

    BOOST_DESCRIBE_CLASS(Radio, (TogglableObject), (CycleNewMusic, StopMusic, PlayBackground, EffectOn, EffectOff), (), (_musics, _particle, _animator))
};

/// Goes off when the child closes the game menu: the heroes are to be looked at then.
class TvEventReceiver : public Component {
    void OnEnable() override;
    void OnDisable() override;
    void OnHideGameMenu();

    Ref<TogglableObject> _tvToggle;

    BOOST_DESCRIBE_CLASS(TvEventReceiver, (Component), (), (), (_tvToggle))
};

}
