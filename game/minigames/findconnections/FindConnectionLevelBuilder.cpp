/*
 * Turns two pools of pictures into a level with two rows of cards. Draw settles how many cards
 * each row gets and which ones, as indices into the pools, and sums the choice up in a signature;
 * GetRandomParameters repeats this while the signature is among those already played.
 * ConfigureLevel later looks the indices up again, so the pools must not change in between. Check
 * reports settings that would give faulty or repeated levels, and the rule at the end applies it
 * to the generators of the difficulty data.
 */
#include "FindConnectionLevelBuilder.h"
#include "MatchedObject.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/DifficultyModifier.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include <numeric>
#include <set>

namespace KivoWorld::Playables::CategoryGames::FindConnections {

using namespace Core::Helpers::Extensions::ListExtensions;
using Row = std::vector<Ref<MatchedObject>>;

ASSET(FindConnectionLevelBuilder);

static constexpr int MOST_TRIES = 100;
static const std::vector<std::vector<float>> PLACES{{}, {0}, {-1.65f, 1.65f}, {-2.75f, 0, 2.75f}};      // by the cards of a row

// Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole text stays.
static std::string NameOf(const VectorImage& card) { return card.substr(card.rfind('/') + 1); }

// Drawing

static std::vector<int> DrawIndices(std::size_t from, int amount) {
    std::vector<int> all(from);
    std::iota(all.begin(), all.end(), 0);
    return RandomEntries(all, amount);
}

std::shared_ptr<FindConnectionParameters> FindConnectionLevelBuilder::Draw() const {
    const auto drawn = std::make_shared<FindConnectionParameters>();
    const auto amount = [&](int most) { return _useRandomAmount ? The<Random>().Between(RowMinimum, most) : most; };
    drawn->UpperRowAmount = amount(_upperRowAmount);
    drawn->LowerRowAmount = amount(_lowerRowAmount);
    // From what was drawn, not from what there may be: every card that waits for a partner finds it.
    const auto [pairs, longer] = std::minmax(drawn->UpperRowAmount, drawn->LowerRowAmount);
    // With 3 cards above and 1 below this draws 1 pair and 3 - 1 = 2 unique cards; equal rows need
    // no unique ones.
    drawn->SelectedPairsIndices = DrawIndices(_pairsPool.size(), pairs);
    drawn->SelectedUniqueIndices = DrawIndices(_uniqueCards.size(), longer - pairs);

    // Sorted, so that the order of drawing leaves no trace; being a multiset, it also keeps equal
    // tokens.
    std::multiset<std::string> tokens;
    for (const int i : drawn->SelectedPairsIndices) {
        const std::string first = NameOf(_pairsPool[std::size_t(i)].First), second = NameOf(_pairsPool[std::size_t(i)].Second);
        // The smaller name goes first: cat and dog give "catdog" whichever row they are in. With a
        // unique sun the signature becomes "_catdog_sun".
        tokens.insert(std::min(first, second) + std::max(first, second));
    }
    for (const int i : drawn->SelectedUniqueIndices) tokens.insert(NameOf(_uniqueCards[std::size_t(i)]));
    for (const std::string& token : tokens) drawn->Signature += "_" + token;
    return drawn;
}

std::shared_ptr<const IMinigameParameters> FindConnectionLevelBuilder::GetRandomParameters(const PlayedMinigame& excluding) {
    std::set<std::string> played;
    for (const auto& one : excluding.MinigameParameters)
        if (const auto* cards = dynamic_cast<const FindConnectionParameters*>(one.get())) played.insert(cards->Signature);
    auto drawn = Draw();
    // The first draw counts as a try. After 100 draws the last one is taken even if it was played,
    // or a small pool would keep this going forever.
    for (int tries = 1; tries < MOST_TRIES && played.contains(drawn->Signature); ++tries) drawn = Draw();
    return drawn;
}

// Dealing

/// The row's cards, of which so many are in play. They are invisible until the level brings them in.
static Row Deal(const SceneObject& level, std::string_view name, int amount) {
    const Row row = level.Find(name)->GetAllBelow<MatchedObject>(true);
    for (std::size_t i = 0; i < row.size(); ++i) {
        SceneObject& card = row[i]->Object();
        if (const auto piece = card.Get<BcDraggable>()) piece->OriginalScale();         // it shall remember this size
        card.scale = Vec3(0);
        // The active cards are the first of their row, which ConfigureLevel relies on when it
        // fills both rows from index 0.
        card.SetActive(int(i) < amount);
    }
    return row;
}

// Shuffles the places and not the cards: partners keep the same index in both rows, which the
// hints need, while their order on the screen changes.
static void Mix(const Row& row) {
    Row shown;
    std::ranges::copy_if(row, std::back_inserter(shown), [](const auto& card) { return card->Object().IsActiveItself(); });
    // More cards than PLACES has an entry for stay where the level put them.
    if (shown.size() >= PLACES.size()) return;
    std::vector<float> places = PLACES[shown.size()];
    Shuffle(places);
    for (std::size_t i = 0; i < shown.size(); ++i) shown[i]->Object().position.x = places[i];
}

void FindConnectionLevelBuilder::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) {
    const auto& drawn = dynamic_cast<const FindConnectionParameters&>(*parameters);
    const Row upper = Deal(cache.Object(), UpperRow, drawn.UpperRowAmount), lower = Deal(cache.Object(), LowerRow, drawn.LowerRowAmount);
    std::size_t next = 0;
    for (const int index : drawn.SelectedPairsIndices) {
        const MatchedPairs& pair = _pairsPool[std::size_t(index)];
        const std::string name = "match_" + std::to_string(next);
        upper[next]->Setup(name, pair.First);
        lower[next++]->Setup(name, pair.Second);
    }
    for (const int index : drawn.SelectedUniqueIndices) {
        // Past the pairs only the longer row still has active cards. With 1 above and 3 below,
        // slot 0 is the pair, and slots 1 and 2 fall to the lower row.
        const auto& card = upper[next]->Object().IsActiveItself() ? upper[next] : lower[next];
        ++next;
        // It has no partner, so a goal left on it would be counted but never reached.
        if (const auto goal = card->Get<BcUpdateGoal>()) {
            goal->SetEnabled(false);                            // at once: the goals are counted in this frame
            goal->Destroy();
        }
        // Check allows no underscore in this name, so it can't be taken for a "match_0".
        card->Setup(NameOf(_uniqueCards[std::size_t(index)]), _uniqueCards[std::size_t(index)]);
    }
    Mix(upper);
    Mix(lower);
    if (const auto hints = HintSystem::Instance())
        for (std::size_t i = 0; i < upper.size(); ++i) hints->AddHintDrag(upper[i]->Object(), lower[i]->Get<Collider>(), 0);
}

// What those who choose the cards should know before a child does

int FindConnectionLevelBuilder::GetUniqueCombinations(int totalElementsCount, int elementsInGroupCount) {
    std::int64_t ways = 1;
    // Multiplying before dividing keeps each step whole: 2 out of 5 goes 5 / 1 = 5, then 5 * 4 / 2
    // = 10. A group of 0 gives 1, and a group larger than the total meets a factor of 0.
    for (int i = 0; i < elementsInGroupCount; ++i) ways = ways * (totalElementsCount - i) / (i + 1);
    return int(ways);
}

bool FindConnectionLevelBuilder::LacksCombinations() const {
    const int pairs = int(_pairsPool.size()), uniques = int(_uniqueCards.size());
    // Check tests for too few cards by itself. Leaving here also keeps the divisor below from
    // being 0.
    if (pairs < _plannedLevelCountPerSession || pairs < PairCount() || uniques < UniqueCardsCount()) return false;
    const float ways = float(GetUniqueCombinations(pairs, PairCount())) * float(GetUniqueCombinations(uniques, UniqueCardsCount()));
    // For 3 levels with 2 out of 5 pairs there are 10 ways, and 2 / 10 is over the 0.1 allowed;
    // with 7 pairs there are 21, and 2 / 21 is under it.
    return float(_plannedLevelCountPerSession - 1) / ways > MaximumChanceToGenerateDuplicate;
}

void FindConnectionLevelBuilder::Check(const std::function<void(std::string fault)>& tell) const {
    // The signature joins names with underscores, so one card "a_b" would read like the two cards
    // "a" and "b".
    static constexpr const char* NO_UNDERSCORES = "No underscores are allowed on the names of the cards!";
    const auto hasUnderscore = [](const VectorImage& card) { return NameOf(card).find('_') != std::string::npos; };
    const int pairs = int(_pairsPool.size()), uniques = int(_uniqueCards.size());
    for (const int amount : {_upperRowAmount, _lowerRowAmount})
        if (amount < RowMinimum || amount > RowMaximum) tell("A row has 1 to 3 cards!");
    if (std::ranges::any_of(_pairsPool, [](const MatchedPairs& pair) { return pair.First.empty() || pair.Second.empty(); }))
        tell("All the pair cards slots should contain cards!");
    if (_plannedLevelCountPerSession != 0 && (pairs < _plannedLevelCountPerSession || pairs < PairCount() || LacksCombinations()))
        tell("Add more pairs in order to assure the uniqueness of games per session!");
    if (std::ranges::any_of(_pairsPool, [&](const MatchedPairs& pair) { return hasUnderscore(pair.First) || hasUnderscore(pair.Second); })) tell(NO_UNDERSCORES);
    if (std::ranges::any_of(_uniqueCards, &VectorImage::empty)) tell("All the unique cards slots should contain cards!");
    if (_plannedLevelCountPerSession != 0 && UniqueCardsCount() != 0 && (uniques < UniqueCardsCount() || LacksCombinations()))
        tell("Add more unique cards in order to assure the uniqueness of games per session!");
    // A picture in both groups would look like a partner, though the names of the cards say
    // otherwise.
    if (std::ranges::any_of(_pairsPool, [&](const MatchedPairs& pair) {
            return std::ranges::count(_uniqueCards, pair.First) + std::ranges::count(_uniqueCards, pair.Second) > 0;
        })) tell("The unique cards can't also be on pairs, remove the one which is in both groups!");
    if (std::ranges::any_of(_uniqueCards, hasUnderscore)) tell(NO_UNDERSCORES);
}

// Initialising this adds the rule; the value itself is not read.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    if (!World::Get().resources.Has("data/findconnections/Difficulties.json")) return;
    const auto& levels = World::Get().Load<DifficultyPool>("data/findconnections/Difficulties");
    for (int i = 0; i < levels.DifficultyCount(); ++i)
        for (const auto& generator : levels.GetDifficultySettings(i).GetLevelGenerators())
            dynamic_cast<const FindConnectionLevelBuilder&>(*generator).Check([&](const std::string& fault) { tell(generator->Path() + ": " + fault); });
});

}
