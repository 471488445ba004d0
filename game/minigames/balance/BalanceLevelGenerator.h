#pragma once
#include "BalanceControl.h"
#include "game/core/helpers/Attributes.h"
#include "game/core/helpers/Chance.h"
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::Balance {

struct BalanceValues {
    std::vector<int> TargetWeights, AnswerWeights, OtherWeights;
};

struct BalanceParameters : IMinigameParameters {
    explicit BalanceParameters(Balance::BalanceValues values) : BalanceValues(std::move(values)) {}
    Balance::BalanceValues BalanceValues;
};

/// The same for the same weights, in whatever order: their sums, from the largest one on.
class TargetWeightsSignature {
public:
    explicit TargetWeightsSignature(std::vector<int> weights);
    const std::vector<int>& Divisions() const { return _divisions; }
    /// "3_5_6" for 1, 2 and 3.
    std::string Signature() const;
    int TotalWeight() const { return _divisions.empty() ? 0 : _divisions.back(); }
    /// The largest first.
    std::vector<int> GetTargetWeights() const;

private:
    std::vector<int> _divisions;
};

/// Goes through all that so many weights of a range can be, from the lightest on.
class TargetWeightsGroup {
public:
    TargetWeightsGroup(int divisionCount, int divisionMinValue, int divisionMaxValue);
    /// Nothing when all were given.
    std::optional<TargetWeightsSignature> GetNextSignature();
    void ResetUsedSignatures() { _current.assign(std::size_t(DivisionCount), DivisionMinValue), _isFresh = true; }

    const int DivisionCount, DivisionMinValue, DivisionMaxValue;

private:
    bool MoveOn();
    std::vector<int> _current;                      // the smallest first
    bool _isFresh = true;
};

namespace MathUtils {
/// Parts that make the number together. Deviation 0: as alike as can be; 1: as unlike as they come. None is 0 if the number is large enough.
std::vector<int> SplitNumber(int number, int parts, float deviationRate);
}

/// Draws what lies on the scale, splits it into stones, and adds some that don't fit.
class BalanceLevelGenerator : public LevelGenerator {
public:
    static constexpr char AssetName[] = "Balance", CLASS_NAME[] = "BalanceLevelGenerator";

    int ConfigurationCount() const override { return 1; }
    bool AreSingleLevelGenerators() const override { return false; }
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& excluding) override;
    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) override;

private:
    /// Nothing when all that is possible was played.
    std::optional<std::vector<int>> DrawTargets(const PlayedMinigame& excluding) const;
    std::vector<int> DrawOthers(const std::vector<int>& targets, const std::vector<int>& answers, int total) const;

    int _numOfTargetWeights = 1;
    MinMaxIntRangeAttribute(1, 30) Core::Helpers::MinMaxIntRange _eachTargetWeightRange{1, 30};
    int _numOfAnswerStones = 1;
    CommentAttribute("Evenness", "For splitting number, make the answers be similar to averagem number, 0 is close to averagem number, 1 is far from averagem number") float _splitNumberControl = 0.8f;
    int _totalNumOfStones = 1;
    MinMaxIntRangeAttribute(1, 30) Core::Helpers::MinMaxIntRange _otherStoneRange{1, 30};
    bool _hideInteractableNumbers = false, _hideTargetNumbers = false;
    Ref<SceneObject> _defaultWeightPrefab, _defaultTargetWeightPrefab;      // templates
    BalanceControl::Templates _weightPrefabs, _targetWeightPrefabs;

    BOOST_DESCRIBE_CLASS(BalanceLevelGenerator, (LevelGenerator), (), (), (_numOfTargetWeights, _eachTargetWeightRange, _numOfAnswerStones, _splitNumberControl,
        _totalNumOfStones, _otherStoneRange, _hideInteractableNumbers, _hideTargetNumbers, _defaultWeightPrefab, _defaultTargetWeightPrefab, _weightPrefabs,
        _targetWeightPrefabs))
};

}
