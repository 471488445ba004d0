/*
 * Registers a game's sounds, voices and music with the sound managers at the start, then waits a
 * moment and speaks the introduction. The derived handler adds its ambience to the game's list
 * before it calls the base start, which hands that list over, and plays the ambience afterwards.
 * The first level counts as over only after the introduction has ended and OnIntroPlayed has been
 * raised.
 */
#include "GameSoundsHandler.h"
#include "SoundManagerFeedBack.h"
#include "SoundManagerGame.h"
#include "VoSoundList.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(GameSoundsBaseHandler);
COMPONENT(GameSoundsHandler);

void GameSoundsBaseHandler::SetIntro(Ref<SoundInfo> intro) {
    if (const auto handler = Instance()) handler->_introSound = intro;
}

void GameSoundsBaseHandler::RepeatIntro() {
    if (const auto handler = Instance(); handler && !handler->_isFirstLevel && handler->_introSound) SoundManagerGame::PlaySfx(handler->_introSound, handler->Object());
}

void GameSoundsBaseHandler::OnStart() {
    static constexpr std::string_view SPOKEN = "speech/English/";
    // The introduction is one of the game's lines, so that it is heard in every language.
    if (auto* voices = dynamic_cast<VoSoundList*>(_gameSpecificVo.Get()); voices && _introSound && _introSound->Path().starts_with(SPOKEN))
        voices->Lines.push_back(_introSound->Path().substr(SPOKEN.size()));
    // Comes after the introduction has joined the lines, where "speech/English/hello" is entered
    // as "hello".
    SoundManagerGame::AddSpecificVo(_gameSpecificVo);
    if (_gameSpecificSounds) {
        // The library's entries are added to the game's own list, so without such a list they are
        // not registered here.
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
    // _introSound is read only after this wait, which is why SetIntro can still replace it until
    // then.
    AWAIT(Seconds(WAIT_LOADING_FINISH));
    if (_introSound) {
        const int spoken = SoundManagerGame::PlaySfx(_introSound, Object());       // each language takes its own time
        AWAIT(Until([spoken] { return !SoundManagerGame::IsPlaying(spoken); }));
    }
    // Raised without an introduction, too, so listeners can rely on it in either case.
    OnIntroPlayed();
    _isFirstLevel = false;
}

void GameSoundsHandler::OnStart() {
    if (_gameAmbient && _gameSpecificSounds) _gameSpecificSounds->sounds.push_back(_gameAmbient);       // so it ends with the game's sounds
    GameSoundsBaseHandler::OnStart();
    if (_gameAmbient && _gameSpecificSounds) SoundManagerGame::PlaySfx(_gameAmbient, Object());
    // A game without its own feedback list leaves the hint sounds as they are, even if single ones
    // are set here.
    if (!_feedbackSoundList) return;
    _feedbackSoundList->Initialize(1);
    SoundManagerFeedBack::AddSpecificSoundList(_feedbackSoundList);
    SoundManagerFeedBack::ReplaceHintsSounds(_feedbackGreat, _feedbackPositive, _feedbackNegative, _feedbackIdle, _feedbackHint);
}

}
