#pragma once
#include "Collider.h"

// The shapes of colliders. Sizes are in the object's own units, around its position.

class BoxCollider : public Collider {
public:
    Vec2 Size() const { return _size; }
    void SetSize(Vec2 size) { _size = size; Reshape(); }

private:
    void Shape(Outline& outline) const override;

    Vec2 _size{1, 1};
    BOOST_DESCRIBE_CLASS(BoxCollider, (Collider), (), (), (_size))
};

/// Stays round under any scale: the larger one counts.
class CircleCollider : public Collider {
public:
    float Radius() const { return _radius; }
    void SetRadius(float radius) { _radius = radius; Reshape(); }

private:
    void Shape(Outline& outline) const override;

    float _radius = 0.5f;
    BOOST_DESCRIBE_CLASS(CircleCollider, (Collider), (), (), (_radius))
};

/// A box with round ends, upright or lying.
class CapsuleCollider : public Collider {
public:
    Vec2 Size() const { return _size; }
    void SetSize(Vec2 size) { _size = size; Reshape(); }
    bool IsLying() const { return _isLying; }
    void SetLying(bool isLying) { _isLying = isLying; Reshape(); }

private:
    void Shape(Outline& outline) const override;

    Vec2 _size{1, 2};
    bool _isLying = false;
    BOOST_DESCRIBE_CLASS(CapsuleCollider, (Collider), (), (), (_size, _isLying))
};

class Value;
class Writer;

/// In data lists of points, or the name of a drawing: then they run round it, as it stands around a sprite without an origin.
struct Borders : std::vector<Path> { using vector::vector; };
void Read(const Value& value, Borders& borders);
void Write(Writer& writer, const Borders& borders);

/// Any area, with several closed borders; a border inside another one is a hole. Things roll better over few corners.
class PolygonCollider : public Collider {
public:
    const std::vector<Path>& Paths() const { return _paths; }
    void SetPaths(std::vector<Path> paths);

private:
    void Shape(Outline& outline) const override;

    Borders _paths;
    mutable std::vector<Path> _cut;
    BOOST_DESCRIBE_CLASS(PolygonCollider, (Collider), (), (), (_paths))
};

/// An open line without an inside: things and rays hit it, a point never lies on it.
class LineCollider : public Collider {
public:
    const Path& Points() const { return _points; }
    void SetPoints(Path points) { _points = std::move(points); Reshape(); }

private:
    void Shape(Outline& outline) const override;

    Path _points;
    BOOST_DESCRIBE_CLASS(LineCollider, (Collider), (), (), (_points))
};
