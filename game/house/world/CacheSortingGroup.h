#pragma once
#include "engine/draw/SortingGroup.h"

namespace KivoWorld::House {

/// Remembers where its object's group lay, for films and touches that lift it for a while.
class CacheSortingGroup : public Component {
public:
    void Cache();
    void ResetToCached();

private:
    void OnCreate() override;

    Ref<SortingGroup> _sortingGroup;
    DrawingLayer _cachedLayer;
    int _cachedOrder = 0;

    BOOST_DESCRIBE_CLASS(CacheSortingGroup, (Component), (Cache, ResetToCached), (), ())
};

}
