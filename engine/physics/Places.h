#pragma once
#include "Convex.h"
#include "engine/core/SceneObject.h"
#include <cstring>

struct Mover;

/// Knows the place in the world of every object that a collider or a body depends on. Transforms are plain fields and tell nobody when
/// they change, so they are compared with what was seen last.
class Places {
public:
    struct Place {
        Ref<SceneObject> object, parent;
        int above = -1;                         // the parent's; it stands earlier in the list
        Transform seen;
        Matrix matrix;
        float turn = 0;                         // radians, counter-clockwise; a sum, so it never jumps
        float sense = 1;                        // -1 where a growing rotation turns clockwise in the world
        float below = 1;                        // the same for what stands on the object
        Mover* body = nullptr;                  // of this object
        Mover* carrier = nullptr;               // that one, or the nearest above
        bool hasMoved = true;
    };

    /// Adds what is missing of the object and all above it.
    int Add(SceneObject& object);
    void Clear();
    Place& operator[](int place) { return _all[std::size_t(place)]; }
    int Count() const { return int(_all.size()); }

    enum Change { NOTHING, MOVED, REPLANTED };
    /// Looks for what has moved; 'before' is called for each place, the ones above first, and may move the object itself. After REPLANTED
    /// an object has another parent, and the list must be made anew.
    template <class Visit> Change Compare(const Visit& before) {
        Change change = NOTHING;
        for (Place& place : _all) {
            const SceneObject* object = place.object.Get();
            place.hasMoved = false;
            if (!object) continue;
            if (object->Parent() != place.parent) return REPLANTED;
            before(place);
            const bool isCarried = place.above >= 0 && _all[std::size_t(place.above)].hasMoved;
            if (!isCarried && std::memcmp(static_cast<const Transform*>(object), &place.seen, sizeof place.seen) == 0) continue;
            Settle(place);
            change = MOVED;
        }
        return change;
    }
    Change Compare() { return Compare([](const Place&) {}); }

private:
    void Settle(Place& place);

    std::vector<Place> _all;
    std::unordered_map<const SceneObject*, int> _known;
};
