/*
 * Turns shares of the screen into points of the world and compares positions with them. Each
 * function goes through At, which scales a share by the stage's size and lets the camera project
 * it at a distance.
 */
#include "CameraExtensions.h"
#include "engine/core/World.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Core::Helpers::Extensions {

static Vec3 At(const Camera& camera, Vec2 share, float distance) { return camera.ToWorld(share * The<Stage>().size, distance); }
static float Depth(const Vec3& point, const Camera& camera) { return std::abs(camera.Object().WorldPosition().z - point.z); }

Vec3 CameraExtensions::GetWorldLeftEdge(const Camera& camera, float worldZ, float percentageToCameraEdge) {
    return At(camera, {percentageToCameraEdge, 0}, worldZ - camera.Object().WorldPosition().z);
}
Vec3 CameraExtensions::GetWorldRightEdge(const Camera& camera, float worldZ, float percentageToCameraEdge) {
    // Mirrors the share: 0.1 for the right edge becomes 0.9 of the width from the left.
    return GetWorldLeftEdge(camera, worldZ, 1 - percentageToCameraEdge);
}

// A share of 0.1 leaves the area from 0.1 to 0.9 in both directions; its border counts as inside.
bool Vector3Extensions::IsInsideCameraFrustum(const Vec3& point, const Camera& camera, float percentageToCameraEdge) {
    const Vec3 low = At(camera, Vec2(percentageToCameraEdge), Depth(point, camera)), high = At(camera, Vec2(1 - percentageToCameraEdge), Depth(point, camera));
    return point.x >= low.x && point.y >= low.y && point.x <= high.x && point.y <= high.y;
}

Vec3 Vector3Extensions::GetClosestPointToCameraFrustumX(const Vec3& point, const Camera& camera, float percentageToCameraEdge) {
    const Vec3 left = At(camera, {percentageToCameraEdge, 0}, Depth(point, camera)), right = At(camera, {1 - percentageToCameraEdge, 0}, Depth(point, camera));
    // Outside, the edge replaces the whole point, so y becomes that of the screen's lower edge
    // too.
    return point.x < left.x ? left : point.x > right.x ? right : point;
}

bool Vector3Extensions::IsInsideCameraX(const Vec3& point, const Camera& camera, float percentageToCameraEdge) {
    // A point that clamping leaves at its x is inside; IsAbout allows for rounding.
    return IsAbout(point.x, GetClosestPointToCameraFrustumX(point, camera, percentageToCameraEdge).x);
}

}
