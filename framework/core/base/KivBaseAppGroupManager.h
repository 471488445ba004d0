#pragma once
#include "engine/core/World.h"

/// What the maker's apps on one device share. Only iPhones have such a folder.
class KivBaseAppGroupManager {
public:
    static KivBaseAppGroupManager& Instance() { return The<KivBaseAppGroupManager>(); }
    void Initialize() {}
    static std::string GetSharedFolderPath() { return {}; }
};
