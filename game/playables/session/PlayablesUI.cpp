#include "PlayablesUI.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(PlayablesUI);

void PlayablesUI::Initialize() {
    if (std::exchange(_isInitialized, true)) return;
    if (const auto controller = PlayablesController::Instance()) controller->OnBuiltGame.Add(this, &PlayablesUI::OnCompletelyBuiltNewGame);
}

}
