/*
 * Fills a tile from an item of the catalogue and passes taps to the room above, which decides what
 * they do. The lock is looked up in the saved progress at each question, but picture and padlock
 * only follow at the next Show.
 */
#include "ContentTile.h"
#include "ContentRoom.h"
#include "engine/data/Describe.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/UnlockableDatabase.h"
#include "game/shell/languages/LanguageManager.h"

using namespace KivoWorld;
using House::Database::Resource, House::Database::Base::Unlockable;

COMPONENT(ContentTile);

static constexpr Color AWAY{1, 1, 1, 0.35f};                    // the picture of what is locked

void ContentTile::Show(Data::MinigameType item, Color back) {
    _item = item;
    const Unlockable* record = Resource::UnlockableDatabase()->FindByContentType(item);
    // Items without a record in the database get a common picture.
    _picture->art = record ? record->Icon : "pictures/clapper-board";
    _picture->color = IsLocked() ? AWAY : Color();
    _back->color = back;
    _label->Set(Core::Localization::LocalizeStringManager::Translate(ToText(item)));
    _lock->SetActive(IsLocked());
}

bool ContentTile::IsLocked() const {
    return Data::Manager::DataManager::Instance().CachedGameData().GetLockState(_item) == Unlockable::LockState::Locked;
}

// Works only beneath a ContentRoom, whose Play asks this tile for its item and its lock.
void ContentTile::Touch() { Object().GetAbove<ContentRoom>()->Play(*this); }
