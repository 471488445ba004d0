#pragma once
#include "engine/core/Present.h"
#include "PrefabComponentsCache.h"

namespace KivoWorld::Playables {

/// The root of a level: plays its sequences of actions when it begins, reaches its goal and ends, and then hands over to the mini-game.
class LevelController : public Component, public Core::Base::Initializable {
public:
    /// That of the level being played; null outside a mini-game.
    static Ref<LevelController> Instance() { return Present<LevelController>::Get(); }

    void Initialize() override;
    /// Null before Initialize.
    Ref<KivoWorld::Playables::PrefabComponentsCache> PrefabComponentCache() const { return _prefabComponentCache; }
    /// Seconds from the goal to the level's end.
    float DelayToEndLevel() const { return _delayToEndLevel; }
    void ClearListeners();

    void DoStartLevel() { Start(StartLevel()); }
    void DoReachedLevelGoal() { Start(ReachedLevelGoal()); }
    void DoEndLevel() { Start(EndLevel()); }

private:
    using Groups = std::vector<Ref<InvokableGroup>>;
    void OnDestroy() override { ClearListeners(); }
    /// One after the other, each waited for; those that are off are passed over.
    Routine Intro(Groups groups);
    static void GameStart(const std::vector<Ref<Invokable>>& actions);
    Routine StartLevel();
    Routine ReachedLevelGoal();
    Routine EndLevel();

    float _delayBetweenGroupsOnLevelGoalReached = 0, _delayToEndLevel = 0;
    float _delayAfterIntroOut = 0;                  // above 0.1 there is none at all
    Ref<KivoWorld::Playables::PrefabComponentsCache> _prefabComponentCache;

    BOOST_DESCRIBE_CLASS(LevelController, (Component), (), (), (_delayBetweenGroupsOnLevelGoalReached, _delayToEndLevel, _delayAfterIntroOut))
};

}
