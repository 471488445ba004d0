#include "SoundTriggers.h"
#include "engine/data/Describe.h"
#include "game/shell/databases/VoiceDatabases.h"

namespace KivoWorld::Presentation {

COMPONENT(SoundTrigger);
COMPONENT(InvokeSound);
COMPONENT(InvokeVoice);
COMPONENT(SoundDelayTrigger);
COMPONENT(SoundEffectTrigger);
COMPONENT(AudioSourceUpdater);
COMPONENT(SoundPreloader);

void SoundInfoReference::Play() {
    const double now = World::Get().time.now;
    if (!Active || !Sound || (CoolDown > 0 && _lastTimePlayed && now <= *_lastTimePlayed + CoolDown)) return;
    _lastTimePlayed = now;
    SoundManagerGame::StopSfx(_lastPlayed);
    _lastPlayed = SoundManagerGame::PlaySfx(Sound);
}

void SoundInfoReference::Stop() const {
    if (Active && Sound) SoundManagerGame::StopSfx(std::string(Sound->Name()));
}

Routine SoundDelayTrigger::PlaySections() {
    AWAIT(NextFrame());
    for (std::size_t i = 0; i < _sounds.size(); ++i) {
        _sounds[i].Play();
        AWAIT(Seconds(_sounds[i].Duration()));
    }
}

void SoundPreloader::OnStart() {
    if (const auto manager = World::Get().First<SoundManagerGame>()) manager->Initialize();
    if (!_gameSpecificSounds || !_soundsToLoad.Db) return;
    _gameSpecificSounds->sounds = _soundsToLoad.Db->Get().SoundInfos;
    _gameSpecificSounds->Initialize(1);
    SoundManagerGame::AddSpecificSoundList(_gameSpecificSounds);
}

}
