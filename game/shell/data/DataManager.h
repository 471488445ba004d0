#pragma once
#include "SavableData.h"
#include "engine/core/World.h"
#include <filesystem>

namespace KivoWorld::Data::Manager {

/// Owns the child's progress: reads the save file when first asked for, and writes it back when told to.
class DataManager {
public:
    static constexpr char FileName[] = "UserSavableData";

    DataManager();
    ~DataManager();
    static DataManager& Instance() { return The<DataManager>(); }
    static std::filesystem::path DataPath();

    /// The same record for the whole run: change it in place.
    SavableDatas::SavableData& CachedGameData() { return _cachedGameData; }
    /// At the end of this frame, or when the app is paused, however often it is asked for.
    void SaveData() { _isAsked = true; }
    /// All files of the folder. What is in memory stays, and the next SaveData writes it again.
    static void DeleteData();

private:
    void Write();

    SavableDatas::SavableData _cachedGameData;
    struct Storage;
    std::unique_ptr<Storage> _dataStorage;
    bool _isAsked = false;
};

}
