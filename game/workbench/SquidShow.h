#pragma once
#include "game/minigames/colors/ColorsMinigameSettings.h"
#include "game/minigames/colors/Squid.h"

/// Squids come up in a line. Whoever is touched comes nearer, shows its colour in a bubble, trembles and sinks, and comes up again. How they do it stands
/// in the scene's ColorsMinigameSettings.
class SquidShow : public Component {
    using Squid = KivoWorld::Playables::CategoryGames::Colors::Squid;

    void OnStart() override;
    void OnSquidTapped(Ref<Squid> squid);
    /// Whoever is ahead goes back to the line.
    void MakeRoom();
    Routine Show(Ref<Squid> squid);

    Ref<KivoWorld::Playables::CategoryGames::Colors::ColorsConfigManager> _colorsConfiguration;
    std::vector<Ref<Squid>> _squids;
    Routine _show;
    Ref<Squid> _ahead;
    Ref<KivoWorld::Playables::CategoryGames::Colors::SquidsBubble> _bubble;

    BOOST_DESCRIBE_CLASS(SquidShow, (Component), (), (), (_colorsConfiguration, _squids))
};
