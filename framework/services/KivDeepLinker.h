#pragma once
#include "engine/core/World.h"

/// Opens what a link from outside asked for, its access point, once the framework is launched.
class KivDeepLinker : public Tracked {
public:
    static KivDeepLinker& Instance() { return The<KivDeepLinker>(); }
    void Initialize();
    void TryToRunAccessPoint();
};
