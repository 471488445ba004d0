/*
 * Checks a mesh's triangles and bends its corners by weighted shapes, leaving the mesh itself
 * unchanged.
 */
#include "Mesh.h"
#include "engine/data/Describe.h"

ASSET(Mesh);

bool Mesh::IsWhole(std::size_t triangle) const {
    return std::all_of(&triangles[triangle], &triangles[triangle] + 3, [this](int corner) { return corner >= 0 && std::size_t(corner) < corners.size(); });
}

// Shapes add up: a weight of 50 moves a corner by half of its 'by'. Unknown names and corners out
// of range are skipped.
std::vector<Vec3> Mesh::Shaped(const std::map<std::string, float>& weights) const {
    std::vector<Vec3> result = corners;
    for (const auto& [name, weight] : weights)
        if (const auto shape = shapes.find(name); shape != shapes.end())
            for (const Moved& moved : shape->second)
                if (std::size_t(moved.corner) < result.size()) result[std::size_t(moved.corner)] += moved.by * (weight / 100);
    return result;
}
