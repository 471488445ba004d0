#pragma once
#include "game/minigames/colors/Squid.h"

/// Squids come up in a line. Whoever is touched comes nearer, shows its colour in a bubble, trembles and sinks, and comes up again. How they do it stands
/// in the scene's ColorsMinigameSettings.
class SquidShow : public Component {
    using Squid = KivoWorld::Playables::CategoryGames::Colors::Squid;

    void OnStart() override;
    void OnSquidTapped(Ref<Squid> squid) { Start(Show(squid)); }
    Routine Show(Ref<Squid> squid);

    Ref<KivoWorld::Playables::CategoryGames::Colors::ColorsConfigManager> _colorsConfiguration;
    std::vector<Ref<Squid>> _squids;

    BOOST_DESCRIBE_CLASS(SquidShow, (Component), (), (), (_colorsConfiguration, _squids))
};
