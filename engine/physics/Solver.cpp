/*
 * Keeps a Box2D world beside the game's transforms and moves bodies through it. Step hands over
 * what the game changed, first the bodies, then the colliders that are built on them, then weight
 * and forces, and lets Box2D advance. Return writes the outcome into the objects, and Settle notes
 * the new places and velocities, so that the next Step can tell a change by the game from the
 * solver's own. Fixtures point back to their Member, which therefore has to outlive them.
 */
#include "Solver.h"
#include "RigidBody.h"
#include <numbers>

static constexpr int VELOCITY_ROUNDS = 8, PLACE_ROUNDS = 3;
/// Slower, or after a fall of fewer steps, nothing bounces.
static constexpr float SLOWEST_BOUNCE = 1, STEPS_WITHOUT_BOUNCE = 4;
/// Thinner pieces are left out: Box2D welds corners that are this near and aborts when fewer than three are left.
static constexpr float THINNEST = 1.5f * b2_linearSlop;
/// A shape is built anew when it lies differently on its body by more than this.
static constexpr float NEW_FRAME = 1e-3f;
/// What lies, moves or reaches farther is left out or held back: Box2D calculates with squares, and aborts over what is no number.
static constexpr float FARTHEST_OUT = 1e4f;

// fmax and fmin prefer a number to NaN, so NaN comes out as -10000.
static float Tame(float value) { return std::fmin(std::fmax(value, -FARTHEST_OUT), FARTHEST_OUT); }
static b2Vec2 ToBox(Vec2 v) { return {Tame(v.x), Tame(v.y)}; }
static Vec2 FromBox(b2Vec2 v) { return {v.x, v.y}; }

Solver::Solver(const std::array<std::uint32_t, 32>& meeting) : _meeting(meeting) { _world.SetContactFilter(this); }

Member& Solver::Owner(const b2Fixture* fixture) {
    return *reinterpret_cast<Member*>(const_cast<b2Fixture*>(fixture)->GetUserData().pointer);
}

// For layers 3 and 5 this is _meeting[3] >> 5 & 1. Only the row of a is read, so the table has to
// be symmetric.
bool Solver::ShouldCollide(b2Fixture* a, b2Fixture* b) { return _meeting[std::size_t(Owner(a).layer)] >> Owner(b).layer & 1; }

void Solver::Add(RigidBody& body) {
    b2BodyDef definition;
    definition.type = b2BodyType(body.type);
    _movers.push_back(std::make_unique<Mover>(Mover{&body, _world.CreateBody(&definition)}));
    _movers.back()->turn = std::numeric_limits<float>::quiet_NaN();             // unlike any: it is placed before the next step
}

// The body must have been added before. Its members let go of their fixtures first, since
// DestroyBody frees these too and would leave dangling pointers in the members.
void Solver::Remove(RigidBody& body) {
    const auto at = std::ranges::find(_movers, &body, [](const auto& mover) { return mover->body; });
    b2Body* box = (*at)->box;
    while (b2Fixture* fixture = box->GetFixtureList()) DropFixtures(Owner(fixture));
    _world.DestroyBody(box);
    _movers.erase(at);
}

void Solver::Remove(Member& member) {
    // The fixtures go first, as they may lie on the ground body that is destroyed next.
    DropFixtures(member);
    if (member.ground) _world.DestroyBody(std::exchange(member.ground, nullptr));
}

void Solver::DropFixtures(Member& member) {
    for (b2Fixture* fixture : member.fixtures) member.on->DestroyFixture(fixture);
    member.fixtures.clear();
    member.on = nullptr;
}

void Solver::Step(float seconds, Vec2 gravity, Places& places, std::span<const std::unique_ptr<Member>> members) {
    _world.SetGravity(ToBox(gravity));
    for (const auto& mover : _movers) Prepare(*mover, places[mover->place], seconds);
    for (const auto& member : members) Prepare(*member, places);
    for (const auto& mover : _movers) {
        if (mover->box->GetType() != b2_dynamicBody) continue;
        // Comes after both kinds of Prepare, because either can set the mass back to 0.
        if (mover->box->GetMass() == 0) Weigh(*mover);
        // The force is taken out as it is applied, so it acts for one step. A force of 0 is
        // skipped: the call wakes the body, which could then never sleep.
        if (mover->body->_force != Vec2(0)) mover->box->ApplyForceToCenter(ToBox(std::exchange(mover->body->_force, Vec2(0))), true);
    }
    // What falls fast would tremble for ever: it gains in each step what it loses when it bounces.
    for (b2Contact* contact = _world.GetContactList(); contact; contact = contact->GetNext()) {
        const float pull = std::max(contact->GetFixtureA()->GetBody()->GetGravityScale(), contact->GetFixtureB()->GetBody()->GetGravityScale());
        // With gravity 10, a scale of 3 and steps of 0.02 s this is 4 * 3 * 10 * 0.02 = 2.4. A
        // scale of 1 gives 0.8, and SLOWEST_BOUNCE wins.
        contact->SetRestitutionThreshold(std::max(SLOWEST_BOUNCE, STEPS_WITHOUT_BOUNCE * pull * length(gravity) * seconds));
    }
    _world.Step(seconds, VELOCITY_ROUNDS, PLACE_ROUNDS);
}

void Solver::Place(b2Body& box, Vec2 at, float turn) {
    box.SetTransform(ToBox(at), turn);
    box.SetAwake(true);                                     // nobody is woken by what is placed by hand: the ball would hang in the air
    for (const b2ContactEdge* edge = box.GetContactList(); edge; edge = edge->next) edge->other->SetAwake(true);
}

void Solver::Prepare(Mover& mover, const Places::Place& place, float seconds) {
    RigidBody& body = *mover.body;
    b2Body& box = *mover.box;
    const Affine at(place.matrix);
    box.SetType(b2BodyType(body.type));
    box.SetFixedRotation(body.isUpright);
    // Settle noted where the last step left the object, so any difference means that it was moved
    // by hand.
    if (at.at != mover.at || place.turn != mover.turn) Place(box, at.at, place.turn);
    box.SetEnabled(!at.IsFlat());
    if (body._goal) {
        // The velocity that reaches the goal in just this step: 0.1 units in 0.02 s make 5 a
        // second. For the spin, remainder picks the shorter way: from 350 to 10 degrees it is 20
        // forward, not 340 back.
        body.velocity = (body._goal->position - at.at) / seconds;
        body.spin = std::remainder(glm::radians(body._goal->angle) - place.turn, 2 * std::numbers::pi_v<float>) / seconds;
    }
    mover.before = body.velocity;
    if (body.velocity != FromBox(box.GetLinearVelocity())) box.SetLinearVelocity(ToBox(body.velocity));
    if (body.spin != box.GetAngularVelocity()) box.SetAngularVelocity(Tame(body.spin));
    // A new scale alone wakes nobody, and a sleeping body would ignore it.
    if (body.gravityScale != box.GetGravityScale()) box.SetAwake(true);
    box.SetGravityScale(Tame(body.gravityScale));
    box.SetLinearDamping(body.drag);
    box.SetAngularDamping(body.spinDrag);
    if (std::exchange(mover.mass, body.mass) != body.mass) box.ResetMassData();
}

void Solver::Prepare(Member& member, Places& places) {
    const Collider& collider = member.collider;
    if (collider.isTrigger) {
        if (member.on || member.ground) Remove(member);
        member.isNewToSolver = true;                        // for the day when it turns solid
        return;
    }
    const Places::Place& place = places[member.place];
    const int layer = collider.Object().layer.index;
    // Without the test for !member.on, a collider that was never built and has no ground would
    // compare null with null and pass as unchanged.
    const bool isOther = member.on != (place.carrier ? place.carrier->box : member.ground) || !member.on || member.layer != layer ||
                         member.density != collider.density || member.friction != collider.friction || member.bounce != collider.bounce;
    // The exchange stands first so that the flag is cleared even when isOther decides.
    if (!std::exchange(member.isNewToSolver, false) && !isOther) return;

    const Places::Place& base = place.carrier ? places[place.carrier->place] : place;
    const Vec2 at(base.matrix[3]);
    if (!place.carrier && !member.ground) {
        const b2BodyDef definition;
        member.ground = _world.CreateBody(&definition);
    }
    b2Body& box = place.carrier ? *place.carrier->box : *member.ground;
    // A collider without a carrier moves together with its ground body, so its frame stays the
    // same and its fixtures can be kept.
    if (!place.carrier && (FromBox(box.GetPosition()) != at || box.GetAngle() != base.turn)) Place(box, at, base.turn);

    // Relative to the body: a collider at 3 on a carrier at 2 has 1, and still has 1 when both
    // have moved on by 5. Only turn and position are taken out, so a change of scale shows up
    // here.
    const Affine frame = Affine(base.turn, at).Inverse() * Affine(place.matrix);
    // Rounding alone must not cause a rebuild. The comparison is with the frame of the last build,
    // so slow drift adds up until it counts.
    const auto differs = [](Vec2 a, Vec2 b) { return distance(a, b) > NEW_FRAME; };
    if (isOther || differs(frame.x, member.frame.x) || differs(frame.y, member.frame.y) || differs(frame.at, member.frame.at)) {
        DropFixtures(member);
        member.frame = frame;
        member.layer = layer;
        member.density = collider.density;
        member.friction = collider.friction;
        member.bounce = collider.bounce;
        Build(member, box, Affine(base.turn, at).Inverse());
    }
    // Only now is the ground free: a change to a carrier makes isOther true, so the old fixtures
    // were dropped above.
    if (place.carrier && member.ground) _world.DestroyBody(std::exchange(member.ground, nullptr));
}

void Solver::Build(Member& member, b2Body& box, const Affine& toBox) {
    b2FixtureDef definition;
    definition.friction = member.friction;
    definition.restitution = member.bounce;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&member);
    // CreateFixture copies the shape, so one local shape can serve for several fixtures.
    const auto attach = [&](const b2Shape& shape) {
        definition.shape = &shape;
        member.fixtures.push_back(box.CreateFixture(&definition));
    };
    for (const Convex& piece : member.Pieces()) {
        b2Vec2 corners[Convex::MOST];
        bool isNear = piece.radius < FARTHEST_OUT;
        for (int i = 0; i < piece.count; ++i) {
            // ToBox cuts at the limit, so a corner that is too far out, or NaN, lands exactly on
            // it and fails the next test.
            corners[i] = ToBox(toBox * piece.corners[std::size_t(i)]);
            isNear &= std::abs(corners[i].x) < FARTHEST_OUT && std::abs(corners[i].y) < FARTHEST_OUT;
        }
        if (!isNear || piece.Thickness() < THINNEST) continue;
        b2PolygonShape polygon;
        if (piece.count > 2) {
            polygon.Set(corners, piece.count);
            attach(polygon);
        } else if (piece.radius == 0) {
            b2EdgeShape line;
            line.SetTwoSided(corners[0], corners[1]);
            attach(line);
        } else {                                            // a circle; or two, and a box between them
            b2CircleShape circle;
            circle.m_radius = piece.radius;
            for (int i = 0; i < piece.count; ++i) {
                circle.m_p = corners[i];
                attach(circle);
            }
            // With a single corner this is 0, and corners[1] is never read. Corners (0, 0) and (4,
            // 0) with radius 1 give half = 2: a box 4 long and 2 high around (2, 0).
            const b2Vec2 side = corners[piece.count - 1] - corners[0];
            if (const float half = side.Length() / 2; half > 2 * b2_linearSlop) {
                polygon.SetAsBox(half, piece.radius, 0.5f * (corners[0] + corners[1]), std::atan2(side.y, side.x));
                attach(polygon);
            }
        }
    }
    // Set even if no piece was fit to attach; otherwise the collider would be built again in every
    // step.
    member.on = &box;
    box.ResetMassData();                                    // to 0, which asks for weighing
}

/// Fixtures have no density, and the sum is made here: Box2D's own aborts for a small shape far from the middle of its body, and lets a
/// body without any area hang in the air.
void Solver::Weigh(Mover& mover) {
    b2MassData sum{0, {0, 0}, 0}, part;
    for (b2Fixture* fixture = mover.box->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        // Box2D gives the inertia about the origin of the body, not about the middle of the shape,
        // so the parts can simply be added.
        fixture->GetShape()->ComputeMass(&part, Owner(fixture).density);
        sum.mass += part.mass;
        sum.center += part.mass * part.center;
        sum.I += part.I;
    }
    const float mass = mover.body->Mass();
    // Densities only share out the mass: parts of 1 at x = 0 and 3 at x = 4 put the centre at 3,
    // whatever the body weighs. Without any area, centre and inertia stay 0.
    if (sum.mass > 0) {
        sum.center *= 1 / sum.mass;
        // SetMassData subtracts mass times the squared distance of the centre and aborts unless
        // something is left. For mass 6 and a centre at 3 that is 54, so at least 54.0054 is
        // passed.
        sum.I = std::max(sum.I * mass / sum.mass, 1.0001f * mass * b2Dot(sum.center, sum.center));
    }
    sum.mass = mass;
    mover.box->SetMassData(&sum);
}

void Solver::Return(Places& places, Places::Place& place) const {
    const b2Body& box = *place.body->box;
    const Places::Place* above = place.above < 0 ? nullptr : &places[place.above];
    // A sleeping body stays where it is in the world, so its object needs a new local position
    // once its parent has moved. Parents must therefore be up to date before their children.
    const bool isCarried = above && above->hasMoved;
    if (box.GetType() == b2_staticBody || !box.IsEnabled() || (!box.IsAwake() && !isCarried)) return;
    SceneObject& object = *place.object;
    const Affine up = above ? Affine(above->matrix) : Affine();
    // The gap in the world between body and object. Under an unturned parent at 10, with the
    // object at 1 and the body at 12, it is 1, and the object goes to 2.
    const Vec2 way = FromBox(box.GetPosition()) - up * Vec2(object.ToParent()[3]);
    object.position += Vec3(up.Inverse().Turn(way), 0);
    object.rotation.z = glm::degrees((box.GetAngle() - (above ? above->turn : 0)) * place.sense);
}

void Solver::Settle(Places& places) {
    for (const auto& mover : _movers) {
        const Places::Place& place = places[mover->place];
        // Must follow Return, with places already read anew, or the next Prepare would take the
        // solver's own motion for one by hand.
        mover->at = Vec2(place.matrix[3]);
        mover->turn = place.turn;
        RigidBody& body = *mover->body;
        // A goal lasts for one step. Its velocity was only a means to get there, and would carry
        // the body on if it were kept.
        const bool hasArrived = std::exchange(body._goal, std::nullopt).has_value();
        body.velocity = hasArrived ? Vec2(0) : FromBox(mover->box->GetLinearVelocity());
        body.spin = hasArrived ? 0 : mover->box->GetAngularVelocity();
    }
}
