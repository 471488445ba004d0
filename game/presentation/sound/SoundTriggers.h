#pragma once
#include "SoundSection.h"
#include "common/input/KivInput.h"
#include "game/actions/Invokable.h"
#include "game/core/helpers/Attributes.h"
#include "game/presentation/effects/EffectTrigger.h"

namespace KivoWorld::House::Database { class SoundDatabase; }

/// Small things that play a sound when something happens.
namespace KivoWorld::Presentation {

using KivCommon::SoundInfo;

/// A sound that a thing makes; a new play ends the last one.
struct SoundInfoReference {
    bool Active = false;
    int DatabaseId = 0, SoundId = 0;                        ///< where tools found the sound
    float CoolDown = 0;                                     ///< seconds in which it does not play again
    Ref<SoundInfo> Sound;

    void Play();
    void Stop() const;

    BOOST_DESCRIBE_CLASS(SoundInfoReference, (), (Active, DatabaseId, SoundId, CoolDown, Sound), (), ())

private:
    int _lastPlayed = -1;
    std::optional<double> _lastTimePlayed;
};

/// Lets scenes play such a sound.
class SoundTrigger : public Component {
public:
    void Play() { _sound.Play(); }
    void Stop() { _sound.Stop(); }

private:
    SoundInfoAttribute() SoundInfoReference _sound;

    BOOST_DESCRIBE_CLASS(SoundTrigger, (Component), (Play, Stop), (), (_sound))
};

/// Plays a sound as an action.
class InvokeSound : public Playables::Invokable {
public:
    void InvokeAction() override { SoundManagerGame::PlaySfx(_sound, Object()); }

private:
    Ref<SoundInfo> _sound;

    BOOST_DESCRIBE_CLASS(InvokeSound, (Invokable), (), (), (_sound))
};

/// Says something as an action; nobody speaks at the same time.
class InvokeVoice : public Playables::Invokable {
public:
    void InvokeAction() override { SoundManagerGame::PlayVoSingleMode(_sound, 0.2f); }

private:
    Ref<SoundInfo> _sound;

    BOOST_DESCRIBE_CLASS(InvokeVoice, (Invokable), (), (), (_sound))
};

/// Plays sounds one after the other, each after the pause of the one before.
class SoundDelayTrigger : public Playables::Invokable {
public:
    void InvokeAction() override { Start(PlaySections()); }
    void TriggerSound() { InvokeAction(); }

private:
    Routine PlaySections();

    std::vector<SoundSection> _sounds;

    BOOST_DESCRIBE_CLASS(SoundDelayTrigger, (Invokable), (TriggerSound), (), (_sounds))
};

/// The sound of the effect on the same object.
class SoundEffectTrigger : public EffectTrigger {
public:
    void TriggerMe() override { _soundId = SoundManagerGame::PlaySfx(_sound, Object()); }
    void StopTrigger() override { if (SoundManagerGame::Instance()) SoundManagerGame::StopSfx(_soundId); }

private:
    void OnEnable() override { if (_onEnable) TriggerMe(); }
    void OnDisable() override { if (_onEnable) StopTrigger(); }

    bool _onEnable = false;                                 // also whenever it is switched on
    Ref<SoundInfo> _sound;
    int _soundId = -1;

    BOOST_DESCRIBE_CLASS(SoundEffectTrigger, (EffectTrigger), (), (), (_onEnable, _sound))
};

/// Steps of who is seen: clear when a walk begins, softer as it goes on.
class Footsteps : public Component {
public:
    void Step();

private:
    Ref<SoundInfo> _sound;
    double _began = 0, _last = 0;

    BOOST_DESCRIBE_CLASS(Footsteps, (Component), (Step), (), (_sound))
};

/// Mutes a source of its own object that belongs to no sound player, when the child has switched effects off.
class AudioSourceUpdater : public Component {
    void OnEnable() override { Get<AudioSource>()->mute = !KivCommon::SoundPlayer::SfxGameSettingsState(); }

    BOOST_DESCRIBE_CLASS(AudioSourceUpdater, (Component), (), (), ())
};

/// A soft tap where a touch would stay without an answer: the child hears that it was felt. Instruments answer by themselves.
class TouchAnswer : public Component {
    void OnStart() override { KivInput::Instance()->OnTouchDown.Add(this, &TouchAnswer::Feel); }
    void OnLateUpdate() override;
    void Feel(KivTouch& touch) { Start(Answer(touch)); }
    Routine Answer(Ref<KivTouch> touch);

    Ref<SoundInfo> _sound;
    int _begun = 0;                                         // sounds until the last frame: what is touched may answer before this hears of it

    BOOST_DESCRIBE_CLASS(TouchAnswer, (Component), (), (), (_sound))
};

/// Sounds of the house's database.
struct SoundDatabaseReference {
    int DatabaseId = 0;                                     ///< where tools found it
    Ref<House::Database::SoundDatabase> Db;
    BOOST_DESCRIBE_CLASS(SoundDatabaseReference, (), (DatabaseId, Db), (), ())
};

/// Makes them the sounds of the scene.
class SoundPreloader : public Component {
    void OnStart() override;

    SoundDatabaseAttribute() SoundDatabaseReference _soundsToLoad;
    Ref<KivCommon::SoundList> _gameSpecificSounds;

    BOOST_DESCRIBE_CLASS(SoundPreloader, (Component), (), (), (_soundsToLoad, _gameSpecificSounds))
};

}
