/*
 * Sets the front background's art when the component is created, from an index that all instances
 * share.
 */
#include "ChangeBackground.h"
#include "engine/data/Describe.h"
#include "game/playables/session/PlayablesController.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

COMPONENT(ChangeBackground);

void ChangeBackground::OnCreate() {
    static int assetsTypeIndex = 1;
    const auto type = ColorAssetsType(assetsTypeIndex);
    const auto session = PlayablesController::Instance();
    // The type above is read first, so a step shows only at the next creation. With Max = 3 the
    // index goes 1 % 2 + 1 = 2, then 2 % 2 + 1 = 1.
    if (!session || !session->CurrentMinigame()) assetsTypeIndex = assetsTypeIndex % (int(ColorAssetsType::Max) - 1) + 1;         // a run of the game is being built
    const auto found = std::ranges::find(_frontBackgroundAssetsConfig, type, &ColorAssetsConfig::AssetsType);
    _frontBackground->art = found == _frontBackgroundAssetsConfig.end() ? VectorImage() : found->Asset;
}

}
