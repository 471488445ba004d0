#pragma once
#include "common/input/KivPlane.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/blocks/InvokableGroup.h"
#include "game/playables/blocks/MatchUpdater.h"
#include "game/playables/blocks/PositionUpdater.h"

namespace KivoWorld::Playables {

/// What a level's template hands to those who set it up and play it.
class PrefabComponentsCache : public Component, public Core::Base::IInitializable {
public:
    Ref<Playables::CountUpdater> CountUpdater;
    std::vector<Ref<Playables::MatchUpdater>> MatchUpdater;
    std::vector<Ref<Playables::PositionUpdater>> PositionUpdater;
    std::vector<Ref<InvokableGroup>> IntroIn;
    std::vector<Ref<Invokable>> OnGameStart;
    std::vector<Ref<InvokableGroup>> OnLevelGoalReached, IntroOut;
    Ref<KivPlane> Plane;                            ///< over which its pieces are dragged

    /// All that is to be initialised on this object and below, but for what is inactive.
    void Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }
    void ClearListeners();

private:
    void OnDestroy() override { ClearListeners(); }
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(PrefabComponentsCache, (Component),
        (CountUpdater, MatchUpdater, PositionUpdater, IntroIn, OnGameStart, OnLevelGoalReached, IntroOut, Plane), (), ())
};

}
