#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Menu {

/// Sets them up. One that is damaged goes, and the others stay alive.
template <class Tile> void InitializeTiles(std::vector<Ref<Tile>>& tiles) {
    std::erase_if(tiles, [](const Ref<Tile>& tile) {
        try {
            tile->Initialize();
            return false;
        } catch (const std::exception& error) {
            Log::Error(error.what(), tile ? tile->Object().Path() : "");
            if (tile) tile->Object().Destroy();
            return true;
        }
    });
}

}
