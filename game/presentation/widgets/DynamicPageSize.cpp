/*
 * Chooses the page's scale by the screen's shape: 2000 x 1000 takes _ratioBig_16_9_Size, 1920 x
 * 1080 takes _ratio_4_3_Size.
 */
#include "DynamicPageSize.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Presentation {

COMPONENT(DynamicPageSize);

void DynamicPageSize::Fit() {
    const Vec2 screen = The<Stage>().size;
    Object().scale = Vec3(screen.x >= 2 * screen.y ? _ratioBig_16_9_Size : _ratio_4_3_Size);
}

}
