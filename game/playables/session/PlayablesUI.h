#pragma once
#include "PlayablesController.h"

namespace KivoWorld::Playables {

/// What the scene shows over its games.
class PlayablesUI : public Component, public Core::Base::IInitializable {
public:
    void Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }
    /// For those with something to say about a new game.
    virtual void OnCompletelyBuiltNewGame(Ref<SceneObject>) {}

private:
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(PlayablesUI, (Component), (), (), ())
};

}
