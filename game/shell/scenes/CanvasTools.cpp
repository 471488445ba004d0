/*
 * Fits world canvases to the view of the main camera.
 */
#include "CanvasTools.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Core::SceneManagment {

COMPONENT(FitWorldSpaceCanvasIntoCameraFrustum);
COMPONENT(MakeCanvasWorldSpace, -1001);             // before the canvas fills the screen

void FitWorldSpaceCanvasIntoCameraFrustum::Fit() {
    const auto camera = Camera::Main();
    const float distance = Object().WorldPosition().z - camera->Object().WorldPosition().z;
    const Vec3 corner = camera->ToWorld({0, 0}, distance), opposite = camera->ToWorld(The<Stage>().size, distance);
    // How many times the rectangle fits into the visible area on each axis. A share of (2, 1.5)
    // scales by (2, 1.5) for None, (2, 2) for OriginalHeight and (1.5, 1.5) for OriginalWidth.
    const Vec2 share = Vec2(opposite - corner) / Object().Extent();
    const float x = _preserve == AspectRatioType::OriginalWidth ? share.y : share.x;
    const float y = _preserve == AspectRatioType::OriginalHeight ? share.x : share.y;
    Object().scale = Vec3(x, y, 1);
}

}
