#pragma once
#include "engine/motion/Director.h"
#include "engine/motion/Speech.h"
#include "game/shell/languages/LocalizedComponents.h"

namespace KivoWorld::Splash {

/// Greets the child once a run, and idles from then on.
class SplashScreenCharacter : public Component {
public:
    /// From here on it hears the messages that show and hide it.
    void Initialize();
    void Show();
    void Hide();
    void PlayIdleAnimation();
    /// Goes along into the game.
    void PlayIntroAnimation();
    void OnCompletedCharacterAnimation();

private:
    std::vector<Ref<SceneObject>> _hiddenObjects;   // once it has gone along
    Ref<Director> _playableDirector;
    Ref<Core::Localization::Implementation::TimelineLocalizedList> _welcomeLocalizedList;
    Ref<Timeline> _idleAsset, _enterGameAsset;
    double _playTimelineTime = 0;                   // when the welcome began

    BOOST_DESCRIBE_CLASS(SplashScreenCharacter, (Component), (Initialize, Show, Hide, PlayIdleAnimation, PlayIntroAnimation, OnCompletedCharacterAnimation), (),
        (_hiddenObjects, _playableDirector, _welcomeLocalizedList, _idleAsset, _enterGameAsset))
};

}
