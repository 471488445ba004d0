#pragma once
#include "common/input/KivPlane.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables {

class CountUpdater;
class Invokable;
class InvokableGroup;
class MatchUpdater;
class PositionUpdater;

/// What a level's template hands to those who set it up and play it: its updaters, and the actions for each moment of the level.
class PrefabComponentsCache : public Component, public Core::Base::Initializable {
public:
    Ref<KivoWorld::Playables::CountUpdater> CountUpdater;
    std::vector<Ref<KivoWorld::Playables::MatchUpdater>> MatchUpdater;
    std::vector<Ref<KivoWorld::Playables::PositionUpdater>> PositionUpdater;
    std::vector<Ref<InvokableGroup>> IntroIn;
    std::vector<Ref<Invokable>> OnGameStart;
    std::vector<Ref<InvokableGroup>> OnLevelGoalReached, IntroOut;
    Ref<KivPlane> Plane;                 ///< over which its pieces are dragged

    /// Sets up everything active in the level that wants it.
    void Initialize() override;
    void ClearListeners();

private:
    void OnDestroy() override { ClearListeners(); }

    BOOST_DESCRIBE_CLASS(PrefabComponentsCache, (Component),
                         (CountUpdater, MatchUpdater, PositionUpdater, IntroIn, OnGameStart, OnLevelGoalReached, IntroOut, Plane), (), ())
};

}
