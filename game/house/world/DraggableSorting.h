#pragma once
#include "game/core/helpers/SortedObject.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/SortingGroup.h"

namespace KivoWorld::House {

/// Can be lifted towards the viewer and put back. It needs a sorting group, which then decides alone, or a drawing on itself or below.
class DraggableSorting : public SortedObject {
public:
    static constexpr int SORTING_GROUP_ORDER_BACK = -100, SORTING_GROUP_ORDER_MIDDLE = 0, SORTING_GROUP_ORDER_FRONT = 100, SORTING_GROUP_ORDER_DRAGGABLE = 200;
    static constexpr const char *MIDDLE_MATERIAL_PATH = "materials/SpriteMiddle", *FRONT_MATERIAL_PATH = "materials/SpriteFront",
                                *DRAGGABLE_MATERIAL_PATH = "materials/SpriteDraggable";

    void InitializeSorting() override;
    /// A group takes the depth's own order, and keeps its layer.
    void SetSortingLayerValueAndOrder(Depth materialDepth, LayerName sortingLayer, int sortingOrder) override;
    void SetSorting(LayerName sortingLayer, int sortingOrder) override;
    int GetLayerValue() override;
    LayerName GetSortingLayer() override;
    int GetSortingOrder() override;

    Depth MaterialDepth() const { return _materialDepth; }
    /// The one before the last change.
    Depth GetCachedMaterialDepth() const { return _cachedMaterialDepth; }

protected:
    Depth _originalMaterialDepth = Depth::BACK;
    int _originalSortingOrder = 0;

private:
    Ref<Drawable> _svgRenderer;
    Ref<SortingGroup> _sortingGroup;
    Depth _materialDepth = Depth::BACK, _cachedMaterialDepth = Depth::BACK;
    std::vector<MaterialUse> _materials;            // by depth; the first is the drawing's own

    BOOST_DESCRIBE_CLASS(DraggableSorting, (SortedObject), (), (), (_svgRenderer, _sortingGroup, _materialDepth))
};

}
