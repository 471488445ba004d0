/*
 * A sorted object without sorting state of its own: reads and writes go directly to one drawable,
 * which must be set before any of them is called.
 */
#pragma once
#include "game/core/helpers/SortedObject.h"
#include "engine/draw/Drawable.h"

namespace KivoWorld::House {

/// Lies where its drawing does.
class SortedSvg : public SortedObject {
public:
    void SetSorting(LayerName layer, int order) override;
    int GetLayerValue() override { return _svgRenderer->layer.index; }
    LayerName GetSortingLayer() override;
    int GetSortingOrder() override { return _svgRenderer->order; }

private:
    Ref<Drawable> _svgRenderer;

    BOOST_DESCRIBE_CLASS(SortedSvg, (SortedObject), (), (), (_svgRenderer))
};

}
