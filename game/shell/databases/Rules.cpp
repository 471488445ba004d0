// What the databases, the catalogue and the languages owe each other. Reading alone can't know it.
#include "ActorDatabase.h"
#include "BarkDatabase.h"
#include "DialogueDatabase.h"
#include "GameRewardDatabase.h"
#include "LanguageDatabase.h"
#include "MiscDatabase.h"
#include "PeriodicEventDatabase.h"
#include "PlayableDatabase.h"
#include "Resource.h"
#include "RewardDatabase.h"
#include "UnlockableDatabase.h"
#include "engine/data/Check.h"
#include "engine/sound/SpokenText.h"
#include "game/shell/catalogue/AccessibleContent.h"
#include "game/shell/data/JSONSerializer.h"
#include "game/shell/languages/LanguageManager.h"
#include <set>

namespace KivoWorld::House::Database {

using namespace Core::Localization;
using Data::GameRewardPointType, Data::GameRewardType, Data::MinigameType, Data::MinigameTypeConstants;
using Tell = std::function<void(std::string fault)>;

/// Each reward has an id of its own, which tells whose it is.
static void CheckRewards(const Tell& tell) {
    // Shared by all characters, because an id must be unique across them and not just within one.
    std::set<int> all;
    for (Base::ActorReward& actor : *Resource::RewardDatabase()) {
        // ActorId is used as a place in the actor database, and the name there must match. The
        // null test has to stand before the name is read.
        const auto* body = Resource::ActorDatabase()->Get(actor.ActorId);
        if (actor.ActorId == int(Actors::NONE) || !body || body->Name != actor.Name)
            tell("rewards of " + actor.Name + ": the actor id is not his place in the actor database");
        // ListIDs leaves out the default hat and clothes, so they are put in by hand.
        std::vector<int> ids{actor.defaultHat.ID, actor.defaultClothes.ID};
        for (const auto kind : {Data::RewardType::Hat, Data::RewardType::Clothes, Data::RewardType::Furniture})
            for (const int id : actor.ListIDs(kind)) ids.push_back(id);
        for (const int id : ids) {
            // Undoes the sum of GetNextRewardID by integer division: 30007 / 10000 is 3, which
            // fits actor 2. Once the shared counter reaches 10000, an id spills into the next
            // range: 30000 + 10000 gives 40000, which counts as actor 3.
            if (id / 10000 != actor.ActorId + 1) tell("reward " + std::to_string(id) + ": the id is not one of " + actor.Name);
            if (!all.insert(id).second) tell("reward " + std::to_string(id) + " stands there twice");
        }
    }
}

/// Every box holds something that is there, and nothing lies in two.
static void CheckBoxes(const Tell& tell) {
    // Unlockables and rewards share this one set, so an unlockable and a reward with the same
    // number are told as lying in two boxes.
    std::set<int> contents;
    std::set<GameRewardPointType> points;
    for (const Base::GameRewardList& list : *Resource::GameRewardDatabase()) {
        if (!points.insert(list.GameRewardPointType).second) tell("two reward lists for " + ToText(list.GameRewardPointType));
        // An empty name means that the list has no ending screen, and no template is asked for.
        if (const std::string& film = list.RewardEndingScreen; !film.empty() && !World::Get().resources.Has("templates/" + film + ".json"))
            tell("reward list " + list.Name + ": there is no template " + film);
        for (const Base::GameRewardEntry& box : list.Rewards) {
            const std::string id = std::to_string(box.ContentID);
            // The type of the box decides where its id is looked up; whatever isn't an unlockable
            // is taken for a reward. A missing unlockable shows as null, a missing reward as the
            // type Unassigned.
            const bool isThere = box.Type == GameRewardType::Unlockable
                                     ? Resource::UnlockableDatabase()->FindByID(box.ContentID) != nullptr
                                     : Resource::RewardDatabase()->FindByID(box.ContentID).Type != Data::RewardType::Unassigned;
            if (!isThere) tell("reward list " + list.Name + ": a box holds " + id + ", which does not exist");
            if (!contents.insert(box.ContentID).second) tell("reward list " + list.Name + ": " + id + " lies in two boxes");
        }
    }
    // Needs points to be complete, so it can't move above the loop over the reward lists.
    for (const Base::PlayableList& list : *Resource::PlayableDatabase())
        for (const Base::PlayableEntry& playable : list.Playables) {
            if (!points.contains(playable.GameRewardPointType))
                tell(ToText(playable.Type) + ": no reward list for " + ToText(playable.GameRewardPointType));
            // CheckPlayable tells entries apart by address, so the loop must hand it the stored
            // entry and not a copy, which would match its own original. Each of two equal entries
            // is reported.
            if (Resource::PlayableDatabase()->CheckPlayable(playable)) tell(ToText(playable.Type) + ": two playable entries");
        }
    // Must run before the owned rewards join contents below. Otherwise a locked item whose number
    // equals that of an owned reward would pass without a box.
    for (const Base::Unlockable& item : *Resource::UnlockableDatabase())
        if (!item.IsUnlocked() && !contents.contains(item.ID)) tell(ToText(item.ContentType) + " is locked, but lies in no reward box");
    for (const Base::ActorReward& actor : *Resource::RewardDatabase()) {
        // What a character owns from the start needs no box, so these ids count as found. Ids that
        // are already in the set change nothing.
        for (const auto& owned : {actor.UnlockedHatIDs(), actor.UnlockedClothesIDs(), actor.UnlockedFurnitureIDs()}) contents.insert(owned.begin(), owned.end());
        for (const auto kind : {Data::RewardType::Hat, Data::RewardType::Clothes, Data::RewardType::Furniture})
            for (const int id : actor.ListIDs(kind))
                if (!contents.contains(id)) tell("reward " + std::to_string(id) + " lies in no reward box");
    }
}

/// Every game, book, job and mini-book has a record and an island; what can be opened has a template.
static void CheckCatalogue(const Tell& tell) {
    const auto content = Core::Helpers::JSONSerializer::UnserializeFile<Data::AccessibleContent>("texts/AccessibleContent.json");
    // Without the catalogue there are no paths, and each item below would be reported as being on
    // no island.
    if (!content) return tell("the catalogue AccessibleContent is missing or broken");
    std::map<MinigameType, std::string> paths;
    // If a type is on several islands, emplace keeps the path of the first.
    for (const Data::IslandData& island : content->Islands)
        for (const Data::MinigameData& item : island.Minigames) paths.emplace(item.Type, item.MinigamePath);

    // Goes through the enumerators known at compile time and turns each value back into a name,
    // which must be the one it started from.
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<MinigameType>>([&](auto known) {
        if (NameOf(known.value) != known.name) tell(std::string(known.name) + " has another number in assets/items than in ContentTypes.h");
    });
    std::vector<MinigameType> all;
    for (const StageCategory kind : {StageCategory::Games, StageCategory::Books, StageCategory::Jobs, StageCategory::MiniBook})
        for (const MinigameType type : Base::Unlockable::GetAllUnlockables(kind)) all.push_back(type);
    for (const MinigameType type : all) {
        const std::string name = ToText(type);
        const Base::Unlockable* item = Resource::UnlockableDatabase()->FindByContentType(type);
        // The tests that follow all read the record, so there is nothing more to check without
        // one.
        if (!item) { tell(name + " has no unlockable record"); continue; }
        if (Resource::UnlockableDatabase()->IsDuplicated(*item)) tell(name + " has two unlockable records");
        if (item->StageType != MinigameTypeConstants::ConvertToStageCategory(type)) tell(name + " is of another kind than its record says");
        if (item->Icon.empty()) tell(name + " has no picture");
        // The test with contains comes first because paths[type] would insert an empty path for an
        // unknown type. An item marked as coming soon may lack its template, in line with
        // CanBePlayed, which refuses it.
        if (!paths.contains(type)) tell(name + " is on no island");
        else if (!item->IsComingSoon && !World::Get().resources.Has("templates/" + paths[type] + ".json"))
            tell(name + " can be opened, but there is no template " + paths[type]);
    }
}

/// An enabled language has all texts of the fallback, and says the names as it writes them, if it has a voice.
static void CheckLanguages(const Tell& tell) {
    const auto languages = Resource::LanguageDatabase();
    // A missing text file gives an empty dictionary, not an error. For an enabled language this
    // leads to one message for each key of the fallback.
    const auto textsOf = [](KivBaseLanguage language) {
        const auto text = World::Get().resources.Text(Translator::GetFilePath(LocalizeStringManager::LANGUAGE_PATH, language));
        return text ? ParseLanguageText(*text) : LanguageDictionary();
    };
    if (!languages->SupportsLanguage(languages->FallBackLanguage)) tell("the fallback language is not enabled");
    const LanguageDictionary fallback = textsOf(languages->FallBackLanguage);
    // The text form of the content type is the key under which an item's name is stored.
    for (const Base::Unlockable& item : *Resource::UnlockableDatabase())
        if (!fallback.contains(ToText(item.ContentType))) tell(ToText(item.ContentType) + " has no name");
    for (const Language& language : *languages) {
        // A language that isn't enabled may be incomplete.
        if (!language.Enabled) continue;
        const std::string name = ToText(language.Value);
        const LanguageDictionary texts = textsOf(language.Value);
        // One JSON file in the language's speech folder is enough to count as a voice.
        const bool hasVoice = !World::Get().resources.List("speech/" + name, ".json").empty();
        // The two loops look in opposite directions: this one finds keys that the language lacks,
        // the next one keys that only the language has. For the fallback itself neither finds a
        // difference, which leaves the comparison with the voice.
        for (const auto& [key, text] : fallback)
            if (!texts.contains(key)) tell(name + " lacks the text '" + key + "'");
        for (const auto& [key, text] : texts) {
            const auto standIn = fallback.find(key);
            if (standIn == fallback.end()) {
                tell("the fallback language lacks the text '" + key + "'");
                continue;
            }
            // Only names of items and of menu categories are compared with speech; other texts
            // needn't match a spoken line.
            if (!hasVoice || (!ParseEnum<MinigameType>(key) && !ParseEnum<GameMenuCategoryType>(key))) continue;
            const std::string line = "speech/" + name + "/menu/" + key;
            // Where the language has no spoken line for this key, the fallback's text stands in. A
            // name without a line of its own must therefore be written exactly as in the fallback
            // language.
            const std::string said = World::Get().resources.Has(line + ".json") ? World::Get().Load<SpokenText>(line).text : standIn->second;
            if (text != said) tell(name + " says '" + key + "' in other words than it writes");
        }
    }
}

/// Records name each other by their places.
static void CheckHouse(const Tell& tell) {
    const auto actors = Resource::ActorDatabase();
    for (const Base::Bark& bark : *Resource::BarkDatabase())
        for (const Base::BarkEntry& line : bark.Animations) {
            const auto* actor = actors->Get(bark.ActorId);
            // The index must lie within the actor's states: with 4 of them, 0 to 3 pass and 4 is
            // reported. The null test stands first because the size is read through actor.
            if (!actor || line.AnimationIndex < 0 || line.AnimationIndex >= int(actor->AnimatorStates.size()))
                tell("bark " + bark.Name + ": no such movement");
            // A line without a text database is reported like one whose key isn't found there.
            if (!line.Db || !line.Db->Get().GetCacheEntry(line.LocalizationKey))
                tell("bark " + bark.Name + ": no line '" + line.LocalizationKey + "'");
        }
    for (const Base::PeriodicEventList& list : *Resource::PeriodicEventDatabase())
        for (const Base::PeriodicEvent& event : list.Entries) {
            // Follows the conditions under which PeriodicEvent::TriggerEvent sends its message, so
            // a new event type or a changed condition has to be entered in both places. Forward
            // needs no lookup and passes.
            const bool leads = event.EventType == Base::PeriodicEventType::Dialogue ? Resource::DialoguesDatabase()->Get(event.DialogueId) != nullptr
                             : event.EventType == Base::PeriodicEventType::Bark     ? Resource::BarkDatabase()->Get(event.BarkId) != nullptr
                             : event.EventType == Base::PeriodicEventType::Activity ? event.ActivityPrefab && event.ActivityPrefab->Get<IActivity>()
                                                                                    : true;
            if (!leads) tell("events " + list.Name + ": '" + event.Description + "' leads nowhere");
        }
    if (!Resource::MiscDatabase()->FindMessage("PlayableLocked")) tell("there is no message PlayableLocked");
}

// The constant is there for its initialiser, which registers the rule while static objects are set
// up. The checks themselves run when the rule is called.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const Tell& tell) {
    if (!World::Get().resources.Has("data/actors_database.json")) return;       // the assets of a test
    // Each check hands its findings to tell and gathers its own data, so a fault told by one
    // doesn't keep the next from running.
    CheckRewards(tell);
    CheckBoxes(tell);
    CheckCatalogue(tell);
    CheckLanguages(tell);
    CheckHouse(tell);
});

}
