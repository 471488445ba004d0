#pragma once
#include "PrefabComponentsCache.h"

namespace KivoWorld::Playables {

/// The root of a level: plays its sequences of actions when it begins, reaches its goal and ends.
class LevelController : public Component, public Core::Base::IInitializable {
public:
    /// That of the level being played; null outside a mini-game.
    static Ref<LevelController> Instance() { return _instance; }

    void Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }
    /// Null before Initialize.
    Ref<PrefabComponentsCache> PrefabComponentCache() const { return _prefabComponentCache; }
    float DelayToEndLevel() const { return _delayToEndLevel; }

private:
    static inline Ref<LevelController> _instance;
    float _delayBetweenGroupsOnLevelGoalReached = 0, _delayToEndLevel = 0, _delayAfterIntroOut = 0;        // seconds
    Ref<PrefabComponentsCache> _prefabComponentCache;
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(LevelController, (Component), (), (),
                         (_delayBetweenGroupsOnLevelGoalReached, _delayToEndLevel, _delayAfterIntroOut))
};

}
