/*
 * Declares the level generator that holds a difficulty's figures and hands them to the tracing
 * stage, in their own order or shuffled.
 */
#pragma once
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

/// The figures of a difficulty.
class TracingLevelBuilder : public LevelGenerator {
public:
    static constexpr std::string_view AssetName = "TracingLevel";

    /// Mixed, unless they build on each other.
    std::vector<TemplateName> TraceLevels() const;
    // Each figure counts as one configuration.
    int ConfigurationCount() const override { return int(_traceLevels.size()); }
    void ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>&) override;

private:
    // Keeps the order of _traceLevels; otherwise TraceLevels shuffles, except while a tracing game
    // is being debugged.
    bool _useLevelsInSequence = false;
    std::vector<TemplateName> _traceLevels;

    BOOST_DESCRIBE_CLASS(TracingLevelBuilder, (LevelGenerator), (), (), (_useLevelsInSequence, _traceLevels))
};

}
