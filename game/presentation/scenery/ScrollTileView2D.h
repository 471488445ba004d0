#pragma once
#include "engine/core/SceneObject.h"
#include <deque>

namespace KivoWorld::Presentation {

/// Tiles of a ground that is larger than the screen; those out of sight are kept to be used again.
class ScrollTileView2D : public Component {
public:
    using Tile = Ref<SceneObject>;

    /// The callback prepares new tiles.
    void Initialize(std::function<void(Tile)> initializeItemCallback, int initCapacity);
    /// Destroys all tiles.
    void Uninitialize();

    Tile CreateItem();
    Tile GetItem();
    void ReleaseItem(Tile obj);
    void DestroyItem(Tile obj) { obj->Destroy(); }

    /// A new tile beside this one, if the place is in sight.
    Tile CheckByDirection(Tile obj, Vec2 direction);
    void CheckAppear();

private:
    Ref<SceneObject> _scrollNode, _prefab;
    Vec2 _itemSize{0};                                      // as the scroll node sees it
    Box _visualRect;                                        // in the world

    std::deque<Tile> _pool;
    std::vector<Tile> _used;
    std::function<void(Tile)> _initializeItem;

    BOOST_DESCRIBE_CLASS(ScrollTileView2D, (Component), (), (), (_scrollNode, _prefab, _itemSize, _visualRect))
};

}
