#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Jobs {

/// Places for things that lie side by side, in a row, a column or a grid around the object's position.
class ItemArea : public Component {
public:
    enum class Layout { Horizontal = 0, Vertical = 1, All = 2 };
    BOOST_DESCRIBE_NESTED_ENUM(Layout, Horizontal, Vertical, All)

    /// A grid has as many places as items fit into it, column by column from below.
    void UpdateItemCount(int count) { if (count > 0) _itemCount = count; }
    void UpdateLayoutAndItemCount(Layout layout, int count, Vec2 itemSize);
    /// As seen from its position.
    std::vector<Vec3> LocalPositions() const;
    std::vector<Vec3> Positions() const;

private:
    Layout _layout = Layout::Horizontal;
    int _itemCount = 3;
    Vec2 _itemSize{1, 1}, _size{1, 1};                      // the area grows when the items need more

    BOOST_DESCRIBE_CLASS(ItemArea, (Component), (), (), (_layout, _itemCount, _itemSize, _size))
};

}
