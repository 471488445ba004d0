#pragma once
#include "MemoryLevelBuilder.h"

class Sprite;

namespace KivoWorld::Playables::CategoryGames::Memory {

/// What is on a card: two with the same id are a pair.
struct MemoryCellData {
    int CellId = 0;
    VectorImage CellSVG;
};

/// Deals the pictures of a board, in pairs.
class MemoryCellDataManager {
public:
    void SetCellDatas(const MemoryCellLibrary& library, int totalCells);
    /// Each of the pairs' cards once, in any order. Without pictures all cards are alike, and empty.
    MemoryCellData GetRandomCellData();

private:
    using Cards = KivCommon::RandomList<MemoryCellData>;
    std::vector<MemoryCellData> _cellDatas;
    std::optional<Cards> _randomCellDatas;
    int _instanceId = 0;                            // the last id given
};

/// Makes pictures that fill their frame more or less than others look equally large.
class SVGResizeManager : public Asset {
public:
    static constexpr char ASSET_NAME[] = "SVGResizeData";

    void UpdateSVGSize(Sprite& renderer) const;

private:
    struct SVGSize {
        VectorImage Asset;
        float Size = 1;
        BOOST_DESCRIBE_CLASS(SVGSize, (), (Asset, Size), (), ())
    };
    std::vector<SVGSize> _SVGSizeDatas;

    BOOST_DESCRIBE_CLASS(SVGResizeManager, (), (), (), (_SVGSizeDatas))
};

}
