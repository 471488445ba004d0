/*
 * Makes one component the scene's present settings and aligns its two places to the main camera.
 */
#include "ColorsMinigameSettings.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

COMPONENT(SquidsBubble);
COMPONENT(ColorsMinigameSettings);

void ColorsMinigameSettings::Initialize() {
    if (!BeginInitialize()) return;
    // Checked before the registration below, so the first instance stays and a second one aligns
    // nothing.
    if (Instance()) return Log::Error("You cannot have several instance of ColorsMinigameSettings in the game", Object().Path());
    Present<ColorsMinigameSettings>::Is(*this);
    for (const auto& place : {StartPosition, SelectedPosition}) {
        if (!place) continue;
        place->CameraToAlignTo = Camera::Main();
        place->Align();
    }
}

}
