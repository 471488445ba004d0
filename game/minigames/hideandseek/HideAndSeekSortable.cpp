/*
 * Looks the collider up on first use and keeps it; without one, the object's own height stands in
 * for the lower edge.
 */
#include "HideAndSeekSortable.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

BASE(HideAndSeekSortable);

Ref<Collider> HideAndSeekSortable::CacheCollider() {
    if (!_collider2D) _collider2D = Get<Collider>();
    return _collider2D;
}

float HideAndSeekSortable::GetMinY() { return CacheCollider() ? CacheCollider()->Bounds().from.y : Object().WorldPosition().y; }

}
