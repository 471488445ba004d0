#pragma once
#include "SlotPositioner.h"
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::PanFlute {

/// As they are listed, or backwards by name.
enum class Order { Ascending = 0, Descending = 1 };
BOOST_DESCRIBE_ENUM(Order, Ascending, Descending)

struct PanFluteParameters : IMinigameParameters {
    Order LevelOrder = Order::Ascending;
    std::vector<ItemData> Items;
    /// The same worms in the same order.
    bool operator==(const PanFluteParameters& other) const;
    /// As they belong, from left to right.
    std::vector<ItemData> InOrder() const;
    BOOST_DESCRIBE_CLASS(PanFluteParameters, (), (LevelOrder, Items), (), ())
};

/// One row of worms.
class PanFluteLevelBuilder : public LevelGenerator {
public:
    static constexpr char AssetName[] = "PanFlute";
    static constexpr std::string_view CLASS_NAME = "PanFluteLevelBuilder";
    static constexpr std::size_t FEWEST = 2, MOST = 6;

    bool AreSingleLevelGenerators() const override { return false; }
    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) override;
    /// Null when the same row was played before.
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& excluding) override;
    const PanFluteParameters& Parameters() const { return _parameters; }

private:
    PanFluteParameters _parameters;

    BOOST_DESCRIBE_CLASS(PanFluteLevelBuilder, (LevelGenerator), (), (), (_parameters))
};

/// Mixes a row several times, never into its right order or the same twice running, as far as that can be.
struct SequenceGenerator {
    static constexpr int Iteration = 3;
    struct Sequence { std::vector<std::vector<int>> SnapShots; };
    static Sequence GetRandomizedSequence(const std::vector<int>& expectedOrder);
};

}
