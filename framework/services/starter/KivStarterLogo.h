#pragma once
#include "IKivStarterInitializable.h"
#include "KivStarterFader.h"

/// The maker's logo, for devices that can't show the film: it comes, stays and goes.
class KivStarterLogo : public Component, public IKivStarterInitializable {
public:
    static constexpr float FadeDuration = 1.6f, StayDuration = 2;

    Event<> OnLogoComplete;

    void Initialize() override;
    void Play();

private:
    Routine Run();

    Ref<KivStarterFader> faderChinese, faderEnglish;
    Ref<KivStarterFader> fader;                     // the one in the device's language

    BOOST_DESCRIBE_CLASS(KivStarterLogo, (Component), (), (), (faderChinese, faderEnglish))
};
