/*
 * Passes the controller's news of a built game to the overlay's virtual handler, if a controller
 * exists.
 */
#include "PlayablesUI.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(PlayablesUI);

void PlayablesUI::Initialize() {
    if (!BeginInitialize()) return;
    if (const auto controller = PlayablesController::Instance()) controller->OnBuiltGame.Add(this, &PlayablesUI::OnCompletelyBuiltNewGame);
}

}
