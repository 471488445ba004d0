#pragma once
#include "framework/core/languages/KivBaseLanguage.h"

/// Asks for a grown-up to help with signing in.
class KivAccountLoginGuidance {
public:
    static constexpr char LOGIN_GUIDANCE_RESOURCES_SFX_FOLDER_NAME[] = "LoginGuidance";
    /// In the present language, or in one of the caller's.
    static void PlayGuidanceRequiredSFX(bool isLocalized, KivBaseLanguage specificLanguage, bool ignoreGameSFXState);
    /// Only if it is still what is heard.
    static void StopGuidanceRequiredSFX();

private:
    int _currentSoundID = 0;
};
