/*
 * Looks up bins and rubbish by type, and the configuration by language. The searches go through
 * the lists in order, so for duplicates the first entry counts.
 */
#include "TrashSortingConfiguration.h"
#include "engine/data/Describe.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

ASSET(TrashSortingConfiguration);
ASSET(TrashSortingLocalizeConfig);

// The pointer leads into the list itself and holds only as long as that is not changed.
const TrashBinConfig* TrashSortingConfiguration::GetTrashBinByType(int type) const {
    const auto found = std::ranges::find(_trashBins, type, &TrashBinConfig::TrashType);
    return found == _trashBins.end() ? nullptr : &*found;
}

std::vector<Ref<TrashSortingTrash>> TrashSortingConfiguration::TrashsOf(int type) const {
    // Each entry holds one prefab, so a type's things are gathered from the whole list; an unknown
    // type gives an empty one.
    std::vector<Ref<TrashSortingTrash>> all;
    for (const TrashConfig& trash : _trashs)
        if (trash.TrashType == type) all.push_back(trash.Prefab);
    return all;
}

Ref<TrashSortingConfiguration> TrashSortingLocalizeConfig::GetLocalizeConfiguration() const {
    const auto found = std::ranges::find(Configurations, Core::Localization::LanguageUtility::CurrentLanguageExceptTraditionalChinese(), &TrashSortingLocalizeConfigItem::Language);
    // Null only if there are no entries or the chosen one has no configuration set.
    return found != Configurations.end() ? found->Configuration : Configurations.empty() ? nullptr : Configurations.front().Configuration;
}

}
