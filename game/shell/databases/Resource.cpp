/*
 * Defines the accessors of Resource by expanding one macro over the table in Resource.h. Each
 * accessor hands its file name to Find, which loads the database on the first call and keeps it
 * for later ones.
 */
#include "Resource.h"
#include "ActorDatabase.h"
#include "BarkDatabase.h"
#include "DialogueDatabase.h"
#include "GameRewardDatabase.h"
#include "JobDatabase.h"
#include "LanguageDatabase.h"
#include "MiscDatabase.h"
#include "PeriodicEventDatabase.h"
#include "PlayableDatabase.h"
#include "PropsDatabase.h"
#include "RewardDatabase.h"
#include "UnlockableDatabase.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House::Database {

// Found is local to the template, so each database type has a slot of its own. If the file yields
// nothing, The<T>() fills the slot, and later calls don't try the file again.
template <class T> static Ref<T> Find(const char* file) {
    struct Found { Ref<T> database; };
    Ref<T>& database = The<Found>().database;
    if (!database) database = T::template GetDatabase<T>(file);
    if (!database) database = The<T>();
    return database;
}

#define LOAD_DATABASE(Name, Class, NAME, file) \
    ASSET(Class); \
    Ref<Database::Class> Resource::Name() { return Find<Database::Class>(NAME); }
RESOURCE_DATABASES(LOAD_DATABASE)

ASSET(VoiceGroupDatabase);
ASSET(VoiceCategoryDatabase);
ASSET(SoundDatabase);

}
