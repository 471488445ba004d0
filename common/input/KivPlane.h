#pragma once
#include "engine/console/Sketchbook.h"
#include "engine/draw/Camera.h"

/// A bounded piece of plane that dragged things follow: through the object's position, facing along its z axis. Classes of their own may keep
/// fingers in other areas.
class KivPlane : public Component, public Sketched {
public:
    bool alwaysDrawGizmos = false;                          ///< developers see its outline, else only while a finger is down
    Color gizmosColor{1, 0, 1};
    float width = 20, height = 20;                          ///< along the object's own axes, in its units

    /// Where the ray meets the plane, brought inside the bounds.
    virtual Vec3 Raycast(const Ray& ray) { return ClampToPlane(Meet(ray)); }
    Vec3 ClampToPlane(const Vec3& point) const;

    Vec3 Normal() const { return Object().WorldRotation() * Vec3(0, 0, 1); }
    /// The same without bounds, also behind the ray's start. A ray along the plane stays at its start.
    Vec3 Meet(const Ray& ray) const;

private:
    void OnSketch(const Sketchbook& book) override;

    BOOST_DESCRIBE_CLASS(KivPlane, (Component), (alwaysDrawGizmos, gizmosColor, width, height), (), ())
};
