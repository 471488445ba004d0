#pragma once
#include "GridDetector.h"
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

struct CellsInformation {
    std::vector<CellBasicProperty> CellsProperties;
    BOOST_DESCRIBE_CLASS(CellsInformation, (), (CellsProperties), (), ())
};

/// A maze, by rows, which go to the right, and their lines, which go up. Instead it can be drawn, as it is seen: '.' is free, ' ' is no cell,
/// 'a' and 'A' are a pair of the first kind, and so on; digits are obstacles.
class SwipeMazeConfig : public Asset, public IMinigameParameters {
public:
    static constexpr char AssetName[] = "SwipeMaze_Configuration_";

    float CellWidth() const { return _cellWidth; }
    float CellHeight() const { return _cellHeight; }
    std::vector<CellsInformation> CellsInfos() const;
    /// Ways that join all pairs at the same time, each from one insect to the other; empty if there are none.
    std::vector<std::vector<GridIndex>> Solution() const;

private:
    float _cellWidth = 1, _cellHeight = 1;
    std::vector<CellsInformation> _cellsInfomation;
    std::vector<std::string> _picture;

    BOOST_DESCRIBE_CLASS(SwipeMazeConfig, (), (), (), (_cellWidth, _cellHeight, _cellsInfomation, _picture))
};

/// Has one maze.
class SwipeMazeLevelBuilder : public LevelGenerator {
public:
    static constexpr char AssetName[] = "SwipeMaze", CLASS_NAME[] = "SwipeMazeConfig";

    bool AreSingleLevelGenerators() const override { return false; }
    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) override;
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& played) override;
    const SwipeMazeConfig& Maze() const { return *_swipeMazeConfiguration; }

private:
    Ref<SwipeMazeConfig> _swipeMazeConfiguration;

    BOOST_DESCRIBE_CLASS(SwipeMazeLevelBuilder, (LevelGenerator), (), (), (_swipeMazeConfiguration))
};

}
