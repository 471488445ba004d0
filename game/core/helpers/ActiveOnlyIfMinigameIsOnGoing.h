#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Core::Helpers {

/// Shows an object only while a level of a mini-game is being played.
class ActiveOnlyIfMinigameIsOnGoing : public Component {
    void OnCreate() override;
    void OnLevelOnGoingChanges(bool onGoing) { _toActivate->SetActive(onGoing); }

    Ref<SceneObject> _toActivate;

    BOOST_DESCRIBE_CLASS(ActiveOnlyIfMinigameIsOnGoing, (Component), (), (), (_toActivate))
};

}
