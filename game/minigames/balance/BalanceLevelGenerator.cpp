/*
 * Draws the numbers of a level and passes them to the scale. GetRandomParameters draws target
 * weights whose combination wasn't played yet, splits their total into answer stones and fills up
 * with stones of other numbers; it returns null once each combination is used up. Combinations are
 * compared by signature, which ignores order. ConfigureLevel later takes such parameters, chooses
 * a side and calls Setup on the level's BalanceControl.
 */
#include "BalanceLevelGenerator.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include <numeric>

namespace KivoWorld::Playables::CategoryGames::Balance {

using namespace Core::Helpers::Extensions;

ASSET(BalanceLevelGenerator);

static std::string Join(const std::vector<int>& numbers, const char* between) {
    std::string text;
    for (const int number : numbers) text += (text.empty() ? "" : between) + std::to_string(number);
    return text;
}

// Weights that are alike

TargetWeightsSignature::TargetWeightsSignature(std::vector<int> weights) {
    // Sorting first makes the order of the input irrelevant: 5, 2, 5 and 2, 5, 5 both become 5, 5,
    // 2 and give the sums 5, 10, 12.
    std::ranges::sort(weights, std::greater());
    std::partial_sum(weights.begin(), weights.end(), std::back_inserter(_divisions));
}

std::string TargetWeightsSignature::Signature() const { return Join(_divisions, "_"); }

std::vector<int> TargetWeightsSignature::GetTargetWeights() const {
    std::vector<int> weights;
    // Undoes the partial sums: the first value is copied, and each later one is the difference to
    // the one before, so 5, 10, 12 gives 5, 5, 2 again.
    std::adjacent_difference(_divisions.begin(), _divisions.end(), std::back_inserter(weights));
    return weights;
}

TargetWeightsGroup::TargetWeightsGroup(int divisionCount, int divisionMinValue, int divisionMaxValue)
    : DivisionCount(divisionCount), DivisionMinValue(divisionMinValue), DivisionMaxValue(divisionMaxValue) {
    ResetUsedSignatures();
}

std::optional<TargetWeightsSignature> TargetWeightsGroup::GetNextSignature() {
    // The first call gives the starting combination itself; later ones move on first. At the end
    // MoveOn leaves _current as it is, so further calls return nothing too, until
    // ResetUsedSignatures.
    if (!std::exchange(_isFresh, false) && !MoveOn()) return std::nullopt;
    return TargetWeightsSignature(_current);
}

bool TargetWeightsGroup::MoveOn() {
    // Works like a counter whose digits never fall from left to right, so no combination comes
    // twice in another order. Two weights from 1 to 3 give 1 1, 1 2, 1 3, 2 2, 2 3 and 3 3.
    for (auto weight = _current.rbegin(); weight != _current.rend(); ++weight)
        if (*weight < DivisionMaxValue) {
            // Raises the last weight that still has room and sets all behind it to the same value:
            // after 1 3 comes 2 2, not 2 1, which would repeat 1 2.
            std::fill(_current.rbegin(), weight + 1, *weight + 1);
            return true;
        }
    return false;
}

std::vector<int> MathUtils::SplitNumber(int number, int parts, float deviationRate) {
    std::vector<int> all(std::size_t(std::max(parts, 0)), 0);
    if (number == 0 || all.empty()) return all;
    if (parts == 1) return {number};
    // Starts as evenly as possible, with the remainder spread over the first parts: 14 in 4 parts
    // is 4, 4, 3, 3.
    for (int i = 0; i < parts; ++i) all[std::size_t(i)] = number / parts + (i < number % parts);
    for (std::size_t i = 0; i < all.size(); ++i) {
        // The deviation limits how much a part may give away: at 0.8 a part of 4 passes 3 to
        // RandomInt, since 3.2 is rounded.
        const int moved = ListExtensions::RandomInt(int(std::nearbyint(std::clamp(deviationRate, 0.0f, 1.0f) * float(all[i]))));
        all[i] -= moved;
        // What one part loses another gains, so the sum stays the same. The receiver may be the
        // giver itself, and then nothing changes.
        all[std::size_t(ListExtensions::RandomInt(parts))] += moved;
    }
    return all;
}

// A level

std::optional<std::vector<int>> BalanceLevelGenerator::DrawTargets(const PlayedMinigame& excluding) const {
    std::vector<int> targets;
    for (int i = 0; i < _numOfTargetWeights; ++i) targets.push_back(_eachTargetWeightRange.GetRandomValue());
    std::set<std::string> used;
    // Parameters of another type are skipped, as they have no target weights to compare.
    for (const auto& parameters : excluding.MinigameParameters)
        if (const auto* known = dynamic_cast<const BalanceParameters*>(parameters.get())) used.insert(TargetWeightsSignature(known->BalanceValues.TargetWeights).Signature());
    if (!used.contains(TargetWeightsSignature(targets).Signature())) return targets;
    // The random draw was played already. Going through the combinations in order, instead of
    // drawing again, is sure to end, and finds an unused one if there is any.
    TargetWeightsGroup group(_numOfTargetWeights, _eachTargetWeightRange.start, _eachTargetWeightRange.end);
    while (const auto next = group.GetNextSignature()) {
        if (used.contains(next->Signature())) continue;
        targets = next->GetTargetWeights();
        // A signature gives its weights back with the largest first; shuffling keeps that from
        // showing on the scale.
        ListExtensions::Shuffle(targets);
        return targets;
    }
    return std::nullopt;
}

std::vector<int> BalanceLevelGenerator::DrawOthers(const std::vector<int>& targets, const std::vector<int>& answers, int total) const {
    std::vector<int> candidates, others;
    // A stone equal to the total would balance the scale alone, so that number is left out along
    // with the answers and the targets.
    for (int number = _otherStoneRange.start; number <= _otherStoneRange.end; ++number)
        if (number != total && !std::ranges::count(answers, number) && !std::ranges::count(targets, number)) candidates.push_back(number);
    // Counting starts after the answers: with 2 answers and 5 stones in all, 3 are added. The same
    // number may come more than once, and if no candidate is left, any number of the range will
    // do.
    for (int i = int(answers.size()); i < _totalNumOfStones; ++i) others.push_back(candidates.empty() ? _otherStoneRange.GetRandomValue() : ListExtensions::RandomEntry(candidates));
    return others;
}

std::shared_ptr<const IMinigameParameters> BalanceLevelGenerator::GetRandomParameters(const PlayedMinigame& excluding) {
    KivLogger::Log(CLASS_NAME, "================");
    const auto targets = DrawTargets(excluding);
    if (!targets) return nullptr;
    const int total = std::accumulate(targets->begin(), targets->end(), 0);
    KivLogger::Log(CLASS_NAME, "Total target weights is " + std::to_string(total));
    KivLogger::Log(CLASS_NAME, "We need " + std::to_string(_numOfAnswerStones) + " answer stones");
    // With fewer units than stones some parts would be 0, such as 2 split into 1, 1, 0. A single
    // stone with the whole total is used then, and DrawOthers makes up the count.
    const std::vector<int> answers = total < _numOfAnswerStones ? std::vector{total} : MathUtils::SplitNumber(total, _numOfAnswerStones, _splitNumberControl);
    KivLogger::Log(CLASS_NAME, "<color=green>Split " + std::to_string(total) + " into " + std::to_string(answers.size()) + " parts: " + Join(answers, ", ") + "</color>");
    return std::make_shared<BalanceParameters>(BalanceValues{*targets, answers, DrawOthers(*targets, answers, total)});
}

void BalanceLevelGenerator::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) {
    // The cast to a reference throws std::bad_cast if the parameters belong to another game.
    const auto& values = dynamic_cast<const BalanceParameters&>(*parameters).BalanceValues;
    // The side isn't part of the parameters, so the same weights can appear on the left one time
    // and on the right another.
    const auto side = The<Random>().Chance(0.5f) ? BalanceControl::Sides::ToFill : BalanceControl::Sides::ToTarget;
    KivLogger::Log(CLASS_NAME, "side is " + ToText(side));
    // The object is looked up by name, so it must keep this name in the prefab and carry a
    // BalanceControl.
    cache.Object().Find("BalanceControl")->Get<BalanceControl>()->Setup(int(side), values.TargetWeights, values.AnswerWeights, values.OtherWeights,
        _hideInteractableNumbers, _hideTargetNumbers, _defaultWeightPrefab, _defaultTargetWeightPrefab, _weightPrefabs, _targetWeightPrefabs);
}

}
