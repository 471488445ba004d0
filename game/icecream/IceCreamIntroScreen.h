#pragma once
#include "engine/motion/Director.h"

namespace KivoWorld::IceCream {

/// The story round the splash screen's start button: it arrives, idles, goes on when the button is tapped, and makes way for the game.
/// Each of its timelines may be absent, and is then over at once.
class IceCreamIntroScreen : public Component {
public:
    using Callback = std::function<void()>;

    void Initialize();
    void Uninitialize();
    void Play(Callback callback, Callback introFinishCallback);
    void PlayContinue(Callback callback);
    void PlayFadeout(Callback callback);
    void PlayIdle() { if (_idleTimeline) _player->Play(_idleTimeline); }
    void ShowStartButton() { SetContinueButtonActive(true); }
    void SetContinueButtonActive(bool isActive) { _continueButton->SetActive(isActive); }
    /// For scenes that do not switch: goes on without anybody's doing.
    void OnGlc_GotoGame();

private:
    void Run(const Ref<Timeline>& timeline, void (IceCreamIntroScreen::*end)());
    void HandleStopped(Ref<Timeline> timeline);
    void EndIntro();
    void EndContinue();
    void EndAfter();

    Ref<Director> _player;
    Ref<Timeline> _introTimeLine, _continueTimeline, _afterTimeline, _idleTimeline;
    Ref<SceneObject> _continueButton;
    Callback _finishCallback, _introFinishCallback, _continueFinishCallback, _afterTimelineFinishCallback;

    BOOST_DESCRIBE_CLASS(IceCreamIntroScreen, (Component), (OnGlc_GotoGame), (),
        (_player, _introTimeLine, _continueTimeline, _afterTimeline, _idleTimeline, _continueButton))
};

}
