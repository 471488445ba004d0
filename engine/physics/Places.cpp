/*
 * Lists objects with all their parents and works out where each is in the world. Add puts parents
 * first, which Settle relies on: it builds on the matrix, turn and sense of the place above.
 */
#include "Places.h"

int Places::Add(SceneObject& object) {
    if (const auto known = _known.find(&object); known != _known.end()) return known->second;
    const Ref<SceneObject> parent = object.Parent();
    const int above = parent && parent->Parent() ? Add(*parent) : -1;           // the world's root has no place
    const int place = int(_all.size());
    // Taken after the call for the parent, which may move the list in memory.
    Place& added = _all.emplace_back();
    added.object = object;
    added.parent = parent;
    added.above = above;
    Settle(added);
    return _known[&object] = place;
}

void Places::Clear() {
    _all.clear();
    _known.clear();
}

void Places::Settle(Place& place) {
    const SceneObject& object = *place.object;
    const Place* above = place.above < 0 ? nullptr : &_all[std::size_t(place.above)];
    place.seen = object;
    place.hasMoved = true;
    place.matrix = above ? above->matrix * object.ToParent() : object.ToParent();
    // Tilted past its edge, an object shows its back: y = 180 gives a cosine of -1, so its z
    // rotation runs clockwise.
    const bool isTurnedOver = (object.rotation.x != 0 || object.rotation.y != 0) &&
                              std::cos(glm::radians(object.rotation.x)) * std::cos(glm::radians(object.rotation.y)) < 0;
    place.sense = (above ? above->below : 1) * (isTurnedOver ? -1.0f : 1.0f);
    place.turn = (above ? above->turn : 0) + place.sense * glm::radians(object.rotation.z);
    place.below = place.sense * (object.scale.x * object.scale.y < 0 ? -1.0f : 1.0f);
}
