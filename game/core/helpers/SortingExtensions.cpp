/*
 * Puts layer and order into things that are drawn, and translates between the game's layer names
 * and the engine's DrawingLayer. The translation goes by name, so the names in the enum have to
 * agree with those of the project, while the numbers need not.
 */
#include "SortingExtensions.h"
#include "engine/canvas/Canvas.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/SortingGroup.h"

namespace KivoWorld::Core::Helpers::Extensions {

// A template, because groups and renderers are set through the same two fields.
template <class Sorted> static void Sort(Sorted& sorted, SortingExtensions::LayerName layer, int order) {
    sorted.layer = DrawingLayer(NameOf(layer));
    sorted.order = order;
}
void SortingExtensions::SetSortingGroupOrder(SortingGroup& sortingGroup, LayerName layer, int order) { Sort(sortingGroup, layer, order); }
void SortingExtensions::SetRendererOrder(Drawable& renderer, LayerName layer, int order) { Sort(renderer, layer, order); }
SortingExtensions::LayerName SortingExtensions::NameOfLayer(DrawingLayer layer) {
    // Each name is turned into a layer and compared, since the enum's number is not the layer's
    // index.
    for (const EnumName& one : NamesOf<LayerName>())
        if (DrawingLayer(one.name) == layer) return LayerName(one.value);
    throw std::logic_error("the game has no name for drawing layer " + std::to_string(layer.index));
}
void CanvasExtensions::SetLayer(Canvas& canvas, LayerName layer) { canvas.layer = DrawingLayer(NameOf(layer)); }

}
