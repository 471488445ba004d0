#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables {

class MinigameController;

/// Explains a game once, when its first level begins for the first time ever. Stands beside the game's controller.
class GameIntroTrigger : public Component {
    void OnCreate() override;
    void StartLevel();

    Ref<KivCommon::SoundInfo> _voSound;
    Ref<MinigameController> _controller;
    bool _firstLevelPlayed = false;

    BOOST_DESCRIBE_CLASS(GameIntroTrigger, (Component), (), (), (_voSound))
};

}
