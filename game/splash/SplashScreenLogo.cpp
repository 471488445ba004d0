/*
 * Chooses the logo's drawing once, at creation, and scales it to nothing when the base class
 * reports its message.
 */
#include "SplashScreenLogo.h"
#include "engine/data/Describe.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Splash {

COMPONENT(SplashScreenLogo);

void SplashScreenLogo::OnCreate() {
    MessageListenerBase::OnCreate();
    const auto language = Core::Localization::LanguageUtility::CurrentLanguage();
    // Every language but the two Chinese ones gets the English drawing.
    _logo->SetArt(language == KivBaseLanguage::ChineseTraditional  ? _traditionalChineseSvg
                  : language == KivBaseLanguage::ChineseSimplified ? _simplifiedChineseSvg
                                                                   : _englishSvg);
}

// InBack swells it slightly before it shrinks.
void SplashScreenLogo::OnMessageReceived() { To(*_logo, _logo->Object().scale, Scale(Vec3(0)), _tweenDuration).Ease(Ease::InBack); }

}
