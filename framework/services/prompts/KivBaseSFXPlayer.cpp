/*
 * Plays clips on one audio source and gives each a number, by which a caller can stop it or
 * recognise its end. OnUpdate notices when a clip has run out and raises OnSFXPlaybackComplete; a
 * clip that is stopped or replaced raises nothing. KivBaseParentalGuidance remembers the number of
 * its own prompt, to stop that one and not a later sound.
 */
#include "KivBaseSFXPlayer.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include "framework/core/modules/KivGameSettingsProxyManager.h"

using Kiv::Base::GameSettings::KivGameSettingsProxyManager;

COMPONENT(KivBaseSFXPlayer);

void KivBaseSFXPlayer::Initialize() {
    _audioSource = Object().Add<AudioSource>();
    const auto settings = KivGameSettingsProxyManager::Instance();
    // Without a settings manager sounds count as switched on.
    _canPlaySFX = !settings || settings->GetSettingState(Setting::SFX);
    if (settings) settings->OnSettingChanged.Add(this, &KivBaseSFXPlayer::SettingChanged);
}

void KivBaseSFXPlayer::SettingChanged(Setting setting, bool isOn) {
    if (setting != Setting::SFX) return;
    _canPlaySFX = isOn;
    // This also ends a clip that was started with ignoreGameSFXState.
    if (!isOn) StopCurrentSFX();
}

int KivBaseSFXPlayer::PlaySFX(const Ref<AudioClip>& clip, bool ignoreGameSFXState) {
    // A refused request leaves the current clip playing.
    if (!clip || (!_canPlaySFX && !ignoreGameSFXState)) return EmptySoundID;
    StopCurrentSFX();
    _audioSource->clip = clip;
    _audioSource->Play();
    return _currentSoundID = The<Random>().Between(0, INT32_MAX);
}

Ref<AudioClip> KivBaseSFXPlayer::GetLocalizedClip(const std::string& prompt, const std::string& suffix) {
    KivBaseLanguage language = KivBaseLanguageManager::Instance().Language();
    if (language == KivBaseLanguage::EnglishAU || language == KivBaseLanguage::EnglishGB) language = KivBaseLanguage::English;
    const auto clipIn = [&](KivBaseLanguage spoken) { return "speech/" + ToText(spoken) + "/" + prompt + suffix; };
    // EnglishGB and the prompt ParentalGuidance lead to speech/English/ParentalGuidance.ogg. Has
    // is asked with the ending, TryLoad without it.
    if (!World::Get().resources.Has(clipIn(language) + ".ogg")) language = KivBaseLanguage::English;       // until that one's voice is there
    return World::Get().TryLoad<AudioClip>(clipIn(language));
}

int KivBaseSFXPlayer::PlayLocalizedSFX(const std::string& prompt, const std::string& suffix, bool ignoreGameSFXState) {
    return PlaySFX(GetLocalizedClip(prompt, suffix), ignoreGameSFXState);
}

void KivBaseSFXPlayer::StopSFX(int soundID) {
    if (soundID == _currentSoundID) StopCurrentSFX();
}

void KivBaseSFXPlayer::StopCurrentSFX() {
    _audioSource->Stop();
    _audioSource->clip = nullptr;
    _currentSoundID = EmptySoundID;
}

void KivBaseSFXPlayer::OnUpdate() {
    if (_currentSoundID == EmptySoundID || _audioSource->IsPlaying()) return;
    // The number is cleared before the event, so a listener can start the next clip and its number
    // stays.
    const int ended = std::exchange(_currentSoundID, EmptySoundID);
    _audioSource->clip = nullptr;
    OnSFXPlaybackComplete(ended);
}

void KivBaseParentalGuidance::PlayGuidanceRequiredSFX(bool ignoreGameSFXState) {
    The<KivBaseParentalGuidance>()._currentSoundID = KivBaseSFXPlayer::Instance()->PlayLocalizedSFX(ParentalGuidanceResourcesSFXFolderName, ignoreGameSFXState);
}

void KivBaseParentalGuidance::StopGuidanceRequiredSFX() { KivBaseSFXPlayer::Instance()->StopSFX(std::exchange(The<KivBaseParentalGuidance>()._currentSoundID, 0)); }
