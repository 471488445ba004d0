/*
 * Anchors each listed panel to the stage's safe box, passing over empty references.
 */
#include "KivSafeAreaScaler.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

COMPONENT(KivSafeAreaScaler);

void KivSafeAreaScaler::ForceUpdate() {
    for (const auto& panel : panelList)
        if (panel) panel->anchor = The<Stage>().safe;
}
