/*
 * Builds the commands that add unlockable content to the cached game data, one item by name or all
 * books. Both go through one helper, and the names offered come from the unlockable database.
 */
#include "Commands.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/UnlockableDatabase.h"

namespace KivoWorld::House::Qa {

using Data::MinigameType, Data::Manager::DataManager;

static void Unlock(const std::vector<MinigameType>& items) {
    // Adds the whole list before the one save, so unlocking all books writes once and not for each
    // book.
    for (const MinigameType item : items) DataManager::Instance().CachedGameData().AddUnlockable(item);
    DataManager::Instance().SaveData();
}

static void AddUnlockable(MinigameType item) { Unlock({item}); }
static void UnlockAllBooks() { Unlock(Data::MinigameTypeConstants::AllBooks()); }

static Command::Words SuggestItems(const Command::Words&) {
    Command::Words words;
    for (const auto& item : *Database::Resource::UnlockableDatabase()) words.push_back(ToText(item.ContentType));
    return words;
}

std::vector<Command> UnlockableCommands() { return {{"AddUnlockable", "Add Unlockable", AddUnlockable, {SuggestItems}}, {"UnlockAllBooks", "Unlock all books", UnlockAllBooks}}; }

}
