#pragma once
#include "engine/core/Present.h"
#include "AudioLibrary.h"
#include "common/sound/SoundList.h"

namespace KivoWorld::Presentation {

/// Hands a game's sounds, voices and music over when the game begins, and speaks its introduction.
class GameSoundsBaseHandler : public Component {
public:
    using SoundInfo = KivCommon::SoundInfo;
    using SoundList = KivCommon::SoundList;

    static Ref<GameSoundsBaseHandler> Instance() { return Present<GameSoundsBaseHandler>::Get(); }
    /// Until the introduction has been heard.
    static bool IsFirstLevel() { return !Instance() || Instance()->_isFirstLevel; }
    /// Call it within the first second.
    static void SetIntro(Ref<SoundInfo> intro);
    /// For a child who waits; only once it has been heard.
    static void RepeatIntro();
    Event<> OnIntroPlayed;

protected:
    static constexpr float WAIT_LOADING_FINISH = 1;         // seconds
    void OnCreate() override { Present<GameSoundsBaseHandler>::Is(*this); }
    void OnStart() override;

    Ref<SoundList> _gameSpecificSounds;                     // goes when the next game brings its own

private:
    Routine PlayIntro();

    bool _isFirstLevel = true;
    Ref<SoundList> _gameMusicList;
    Ref<SoundInfo> _gameMusic;
    Ref<SoundList> _gameSpecificVo;
    Ref<SoundInfo> _introSound;
    Ref<AudioLibrary> _voLibrary;                           // joins the game's sounds

    BOOST_DESCRIBE_CLASS(GameSoundsBaseHandler, (Component), (OnIntroPlayed), (_gameSpecificSounds),
        (_gameMusicList, _gameMusic, _gameSpecificVo, _introSound, _voLibrary))
};

/// The same for a game that has an ambience, and its own answers to what the child does.
class GameSoundsHandler : public GameSoundsBaseHandler {
    void OnStart() override;

    Ref<SoundInfo> _gameAmbient, _feedbackGreat, _feedbackPositive, _feedbackNegative, _feedbackIdle, _feedbackHint;
    Ref<SoundList> _feedbackSoundList;

    BOOST_DESCRIBE_CLASS(GameSoundsHandler, (GameSoundsBaseHandler), (), (),
        (_gameAmbient, _feedbackGreat, _feedbackPositive, _feedbackNegative, _feedbackIdle, _feedbackHint, _feedbackSoundList))
};

}
