#pragma once
#include "HideAndSeekSortable.h"
#include "common/input/KivRaycastReceiver.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"
#include "game/actions/Invokable.h"
#include <deque>

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

class HideAndSeekConfiguration;
class HideAndSeekShelter;

/// Somebody who runs about, hides, and jumps out when it is found.
class HideAndSeekRole : public HideAndSeekSortable {
public:
    static constexpr float ROLE_MIN_RUN_SPEED = 0.1f;
    using Path = std::deque<Vec2>;                  ///< points of the world
    using Callback = std::function<void()>;
    using RoleCallback = std::function<void(HideAndSeekRole& role)>;

    /// Those who hide count from 0, those who only run by from -1 downwards.
    void InitParam(int roleIndex, float runSpeed, HideAndSeekConfiguration& configuration);
    int RoleIndex() const { return _roleIndex; }
    /// Its home, where it runs to or stands at once.
    void SetOriginPointInLevel(const Vec3& localPosition, bool needMove, float moveTime);
    /// Comes to that place at once, and if it was about to hide, runs on from there.
    void StandAt(const Vec3& localPosition);
    void SetVisible(bool isVisible) { Object().SetActive(isVisible); }
    void StartRunPath(Path path, Callback runPathFinishAction, bool runPathControlAnimation);
    void RunByPath(Path path, Callback runPathFinishAction) { StartRunPath(std::move(path), std::move(runPathFinishAction), true); }
    void HideToShelter(HideAndSeekShelter& shelter, Path randomPath, RoleCallback hideFinishedAction);
    void SetBeenFindAction(RoleCallback action) { _beenFindAction = std::move(action); }
    void BeenFind(Vec2 jumpOutPosition);
    void Cheer();
    void SayHi() { Trigger(_hiTriggerName); }
    void OnReHide();
    /// The level gives it a new order whenever it has moved.
    bool NeedUpdateOrder() const { return _needUpdateOrder; }
    /// What looks out of a shelter, and what is heard of it.
    Ref<SceneObject> Face() const { return _face; }
    void Giggle();

private:
    void Initialize() override;
    void Uninitialize() override;
    void HandleOnTouch(KivRaycastHit);
    void Trigger(const std::string& name) { if (_animator && !name.empty()) _animator->On(name); }
    void PlayRun(bool isRunning) { Trigger(isRunning ? _startRunningTriggerName : _stopRunningTriggerName); }
    void Look(float way);
    /// Seconds: those that are given, or what the way takes at its own speed.
    float CalcDurationTimeForMove(Vec2 way, float special) const { return special != 0 ? special : length(way) / _runSpeed; }
    void RunToWorldPosition(Vec2 place, Callback completeAction, float specialDuration = 0);
    void RunToPosition(Vec2 localPlace, Callback completeAction, float specialDuration = 0);
    void BeginMove(Tween move, Callback completeAction);
    void SafeKillMoveTweener();
    void FinishMove();
    void RunPathStep();
    void EndRunPath();
    void HideToShelterLastStep();
    void HandleRunToJumpInPointComplete();
    void HandleJumpInAnimationComplete();
    void HandleJumpOutAnimationFinish();

    Ref<StateMachine> _animator;                    // looks to the right
    Ref<KivRaycastReceiver> _rayCastReceiver;
    // Who runs by itself when it moves needs no trigger for that.
    std::string _startRunningTriggerName = "StartRunning", _stopRunningTriggerName = "StopRunning", _hiTriggerName = "hi", _cheerTriggerName = "cheer";
    std::vector<Ref<Invokable>> _onFindOut, _onComplete, _onReHide, _onHidding, _onTouch, _onGiggle;
    Ref<SceneObject> _face;                         // a template

    Ref<HideAndSeekConfiguration> _configuration;
    int _roleIndex = 0;
    Callback _completeAction, _runPathFinishAction;
    RoleCallback _beenFindAction, _hideFinishedAction;
    Path _runPath;
    bool _runPathControlAnimation = false;
    Tween _moveTweener, _scaleTweener;
    float _runSpeed = ROLE_MIN_RUN_SPEED;           // units a second
    bool _needUpdateOrder = true;
    Ref<HideAndSeekShelter> _hideInShelter;

    BOOST_DESCRIBE_CLASS(HideAndSeekRole, (HideAndSeekSortable), (), (), (_animator, _rayCastReceiver, _startRunningTriggerName, _stopRunningTriggerName, _hiTriggerName,
        _cheerTriggerName, _onFindOut, _onComplete, _onReHide, _onHidding, _onTouch, _onGiggle, _face))
};

}
