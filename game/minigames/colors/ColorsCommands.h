#pragma once
#include <string>

namespace KivoWorld::Playables::CategoryGames::Colors {

/// What testers want to see, until they say otherwise. They say it in the console while the game runs, in test mode only.
struct ColorsCommands {
    std::string NextShape;                                  ///< a canvas; empty: what comes
    int SquidNumber = -1;                                   ///< -1: as many as the game has

    static void Register();
    static void Unregister();
};

}
