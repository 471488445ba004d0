#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables {

class MinigameController;

/// Shows a child that has never played a game what to do in it, before it is in want of help. Stands beside the game's controller.
class FirstTimeHint : public Component {
    void OnCreate() override;
    void StartLevel();
    void Show();

    float _delay = 2.5f;                            // seconds from the beginning of the level
    Ref<MinigameController> _game;

    BOOST_DESCRIBE_CLASS(FirstTimeHint, (Component), (), (), (_delay))
};

}
