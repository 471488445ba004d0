/*
 * Covers a visible rectangle with tiles and uses them again as the scroll node moves. When the
 * node's matrix has changed, the late update first puts tiles whose centres are out of sight into
 * the pool, then grows outwards from those still in use, so that the removal feeds the filling.
 * Tiles keep their places in the node's space; only the test for sight is made in the world.
 */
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
    // Each list is emptied before its tiles are destroyed, so a second call finds nothing left to
    // destroy.
    for (const Tile& tile : std::exchange(_pool, {})) DestroyItem(tile);
    for (const Tile& tile : std::exchange(_used, {})) DestroyItem(tile);
}

// Tiles

ScrollTileView2D::Tile ScrollTileView2D::CreateItem() {
    const Tile tile = _prefab->Instantiate(_scrollNode.Get());
    Core::Helpers::Extensions::TransformExtensions::ResetLocalTransformation(*tile);
    // Runs once for a tile, when it is made; one that comes back from the pool isn't prepared
    // again.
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

// The ground

void ScrollTileView2D::OnLateUpdate() {
    // A node that hasn't moved costs only this comparison. CheckAppear divides by the size, so
    // zero must not get past here.
    if (_itemSize.x <= 0 || _itemSize.y <= 0 || _filledFor == _scrollNode->ToWorld()) return;
    _filledFor = _scrollNode->ToWorld();
    CheckRemove();
    CheckAppear();
}

bool ScrollTileView2D::HasTileAt(Vec2 place) const {
    return std::ranges::any_of(_used, [&](const Tile& tile) {
        // A quarter of the size is half the step between neighbours, which forgives rounding: with
        // size 4 they lie 2 apart, and a tile within 1 on both axes counts as being here.
        const Vec2 away = abs(Vec2(tile->position) - place);
        return away.x < _itemSize.x / 4 && away.y < _itemSize.y / 4;
    });
}

ScrollTileView2D::Tile ScrollTileView2D::CheckByDirection(Tile obj, Vec2 direction) {
    const Vec2 place = Vec2(obj->position) + direction * _itemSize * 0.5f;
    if (!IsInSight(place)) return nullptr;
    const Tile tile = GetItem();
    tile->position = Vec3(place, 0);
    return tile;
}

void ScrollTileView2D::CheckAppear() {
    if (_used.empty()) {                                    // the first one, or the node has jumped: the tiles' places stay the same
        // Snaps the middle of the view to a whole number of tiles: with size 2, 4.6 becomes
        // round(2.3) * 2 = 4.
        const Vec2 place = round(_scrollNode->FromWorld() * _visualRect.Middle() / _itemSize) * _itemSize;
        if (IsInSight(place)) GetItem()->position = Vec3(place, 0);
    }
    // Goes by index because CheckByDirection appends to _used, which can move its elements; the
    // loop ends when no free neighbour is in sight.
    for (std::size_t i = 0; i < _used.size(); ++i)          // the new ones have neighbours, too
        for (const Vec2& way : {Vec2(-1, 1), Vec2(1, 1), Vec2(-1, -1), Vec2(1, -1)})
            if (!HasTileAt(Vec2(_used[i]->position) + way * _itemSize * 0.5f)) CheckByDirection(_used[i], way);
}

void ScrollTileView2D::CheckRemove() {
    // Walks over a copy, since ReleaseItem erases from _used.
    for (const Tile& tile : std::vector(_used))
        if (!IsInSight(Vec2(tile->position))) ReleaseItem(tile);
}

}
