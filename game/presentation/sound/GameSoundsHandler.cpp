#include "GameSoundsHandler.h"
#include "SoundManagerFeedBack.h"
#include "SoundManagerGame.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(GameSoundsBaseHandler);
COMPONENT(GameSoundsHandler);

void GameSoundsBaseHandler::SetIntro(Ref<SoundInfo> intro) {
    if (const auto handler = Instance()) handler->_introSound = intro;
}

void GameSoundsBaseHandler::OnStart() {
    SoundManagerGame::AddSpecificVo(_gameSpecificVo);
    if (_gameSpecificSounds) {
        if (_voLibrary) std::ranges::copy(_voLibrary->GetEntries(), std::back_inserter(_gameSpecificSounds->sounds));
        SoundManagerGame::AddSpecificSoundList(_gameSpecificSounds);
    }
    if (_gameMusic && _gameMusicList) {
        SoundManagerGame::AddMusicSoundList(_gameMusicList);
        SoundManagerGame::PlayMusic(_gameMusic);
    }
    Start(PlayIntro());
}

Routine GameSoundsBaseHandler::PlayIntro() {
    AWAIT(Seconds(WAIT_LOADING_FINISH));
    if (_introSound) {
        SoundManagerGame::PlaySfx(_introSound, Object());
        const auto clip = _introSound->GetAudioClip();
        AWAIT(Seconds(clip ? clip->Length() : 0));
    }
    OnIntroPlayed();
    _isFirstLevel = false;
}

void GameSoundsHandler::OnStart() {
    GameSoundsBaseHandler::OnStart();
    if (_gameAmbient && _gameSpecificSounds) SoundManagerGame::PlaySfx(_gameAmbient, Object());
    if (!_feedbackSoundList) return;
    _feedbackSoundList->Initialize(1);
    SoundManagerFeedBack::AddSpecificSoundList(_feedbackSoundList);
    SoundManagerFeedBack::ReplaceHintsSounds(_feedbackGreat, _feedbackPositive, _feedbackNegative, _feedbackIdle, _feedbackHint);
}

}
