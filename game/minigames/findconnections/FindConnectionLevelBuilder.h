#pragma once
#include "game/core/helpers/Attributes.h"
#include "game/playables/loop/LevelGenerator.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::FindConnections {

/// Two pictures that belong together: the first is for the upper row, the second for the lower one.
struct MatchedPairs {
    VectorImage First, Second;
    BOOST_DESCRIBE_CLASS(MatchedPairs, (), (First, Second), (), ())
};

struct FindConnectionParameters : IMinigameParameters {
    int UpperRowAmount = 0, LowerRowAmount = 0;
    std::string Signature;                                      ///< the same for the same cards, however they lie
    std::vector<int> SelectedPairsIndices, SelectedUniqueIndices;
};

/// Deals two rows of cards. Each card has its partner in the other row; what is longer in one row has none.
class FindConnectionLevelBuilder : public LevelGenerator {
public:
    static constexpr char AssetName[] = "FindConnections";
    static constexpr int RowMinimum = 1, RowMaximum = 3;
    static constexpr float MaximumChanceToGenerateDuplicate = 0.1f;
    static constexpr std::string_view UpperRow = "UpperRow", LowerRow = "LowerRow";     ///< where a level has its cards

    int PairCount() const { return std::min(_upperRowAmount, _lowerRowAmount); }
    int UniqueCardsCount() const { return std::max(_upperRowAmount, _lowerRowAmount) - PairCount(); }
    const std::vector<MatchedPairs>& PairsPool() const { return _pairsPool; }

    bool AreSingleLevelGenerators() const override { return false; }
    /// Cards that were not dealt together yet; in the long run there are none, and some come again.
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& excluding) override;
    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) override;

    /// So many ways to choose a group of elements.
    static int GetUniqueCombinations(int totalElementsCount, int elementsInGroupCount);
    /// What is wrong with its settings.
    void Check(const std::function<void(std::string fault)>& tell) const;

private:
    std::shared_ptr<FindConnectionParameters> Draw() const;
    bool LacksCombinations() const;

    CommentAttribute("Use random amount", "the range will be randomized between 1 <> slider value") bool _useRandomAmount = false;      // of cards: at least one, but fewer than the rows can hold
    int _plannedLevelCountPerSession = 3;                       // for which the cards must suffice; 0: nobody checks
    int _upperRowAmount = RowMinimum, _lowerRowAmount = RowMinimum;
    std::vector<MatchedPairs> _pairsPool;
    std::vector<VectorImage> _uniqueCards;

    BOOST_DESCRIBE_CLASS(FindConnectionLevelBuilder, (LevelGenerator), (), (),
                         (_useRandomAmount, _plannedLevelCountPerSession, _upperRowAmount, _lowerRowAmount, _pairsPool, _uniqueCards))
};

}
