#pragma once
#include "KivStarterLogo.h"
#include "KivStarterVideo.h"

/// What is seen first: the film or, where that can't be shown, the logo.
class KivStarterPlayer : public Component, public IKivStarterInitializable {
public:
    Event<> OnComplete;

    void Initialize() override;
    void Play();
    void Skip() { video->Skip(); }

private:
    /// A film that was left is not taken up again.
    void OnPause(bool isPaused) override;
    void Complete() { OnComplete(); }
    void PlayLogo() { logo->Play(); }

    Ref<KivStarterLogo> logo;
    Ref<KivStarterVideo> video;

    BOOST_DESCRIBE_CLASS(KivStarterPlayer, (Component), (OnComplete, Skip), (), (logo, video))
};
