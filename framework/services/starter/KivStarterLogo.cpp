/*
 * Hides both logos, picks the one for the language, and plays it through its fades before
 * reporting the end. Initialize must come before Play, which uses the picked fader.
 */
#include "KivStarterLogo.h"
#include "engine/data/Describe.h"
#include "framework/core/languages/KivBaseLanguage.h"

COMPONENT(KivStarterLogo);

void KivStarterLogo::Initialize() {
    faderChinese->Hide();
    faderEnglish->Hide();
    fader = KivBaseLanguageChecker::IsChinese() ? faderChinese : faderEnglish;
}

void KivStarterLogo::Play() { Start(Run()); }

Routine KivStarterLogo::Run() {
    fader->Show();
    fader->FadeIn(FadeDuration);
    // Covers fade-in and stay, 1.6 + 2 = 3.6 seconds; the fade-out brings the whole to 5.2.
    AWAIT(Seconds(FadeDuration + StayDuration));
    fader->FadeOut(FadeDuration);
    AWAIT(Seconds(FadeDuration));
    fader->Hide();
    OnLogoComplete();
}
