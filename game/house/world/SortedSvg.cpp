/*
 * Passes layer and order straight to the drawing and translates the drawing's layer back into a
 * name.
 */
#include "SortedSvg.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

using namespace Core::Helpers::Extensions;

COMPONENT(SortedSvg);

void SortedSvg::SetSorting(LayerName layer, int order) { SortingExtensions::SetRendererOrder(*_svgRenderer, layer, order); }

SortedObject::LayerName SortedSvg::GetSortingLayer() { return SortingExtensions::NameOfLayer(_svgRenderer->layer); }

}
