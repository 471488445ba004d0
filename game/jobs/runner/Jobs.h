#pragma once
#include "game/core/helpers/Attributes.h"
#include "game/playables/session/Playables.h"

namespace KivoWorld::Jobs {

using PlayablesScene = KivoWorld::Playables::Playables;

/// The root of the scene in which jobs are played. It brings the one that the menu has picked, and knows the way home as the games' does.
class Jobs : public PlayablesScene {
    void OnStart() override;
    void OnUpdate() override;

    SingleResourcePathAttribute() std::string _fallbackJob;  // a template, for when the scene is opened alone

    BOOST_DESCRIBE_CLASS(Jobs, (PlayablesScene), (), (), (_fallbackJob))
};

}
