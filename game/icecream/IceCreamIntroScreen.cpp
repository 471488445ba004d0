/*
 * Plays the intro, continue and fade-out timelines on one Director and calls stored callbacks when
 * each is over. Run starts a timeline, or calls its end method at once if it is absent; for those
 * played, HandleStopped finds the end method by comparing the timeline that stopped. Initialize
 * must come first, or no played timeline would report its end.
 */
#include "IceCreamIntroScreen.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(IceCreamIntroScreen);

void IceCreamIntroScreen::Initialize() {
    // Removing first keeps a second Initialize from subscribing twice, which would run each end
    // method twice.
    _player->stopped.Remove(this, &IceCreamIntroScreen::HandleStopped);
    _player->stopped.Add(this, &IceCreamIntroScreen::HandleStopped);
    SetContinueButtonActive(false);
}

void IceCreamIntroScreen::Uninitialize() {
    _player->stopped.Remove(this, &IceCreamIntroScreen::HandleStopped);
    SetContinueButtonActive(false);
}

void IceCreamIntroScreen::Run(const Ref<Timeline>& timeline, void (IceCreamIntroScreen::*end)()) {
    if (timeline) _player->Play(timeline);
    else (this->*end)();
}

void IceCreamIntroScreen::HandleStopped(Ref<Timeline> timeline) {
    // The idle timeline matches none of these, so its stopping has no effect.
    if (timeline == _introTimeLine) EndIntro();
    else if (timeline == _continueTimeline) EndContinue();
    else if (timeline == _afterTimeline) EndAfter();
}

void IceCreamIntroScreen::Play(Callback callback, Callback introFinishCallback) {
    // Callbacks are stored before Run, because an absent timeline calls them from within it.
    _finishCallback = std::move(callback);
    _introFinishCallback = std::move(introFinishCallback);
    Run(_introTimeLine, &IceCreamIntroScreen::EndIntro);
}

void IceCreamIntroScreen::EndIntro() {
    ShowStartButton();
    if (_introFinishCallback) _introFinishCallback();
}

void IceCreamIntroScreen::PlayContinue(Callback callback) {
    _continueFinishCallback = std::move(callback);
    Run(_continueTimeline, &IceCreamIntroScreen::EndContinue);
}

void IceCreamIntroScreen::EndContinue() {
    // Emptied before it is called, so it runs once for each Play, even if the continue timeline
    // ends again. The other callback is kept.
    if (const Callback finish = std::exchange(_finishCallback, {})) finish();
    if (_continueFinishCallback) _continueFinishCallback();
}

void IceCreamIntroScreen::PlayFadeout(Callback callback) {
    _afterTimelineFinishCallback = std::move(callback);
    Run(_afterTimeline, &IceCreamIntroScreen::EndAfter);
}

void IceCreamIntroScreen::EndAfter() {
    if (_afterTimelineFinishCallback) _afterTimelineFinishCallback();
}

void IceCreamIntroScreen::OnGlc_GotoGame() {
    SetContinueButtonActive(false);
    Run(_continueTimeline, &IceCreamIntroScreen::EndContinue);
}

}
