#pragma once
#include "PlayablesController.h"

namespace KivoWorld::Playables {

/// What the scene shows over its games.
class PlayablesUI : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    /// For those with something to say about a new game.
    virtual void OnCompletelyBuiltNewGame(Ref<SceneObject>) {}

    BOOST_DESCRIBE_CLASS(PlayablesUI, (Component), (), (), ())
};

}
