/*
 * Paints a mesh as flat, lit triangles. Paint() takes the bent corners from the mesh, drops broken
 * triangles and those that face away, gives each remaining one a distance and a light, and sorts
 * them before it hands them to the view. The corners go to the view as the mesh has them; the
 * projected and world places worked out here serve the choice, the order and the light.
 */
#include "Model.h"
#include "Studio.h"
#include "View.h"
#include "engine/data/Describe.h"

COMPONENT(Model);

static const Vec3 LAMP = normalize(Vec3(-0.5f, 0.8f, -1));

Box Model::Area() const {
    float reach = 0;                                        // however it is turned
    if (mesh)
        for (const Vec3& corner : mesh->Shaped(shapes)) reach = std::max(reach, length(corner));
    return {Vec2(-reach), Vec2(reach)};
}

/// The triangles that face the viewer, far to near, so that they need no depth buffer.
void Model::Paint(const View& view, draw::Studio& studio) {
    if (!mesh) return;
    const auto corners = mesh->Shaped(shapes);
    const draw::Region own = art.empty() ? studio.white : studio.art.Get(art, std::max(Area().Size().x, Area().Size().y) * view.PixelsPerUnit()).region;
    const draw::Region region = material.Get() ? material.Get()->Picture(own) : own;
    const Matrix toWorld = Object().ToWorld();

    struct Face { const int* corners; float distance, light; };
    std::vector<Face> faces;
    for (std::size_t i = 0; i + 2 < mesh->triangles.size(); i += 3) {
        if (!mesh->IsWhole(i)) continue;
        const int* three = &mesh->triangles[i];
        Vec4 seen[3];
        for (int k = 0; k < 3; ++k) {
            seen[k] = view.look * Vec4(corners[std::size_t(three[k])], 1);
            seen[k] = {Vec2(seen[k]) / seen[k].w, seen[k].z, seen[k].w};
        }
        const Vec2 ab = Vec2(seen[1]) - Vec2(seen[0]), ac = Vec2(seen[2]) - Vec2(seen[0]);
        // Compares the two halves of a cross product on the screen: ab (1, 0) and ac (0, 1) give 1
        // against 0 and stay. Equal means edge-on, less means turned away.
        if (ab.x * ac.y <= ab.y * ac.x) continue;
        const Vec3 a = toWorld * corners[std::size_t(three[0])], b = toWorld * corners[std::size_t(three[1])], c = toWorld * corners[std::size_t(three[2])];
        // With shade 0.3, a face square to the lamp gets 1 and one turned away from it 0.7.
        faces.push_back({three, seen[0].z + seen[1].z + seen[2].z, 1 - shade * (1 - std::max(0.0f, dot(normalize(cross(c - a, b - a)), LAMP)))});
    }
    std::stable_sort(faces.begin(), faces.end(), [](const Face& a, const Face& b) { return a.distance > b.distance; });

    for (const Face& face : faces) {
        const auto corner = [&](int k) { return corners[std::size_t(face.corners[k])]; };
        const auto at = [&](int k) {
            const auto index = std::size_t(face.corners[k]);
            const Vec2 share = index < mesh->at.size() ? mesh->at[index] : Vec2(0.5f);
            // Shares count upwards but regions downwards, hence 1 - y; the trim then maps the
            // share onto the part of the drawing that was kept.
            const Vec2 place = glm::mix(region.from, region.to, (Vec2(share.x, 1 - share.y) - region.trimAt) / region.trimSize);
            return clamp(place, min(region.from, region.to) - region.texel, max(region.from, region.to) + region.texel);       // so edges are soft
        };
        draw::Tint tint = Tint();
        tint.color = tint.color * Color{face.light, face.light, face.light, 1};
        // The third corner is given twice, so the quad's second half has no area.
        view.Quad(region, {corner(0), corner(1), corner(2), corner(2)}, {at(0), at(1), at(2), at(2)}, tint);
    }
}
