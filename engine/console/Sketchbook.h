#pragma once
#include "engine/core/SceneObject.h"

/// Draws over the game what components sketch for developers: rays, outlines, names. It stands in a scene, or the command "Sketch" brings and
/// takes it.
class Sketchbook : public Component {
public:
    static void Toggle();

    // Between points of the world, as the main camera sees them. Only for who is being asked by OnSketch.
    /// One that leads straight away from the viewer is a dot.
    void Line(const Vec3& from, const Vec3& to, Color color) const;
    /// The edges of a box that is in the object's own units.
    void Outline(const SceneObject& object, const Box& box, Color color) const;
    /// 'radius': as a share of the screen's height.
    void Point(const Vec3& place, float radius, Color color) const;
    /// 'size': of its letters, on a screen 720 high.
    void Words(const std::string& text, const Vec3& place, Color color, float size) const;

private:
    void OnEnable() override;
    void OnDisable() override;
    void Draw();

    BOOST_DESCRIBE_CLASS(Sketchbook, (Component), (), (), ())
};

/// A component that has something to show to developers. It is asked in each frame while there is a sketchbook, and never otherwise.
class Sketched {
public:
    virtual ~Sketched() = default;
    virtual void OnSketch(const Sketchbook& book) = 0;
};
