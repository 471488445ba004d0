#pragma once
#include "engine/canvas/Picture.h"
#include "engine/draw/Sprite.h"

/// Brings a drawing's width between two limits, by its own size and whatever it was scaled to before. One without width stays as it is.
namespace KivoWorld::Core::Helpers::GraphicHelper {

void Adjust(Sprite& target, float minWidth, float maxWidth);
void Adjust(Picture& target, float minWidth, float maxWidth);

}
