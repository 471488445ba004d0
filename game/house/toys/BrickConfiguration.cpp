/*
 * Registers the brick assets and looks up a shape's prefab; the first match counts, so a second
 * entry for the same shape is never reached.
 */
#include "BrickConfiguration.h"
#include "Brick.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

ASSET(BrickConfiguration);
ASSET(BrickConfigurationTable);
ASSET(BrickPrefabLibrary);

Ref<Brick> BrickPrefabLibrary::GetPrefab(BrickShape shape) const {
    const auto found = std::ranges::find(_brickPrefabs, shape, &BrickPrefab::Shape);
    return found == _brickPrefabs.end() ? nullptr : found->Prefab;
}

}
