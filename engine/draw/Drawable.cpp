/*
 * Culls a drawable against the view as cut by its mask, notes the frame if some of it shows, then
 * paints.
 */
#include "Drawable.h"
#include "Graphic.h"
#include "ShapeMask.h"
#include "Studio.h"
#include "engine/data/Describe.h"

BASE(Drawable);
BASE(Graphic);

bool Drawable::IsSeen() const { return _seenIn >= 0 && _seenIn >= World::Get().time.frame - 1; }

void Drawable::OnDraw(const View& view) {
    View own = view;
    own.sort.layer = std::int8_t(layer.index);
    own.sort.order = std::int16_t(std::clamp(order, -32768, 32767));
    if (mask) mask->Cut(own);
    if (!own.Sees(Area())) return;
    // Noted before the studio and the opacity are asked, so a fully clear drawable counts as seen
    // too.
    _seenIn = World::Get().time.frame;
    if (draw::Studio* studio = draw::StudioFor(view); studio && color.a * view.alpha > 0) Paint(own, *studio);
}
