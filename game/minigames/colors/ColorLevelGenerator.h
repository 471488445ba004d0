#pragma once
#include "common/tools/Pickers.h"
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// The pictures of a difficulty, and how many squids offer their colours.
class ColorLevelGenerator : public LevelGenerator {
public:
    const std::vector<std::string>& Canvases() const { return _canvases; }
    int SquidCount() const { return _squidCount; }

    int ConfigurationCount() const override { return int(_canvases.size()); }
    void ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>&) override;

private:
    std::vector<std::string> _canvases;                     // templates
    int _squidCount = 1;

    BOOST_DESCRIBE_CLASS(ColorLevelGenerator, (LevelGenerator), (), (), (_canvases, _squidCount))
};

/// Chooses the pictures of one run of the game: none comes twice.
class ColorsMinigameSession {
public:
    /// Before each picture, as the difficulty may have changed.
    void SetSessionData(const ColorLevelGenerator& generator);
    /// Empty when all have been played.
    std::string GetNextCanvas();
    bool HasCanvas() const { return !_canvasList.empty(); }
    int NumberOfSquids() const { return _squidCount; }

private:
    std::vector<std::string> _canvasList, _playedCanvas;
    int _squidCount = -1;
};

}
