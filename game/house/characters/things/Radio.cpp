/*
 * Plays the music of the house through the sound manager, while animator and particles show
 * whether it is on. A second component turns the television off when the game menu hides.
 */
#include "Radio.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(Radio);
COMPONENT(TvEventReceiver);

void Radio::OnStart() {
    TogglableObject::OnStart();
    EffectOn();
}

void Radio::CycleNewMusic() {
    if (_musics.empty()) return;
    // Steps on before playing, as the first piece counts as playing already: three pieces go 1, 2,
    // 0. The check for an empty list also keeps the modulo from dividing by zero.
    _currentMusic = (_currentMusic + 1) % _musics.size();
    Presentation::SoundManagerGame::PlayMusic(_musics[_currentMusic]);
    EffectOn();
}

void Radio::StopMusic() {
    Presentation::SoundManagerGame::StopCurrentMusic();
    EffectOff();
}

void Radio::PlayBackground(Ref<KivCommon::SoundInfo> music) { Presentation::SoundManagerGame::PlayMusic(music); }

// Animator and particles are both optional.
void Radio::Show(bool isPlaying) {
    if (_animator) _animator->Set("playing", isPlaying);
    if (!_particle) return;
    if (isPlaying) _particle->InvokeAction();
    else _particle->Stop();
}

void TvEventReceiver::OnEnable() { MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &TvEventReceiver::OnHideGameMenu); }
void TvEventReceiver::OnDisable() { MessageCenter::Instance().RemoveEventListener(MessageID::House_HideGameMenu, this, &TvEventReceiver::OnHideGameMenu); }
void TvEventReceiver::OnHideGameMenu() { _tvToggle->ToggleOff(); }

}
