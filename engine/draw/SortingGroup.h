#pragma once
#include "DrawingLayer.h"
#include "engine/core/SceneObject.h"

/// Sorts everything below this object among itself; for all else it is one thing, with one place in the order and one opacity.
class SortingGroup : public Component {
public:
    DrawingLayer layer;
    int order = 0;
    float alpha = 1;

private:
    void OnShade(View& view) override;

    BOOST_DESCRIBE_CLASS(SortingGroup, (Component), (layer, order, alpha), (), ())
};
