/*
 * Cuts the view to the rectangle first, so that this much holds even when no shape can be laid
 * over it.
 */
#include "Mask.h"
#include "engine/data/Describe.h"
#include "engine/draw/Studio.h"

COMPONENT(Mask);

void Mask::OnShade(View& view) {
    const Box bounds = Object().Bounds();
    view.Cut(bounds);
    draw::Studio* studio = draw::StudioFor(view);
    if (art.empty() || !studio || bounds.IsEmpty()) return;
    const Vec2 size = bounds.Size();
    view.Mask(studio->art.Get(art, std::max(size.x, size.y) * view.PixelsPerUnit()).region, bounds);
}
