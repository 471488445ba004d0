/*
 * Renews the anchors at every update, following the stage's safe area.
 */
#include "SafeArea.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

COMPONENT(SafeArea, -999);

void SafeArea::Fill() {
    Object().anchor = The<Stage>().safe;
    if (reachesFoot) Object().anchor.from.y = 0;
}
