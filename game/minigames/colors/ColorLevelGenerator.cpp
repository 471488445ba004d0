/*
 * Passes the data of a difficulty to the game and draws its pictures at random. The session copies
 * the squid count and the canvas list, while its record of played pictures survives a new
 * difficulty, so one that is in both lists does not return.
 */
#include "ColorLevelGenerator.h"
#include "Colors.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using namespace Core::Helpers::Extensions;

ASSET(ColorLevelGenerator);

void ColorLevelGenerator::ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>&) {
    level.Get<Colors>()->GenerateLevel(*this);
}

void ColorsMinigameSession::SetSessionData(const ColorLevelGenerator& generator) {
    _squidCount = generator.SquidCount();
    _canvasList = generator.Canvases();
}

std::string ColorsMinigameSession::GetNextCanvas() {
    if (MinigameDebugContext::IsFor(Data::MinigameType::GameColors)) {
        int& index = The<MinigameDebugContext>().CurrentIndex;
        // The list must not be empty here. With 3 canvases, index 4 gives entry 1. This path
        // leaves the played ones alone.
        const std::string canvas = _canvasList[std::size_t(index) % _canvasList.size()];
        index = ListExtensions::NextCircularIndex(_canvasList, index);
        if (index == 0) Log::Warning("ColorLGDC canvas wrap to head");
        return canvas;
    }
    std::vector<std::string> unplayed = _canvasList;
    std::erase_if(unplayed, [&](const auto& canvas) { return std::ranges::find(_playedCanvas, canvas) != _playedCanvas.end(); });
    if (unplayed.empty()) {
        Log::Warning("The available Color Canvases were less than the amount needed for the session!", "ColorsMinigameSession");
        return {};
    }
    // Noted as played when drawn, so a picture that then fails to load is not offered again.
    return _playedCanvas.emplace_back(ListExtensions::RandomEntry(unplayed));
}

}
