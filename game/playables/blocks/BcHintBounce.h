#pragma once
#include "engine/motion/Tween.h"
#include "game/core/input/UserInput.h"

namespace KivoWorld::Playables {

/// Makes the level's things bounce when a finger lands far from all of them, so that the child sees where to look.
class BcHintBounce : public Component, public Core::Input::IUserInputListener {
public:
    void PlayBounce();
    bool IsSequencePlaying() const { return _sequence.Running(); }
    /// Those that were switched on when this was first asked for.
    const std::vector<Ref<SceneObject>>& GetActiveObjects();

    void DoTouchDown(Vec2 position) override;
    void DoTouching(Vec2) override {}
    void DoTouchUp() override {}

private:
    void OnCreate() override;
    void OnDestroy() override;
    void OnStartLevelAction() { Start(Listen()); }
    void ClearListeners();
    Routine Listen();

    float _minimumDistanceAway = 3;
    std::vector<Ref<SceneObject>> _items;
    std::optional<std::vector<Ref<SceneObject>>> _activeObjects;
    std::unique_ptr<Core::Input::UserInput> _input;
    Tween _sequence;

    BOOST_DESCRIBE_CLASS(BcHintBounce, (Component), (PlayBounce), (), (_minimumDistanceAway, _items))
};

}
