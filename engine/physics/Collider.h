#pragma once
#include "Convex.h"
#include "engine/core/SceneObject.h"

class RigidBody;
struct Member;

/// Puts the convex pieces of a shape, given as the object sees them, into the world.
class Outline {
public:
    Outline(const Affine& place, std::vector<Convex>& pieces) : wide(length(place.x)), high(length(place.y)), _place(place), _pieces(pieces) {}
    void Add(std::span<const Vec2> corners, float radius = 0);

    const float wide, high;                 ///< how long a unit of the object is in the world, along its x and its y

private:
    const Affine& _place;
    std::vector<Convex>& _pieces;
};

/// An area that fingers find and things bump into. It goes wherever its object goes; a body, here or above, is optional.
class Collider : public Component {
public:
    bool isTrigger = false;                 ///< notices what touches it, but is not solid
    float density = 1, friction = 0.4f, bounce = 0;

    Collider();
    Vec2 Offset() const { return _offset; }
    void SetOffset(Vec2 offset);

    // These hold for this moment, also while the collider is off.
    Box Bounds() const;
    bool Contains(Vec2 point) const;
    /// The point itself when it is inside.
    Vec2 ClosestPoint(Vec2 point) const;
    bool Overlaps(const Collider& other) const;
    float Mass() const;

    /// The body that carries it: the nearest one that is awake, on this object or above.
    Ref<RigidBody> Body() const;

protected:
    virtual void Shape(Outline& outline) const = 0;
    /// Call it when the shape has become another one.
    void Reshape();

private:
    friend class PhysicsWorld;
    friend struct Member;
    void OnEnable() override;
    void OnDisable() override;
    const std::vector<Convex>& Pieces(const Affine& place) const;
    const std::vector<Convex>& Pieces() const { return Pieces(Affine(Object().ToWorld())); }

    Vec2 _offset{0};
    mutable std::vector<Convex> _pieces;
    mutable Affine _place;
    mutable bool _isShaped = false;
    Member* _member = nullptr;              // while it is in the physics world
    const std::uint64_t _age;

    BOOST_DESCRIBE_CLASS(Collider, (Component), (isTrigger, density, friction, bounce), (), (_offset))
};

/// Whether any two pieces come as near as 'margin'; 'where' is the place.
bool AreTouching(std::span<const Convex> as, std::span<const Convex> bs, float margin, Vec2& where);
