/*
 * Answers rays, balls and overlaps against the scene's colliders and runs the physics step. Each
 * collider has a Member with its pieces in the world and a leaf in a search tree. Follow compares
 * the transforms with what was seen last and renews the members that changed; queries call it
 * first, then sift what the tree offers by exact shape. A step runs Follow, the solver, Follow
 * again to take over the results, and then hands the touching pairs to the contacts.
 */
#include "PhysicsWorld.h"
#include "Contacts.h"
#include "RigidBody.h"
#include "Solver.h"

// FARTHEST keeps the end of a ray finite: an infinite distance along (1, 0) would give 0 times
// infinity, no number, as its y. Directions shorter than NO_DIRECTION count as none.
static constexpr float FARTHEST = 1e5f, NO_DIRECTION = 1e-5f;
/// Solid things rest this far apart and touch still.
static constexpr float SOLID_TOUCH = 3 * b2_linearSlop;

static b2AABB ToBox(const Box& box) { return {{box.from.x, box.from.y}, {box.to.x, box.to.y}}; }

static Box Grown(const Box& box, float by) { return {box.from - by, box.to + by}; }

static bool AreNear(const Box& a, const Box& b, float margin) {
    return a.from.x <= b.to.x + margin && a.from.y <= b.to.y + margin && b.from.x <= a.to.x + margin && b.from.y <= a.to.y + margin;
}

struct Found { const Member* member; float distance; Vec2 normal{0}; };
// Plain pointers, valid while the vector of members grows because each Member has its own heap
// block; Remove drops the pairs before it deletes one.
struct Touching { Member *older, *younger; Vec2 where; };

struct PhysicsWorld::Inside {
    // Bit b of entry a tells whether the layers a and b meet. SetMeet writes both halves, so
    // either may be read.
    std::array<std::uint32_t, 32> meeting;
    Places places;
    Solver solver{meeting};
    Contacts contacts;
    b2DynamicTree tree;
    std::vector<std::unique_ptr<Member>> members;
    std::vector<Found> found;                   // kept for its memory
    std::vector<Touching> touching;             // as long as neither of them changes
    // isPlantOld has the places listed anew, hasNew has single members updated although their
    // objects may not have moved.
    bool isPlantOld = false, hasNew = false;
    // The number of living Still objects; above 0, queries skip the comparison of transforms.
    int still = 0;

    Inside() {
        meeting.fill(~0u);
        const auto& layers = World::Get().project.layers;
        const auto number = [&](const std::string& name) {
            const auto found = std::ranges::find(layers, name);
            if (found == layers.end()) throw std::runtime_error("project.json: 'apart' names the layer '" + name + "', which there is not");
            return int(found - layers.begin());
        };
        for (const auto& pair : World::Get().project.apart) SetMeet(number(pair.at(0)), number(pair.at(1)), false);
    }

    void SetMeet(int a, int b, bool doMeet) {
        // Keeps the table symmetric: parting 3 and 5 clears bit 5 of entry 3 and bit 3 of entry 5.
        for (const auto& [one, other] : {std::pair(a, b), std::pair(b, a)}) {
            const std::uint32_t bit = 1u << other;
            meeting.at(std::size_t(one)) = doMeet ? meeting.at(std::size_t(one)) | bit : meeting.at(std::size_t(one)) & ~bit;
        }
        // Nothing has moved, yet the known pairs may be wrong now, so all members look for each
        // other again in the next step.
        for (const auto& member : members) member->isNewToOthers = true;
    }

    /// Lists all places that count, and who carries what.
    void Plant() {
        isPlantOld = false;
        places.Clear();
        for (const auto& mover : solver.Movers()) {
            // Kept as an index: the list may grow with the next Add and move its places in memory.
            mover->place = places.Add(mover->body->Object());
            places[mover->place].body = mover.get();
        }
        for (const auto& member : members) member->place = places.Add(member->collider.Object());
        // Parents stand earlier in the list, so the carrier above is already known. With a body on
        // A only, its child B takes A's, and B's child C takes B's. This needs all bodies entered
        // first.
        for (int i = 0; i < places.Count(); ++i) {
            Places::Place& place = places[i];
            place.carrier = place.body ? place.body : place.above < 0 ? nullptr : places[place.above].carrier;
        }
    }

    /// Brings the search tree up to this moment.
    void Follow(bool isAfterStep = false) {
        Places::Change change = Places::NOTHING;
        // Return runs before a place is compared, so a transform it changes is noticed in the same
        // pass, and what hangs below follows.
        if (isAfterStep) change = places.Compare([&](Places::Place& place) { if (place.body) solver.Return(places, place); });
        else if (!still && !isPlantOld) change = places.Compare();
        if (isPlantOld || change == Places::REPLANTED) {
            Plant();
            // Plant marks each place as moved, so all members are updated below.
            change = Places::MOVED;
        }
        if (change == Places::NOTHING && !hasNew) return;
        hasNew = false;
        for (const auto& member : members)
            if (member->isNew || places[member->place].hasMoved) Update(*member);
    }

    // Renews the pieces, bounds and leaf of one member from its place, and flags it for the solver
    // and for FindTouching.
    void Update(Member& member) {
        member.isNew = false;
        member.isNewToSolver = member.isNewToOthers = true;
        const auto& pieces = member.collider.Pieces(Affine(places[member.place].matrix));
        if (pieces.empty()) {                                                   // scaled to nothing
            // The leaf goes back to -1, so it is not destroyed twice, and a later update with
            // pieces makes a new one.
            if (member.leaf >= 0) tree.DestroyProxy(std::exchange(member.leaf, -1));
            return;
        }
        member.bounds = BoundsOf(pieces);
        if (member.leaf < 0) member.leaf = tree.CreateProxy(ToBox(member.bounds), &member);
        else tree.MoveProxy(member.leaf, ToBox(member.bounds), {0, 0});
    }

    // The tree holds boxes somewhat larger than the bounds, so it offers candidates only: visitors
    // must test the shapes themselves. Returning true keeps the search going.
    template <class Visit> void Search(const Box& area, const Visit& visit) const {
        struct {
            bool QueryCallback(int leaf) { visit(*static_cast<Member*>(tree.GetUserData(leaf))); return true; }
            const b2DynamicTree& tree;
            const Visit& visit;
        } call{tree, visit};
        tree.Query(&call, ToBox(area));
    }

    bool DoMeet(const Member& a, const Member& b) const {
        return meeting[std::size_t(a.collider.Object().layer.index)] >> b.collider.Object().layer.index & 1;
    }
    void FindTouching();
    std::vector<Pair> TouchingPairs();
};

// Follow must come before the count goes up, as it would skip the comparison otherwise. Being a
// count, it allows several at once.
PhysicsWorld::Still::Still() {
    Inside& inside = *The<PhysicsWorld>()._inside;
    inside.Follow();
    ++inside.still;
}

PhysicsWorld::Still::~Still() { --The<PhysicsWorld>()._inside->still; }

PhysicsWorld::PhysicsWorld() : _inside(std::make_unique<Inside>()) {
    World::Get().During(World::PHYSICS, [this] { Step(float(World::STEP)); });
    World::Get().During(World::SHOWN, [this] { DeliverExits(); });
    World::Get().During(World::EXITS, [this] { DeliverExits(); });
}

// Stands here because the unique_ptr needs the whole of Inside to delete it.
PhysicsWorld::~PhysicsWorld() = default;

void PhysicsWorld::SetLayersMeet(Layer a, Layer b, bool doMeet) { _inside->SetMeet(a.index, b.index, doMeet); }

// The member has no leaf until the next Follow plants the places and updates it.
void PhysicsWorld::Add(Collider& collider) {
    _inside->members.push_back(std::make_unique<Member>(collider));
    collider._member = _inside->members.back().get();
    _inside->isPlantOld = true;
}

// All that points to the member lets go of it before it is deleted, in the last line. Its place
// may stay in the list, since no member looks it up any more.
void PhysicsWorld::Remove(Collider& collider) {
    Member& member = *std::exchange(collider._member, nullptr);
    _inside->solver.Remove(member);
    if (member.leaf >= 0) _inside->tree.DestroyProxy(member.leaf);
    std::erase_if(_inside->touching, [&](const Touching& pair) { return pair.older == &member || pair.younger == &member; });
    _inside->contacts.Forget(collider);
    std::erase_if(_inside->members, [&](const auto& one) { return one.get() == &member; });
}

// For changes that the comparison of transforms can't see. The collider must have been added.
void PhysicsWorld::Refresh(Collider& collider) { _inside->hasNew = collider._member->isNew = true; }

void PhysicsWorld::Add(RigidBody& body) {
    _inside->solver.Add(body);
    _inside->isPlantOld = true;
}

void PhysicsWorld::Remove(RigidBody& body) {
    _inside->solver.Remove(body);
    // The places still point to the body's mover, as body or carrier, until they are planted anew.
    _inside->isPlantOld = true;
}

// Steps

void PhysicsWorld::Step(float seconds) {
    Inside& in = *_inside;
    // Takes in what was moved by hand since, so that the solver starts from there.
    in.Follow();
    in.solver.Step(seconds, gravity, in.places, in.members);
    // Brings the tree up to the solver's results, so that the pairs below are sought where things
    // are now.
    in.Follow(true);
    in.solver.Settle(in.places);
    in.contacts.Update(in.TouchingPairs());
    DeliverExits();
}

void PhysicsWorld::DeliverExits() { _inside->contacts.DeliverExits(); }

/// Only what has changed since the last step looks for others: most of what a scene holds never moves.
void PhysicsWorld::Inside::FindTouching() {
    std::vector<Member*> changed;
    for (const auto& member : members) {
        const Collider& collider = member->collider;
        const int layer = collider.Object().layer.index;
        // The trigger flag and the layer tell nobody when they change, so they are compared with
        // the last ones seen.
        if (!member->isNewToOthers && member->wasTrigger == collider.isTrigger && member->wasOnLayer == layer) continue;
        member->isNewToOthers = true;
        member->wasTrigger = collider.isTrigger;
        member->wasOnLayer = layer;
        changed.push_back(member.get());
    }
    if (changed.empty()) return;
    // Pairs of two unchanged members stay; those with a changed one are found again below or have
    // ended.
    std::erase_if(touching, [](const Touching& pair) { return pair.older->isNewToOthers || pair.younger->isNewToOthers; });
    for (Member* one : changed) {
        if (one->leaf < 0) continue;
        Search(Grown(one->bounds, SOLID_TOUCH), [&](Member& other) {
            // If both have changed, the one with the lower age finds the pair, so it is listed
            // once.
            if (&other == one || (other.isNewToOthers && other.Age() < one->Age())) return;             // that one finds this one
            Member &a = one->Age() < other.Age() ? *one : other, &b = &a == one ? other : *one;
            // Tests the real bounds, as the tree's boxes are larger, before the costlier test of
            // the pieces.
            if (!AreNear(a.bounds, b.bounds, SOLID_TOUCH) || !DoMeet(a, b)) return;
            const Mover* carrier = places[a.place].carrier;
            // Colliders on one object or carried by one body don't touch each other. Two without a
            // body have no carrier and may.
            if (&a.collider.Object() == &b.collider.Object() || (carrier && carrier == places[b.place].carrier)) return;    // one thing
            const bool isTrigger = a.collider.isTrigger || b.collider.isTrigger;
            // Solid things rest with a small gap, so they get the wider margin.
            if (Vec2 where; AreTouching(a.Pieces(), b.Pieces(), isTrigger ? Convex::TOUCH : SOLID_TOUCH, where)) touching.push_back({&a, &b, where});
        });
    }
    // Cleared only after the whole loop, because the search reads the flags of the others too.
    for (Member* one : changed) one->isNewToOthers = false;
}

std::vector<Pair> PhysicsWorld::Inside::TouchingPairs() {
    std::vector<Pair> pairs;
    const auto add = [&](Member& one, Member& other, Vec2 where) {
        const bool isInOrder = one.Age() < other.Age();
        Member &a = isInOrder ? one : other, &b = isInOrder ? other : one;
        // What no body carries counts as standing: a carrier with 'before' (3, 0) against a wall
        // gives a speed of 3.
        const auto velocity = [&](const Member& member) { const Mover* carrier = places[member.place].carrier; return carrier ? carrier->before : Vec2(0); };
        pairs.push_back({&a.collider, &b.collider, a.Age(), b.Age(), a.collider.isTrigger || b.collider.isTrigger, where, length(velocity(a) - velocity(b))});
    };
    const auto addLive = [&](Member& a, Member& b, Vec2 where) { if (!a.collider.IsEnding() && !b.collider.IsEnding()) add(a, b, where); };
    FindTouching();
    for (const auto& [a, b, where] : touching) addLive(*a, *b, where);
    solver.EachContact(addLive);                // a quick bounce is over before the step ends: only the solver saw it
    // Stable, and unique keeps the first of equals: if a pair came from both sources, the point
    // from 'touching' stays.
    std::ranges::stable_sort(pairs, {}, &Pair::Key);
    const auto twice = std::ranges::unique(pairs, {}, &Pair::Key);
    pairs.erase(twice.begin(), twice.end());
    return pairs;
}

// Queries

int PhysicsWorld::Raycast(Vec2 from, Vec2 direction, float distance, std::span<RayHit> into, Layers layers) {
    return CircleCast(from, 0, direction, distance, into, layers);
}

/// The greater one is drawn later.
static std::vector<int> PlaceInScene(const SceneObject& object) {
    // The indices from the root down, compared like words: {0, 2} comes before its child {0, 2,
    // 1}, and that before {0, 3}.
    std::vector<int> place;
    for (const SceneObject* at = &object; at; at = at->Parent().Get()) place.push_back(at->Index());
    std::ranges::reverse(place);
    return place;
}

int PhysicsWorld::CircleCast(Vec2 from, float radius, Vec2 direction, float distance, std::span<RayHit> into, Layers layers) {
    Inside& in = *_inside;
    in.Follow();
    in.found.clear();
    const float length = glm::length(direction);
    // Made one long, so distances are in units whatever the length of the direction: (0, 5) with
    // distance 10 ends 10 above. Without a direction the way shrinks to its start.
    const Vec2 along = length < NO_DIRECTION ? Vec2(0) : direction / length;
    const float reach = length < NO_DIRECTION ? 0 : std::min(distance, FARTHEST);
    const Vec2 to = from + along * reach;
    in.Search(Grown({min(from, to), max(from, to)}, radius), [&](const Member& member) {
        if (!layers.Has(member.collider.Object().layer) || member.collider.IsEnding()) return;
        // Starts at the full reach and shrinks with each piece hit, so later pieces count only up
        // to the nearest so far.
        Found found{&member, reach};
        bool isHit = false;
        for (const Convex& piece : member.Pieces()) {
            Vec2 normal;
            // A ball meets a piece where its middle, as a ray, meets the piece swollen by the
            // radius. Less than 0 means a miss.
            const float way = radius > 0 ? piece.Swollen(radius).Cast(from, along, found.distance, normal) : piece.Cast(from, along, found.distance, normal);
            if (way < 0) continue;
            isHit = true;
            found.distance = way;
            found.normal = normal;
        }
        if (isHit) in.found.push_back(found);
    });
    // Distance first, then the smaller z. Only ties pay for the paths through the scene, where the
    // later object wins; on the same object the younger collider does.
    std::ranges::sort(in.found, [&](const Found& a, const Found& b) {
        const auto order = [&](const Found& one) { return std::pair(one.distance, in.places[one.member->place].matrix[3].z); };
        if (order(a) != order(b)) return order(a) < order(b);
        const auto first = PlaceInScene(a.member->collider.Object()), second = PlaceInScene(b.member->collider.Object());
        return first == second ? a.member->Age() > b.member->Age() : first > second;
    });
    const std::size_t count = std::min(in.found.size(), into.size());
    for (std::size_t i = 0; i < count; ++i) {
        const Found& found = in.found[i];
        const Vec2 middle = from + along * found.distance;
        // From the ball's middle back to the surface: radius 0.5, middle at x 4.5 and normal (-1,
        // 0) give 5. At distance 0 it is the start itself.
        into[i] = {found.member->collider, found.distance, found.distance > 0 ? middle - found.normal * radius : middle, found.normal};
    }
    return int(count);
}

int PhysicsWorld::AtPoint(Vec2 point, std::span<Ref<Collider>> into, Layers layers) {
    // As long as the caller's buffer, so the count fits it as well.
    std::vector<RayHit> hits(into.size());
    const int count = Raycast(point, Vec2(0), 0, hits, layers);
    std::ranges::transform(hits.begin(), hits.begin() + count, into.begin(), &RayHit::collider);
    return count;
}

int PhysicsWorld::Overlapping(const Collider& collider, std::span<Ref<Collider>> into, Layers layers) {
    Inside& in = *_inside;
    in.Follow();
    std::vector<const Member*> found;
    // Taken after Follow, so that the collider's own pieces are up to date too.
    const auto& pieces = collider.Pieces();
    if (pieces.empty()) return 0;
    in.Search(BoundsOf(pieces), [&](const Member& member) {
        Vec2 where;
        if (&member.collider != &collider && layers.Has(member.collider.Object().layer) && !member.collider.IsEnding() &&
            AreTouching(pieces, member.Pieces(), Convex::TOUCH, where)) found.push_back(&member);
    });
    std::ranges::sort(found, {}, &Member::Age);
    const std::size_t count = std::min(found.size(), into.size());
    for (std::size_t i = 0; i < count; ++i) into[i] = found[i]->collider;
    return int(count);
}
