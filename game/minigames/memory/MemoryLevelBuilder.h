#pragma once
#include "common/tools/Pickers.h"
#include "game/playables/loop/LevelGenerator.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

/// How far apart the cards lie; they are as large as they are far apart upwards.
struct CellInfo {
    float CellWidth = 0, CellHeight = 0;
    BOOST_DESCRIBE_CLASS(CellInfo, (), (CellWidth, CellHeight), (), ())
};
struct MapInfo {
    int RowCount = 0, LineCount = 0;                ///< cards upwards and to the right: together an even number
    BOOST_DESCRIBE_CLASS(MapInfo, (), (RowCount, LineCount), (), ())
};

class MemoryParameters : public IMinigameParameters {
public:
    MemoryParameters() = default;
    MemoryParameters(const Memory::CellInfo& cellInfo, const Memory::MapInfo& mapInfo) : _cellInfo(cellInfo), _mapInfo(mapInfo) {}
    const Memory::CellInfo& CellInfo() const { return _cellInfo; }
    const Memory::MapInfo& MapInfo() const { return _mapInfo; }

private:
    Memory::CellInfo _cellInfo;
    Memory::MapInfo _mapInfo;

    BOOST_DESCRIBE_CLASS(MemoryParameters, (), (), (), (_cellInfo, _mapInfo))
};

/// Makes boards of one size.
class MemoryLevelBuilder : public LevelGenerator {
public:
    static constexpr char AssetName[] = "Memory", CLASS_NAME[] = "MemoryParameters";

    const MemoryParameters& Parameters() const { return _parameters; }
    bool AreSingleLevelGenerators() const override { return false; }
    void ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>& parameters) override;
    /// Always the same; an error in the log when the template was already played with them.
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& excluding) override;

private:
    MemoryParameters _parameters;

    BOOST_DESCRIBE_CLASS(MemoryLevelBuilder, (LevelGenerator), (), (), (_parameters))
};

/// Pictures of one theme.
class MemoryCellLibrary : public Asset {
public:
    static constexpr char AssetName[] = "MemoryCellLibrary_";

    const std::vector<VectorImage>& CellSVG() const { return _cellSVG; }
    /// How many different ones a board shows at most.
    int Limit() const { return _limitCount; }

private:
    std::vector<VectorImage> _cellSVG;
    int _limitCount = 0;

    BOOST_DESCRIBE_CLASS(MemoryCellLibrary, (), (), (), (_cellSVG, _limitCount))
};

/// The boards of one difficulty, and what lies on them.
class MemoryLevelPool : public LevelGeneratorPool {
public:
    static constexpr char AssetName[] = "MemortLevelGeneratorPool";

    /// Seconds for which all cards are shown before the child begins.
    float FirstShowTime() const { return _firstShowTime; }
    /// Hands out every library once before any comes again.
    KivCommon::RandomList<Ref<MemoryCellLibrary>>& RandomPoolList();

private:
    std::vector<Ref<MemoryCellLibrary>> _cellPool;
    float _firstShowTime = 0;
    std::optional<KivCommon::RandomList<Ref<MemoryCellLibrary>>> _randomPool;

    BOOST_DESCRIBE_CLASS(MemoryLevelPool, (LevelGeneratorPool), (), (), (_cellPool, _firstShowTime))
};

}
