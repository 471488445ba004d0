#pragma once
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::DumplingDash {

/// One sum: what stands on the card, and how many dumplings lie on each plate.
class DumpDashValues {
public:
    DumpDashValues() = default;
    DumpDashValues(std::vector<int> slotValues, std::vector<int> plateValues) : _slotValues(std::move(slotValues)), _plateValues(std::move(plateValues)) {}
    const std::vector<int>& SlotValues() const { return _slotValues; }
    const std::vector<int>& PlateValues() const { return _plateValues; }
    int Total() const;
    /// Of one plate or two.
    bool CanBeMade() const;
    bool operator==(const DumpDashValues&) const = default;

private:
    std::vector<int> _slotValues, _plateValues;

    BOOST_DESCRIBE_CLASS(DumpDashValues, (), (), (), (_slotValues, _plateValues))
};

struct DumplingDashParameters : IMinigameParameters {
    explicit DumplingDashParameters(DumpDashValues values) : DashValues(std::move(values)) {}
    DumpDashValues DashValues;
};

/// Sets the table for one of its sums; none comes twice while the game runs.
class DumplingDashLevelBuilder : public LevelGenerator {
public:
    static constexpr char AssetName[] = "DumplingDash", CLASS_NAME[] = "DumplingDashLevelBuilder";

    const std::vector<DumpDashValues>& PossiblesValues() const { return _possiblesValues; }
    int ConfigurationCount() const override { return int(_possiblesValues.size()); }
    bool AreSingleLevelGenerators() const override { return false; }
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& played) override;
    void ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>& parameters) override;

private:
    Ref<SpriteLibrary> _foodLibrary;
    std::vector<DumpDashValues> _possiblesValues;

    BOOST_DESCRIBE_CLASS(DumplingDashLevelBuilder, (LevelGenerator), (), (), (_foodLibrary, _possiblesValues))
};

}
