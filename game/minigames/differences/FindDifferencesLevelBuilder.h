#pragma once
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::FindDifferences {

/// Leaves so many differences in two pictures; in the others both look alike from the beginning.
class FindDifferencesLevelBuilder : public LevelGenerator {
public:
    static constexpr char AssetName[] = "FindDifferences";
    static constexpr int MOST = 12;

    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>&) override;
    int DifferencesAmount() const { return _differencesAmount; }

private:
    int _differencesAmount = 1;

    BOOST_DESCRIBE_CLASS(FindDifferencesLevelBuilder, (LevelGenerator), (), (), (_differencesAmount))
};

}
