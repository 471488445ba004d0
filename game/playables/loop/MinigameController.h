#pragma once
#include "engine/core/SceneObject.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables {

/// The root of a mini-game: runs its levels one after the other, and tells everybody what a level goes through.
class MinigameController : public Component, public Core::Base::IInitializable {
public:
    // In the order in which a level raises them.
    Event<> OnResetLevelAction, OnSetupLevelGoalsAction, OnSetupLevelAction, OnStartLevelAction, OnReachedGoalAction, OnEndLevelAction,
        OnFinishedAllLevelsAction;

    /// Null outside a mini-game.
    static Ref<MinigameController> Instance() { return _instance; }

    void Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }
    void ReachedLevelGoal();

private:
    static inline Ref<MinigameController> _instance;
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(MinigameController, (Component), (ReachedLevelGoal), (), ())
};

}
