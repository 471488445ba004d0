/*
 * Slides an object along the camera's right until it stands at a share of the visible width, at
 * its own depth. That share is either set by data or measured from where the object stands now.
 */
#include "ScreenHelper.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Core::Helpers {

COMPONENT(ScreenHelper);

void ScreenHelper::Align() {
    const Camera& camera = *CameraToAlignTo;
    const Quat turn = camera.Object().WorldRotation();
    const Vec3 right = turn * Vec3(1, 0, 0), place = Object().WorldPosition();
    const float depth = dot(place - camera.Object().WorldPosition(), turn * Vec3(0, 0, 1));
    const Vec2 screen = The<Stage>().size;
    /// How far along the camera's right a pixel column lies.
    const auto along = [&](float x) { return dot(camera.ToWorld({x, 0}, depth), right); };

    const float here = dot(place, right);
    float share = _distanceFromLeftEdge;
    if (_mode == Mode::RelativeToScreenSizeBased) {
        // With an old screen of 1024 x 768 and a height of 1080 now, half is 720 pixels.
        const float half = screen.y * _oldScreenWidth / _oldScreenHeight / 2;         // of the old shape, in the middle of this screen
        const float left = along(screen.x / 2 - half), width = along(screen.x / 2 + half) - left;
        share = (here - left) / width;
    }
    // Only the difference along 'right' is added, so height and depth stay.
    Object().SetWorldPosition(place + right * (Blend(along(0), along(screen.x), share) - here));
}

}
