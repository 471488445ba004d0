#include "ScrollTileView2D.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/TransformExtensions.h"

namespace KivoWorld::Presentation {

COMPONENT(ScrollTileView2D);

void ScrollTileView2D::Initialize(std::function<void(Tile)> initializeItemCallback, int initCapacity) {
    _initializeItem = std::move(initializeItemCallback);
    for (int i = 0; i < initCapacity; ++i) _pool.push_back(CreateItem());
}

void ScrollTileView2D::Uninitialize() {
    for (const Tile& tile : std::exchange(_pool, {})) DestroyItem(tile);
    for (const Tile& tile : std::exchange(_used, {})) DestroyItem(tile);
}

ScrollTileView2D::Tile ScrollTileView2D::CreateItem() {
    const Tile tile = _prefab->Instantiate(_scrollNode.Get());
    Core::Helpers::Extensions::TransformExtensions::ResetLocalTransformation(*tile);
    if (_initializeItem) _initializeItem(tile);
    return tile;
}

ScrollTileView2D::Tile ScrollTileView2D::GetItem() {
    Tile tile;
    if (_pool.empty()) tile = CreateItem();
    else {
        tile = _pool.front();
        _pool.pop_front();
    }
    _used.push_back(tile);
    tile->SetActive(true);
    return tile;
}

void ScrollTileView2D::ReleaseItem(Tile obj) {
    std::erase(_used, obj);
    obj->SetActive(false);
    _pool.push_back(obj);
}

ScrollTileView2D::Tile ScrollTileView2D::CheckByDirection(Tile obj, Vec2 direction) {
    const Vec2 place = Vec2(obj->position) + direction * _itemSize * 0.5f;
    if (!_visualRect.Has(_scrollNode->ToWorld() * place)) return nullptr;
    const Tile tile = GetItem();
    tile->position = Vec3(place, 0);
    return tile;
}

void ScrollTileView2D::CheckAppear() {
    if (_used.empty()) return;
    for (int i = 0; i < 2; ++i) CheckByDirection(_used.front(), {-1, 1});
}

}
