#pragma once
#include "SortingConfiguration.h"
#include "TrashSortingTrashBin.h"
#include "framework/core/languages/KivBaseLanguage.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

struct TrashConfig {
    int TrashType = 0;
    Ref<TrashSortingTrash> Prefab;
    BOOST_DESCRIBE_CLASS(TrashConfig, (), (TrashType, Prefab), (), ())
};
struct TrashBinConfig {
    int TrashType = 0;
    Ref<TrashSortingTrashBin> Prefab;
    VectorImage MainImage;
    Ref<KivCommon::SoundInfo> TypeVoice;
    BOOST_DESCRIBE_CLASS(TrashBinConfig, (), (TrashType, Prefab, MainImage, TypeVoice), (), ())
};

/// The rubbish and the bins of a country.
class TrashSortingConfiguration : public SortingConfiguration {
public:
    /// The first of that type; null if there is none.
    const TrashBinConfig* GetTrashBinByType(int type) const;
    const std::vector<TrashConfig>& GetTrashConfigs() const { return _trashs; }
    const std::vector<TrashBinConfig>& GetTrashBinConfigs() const { return _trashBins; }

private:
    std::vector<Ref<TrashSortingTrash>> TrashsOf(int type) const override;
    bool HasPlaceFor(int type) const override { return GetTrashBinByType(type); }

    std::vector<TrashConfig> _trashs;
    std::vector<TrashBinConfig> _trashBins;

    BOOST_DESCRIBE_CLASS(TrashSortingConfiguration, (SortingConfiguration), (), (), (_trashs, _trashBins))
};

struct TrashSortingLocalizeConfigItem {
    KivBaseLanguage Language{};
    Ref<TrashSortingConfiguration> Configuration;
    BOOST_DESCRIBE_CLASS(TrashSortingLocalizeConfigItem, (), (Language, Configuration), (), ())
};

/// Countries sort differently: the game has the bins of the language that it speaks.
class TrashSortingLocalizeConfig : public Asset {
public:
    std::vector<TrashSortingLocalizeConfigItem> Configurations;
    /// The first for a language that has none of its own.
    Ref<TrashSortingConfiguration> GetLocalizeConfiguration() const;

    BOOST_DESCRIBE_CLASS(TrashSortingLocalizeConfig, (), (Configurations), (), ())
};

}
