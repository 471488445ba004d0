#pragma once
#include "engine/core/SceneObject.h"

namespace Kiv::Base {

/// Events never call what is gone. This also drops listeners that end with this frame.
class KivBaseActionCleaner {
public:
    static void CleanAction(AnyEvent& event) {
        const auto all = event.All();
        event.Clear();
        for (const auto& handler : all)
            if (IsAlive(handler.Target().Get())) event.AddAgain(handler);
    }

private:
    static bool IsAlive(const Tracked* target) {
        if (const auto* component = dynamic_cast<const Component*>(target)) return !component->IsEnding();
        if (const auto* object = dynamic_cast<const SceneObject*>(target)) return !object->IsEnding();
        return target;
    }
};

}
