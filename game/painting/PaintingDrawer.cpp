/*
 * Casts rays to find pictures and carries strokes across them. Each start or move collects the
 * pictures hit, ends the stroke on those it has left, and then begins or continues it on the rest.
 * _lasttouchedPaintings remembers where each stroke is, while a lock table shared by all drawers
 * gives each stroke id to one drawer at a time. OnPaintingEnd must close a stroke, or its lock
 * stays held.
 */
#include "PaintingDrawer.h"
#include "PaintingAdditionalMesh.h"
#include "engine/data/Describe.h"
#include "engine/physics/MeshCollider.h"

namespace Kiv::Painting {

COMPONENT(PaintingDrawer);

static constexpr float REACH = 1000;
static constexpr std::size_t MOST_OVERLAPPING = 5;
static constexpr Vec2 SIDES[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, 1}, {1, 1}, {-1, -1}, {1, -1}};         // of a stamp, and then its corners

template <class T> static bool Has(const std::vector<Ref<T>>& all, const T& one) { return std::ranges::find(all, Ref(const_cast<T&>(one))) != all.end(); }

void PaintingDrawer::Initialize() {
    if (_paintProperties) _paintProperties->Initialize();
    else Log::Error("No paint-properties assigned to painting drawer : " + Object().name, Object().Path());
}

void PaintingDrawer::SetPaintProperties(Ref<Kiv::Painting::PaintProperties> brush) {
    _paintProperties = brush;
    // A brush that is already initialized keeps its state here, whereas Initialize always sets it
    // up again.
    if (brush && !brush->Initialized()) brush->Initialize();
}

// The new brush is not initialized yet; a later Initialize of this drawer does that.
void PaintingDrawer::AddNewPaintProperties() { _paintProperties = World::Get().MakeObject(Object(), "PaintProperties").Add<Kiv::Painting::PaintProperties>(); }

// What a ray finds

static Ref<Painting> PaintingOf(const MeshHit& hit, bool alsoAdditional) {
    const auto painting = hit.collider->Get<Painting>();
    // Side rays pass false here, so they find only paintings that sit on the collider itself.
    const auto other = painting || !alsoAdditional ? nullptr : hit.collider->Get<PaintingAdditionalMesh>();
    return other ? other->ShownPainting() : painting;
}

std::vector<PaintingDrawer::Involved> PaintingDrawer::FindPaintings(const SceneObject& orientation, const Ray& ray) const {
    std::vector<Involved> all;
    Cast(ray, Vec2(0), &orientation, all);
    return all;
}

void PaintingDrawer::Cast(const Ray& ray, Vec2 stampOffset, const SceneObject* orientation, std::vector<Involved>& all) const {
    std::array<MeshHit, MOST_OVERLAPPING> hits;
    // Asks for one hit unless overlapping pictures are wanted, so that the nearest thing hides
    // what lies behind it.
    const int count = MeshRay(ray.from, ray.direction, REACH, std::span(hits).first(_drawOverlapingPaintings ? MOST_OVERLAPPING : 1), _raycastMask);
    for (const MeshHit& hit : std::span(hits).first(std::size_t(count))) {
        const auto painting = PaintingOf(hit, orientation);
        // A picture takes paint only from drawers in its own list.
        if (!painting || !painting->IsInitialized() || !Has<PaintingDrawer>(painting->PaintingDrawers, *this)) continue;
        // The first hit on a picture wins. This keeps the main ray's place when a side ray meets
        // the same picture again.
        if (std::ranges::find(all, painting, &Involved::painting) != all.end()) continue;
        all.push_back({painting, hit.at * Vec2(painting->TextureDimensions()) + stampOffset});
        if (!orientation || _multiTextureQuality == MultiTextureQuality::Off) continue;

        // Needs a brush, which both stroke methods check before they search.
        const Vec2 half = Vec2(_paintProperties->StampSize()) / 2.0f, reach = half * painting->TexelSize();
        const Quat turn = orientation->WorldRotation();
        // Each side ray starts half a stamp away, and the offset takes the place back to the
        // stamp's real centre. With a stamp 20 wide and texels of 0.01, the right ray moves by 0.1
        // and a neighbour's texel by -10. This fits neighbours whose texels have the same size.
        // The null orientation keeps side rays from casting further ones.
        for (const Vec2& side : std::span(SIDES).first(_multiTextureQuality == MultiTextureQuality::Low ? 4 : 8))
            Cast({ray.from + turn * Vec3(side * reach, 0), ray.direction}, -side * half, nullptr, all);
    }
}

// Strokes

void PaintingDrawer::OnPaintingStart(int id, const SceneObject& orientation, const Ray& ray) {
    if (!_paintProperties) return;
    const auto involved = FindPaintings(orientation, ray);
    Leave(id, involved);
    for (const Involved& place : involved)
        if (PaintingDrawerManager::TryLockId(id, *this, *place.painting)) Begin(id, place);
}

void PaintingDrawer::OnPainting(int id, const SceneObject& orientation, const Ray& ray) {
    // These two paint once, at the start. Returning before Leave also keeps the stroke on its
    // first pictures until it ends.
    if (!_paintProperties || _paintProperties->drawingType == DrawingType::Stamp || _paintProperties->drawingType == DrawingType::Fill) return;
    const auto involved = FindPaintings(orientation, ray);
    Leave(id, involved);
    for (const Involved& place : involved) {
        // A stroke held by another drawer is left to it even if this one stands earlier in the
        // list; only OnPaintingStart can take it over. A free one is locked now.
        if (PaintingDrawerManager::IsLockedId(id) ? !PaintingDrawerManager::HasLockedId(id, *this) : !PaintingDrawerManager::TryLockId(id, *this, *place.painting)) continue;
        if (Has(_lasttouchedPaintings[id], *place.painting)) place.painting->Draw(id, place.texel, *_paintProperties);
        else Begin(id, place);
    }
}

void PaintingDrawer::OnPaintingEnd(int id) {
    // With nothing involved, the stroke stops on each picture it was on.
    Leave(id, {});
    _lasttouchedPaintings.erase(id);
    PaintingDrawerManager::TryUnlockId(id, *this);
}

void PaintingDrawer::Begin(int id, const Involved& place) {
    place.painting->StartDrawing(id, place.texel, *_paintProperties);
    auto& touched = _lasttouchedPaintings[id];
    if (!Has(touched, *place.painting)) touched.push_back(place.painting);
}

void PaintingDrawer::Leave(int id, const std::vector<Involved>& involved) {
    const auto isInvolved = [&](const Ref<Painting>& one) { return std::ranges::find(involved, one, &Involved::painting) != involved.end(); };
    // Works from a copy and shortens the list first, because StopDrawing calls listeners that
    // could come back here. References that have become null are dropped without a call.
    const auto before = _lasttouchedPaintings[id];
    std::erase_if(_lasttouchedPaintings[id], [&](const auto& one) { return !one || !isInvolved(one); });
    for (const Ref<Painting>& one : before)
        if (one && !isInvolved(one)) one->StopDrawing(id);
}

namespace PaintingDrawerManager {

static std::map<int, Ref<PaintingDrawer>> lockedIds;

static Ref<PaintingDrawer> HolderOf(int id) {
    const auto found = lockedIds.find(id);
    // The reference found may be null; such a stroke counts as free, and the next lock overwrites
    // the entry.
    return found == lockedIds.end() ? nullptr : found->second;
}

bool TryLockId(int id, PaintingDrawer& drawer, const Painting& target) {
    const auto holder = HolderOf(id);
    if (holder && holder != Ref(drawer)) {
        const auto& order = target.PaintingDrawers;
        const auto held = std::ranges::find(order, holder);
        // The search stops at the holder, so only a drawer standing before it is found. With A, B,
        // C in the list and B holding, A takes over and C is refused. A holder missing from this
        // list keeps its lock.
        if (held == order.end() || std::find(order.begin(), held, Ref(drawer)) == held) return false;
    }
    lockedIds[id] = drawer;
    return true;
}

bool HasLockedId(int id, const PaintingDrawer& drawer) { return HolderOf(id).Get() == &drawer; }
bool IsLockedId(int id) { return bool(HolderOf(id)); }
// Only the holder can free a stroke, so a drawer that lost it leaves the new holder's lock alone.
void TryUnlockId(int id, const PaintingDrawer& drawer) { if (HasLockedId(id, drawer)) lockedIds.erase(id); }
const std::map<int, Ref<PaintingDrawer>>& LockedIds() { return lockedIds; }

}

}
