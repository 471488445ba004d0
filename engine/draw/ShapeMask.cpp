/*
 * Masks a view by a drawing's picture, painted at the size at which it is seen.
 */
#include "ShapeMask.h"
#include "Sprite.h"
#include "Studio.h"
#include "engine/data/Describe.h"

COMPONENT(ShapeMask);

Box ShapeMask::Area() const { return Sprite::AreaOf(art); }

void ShapeMask::Cut(View& view) const {
    if (art.empty() || !IsAwake()) return;
    const Box area = Area();
    const Matrix there = view.lens * Object().ToWorld();
    draw::Region shape;
    if (draw::Studio* studio = draw::StudioFor(view)) {
        View here = view;
        // PixelsPerUnit goes by the look, so a copy gets the mask's own and the caller's view
        // keeps its.
        here.look = there;
        shape = studio->art.Get(art, std::max(area.Size().x, area.Size().y) * here.PixelsPerUnit()).region;
    }
    view.Mask(shape, area, there);
}

void ShapeMask::OnShade(View& view) { Cut(view); }
