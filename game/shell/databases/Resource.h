#pragma once
#include "engine/core/Ref.h"

namespace KivoWorld::House::Database {

#define RESOURCE_DATABASES(DATABASE) \
    DATABASE(ActorDatabase, ActorDatabase, ACTOR_DATABASE_NAME, "actors_database") \
    DATABASE(DialoguesDatabase, DialogueDatabase, DIALOGUE_DATABASE_NAME, "dialogues_database") \
    DATABASE(BarkDatabase, BarkDatabase, BARK_DATABASE_NAME, "barks_database") \
    DATABASE(PeriodicEventDatabase, PeriodicEventDatabase, EVENT_DATABASE_NAME, "event_database") \
    DATABASE(LanguageDatabase, LanguageDatabase, LANGUAGE_DATABASE_NAME, "language_database") \
    DATABASE(RewardDatabase, RewardDatabase, REWARD_DATABASE_NAME, "reward_database") \
    DATABASE(GameRewardDatabase, GameRewardDatabase, GAMEREWARD_DATABASE_NAME, "gamereward_database") \
    DATABASE(PlayableDatabase, PlayableDatabase, PLAYABLE_DATABASE_NAME, "playable_database") \
    DATABASE(UnlockableDatabase, UnlockableDatabase, UNLOCKABLE_DATABASE_NAME, "unlockable_database") \
    DATABASE(JobDatabase, JobDatabase, JOB_DATABASE_NAME, "job_database") \
    DATABASE(PropsDatabase, PropsDatabase, PROPS_DATABASE_NAME, "props_database") \
    DATABASE(MiscDatabase, MiscDatabase, MISC_DATABASE_NAME, "misc_database")

#define DECLARE_CLASS(Name, Class, NAME, file) class Class;
RESOURCE_DATABASES(DECLARE_CLASS)
#undef DECLARE_CLASS

/// The databases of the game: Resource::RewardDatabase() and so on. Each is loaded when first asked for; include the one you use. A
/// missing or broken one is a warning, and has no entries.
class Resource {
public:
#define DECLARE_DATABASE(Name, Class, NAME, file) \
    static constexpr char NAME[] = file; \
    static Ref<Database::Class> Name();
    RESOURCE_DATABASES(DECLARE_DATABASE)
#undef DECLARE_DATABASE
};

}
