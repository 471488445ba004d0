/*
 * Deals the cards of a board: numbered pictures are drawn from a library, doubled into pairs and
 * handed out at random one by one. SetCellDatas must run before GetRandomCellData, which reads the
 * list made there.
 */
#include "MemoryCellData.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

ASSET(SVGResizeManager);

void MemoryCellDataManager::SetCellDatas(const MemoryCellLibrary& library, int totalCells) {
    _cellDatas.clear();
    _instanceId = 0;
    KivCommon::RandomList<VectorImage> pictures(library.CellSVG());
    while (_instanceId < library.Limit()) _cellDatas.push_back({++_instanceId, pictures.GetAny()});
    std::vector<MemoryCellData> pairs;
    // When the pictures run out they start again: three pictures on ten cards give the ids 1, 2,
    // 3, 1, 2, so ids 1 and 2 lie on four cards each.
    for (int i = 0; i < totalCells / 2 && !_cellDatas.empty(); ++i) pairs.insert(pairs.end(), 2, _cellDatas[std::size_t(i) % _cellDatas.size()]);
    _randomCellDatas.emplace(std::move(pairs));
}

MemoryCellData MemoryCellDataManager::GetRandomCellData() {
    return _randomCellDatas->Count() > 0 ? _randomCellDatas->GetAny() : MemoryCellData{_instanceId, {}};
}

// The factor multiplies the present scale, so a second call on the same object applies it again.
void SVGResizeManager::UpdateSVGSize(Sprite& renderer) const {
    const auto size = std::ranges::find(_SVGSizeDatas, renderer.art, [](const SVGSize& one) -> const std::string& { return one.Asset; });
    if (size != _SVGSizeDatas.end()) renderer.Object().scale *= size->Size;
}

}
