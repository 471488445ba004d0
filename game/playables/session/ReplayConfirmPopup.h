#pragma once
#include "engine/core/Present.h"
#include "engine/canvas/Picture.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Director.h"

namespace KivoWorld::Playables {

/// The offer to play the same game again: two big buttons, and a ring that fills until the game begins by itself. It outlives scenes, so
/// that it can cover the way into the new one.
class ReplayConfirmPopup : public Component {
public:
    static constexpr float FADEOUT_DURATION = 1;
    static constexpr Vec3 FADEOUT_TARGET_SCALE{40, 40, 1};

    /// Null until the first game of a run was opened.
    static Ref<ReplayConfirmPopup> Instance() { return Present<ReplayConfirmPopup>::Get(); }

    /// Remembers what was played last, and asks. Only one of the three answers comes, and none once it was reset.
    void SetAndStartCountdown(const Handler<>& onAccept, const Handler<>& onReject, const Handler<>& onTimeout);
    void StartCountdown();
    void ResetCountdown() { _startCountdown = false; }
    void OnAccept();
    void OnReject();
    void OnTimeout();

    /// Covers the screen; the callback comes when nothing else is seen.
    void PlaySwitchFadein(const Handler<>& covered);
    /// Between the two: a new game is on its way.
    bool IsInSwitchFadein() const { return _isInSwitchFadein; }
    void PlaySwitchFadeout(const Handler<>& uncovered);
    /// Another way to cover the screen: it grows until nothing else is seen.
    void PlayScaleFadeout(const Handler<>& covered);
    /// Its films stop where they are.
    void KillTweener() { _director->Stop(); }
    /// Hides it, whatever it does.
    void Reset();

    const std::string& ReplayMiniGamePath() const { return _replayMiniGamePath; }
    const std::string& ReplayMiniGameSessionArgs() const { return _replayMiniGameSessionArgs; }

private:
    void OnCreate() override;
    void OnStart() override { if (_playOnStart) StartCountdown(); }
    void OnUpdate() override;
    /// Tells the scene when it comes and goes.
    void Show(bool isShown);
    void ShowCycles(bool isShown);
    void Play(const Ref<Timeline>& timeline);
    /// False if nobody is asked any more.
    bool Answer(const Event<>& more, Event<> action);

    Ref<Picture> _progressImage, _gamePicture;      // the ring, and round it what is played again
    Ref<SceneObject> _uiScaleNode, _coverMaskNode;  // the question, and what covers the screen
    Ref<Camera> _camera;                            // one that works only while the pop-up is seen
    Ref<SceneObject> _whiteCycleNode, _orangeCycleNode;     // seen only while it covers the screen
    Ref<Director> _director;
    Ref<Timeline> _timeLine, _switchFadein, _switchFadeout;
    float _countDownDuration = 10;
    bool _playOnStart = false;
    Event<> _onAccept, _onReject, _onTimeout;       // for more to happen

    Event<> _onAcceptAction, _onRejectAction, _onTimeoutAction;
    Delay _switching;
    std::string _replayMiniGamePath, _replayMiniGameSessionArgs;
    float _duration = 0;
    bool _startCountdown = false, _isInSwitchFadein = false, _isShown = false;

    BOOST_DESCRIBE_CLASS(ReplayConfirmPopup, (Component), (OnAccept, OnReject), (),
        (_progressImage, _gamePicture, _uiScaleNode, _coverMaskNode, _camera, _whiteCycleNode, _orangeCycleNode, _director, _timeLine, _switchFadein, _switchFadeout, _countDownDuration, _playOnStart,
         _onAccept, _onReject, _onTimeout))
};

}
