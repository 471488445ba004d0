#pragma once
#include "game/presentation/widgets/DragScrollListItem.h"
#include <deque>

namespace KivoWorld::IceCream {

/// A row that may be very long, since only what is seen of it is there: while it is dragged, items are made at one end and given back at the
/// other. Whoever fills it puts each where PlaceOf says.
class DragScrollList : public Component {
public:
    using DragScrollListItem = Presentation::DragScrollListItem;
    using CreateListItem = std::function<Ref<DragScrollListItem>(int index)>;
    using ReleaseListItem = std::function<void(Ref<DragScrollListItem> item)>;
    enum class LayoutType { Horizontal = 0, Vertical = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(LayoutType, Horizontal, Vertical)

    /// Begins with the first item.
    void Initialize(CreateListItem onCreateListItem, ReleaseListItem onReleaseListItem, int dataCount);
    void Uninitialize();
    /// Brings and takes items at once, instead of in the next frame.
    void Validate();

    /// What moves when the row is dragged, and holds the items.
    SceneObject& ParentNode() const { return *_parentNode; }
    /// Of an item, as that node sees it: to the right, or up.
    Vec3 PlaceOf(int index) const;

private:
    void OnLateUpdate() override { Validate(); }
    /// As seen from here.
    Box AreaOf(const DragScrollListItem& item) const;
    bool IsNear(const DragScrollListItem& item) const;
    void Release(bool isFirst);

    Ref<SceneObject> _parentNode;
    float _itemSpan = 1;
    LayoutType _layoutType = LayoutType::Horizontal;
    Box _showArea;
    std::deque<Ref<DragScrollListItem>> _items;             // in the order of their indices; one stays in any case
    int _dataCount = 0;
    CreateListItem _onCreateListItem;
    ReleaseListItem _onReleaseListItem;

    BOOST_DESCRIBE_CLASS(DragScrollList, (Component), (), (), (_parentNode, _itemSpan, _layoutType, _showArea))
};

}
