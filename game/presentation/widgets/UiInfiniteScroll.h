#pragma once
#include "engine/canvas/ScrollView.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Presentation {

/// Makes an endless ring of the things in a scroll view: what leaves on one side comes in on the other. It stands on the view.
class UiInfiniteScroll : public Component {
public:
    /// An item has a new place in the content.
    Event<Ref<SceneObject>, Vec3> OnUpdateItemPosition;

    /// So many items make one round: all of them if 0 or less. In a grid that is one line.
    void Initialize(int maxItemInOneRow);
    bool IsInitialized() const { return _isInitialized; }
    /// For new items, or other widths.
    void Reset(bool isEnableScroll);
    /// In the order in which they stood at the last reset.
    const std::vector<Ref<SceneObject>>& Items() const { return _items; }

private:
    void Wrap();
    /// How far an item's beginning lies behind that of the view, and its end before the end of the view.
    float Before(const SceneObject& item) const;
    float Behind(const SceneObject& item) const;
    void Carry(SceneObject& item, bool isToFront);

    float _treshold = 0;                            // so much of a gap may show
    Ref<ScrollView> _scrollRect;
    std::vector<Ref<SceneObject>> _items;
    int _asked = 0;
    Vec2 _round{0};                                 // the way that an item jumps
    bool _isEnableScroll = false, _isInitialized = false;
    bool _isHorizontal = false;                     // also while the view is held at rest

    BOOST_DESCRIBE_CLASS(UiInfiniteScroll, (Component), (OnUpdateItemPosition), (), (_treshold))
};

}
