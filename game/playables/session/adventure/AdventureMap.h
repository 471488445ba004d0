#pragma once
#include "AdventureFlag.h"
#include "engine/motion/Tween.h"
#include "game/core/base/IInitializable.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables {

/// The road through all stops, and Kivo on it. Between two games he goes on to the next stop, as soon as it is tapped; at the last one
/// waits a present.
class AdventureMap : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;

    /// A feast for the game that was won, then the way to the next.
    void ReachGoalAnimation();
    /// The next stop was tapped.
    void GoOn() { _isCalled = true; }

private:
    void OnUpdate() override { if (IsInitialized()) PlaceKivo(); }
    void OnDestroy() override;
    Routine Travel(int step);
    void CheckReward();
    void DelaySwitchScene();
    void Report();

    /// Where the road is, whatever the window: at 1.5 half way from the first stop to the second.
    Vec3 RoadAt(float way) const;
    void PlaceKivo();

    std::vector<Ref<SceneObject>> _paths;           // the beginning and the stops
    Ref<AdventureFlag> _adventureFlag;
    Ref<SceneObject> _targetKivo;
    Ref<SceneObject> _invitation;                   // lies over the stop that is to be tapped
    Ref<SceneObject> _present;                      // at the last stop; not for a child who has won everything
    float _patience = 10;                           // seconds until Kivo goes on by himself
    float _moveToTargetTime = 0.5f;
    Ref<Presentation::EffectController> _celebrationEffect;
    float _celebrationTime = 0;
    Event<> _onCompleteTheLevel, _onGetReward;
    Event<> _onWin;                                 // Kivo comes from a game, not from the menu
    Event<> _onInvite, _onInviteToReward;           // the next stop may be tapped
    float _delaySwitchSceneTime = 0;

    float _way = 0;                                 // that Kivo has gone, in stops
    bool _isCalled = false, _hasPlayed = false;
    std::vector<Ref<AdventureFlag>> _allAdventureFlags;
    bool _hasReward = false;

    BOOST_DESCRIBE_CLASS(AdventureMap, (Component), (Initialize, ReachGoalAnimation, GoOn), (),
        (_paths, _adventureFlag, _targetKivo, _invitation, _present, _patience, _moveToTargetTime, _celebrationEffect, _celebrationTime, _onCompleteTheLevel, _onWin, _onInvite,
         _onInviteToReward, _onGetReward, _delaySwitchSceneTime))
};

}
