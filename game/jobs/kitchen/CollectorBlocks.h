#pragma once
#include "game/jobs/runner/JobBlock.h"
#include "game/house/world/items/DraggableItem.h"

namespace KivoWorld::Jobs {

/// Takes over what the last block has left in the collector, one thing for each holder, and leaves it there again for the next. Played first, it makes
/// its things itself.
class CreateItemFromCollectorBlock : public JobBlockInteger {
public:
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;

protected:
    void OnBlockEnded(int jobInput, int jobOutput) override;
    /// What this block works with; null if nothing came.
    template <class T> Ref<T> FirstItem() const { return _items.empty() ? Ref<T>() : _items.front()->Get<T>(); }

private:
    std::vector<Ref<SceneObject>> _itemHolders;
    bool _isActiveDraggable = true;
    float _itemScale = 1;
    Ref<SceneObject> _debugItemPrefab;
    std::vector<Ref<House::DraggableItem>> _items;

    BOOST_DESCRIBE_CLASS(CreateItemFromCollectorBlock, (JobBlockInteger), (), (), (_itemHolders, _isActiveDraggable, _itemScale, _debugItemPrefab))
};

}
