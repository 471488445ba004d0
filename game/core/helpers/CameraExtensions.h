#pragma once
#include "engine/draw/Camera.h"

/// What lies inside the screen. Edges can be moved inwards by a share of the screen.
namespace KivoWorld::Core::Helpers::Extensions {

namespace CameraExtensions {
/// Points of the world at that z, at the lower edge of the screen.
Vec3 GetWorldLeftEdge(const Camera& camera, float worldZ, float percentageToCameraEdge);
Vec3 GetWorldRightEdge(const Camera& camera, float worldZ, float percentageToCameraEdge);
}

namespace Vector3Extensions {
bool IsInsideCameraFrustum(const Vec3& point, const Camera& camera, float percentageToCameraEdge);
/// The point itself if it is not outside on the left or right, else one on that edge.
Vec3 GetClosestPointToCameraFrustumX(const Vec3& point, const Camera& camera, float percentageToCameraEdge);
bool IsInsideCameraX(const Vec3& point, const Camera& camera, float percentageToCameraEdge);
}

}
