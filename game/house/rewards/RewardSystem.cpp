/*
 * Chooses reward boxes, counts stamps and pays out. CheckRewardingPlayer leads through it:
 * GenerateRewardBox makes a box the current one, BeatGame adds the stamp and claims that box when
 * the card is full, and the ending screen then shows the stamps. The current box and the card are
 * shared state of the one RewardSystem, so the box has to be drawn before the game is counted.
 * Boxes are pointers to entries of the game reward database, and marks such as Rewarded and
 * PointType are set on those entries themselves.
 */
#include "RewardSystem.h"
#include "RewardEndingScreen.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/PlayableDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/UnlockableDatabase.h"

namespace KivoWorld::House {

using Data::GameRewardPointType, Data::GameRewardType, Data::Manager::DataManager;
using Database::GameRewardDatabase, Database::Resource;

static Data::SavableDatas::SavableData& Save() { return DataManager::Instance().CachedGameData(); }

// A game without an entry in the playable database has the type None.
static GameRewardPointType PointTypeOf(Data::MinigameType game) {
    const auto* playable = Resource::PlayableDatabase()->Find(game);
    return playable ? playable->GameRewardPointType : GameRewardPointType::None;
}

// The next box

namespace {
/// What can still be won of a kind, and whether the first of it comes first.
struct Candidates { GameRewardDatabase::Boxes boxes; bool sequenced = false; };
}

static Candidates Left(GameRewardPointType pointType, GameRewardType kind, const std::vector<int>& owned) {
    Candidates left;
    left.boxes = Resource::GameRewardDatabase()->GetAllRewardsExcept(pointType, kind, owned, left.sequenced);
    return left;
}

// The boxes to fall back on have no order of their own: 'sequenced' stays false, and Take draws
// one at random.
static Candidates LeftElsewhere(GameRewardType kind, const std::vector<int>& owned) {
    return {Resource::GameRewardDatabase()->GetAllRewardsFromFailbackExcept(kind, owned)};
}

// Everything that must not be drawn as an unlockable: what the child has, and what is announced
// but not out.
static std::vector<int> OwnContent() {
    std::vector<int> ids = Save().GetUnlockedUnlockableIDs();
    for (const auto& content : *Resource::UnlockableDatabase())
        if (content.IsComingSoon) ids.push_back(content.ID);               // nobody wins what can't be opened yet
    return ids;
}

/// In turn if its list says so, else any. Null if there is none.
static RewardSystem::Box* Take(const Candidates& from) {
    if (from.boxes.empty()) return nullptr;
    return from.sequenced ? from.boxes.front() : Core::Helpers::Extensions::ListExtensions::RandomEntry(from.boxes);
}

// If either kind has an order, the actors' things come first and unlockables follow only when
// those are used up. Otherwise both kinds share one pot: two actor rewards and three unlockables
// make one draw among five.
static RewardSystem::Box* Pick(const Candidates& actors, const Candidates& unlockables) {
    if (actors.sequenced || unlockables.sequenced) {
        RewardSystem::Box* first = Take(actors);
        return first ? first : Take(unlockables);
    }
    Candidates all = actors;
    all.boxes.insert(all.boxes.end(), unlockables.boxes.begin(), unlockables.boxes.end());
    return Take(all);
}

// A game that the database does not know also drops the current box. A known game that gives no
// points leaves it as it is.
bool RewardSystem::GenerateRewardBox(Data::MinigameType game) {
    if (!Resource::PlayableDatabase()->Find(game)) {
        lastRewardBox() = nullptr;
        return false;
    }
    const GameRewardPointType pointType = PointTypeOf(game);
    return Resource::GameRewardDatabase()->IsProvidingRewardPoints(pointType) && GenerateRewardBox(pointType);
}

// The two kinds keep their ids in separate lists, so the type of the box decides which one is
// searched.
bool RewardSystem::IsOwned(const Box& box) {
    const std::vector<int> owned = box.Type == GameRewardType::Unlockable ? Save().GetUnlockedUnlockableIDs() : Save().GetUnlockedActorRewardIDs();
    return std::ranges::find(owned, box.ContentID) != owned.end();
}

bool RewardSystem::IsAnythingLeft(GameRewardPointType pointType) {
    // Looks in the game's own list and then in the fallback, as a draw does, but touches neither
    // the current box nor its marks.
    const auto isLeft = [&](GameRewardType kind, const std::vector<int>& owned) {
        return !Left(pointType, kind, owned).boxes.empty() || !LeftElsewhere(kind, owned).boxes.empty();
    };
    return isLeft(GameRewardType::ActorReward, Save().GetUnlockedActorRewardIDs()) || isLeft(GameRewardType::Unlockable, OwnContent());
}

bool RewardSystem::GenerateRewardBox(GameRewardPointType pointType) {
    Box*& box = lastRewardBox();
    // A box stays current over several games, so the first two stamps do not draw a new one each
    // time. It is replaced once it was handed out, came into the child's hands another way, or was
    // drawn for another kind of play.
    if (box && !box->Rewarded && !IsOwned(*box) && box->PointType == pointType) return true;      // in the collection it loses its mark
    box = nullptr;
    if (pointType == GameRewardPointType::MiniGame) pointType = GameRewardPointType::ChineseNewYearMiniGame;        // the games of the season

    const std::vector<int> ownRewards = Save().GetUnlockedActorRewardIDs(), ownContent = OwnContent();
    Candidates actors = Left(pointType, GameRewardType::ActorReward, ownRewards);
    // Adventures whose own list has no actor rewards left borrow from the normal adventures before
    // the general fallback is asked.
    if (actors.boxes.empty() && NameOf(pointType).find("Adventure") != std::string_view::npos)
        actors = Left(GameRewardPointType::DevNormalAdventure, GameRewardType::ActorReward, ownRewards);
    if (actors.boxes.empty()) {
        if (pointType == GameRewardPointType::RegisteredAccount) {
            Log::Warning("The reward for registered account was already granted!");
            return false;
        }
        actors = LeftElsewhere(GameRewardType::ActorReward, ownRewards);
    }
    if (!actors.boxes.empty()) {
        using namespace Analytics;
        AnalHelper::Summarise(AnalParam::UnlockItemCountInOneSession, CumulativeDataType::DataForNextSession, 1);
    }
    Candidates unlockables = Left(pointType, GameRewardType::Unlockable, ownContent);
    // Each kind falls back for itself: unlockables may still come from the game's own list while
    // actor rewards already come from elsewhere.
    if (unlockables.boxes.empty()) unlockables = LeftElsewhere(GameRewardType::Unlockable, ownContent);

    box = Pick(actors, unlockables);
    if (!box) {
        Log::Warning("All gifts sent!");
        return false;
    }
    // A box from the fallback or a borrowed list takes the type it was drawn for, so that the
    // check at the top recognises it after the next game.
    box->PointType = pointType;
    return true;
}

// Stamps

int RewardSystem::BeatGame(Data::MinigameType game) {
    const GameRewardPointType pointType = PointTypeOf(game);
    const auto boxes = Resource::GameRewardDatabase();
    // Asked before Save().BeatGame counts this game, because the answer is about earlier plays.
    const bool isFirstTime = boxes->IsProvidingRewardPoints(pointType) && boxes->ShouldRewardPlayerAtFirstTime(pointType) &&
                             !Save().GameProgression.HasPlayedGameBefore(ToText(game));
    DataManager::Instance().SaveData();
    // A card that already held 4 stamps shows 3, since the ending screen has films only for the
    // stamps up to a reward.
    int stamps = std::min(Save().BeatGame(game), NUM_POINTS_FOR_A_REWARD);         // cards of old save files may hold more
    if (isFirstTime) stamps = NUM_POINTS_FOR_A_REWARD;
    auto& card = The<RewardSystem>()._card;
    card = Save().FindGameRewardTicket(pointType);
    // Brings the card to the number of stamps shown. At a paying first play a ticket with one game
    // grows to three entries, all new ones being this game; a ticket that is too long is cut.
    card.resize(std::size_t(stamps), game);
    if (stamps < NUM_POINTS_FOR_A_REWARD) {
        Log::Info(std::to_string(NUM_POINTS_FOR_A_REWARD - stamps) + " more game(s) to get reward!");
    } else {
        // The card was copied above, so StampCard can still show it after the points are cleared.
        Save().ClearRewardPoints(game);
        ClaimLastRewardBox(GameRewardType::Unlockable);
    }
    return stamps;
}

void RewardSystem::ClaimLastRewardBox(GameRewardType rewardType) {
    Box* box = lastRewardBox();
    if (!box) return;
    // Marks the box as handed out, so that GenerateRewardBox draws another next time.
    box->Rewarded = true;
    // The id joins the waiting gifts and the content goes to the child before the one save, so
    // both are stored together.
    Save().RemainRewardData.AddRemainRewardId(box->ContentID);
    Save().Reward(*box);
    DataManager::Instance().SaveData();
    Dialogue::GlobalVariables::Set(GlobalKeys::HasGift, true);
    // True only if the box holds the type asked for: a claim for Unlockable that pays out a hat
    // sets it to false.
    Dialogue::GlobalVariables::Set(GlobalKeys::GiftIsUnlockable, rewardType == box->Type);
}

void RewardSystem::SetLastRewardList(GameRewardPointType pointType) {
    LastRewardsGroup() = &Resource::GameRewardDatabase()->GetRewardList(pointType);
}

void RewardSystem::PaintAhead(Data::MinigameType game) {
    const auto boxes = Resource::GameRewardDatabase();
    // Games without points show no stamps, so nothing is painted for them.
    if (!boxes->IsProvidingRewardPoints(PointTypeOf(game))) return;
    if (const auto screen = boxes->GetRewardEndingScreen(PointTypeOf(game))) The<Stage>().PaintAhead(*screen);
}

bool RewardSystem::CheckRewardingPlayer(Data::MinigameType game, const EndPlayable& endPlayable, Ref<SceneObject> parent) {
    if (GenerateRewardBox(game)) {
        const int stamps = BeatGame(game);
        if (const auto screen = Resource::GameRewardDatabase()->GetRewardEndingScreen(PointTypeOf(game))) {
            RewardSystem& now = The<RewardSystem>();
            // Below a parent the copy moves to its middle but keeps its own depth; without one it
            // stays where it was made.
            now._rewardScreenGo = screen->Instantiate(parent.Get(), [&](SceneObject& copy) {
                if (parent) copy.position = {0, 0, copy.position.z};
            });
            // The game's callback comes when the stamps have been seen. The second one only lets
            // go of the screen once it has left.
            now._rewardScreenGo->Get<Playables::RewardEndingScreen>()->PlaySequence(stamps, endPlayable, [](bool) { The<RewardSystem>()._rewardScreenGo = nullptr; });
            return true;
        }
    }
    if (endPlayable) endPlayable(false);
    return false;
}

}
