#pragma once
#include "engine/core/SceneObject.h"
#include <deque>

namespace KivoWorld::Presentation {

/// A ground without end: wherever its node is moved, tiles fill what is seen, and those out of sight are used again. They lie like diamonds,
/// each with four neighbours half a tile up or down and to a side.
class ScrollTileView2D : public Component {
public:
    using Tile = Ref<SceneObject>;

    /// The callback prepares new tiles. Needed only for that, or to have some ready.
    void Initialize(std::function<void(Tile)> initializeItemCallback, int initCapacity);
    /// Destroys all tiles.
    void Uninitialize();

    Tile CreateItem();
    Tile GetItem();
    void ReleaseItem(Tile obj);
    void DestroyItem(Tile obj) { obj->Destroy(); }

    /// A new tile half a size from this one, if the place is in sight; else null.
    Tile CheckByDirection(Tile obj, Vec2 direction);
    /// Lays tiles where some are missing.
    void CheckAppear();
    /// Takes away those out of sight.
    void CheckRemove();

private:
    void OnLateUpdate() override;
    bool IsInSight(Vec2 place) const { return _visualRect.Has(_scrollNode->ToWorld() * place); }
    bool HasTileAt(Vec2 place) const;

    Ref<SceneObject> _scrollNode, _prefab;
    Vec2 _itemSize{0};                                      // as the scroll node sees it
    Box _visualRect;                                        // in the world

    std::deque<Tile> _pool;
    std::vector<Tile> _used;
    std::function<void(Tile)> _initializeItem;
    Matrix _filledFor{0};                                   // where the node was

    BOOST_DESCRIBE_CLASS(ScrollTileView2D, (Component), (Uninitialize, CheckAppear, CheckRemove), (), (_scrollNode, _prefab, _itemSize, _visualRect))
};

}
