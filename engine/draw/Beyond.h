#pragma once
#include "Region.h"

struct View;

namespace draw {

/// A camera with a width is made for a stage of its size. Where the window shows more than that, drawings that reach the stage's edges go
/// on: to the sides as in a mirror, up and down in the colours of their last row. So a scene fills every window by itself.
void DrawBeyond(const View& view, const Region& picture, const Box& where, Tint tint);

}
