#pragma once
#include "engine/core/SceneObject.h"
#include <optional>
#include <span>

class MeshCollider;

struct MeshHit {
    Ref<MeshCollider> collider;
    float distance = 0;
    Vec3 point{0}, normal{0};               ///< the normal looks towards where the ray came from
    Vec2 at{0};                             ///< where on the picture: shares of it, from the lower left corner
};

/// Built-in meshes, one unit each way around the object's position. The quad looks at the viewer; the cube has the whole picture on each side.
enum class MeshShape { Quad, Cube };
BOOST_DESCRIBE_ENUM(MeshShape, Quad, Cube)

/// A few triangles that rays hit, to find out where on a picture a finger or a brush is. Nothing bumps into them.
class MeshCollider : public Component {
public:
    struct Corner { Vec3 position{0}; Vec2 at{0}; };

    MeshShape shape = MeshShape::Quad;
    std::vector<Corner> triangles;          ///< three corners each; if there are any, they count instead of the shape

    /// The nearest point that the ray meets, on either side of a triangle.
    std::optional<MeshHit> Cast(const Vec3& from, const Vec3& direction, float distance) const;

private:
    void OnEnable() override;
    void OnDisable() override;

    BOOST_DESCRIBE_CLASS(MeshCollider, (Component), (shape, triangles), (), ())
};
BOOST_DESCRIBE_STRUCT(MeshCollider::Corner, (), (position, at))

/// One hit for each mesh, the nearest first; what does not fit into the buffer is left out. The result is their number.
int MeshRay(const Vec3& from, const Vec3& direction, float distance, std::span<MeshHit> into, Layers layers = {});
