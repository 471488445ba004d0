/*
 * Holds the name tables for drawing, canvas and collision layers, with the functions that apply
 * them. Drawing and canvas layers reach the engine by name, whereas collision layers are used by
 * number, as bits of a mask. Each table makes its own LayerName inside its own namespace, so the
 * three types do not mix.
 */
#pragma once
#include "engine/data/Enum.h"
#include "engine/draw/DrawingLayer.h"

class Canvas;
class Drawable;
class SortingGroup;

/// The game's drawing layers and collision layers by name.
namespace KivoWorld::Core::Helpers::Extensions {

namespace SortingExtensions {
// These numbers identify the names only; GetLayerID asks the engine for the index.
#define SORTING_LAYERS(MEMBER) MEMBER(Background, 0) MEMBER(Default, 1) MEMBER(FrontObject, 2) MEMBER(UI, 3) MEMBER(LevelTransition, 4) MEMBER(FadeLayer, 5)
ENUM_TABLE(LayerName, SORTING_LAYERS)

void SetSortingGroupOrder(SortingGroup& sortingGroup, LayerName layer, int order);
void SetRendererOrder(Drawable& renderer, LayerName layer, int order);
inline int GetLayerID(LayerName layer) { return DrawingLayer(NameOf(layer)).index; }
/// Its place from far to near.
inline int GetSortingLayerValue(LayerName layer) { return GetLayerID(layer); }
/// The other way round. Throws for a layer that only the project knows.
LayerName NameOfLayer(DrawingLayer layer);
}

namespace CanvasExtensions {
// UI is 1 here but 3 among the sorting layers, so a cast from one enum to the other would change
// the layer.
#define CANVAS_LAYERS(MEMBER) MEMBER(Default, 0) MEMBER(UI, 1)
ENUM_TABLE(LayerName, CANVAS_LAYERS)

void SetLayer(Canvas& canvas, LayerName layer);
}

namespace LayerMaskExtensions {
// The numbers are bit positions: UI = 5 gives the mask 32. They must stay below 32 to fit, and
// gaps such as 3, 6 and 7 have no name.
#define COLLISION_LAYERS(MEMBER) \
    MEMBER(Default, 0) MEMBER(TransparentFX, 1) MEMBER(IgnoreRaycast_DONT_USE_AS_STRING, 2) MEMBER(Water, 4) MEMBER(UI, 5) MEMBER(Loading, 8) \
    MEMBER(PaintingCanvas, 9) MEMBER(IceCube, 10) MEMBER(Grid, 11) MEMBER(Area, 12) MEMBER(Brick, 13) MEMBER(Ball, 14) MEMBER(Kivo, 15) \
    MEMBER(Balloon, 16) MEMBER(Wall, 17) MEMBER(KitchenContainer, 18) MEMBER(Background, 19) MEMBER(Mibu, 20)
ENUM_TABLE(LayerName, COLLISION_LAYERS)

inline constexpr std::uint32_t LAYER_MASK_INDEX_UI = 1 << int(LayerName::UI), LAYER_MASK_INDEX_KIVO = 1 << int(LayerName::Kivo),
                               LAYER_MASK_INDEX_IGNORE_RAYCAST = 1 << int(LayerName::IgnoreRaycast_DONT_USE_AS_STRING);
// Kept as text because an enumerator cannot contain the space.
inline constexpr std::string_view IGNORE_RAYCAST_LAYER_NAME = "Ignore Raycast";
}

}
