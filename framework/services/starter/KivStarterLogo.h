#pragma once
#include "KivStarterFader.h"

/// The maker's logo, for devices that can't show the film: it comes, stays and goes.
class KivStarterLogo : public Component {
public:
    static constexpr float FadeDuration = 1.6f, StayDuration = 2;

    Event<> OnLogoComplete;

    void Initialize();
    void Play();

private:
    Routine Run();

    Ref<KivStarterFader> faderChinese, faderEnglish;
    Ref<KivStarterFader> fader;                     // the one in the device's language

    BOOST_DESCRIBE_CLASS(KivStarterLogo, (Component), (), (), (faderChinese, faderEnglish))
};
