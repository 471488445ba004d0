#pragma once
#include "TileEntry.h"
#include "engine/core/SceneObject.h"

namespace KivoWorld::Menu {

/// Tiles that a page places as one: the films of a series.
class MenuTileGroup : public Component {
public:
    virtual void SetMenuTilesData(Vec2 anchorPos, const std::vector<TileEntry>& entries, const Box& view) = 0;
    virtual void Initialize() = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void Dispose() = 0;
    virtual void SetViewWorldCorners(const Box& view) = 0;
    virtual void OnScrollViewChanged() = 0;
    /// The width for so many tiles; also asked of the template.
    virtual float CalculateSize(int tiles) const = 0;

private:
    BOOST_DESCRIBE_CLASS(MenuTileGroup, (Component), (), (), ())
};

}
