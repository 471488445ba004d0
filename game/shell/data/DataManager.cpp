/*
 * Ties the save record to its file: construction loads it, and SaveData only sets a flag that
 * Write acts on later.
 */
#include "DataManager.h"
#include "DataStorage.h"
#include "engine/console/Console.h"

namespace KivoWorld::Data::Manager {

struct DataManager::Storage : Core::DataManagement::DataStorage {};

std::filesystem::path DataManager::DataPath() { return The<Files>().Folder() / "SaveData"; }

DataManager::DataManager() : _dataStorage(std::make_unique<Storage>()) {
    const auto file = DataPath() / FileName;
    _dataStorage->SetPath(file);
    Files::MakeRoomForFolder(DataPath());
    if (auto stored = _dataStorage->Load<SavableDatas::SavableData>()) _cachedGameData = std::move(*stored);
    // A missing or damaged file is written anew from whatever could be read, or from the defaults.
    if (!Files::Exists(file) || _dataStorage->IsDamaged()) SaveData();
    World::Get().During(World::SAVED, [this] { Write(); });
    The<Console>().Add({"DeleteSave", "Delete save File", &DataManager::DeleteData});
}

DataManager::~DataManager() { Write(); }

void DataManager::Write() {
    if (std::exchange(_isAsked, false)) _dataStorage->Save(_cachedGameData);
}

void DataManager::DeleteData() {
    // A request still waiting would otherwise bring the file back at the next Write.
    Instance()._isAsked = false;
    Files::Delete(DataPath());
}

}
