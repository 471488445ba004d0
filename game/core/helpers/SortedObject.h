#pragma once
#include "SortingExtensions.h"
#include "common/input/KivRaycastReceiver.h"

namespace KivoWorld::House {

/// From the wall to the hand that drags.
enum class Depth { BACK = 0, MIDDLE = 1, FRONT = 2, DRAGGABLE = 3 };
BOOST_DESCRIBE_ENUM(Depth, BACK, MIDDLE, FRONT, DRAGGABLE)

/// Something in the house that others may lie before or behind. This one stays where scene data puts it.
class SortedObject : public Component, public IKivRaycastReceiverSortingProxy {
public:
    using LayerName = Core::Helpers::Extensions::SortingExtensions::LayerName;

    virtual void InitializeSorting() {}
    virtual void SetSortingLayerValueAndOrder(Depth, LayerName, int) {}
    virtual void SetSorting(LayerName, int) {}
    int GetLayerValue() override { return Core::Helpers::Extensions::SortingExtensions::GetSortingLayerValue(_baseSortingLayer); }
    virtual LayerName GetSortingLayer() { return _baseSortingLayer; }
    int GetSortingOrder() override { return _baseSortingOrder; }

private:
    LayerName _baseSortingLayer = LayerName::Background;
    int _baseSortingOrder = std::numeric_limits<int>::min();

    BOOST_DESCRIBE_CLASS(SortedObject, (Component), (), (), (_baseSortingLayer, _baseSortingOrder))
};

}
