#pragma once
#include "engine/core/World.h"

/// What the maker's apps on one device know of each other. They share a folder with a list of themselves, which each one brings up to date when
/// it starts.
class KivBaseAppGroupManager {
public:
    static constexpr char AppGroupName[] = "group.com.kivo", JSONFileName[] = "KivGamesGroupData.json";

    static KivBaseAppGroupManager& Instance() { return The<KivBaseAppGroupManager>(); }
    void Initialize();
    /// Empty where apps share nothing, as on Android.
    static std::filesystem::path GetSharedFolderPath() { return Instance().sharedFolder; }
    /// Their identifiers, this app's among them.
    std::vector<std::string> GetInstalledAppsList() const { return installedApps; }

    std::filesystem::path sharedFolder;                 ///< whoever brings the game to a phone that has one sets it first

private:
    std::vector<std::string> installedApps;
};
