#pragma once
#include "engine/core/Present.h"
#include "common/sound/SoundPlayer.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Presentation {

/// Through this every scene plays its effects, voices and music. What can be played lies in the sound lists that were handed to it, and
/// goes by the names of the sounds; what plays goes by the number that Play gave, -1 for nothing. Without one in the scene all is silent.
class SoundManagerGame : public Component, public Core::Base::Initializable {
public:
    using SoundInfo = KivCommon::SoundInfo;
    using SoundList = KivCommon::SoundList;

    static Ref<SoundManagerGame> Instance() { return Present<SoundManagerGame>::Get(); }
    /// From here on it is the scene's: a second one there destroys itself. That of a scene which still leaves, gives way.
    void Initialize() override;

    /// The sounds of the present game, in place of those of the last, which are destroyed.
    static void AddSpecificSoundList(Ref<SoundList> soundList);
    static void AddSpecificVo(Ref<SoundList> voSoundList);
    /// The voices added last; null once they are gone.
    static Ref<SoundList> SpecificSoundList() { return _specificSoundList; }
    /// It plays from a copy. Only the first list counts.
    static void AddMusicSoundList(Ref<SoundList> soundList);

    /// Changes over when the present piece has faded; or at once, from the same share of the new piece on.
    static void PlayMusic(Ref<SoundInfo> music, bool playFromLastMusicPoint = false);
    static void PlayMusic(const std::string& music, bool playFromLastMusicPoint = false);
    static void StopCurrentMusic();

    /// Heard from the parent, or else from the manager.
    static int PlaySfx(Ref<SoundInfo> sfx, Ref<SceneObject> parent = nullptr);
    static int PlaySfx(Ref<SoundInfo> sfx, Ref<SceneObject> parent, float pitch);
    static int PlaySfx(const std::string& sfxName, Ref<SceneObject> parent = nullptr);
    /// Fades are seconds; -1 is the sound's own.
    static void StopSfx(int id, float fadeTime = 0.5f);
    static void StopSfx(const std::string& nameSound);
    static void MuteSfx(int id, float fadeout);
    static void UnMuteSfx(int id, float fadeout);
    static bool IsPlaying(int soundId);

    /// Ends the line that was begun this way before.
    static int PlayVoSingleMode(Ref<SoundInfo> effect, float fadeoutPre);
    static int PlayVoSingleMode(const std::string& effect, float fadeoutPre);

    bool IsSoundPlaying(int id) const { return _soundPlayerFx->IsSoundPlaying(id); }
    bool IsSoundPlaying(const std::string& soundName) const { return _soundPlayerFx->IsSoundPlaying(soundName); }
    void SetPitch(int soundId, float pitch) { _soundPlayerFx->SetPitch(soundId, pitch); }
    void SetVolume(int soundId, float volume) { _soundPlayerFx->SetVolume(soundId, volume, false); }

private:
    void OnStart() override;
    Routine ChangeMusic(std::string music, bool playFromLastMusicPoint);
    static inline Ref<SoundList> _specificSoundList;

    Ref<KivCommon::SoundPlayer> _soundPlayerFx, _soundPlayerMusic;
    Ref<SoundList> _previousGameSoundList, _previousMusicSoundList;
    Routine _musicChange;
    int _musicId = -1, _previousVo = -1;

    BOOST_DESCRIBE_CLASS(SoundManagerGame, (Component), (Initialize), (), (_soundPlayerFx, _soundPlayerMusic))
};

}
