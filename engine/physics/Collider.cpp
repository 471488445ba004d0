/*
 * Places a collider's shape in the world as convex pieces and answers questions of area, distance
 * and touch from them. Such a question goes through Pieces(), which has the subclass's Shape()
 * fill the list by way of an Outline when the object's place has changed or Reshape() has cleared
 * the mark, and otherwise gives back the kept list.
 */
#include "PhysicsWorld.h"
#include "RigidBody.h"
#include "engine/data/Describe.h"

BASE(Collider);

void Outline::Add(std::span<const Vec2> corners, float radius) {
    std::array<Vec2, Convex::MOST> placed;
    const std::size_t count = std::min(corners.size(), placed.size());
    for (std::size_t i = 0; i < count; ++i) placed[i] = _place * corners[i];
    const Convex& piece = _pieces.emplace_back(std::span(placed).first(count), radius);
    // Judged after placing, because the object's scale can make a sound shape too thin; a round
    // piece is judged by its radius alone.
    if (piece.Thickness() <= Convex::TOUCH) _pieces.pop_back();
}

static std::uint64_t COLLIDERS = 0;

Collider::Collider() : _age(++COLLIDERS) {}

void Collider::SetOffset(Vec2 offset) {
    _offset = offset;
    Reshape();
}

void Collider::Reshape() {
    _isShaped = false;
    if (_member) The<PhysicsWorld>().Refresh(*this);
}

void Collider::OnEnable() { The<PhysicsWorld>().Add(*this); }
void Collider::OnDisable() { The<PhysicsWorld>().Remove(*this); }

const std::vector<Convex>& Collider::Pieces(const Affine& place) const {
    if (_isShaped && place == _place) return _pieces;
    _isShaped = true;
    _place = place;
    _pieces.clear();
    if (place.IsFlat()) return _pieces;
    // The offset is turned and scaled with the object: at (10, 0) with scale 2, an offset of (1,
    // 0) puts the origin at (12, 0). Outline keeps a reference to this value, so it has to outlive
    // Shape().
    const Affine shifted(place.x, place.y, place * _offset);
    Outline outline(shifted, _pieces);
    Shape(outline);
    return _pieces;
}

Box Collider::Bounds() const {
    // Has to come first: it also brings _place up to date, from which the empty case makes a box
    // of no size.
    const auto& pieces = Pieces();
    return pieces.empty() ? Box{_place * _offset, _place * _offset} : BoundsOf(pieces);
}

bool Collider::Contains(Vec2 point) const {
    return std::ranges::any_of(Pieces(), [&](const Convex& piece) { return piece.Has(point); });
}

Vec2 Collider::ClosestPoint(Vec2 point) const {
    const auto& pieces = Pieces();
    Vec2 closest = _place * _offset;
    float least = std::numeric_limits<float>::max();
    for (const Convex& piece : pieces) {
        const Vec2 there = piece.Nearest(point);
        if (const float gap = distance(point, there); gap < least) least = gap, closest = there;
    }
    return closest;
}

bool Collider::Overlaps(const Collider& other) const {
    Vec2 where;
    return AreTouching(Pieces(), other.Pieces(), Convex::TOUCH, where);
}

float Collider::Mass() const {
    float area = 0;
    for (const Convex& piece : Pieces()) area += piece.Area();
    return density * area;
}

Ref<RigidBody> Collider::Body() const {
    for (Ref<SceneObject> at = Object(); at; at = at->Parent())
        if (const auto body = at->Get<RigidBody>(); body && body->IsAwake()) return body;
    return nullptr;
}

bool AreTouching(std::span<const Convex> as, std::span<const Convex> bs, float margin, Vec2& where) {
    for (const Convex& a : as)
        for (const Convex& b : bs) {
            // The boxes already hold the radii, so pairs farther apart than the margin are passed
            // over without the costlier Gap().
            if (a.bounds.from.x > b.bounds.to.x + margin || a.bounds.from.y > b.bounds.to.y + margin ||
                b.bounds.from.x > a.bounds.to.x + margin || b.bounds.from.y > a.bounds.to.y + margin) continue;
            if (Gap(a, b, where) <= margin) return true;
        }
    return false;
}
