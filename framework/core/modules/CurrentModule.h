#pragma once
#include "engine/core/World.h"

/// The module that the framework has loaded, else one that stands for it and does nothing.
template <class Module> struct CurrentModule {
    Ref<Module> loaded;
    Module unloaded;

    static Module& Get() {
        auto& current = The<CurrentModule>();
        return current.loaded ? *current.loaded : current.unloaded;
    }
};
