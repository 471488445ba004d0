#pragma once
#include "engine/core/Present.h"
#include "engine/core/SceneObject.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables {

/// Counts the score of the running level against its goal.
class LevelGoalTracker : public Component, public Core::Base::Initializable {
public:
    /// Null outside a mini-game.
    static Ref<LevelGoalTracker> Instance() { return Present<LevelGoalTracker>::Get(); }

    void Initialize() override;
    void ClearListeners();

    void IncreaseGoal() { ++_goal; }
    /// Reaching the goal ends the level.
    void IncreaseScore();
    void DecreaseScore();
    int ScoreLeft() const { return _goal - _score; }
    int Goal() const { return _goal; }
    int Score() const { return _score; }
    void DoResetLevel() { ResetCounts(); }
    void ResetCounts() { _score = _goal = 0; }
    void OnEndLevelAction();

private:
    void OnDestroy() override { ClearListeners(); }
    int _score = 0, _goal = 0;

    BOOST_DESCRIBE_CLASS(LevelGoalTracker, (Component), (IncreaseGoal, IncreaseScore, DecreaseScore), (), ())
};

}
