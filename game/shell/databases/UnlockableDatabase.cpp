/*
 * Finds unlockable records by id or content type and derives id lists and new ids from them. The
 * searches go through the records in order, so the first match counts. The pointers they return
 * lead into the list itself and shouldn't be kept while records are added or removed.
 */
#include "UnlockableDatabase.h"

namespace KivoWorld::House::Database {

using Base::Unlockable;
using Data::MinigameType, Data::MinigameTypeConstants;

std::vector<MinigameType> Unlockable::GetAllUnlockables(StageCategory type) {
    switch (type) {
    case StageCategory::Games: return MinigameTypeConstants::AllMinigames();
    case StageCategory::Books: return MinigameTypeConstants::AllBooks();
    case StageCategory::Jobs: return MinigameTypeConstants::AllJobs();
    case StageCategory::MiniBook: return MinigameTypeConstants::AllMiniBooks();
    default: return {};
    }
}

const Unlockable* UnlockableDatabase::FindByID(int ID) const {
    const auto found = std::ranges::find(Database, ID, &Unlockable::ID);
    return found == Database.end() ? nullptr : &*found;
}

const Unlockable* UnlockableDatabase::FindByContentType(MinigameType contentType) const {
    const auto found = std::ranges::find(Database, contentType, &Unlockable::ContentType);
    return found == Database.end() ? nullptr : &*found;
}

// An item without a record counts as playable. Whether it is unlocked plays no part here.
bool UnlockableDatabase::CanBePlayed(MinigameType contentType) const {
    const Unlockable* item = FindByContentType(contentType);
    return !item || !item->IsComingSoon;
}

std::vector<int> UnlockableDatabase::GetAllUnlockedOfType() const {
    std::vector<int> ids;
    for (const Unlockable& one : Database)
        if (one.IsUnlocked()) ids.push_back(one.ID);
    return ids;
}

// Compares addresses to skip the record itself, so pass a reference into this database; a copy
// would be found equal to its original.
bool UnlockableDatabase::IsDuplicated(const Unlockable& unlockable) const {
    return std::ranges::any_of(Database, [&](const Unlockable& one) { return &one != &unlockable && one.ContentType == unlockable.ContentType; });
}

// One above the highest id, so gaps stay unused: 1, 2 and 5 give 6. An empty database gives 1.
int UnlockableDatabase::GetNextID() const {
    int last = 0;
    for (const Unlockable& one : Database) last = std::max(last, one.ID);
    return last + 1;
}

// Overwrites each SortingIndex with the record's place in the list, whatever was entered there
// before.
void UnlockableDatabase::OnBeforeForceRefresh() {
    for (int i = 0; i < Count(); ++i) Database[std::size_t(i)].SortingIndex = i;
}

}
