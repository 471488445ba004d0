#include "Mesh.h"
#include "engine/data/Describe.h"

ASSET(Mesh);

bool Mesh::IsWhole(std::size_t triangle) const {
    return std::all_of(&triangles[triangle], &triangles[triangle] + 3, [this](int corner) { return corner >= 0 && std::size_t(corner) < corners.size(); });
}

std::vector<Vec3> Mesh::Shaped(const std::map<std::string, float>& weights) const {
    std::vector<Vec3> result = corners;
    for (const auto& [name, weight] : weights)
        if (const auto shape = shapes.find(name); shape != shapes.end())
            for (const Moved& moved : shape->second)
                if (std::size_t(moved.corner) < result.size()) result[std::size_t(moved.corner)] += moved.by * (weight / 100);
    return result;
}

std::optional<Mesh::Hit> Mesh::Cast(const Vec3& from, const Vec3& direction, const std::map<std::string, float>& weights) const {
    const auto places = Shaped(weights);
    std::optional<Hit> nearest;
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        if (!IsWhole(i)) continue;
        const auto index = [&](std::size_t k) { return std::size_t(triangles[i + k]); };
        const Vec3 a = places[index(0)], ab = places[index(1)] - a, ac = places[index(2)] - a, outward = cross(ac, ab);      // z leads away from the viewer
        const float slope = dot(outward, direction);
        if (slope >= 0) continue;
        const float distance = dot(outward, a - from) / slope;
        if (distance < 0 || (nearest && distance >= nearest->distance)) continue;
        const Vec3 point = from + direction * distance, way = point - a;
        const float area = dot(outward, outward), b = dot(cross(ac, way), outward) / area, c = dot(cross(way, ab), outward) / area;
        if (b < 0 || c < 0 || b + c > 1) continue;
        const auto share = [&](std::size_t k) { return index(k) < at.size() ? at[index(k)] : Vec2(0); };
        nearest = Hit{distance, point, normalize(outward), share(0) * (1 - b - c) + share(1) * b + share(2) * c};
    }
    return nearest;
}
