#pragma once
#include "game/menu/pages/GameMenuCategory.h"

namespace KivoWorld::Menu {

/// The page of an island that may hold films: behind its games stands a tile for each series.
class VideoMenuCategory : public GameMenuCategory {
protected:
    std::vector<TileEntry> GetValidMenuTileEntry(const Data::IslandData& island) override;

private:
    BOOST_DESCRIBE_CLASS(VideoMenuCategory, (GameMenuCategory), (), (), ())
};

}
