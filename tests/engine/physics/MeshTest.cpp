// Rays tell where on a picture they hit.
#include "Playground.h"
#include "engine/physics/MeshCollider.h"

namespace { class Meshes : public Playground {}; }

TEST_F(Meshes, TellWhereOnThePictureTheyAreHit) {
    // Each corner pairs a place with a place on the picture. A ray at (1, 2) meets the triangle a
    // quarter along x and half along y, which gives (0.25, 0.5).
    const MeshCollider::Corner lower{{0, 0, 0}, {0, 0}}, right{{4, 0, 0}, {1, 0}}, upper{{0, 4, 0}, {0, 1}};
    // Triangles, where given, are hit instead of the shape. A distance of -1 stands for a miss.
    struct Case { const char* name; MeshShape shape; std::vector<MeshCollider::Corner> triangles; Vec3 rotation, scale, from, direction; float distance; Vec2 at; };
    // The quad is one unit wide before scaling: at x = 1 with scale 4 the picture place is 1 / 4 +
    // 0.5 = 0.75. The ray from behind has a direction of length 2 and still a distance of 5, so
    // distances are in world units.
    for (const Case& c : std::vector<Case>{
        {"quad", MeshShape::Quad, {}, {0, 0, 0}, {4, 2, 1}, {1, 0.5f, -10}, {0, 0, 1}, 10, {0.75f, 0.75f}},
        {"quad from behind", MeshShape::Quad, {}, {0, 0, 0}, {4, 2, 1}, {1, 0.5f, 5}, {0, 0, -2}, 5, {0.75f, 0.75f}},
        {"quad, missed", MeshShape::Quad, {}, {0, 0, 0}, {4, 2, 1}, {1, 1.1f, -10}, {0, 0, 1}, -1, {}},
        {"quad, too far", MeshShape::Quad, {}, {0, 0, 0}, {4, 2, 1}, {0, 0, -101}, {0, 0, 1}, -1, {}},
        {"quad, turned", MeshShape::Quad, {}, {0, 0, 90}, {4, 2, 1}, {-0.5f, 1, -10}, {0, 0, 1}, 10, {0.75f, 0.75f}},
        {"cube, front", MeshShape::Cube, {}, {0, 0, 0}, {2, 2, 2}, {0.5f, 0, -10}, {0, 0, 1}, 9, {0.75f, 0.5f}},
        {"cube, from the right", MeshShape::Cube, {}, {0, 0, 0}, {2, 2, 2}, {10, -0.5f, 0.5f}, {-1, 0, 0}, 9, {0.75f, 0.25f}},
        {"triangle", MeshShape::Quad, {lower, right, upper}, {0, 0, 0}, {1, 1, 1}, {1, 2, -1}, {0, 0, 1}, 1, {0.25f, 0.5f}},
        {"scaled to nothing", MeshShape::Quad, {}, {0, 0, 0}, {0, 0, 0}, {0, 0, -1}, {0, 0, 1}, -1, {}}}) {
        SCOPED_TRACE(c.name);
        SceneObject& object = Put();
        object.rotation = c.rotation;
        object.scale = c.scale;
        const auto mesh = object.Add<MeshCollider>();
        mesh->shape = c.shape;
        mesh->triangles = c.triangles;
        MeshHit hit;
        // There is room for one hit, so the count is 0 or 1 and can be compared with a bool.
        ASSERT_EQ(c.distance >= 0, MeshRay(c.from, c.direction, 100, {&hit, 1}));
        if (c.distance >= 0) {
            EXPECT_NEAR(c.distance, hit.distance, 1e-4f);
            EXPECT_LT(distance(c.at, hit.at), 1e-4f) << hit.at.x << " " << hit.at.y;
            // The normal points back against the ray, also where the quad is hit from behind.
            EXPECT_NEAR(-1, dot(hit.normal, normalize(c.direction)), 1e-4f);
        }
        object.Destroy();
    }
}

TEST_F(Meshes, ComeNearestFirstByLayer) {
    std::vector<Ref<MeshCollider>> all;
    // Added out of order, so that the order of the hits can't come from the order of creation.
    for (const float z : {3.0f, 1.0f, 2.0f}) {
        SceneObject& object = Put();
        object.position.z = z;
        object.layer = {int(z)};
        all.push_back(object.Add<MeshCollider>());
    }
    std::array<MeshHit, 2> hits;
    // Three are in the way but there is room for two: the farthest, at z = 3, is the one left out.
    ASSERT_EQ(2, MeshRay({0, 0, 0}, {0, 0, 1}, 9, hits));
    EXPECT_EQ(all[1], hits[0].collider);
    EXPECT_EQ(all[2], hits[1].collider);
    // Layers are bits. Each object has its z as layer, so bit 3 lets only the farthest be hit.
    ASSERT_EQ(1, MeshRay({0, 0, 0}, {0, 0, 1}, 9, hits, {1u << 3}));
    EXPECT_EQ(all[0], hits[0].collider);
}
