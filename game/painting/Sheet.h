#pragma once
#include "engine/draw/Image.h"
#include "engine/physics/MeshCollider.h"

namespace Kiv::Painting {

/// Triangles by which rays find their place on a picture that lies over this box of its object.
std::vector<MeshCollider::Corner> SheetOver(const Box& area);
/// Only where the picture shows something, or nearly: so things behind its clear parts can be reached.
std::vector<MeshCollider::Corner> SheetOver(const Box& area, const draw::Image& picture);
/// Where an object has no mesh for rays yet, it gets one over all that it shows.
void AddSheet(SceneObject& object);

}
