/*
 * Both overloads measure a drawing unscaled and set scale or size from that, so repeated calls
 * don't add up.
 */
#include "GraphicHelper.h"

namespace KivoWorld::Core::Helpers::GraphicHelper {

// With limits 100 and 200, a width of 50 gives 2, 150 gives 1 and 400 gives 0.5. Width must not be
// 0.
static float Factor(float width, float minWidth, float maxWidth) { return (width < minWidth ? minWidth : width > maxWidth ? maxWidth : width) / width; }

void Adjust(Sprite& target, float minWidth, float maxWidth) {
    const float width = target.Area().Size().x;
    if (width > 0) target.Object().scale = Vec3(Vec2(Factor(width, minWidth, maxWidth)), 1);
}

void Adjust(Picture& target, float minWidth, float maxWidth) {
    const Vec2 own = target.OwnSize();
    if (own.x <= 0) return;
    const float factor = Factor(own.x, minWidth, maxWidth);
    if (target.texture) target.Object().scale = Vec3(Vec2(factor), 1);         // a bitmap is shown at its own size
    else target.Object().size = own * factor;
}

}
