#pragma once
#include "engine/sound/AudioSource.h"
#include "framework/core/base/KivBaseService.h"
#include "framework/core/events/KivFrameworkEvents.h"

/// Plays the framework's spoken prompts, one at a time, in its language, and only while parents have sounds switched on.
class KivBaseSFXPlayer : public Kiv::Base::KivBaseService<KivBaseSFXPlayer> {
public:
    static constexpr int EmptySoundID = -1;

    static Ref<KivBaseSFXPlayer> Instance() { return KivBaseService::Instance(&KivBaseSFXPlayer::Initialize); }
    /// The sound's id, or EmptySoundID if none is played. It ends the last one.
    int PlaySFX(const Ref<AudioClip>& clip, bool ignoreGameSFXState);
    /// speech/LANGUAGE/PROMPT, where all English is one.
    int PlayLocalizedSFX(const std::string& prompt, bool ignoreGameSFXState) { return PlayLocalizedSFX(prompt, "", ignoreGameSFXState); }
    int PlayLocalizedSFX(const std::string& prompt, const std::string& suffix, bool ignoreGameSFXState);
    /// Only that one.
    void StopSFX(int soundID);
    int CurrentSoundID() const { return _currentSoundID; }
    Event<int> OnSFXPlaybackComplete;                       ///< it ended by itself
    static Ref<AudioClip> GetLocalizedClip(const std::string& prompt, const std::string& suffix);

private:
    using Setting = Kiv::Base::GameSettings::KivGameSettingsProxySetting;
    void Initialize();
    void SettingChanged(Setting setting, bool isOn);
    void StopCurrentSFX();
    void OnUpdate() override;

    Ref<AudioSource> _audioSource;
    int _currentSoundID = EmptySoundID;
    bool _canPlaySFX = true;

    BOOST_DESCRIBE_CLASS(KivBaseSFXPlayer, (Component), (), (), ())
};

/// Asks a child to fetch a parent.
class KivBaseParentalGuidance {
public:
    static constexpr char ParentalGuidanceResourcesSFXFolderName[] = "ParentalGuidance";
    static void PlayGuidanceRequiredSFX(bool ignoreGameSFXState);
    static void StopGuidanceRequiredSFX();

private:
    int _currentSoundID = 0;
};
