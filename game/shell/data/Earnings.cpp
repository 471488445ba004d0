/*
 * Keeps what playing brings in: stamps on cards, opened content, and rewards waiting to be shown.
 * The first two look up the card or the unlockable id in the Resource databases by MinigameType;
 * the third just keeps its lists in step. Nothing here asks for a save.
 */
#include "Earnings.h"
#include "framework/core/log/KivLogger.h"
#include "game/shell/databases/PlayableDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::Data {

using House::Database::Resource, House::Database::Base::Unlockable;

// Stamp cards

static const House::Database::Base::PlayableEntry* FindPlayable(MinigameType minigameType) {
    const auto* playable = Resource::PlayableDatabase()->Find(minigameType);
    if (!playable) KivLogger::LogError("ERROR", "Cannot find " + ToText(minigameType) + " in PlayableDatabase");
    return playable;
}

std::vector<MinigameType>& RewardTicketData::CreateOrGetPoints(GameRewardPointType pointType) {
    // The word may stand anywhere in the name. Beat and Clear both come through here, so they
    // reach the same card.
    const bool isGame = NameOf(pointType).find(MinigameTypeConstants::GAME_NAME) != std::string_view::npos;
    return Points[isGame ? GameRewardPointType::MiniGame : pointType];
}

int RewardTicketData::Beat(MinigameType minigameType) {
    const auto* playable = FindPlayable(minigameType);
    if (!playable) return 0;
    auto& points = CreateOrGetPoints(playable->GameRewardPointType);
    points.push_back(minigameType);
    // Repeats count: the same game finished three times on an empty card gives 3.
    const int count = int(points.size());
    KivLogger::Log("RewardTicketData", "Get one point for " + ToText(playable->GameRewardPointType) + ", now total is " + std::to_string(count));
    return count;
}

void RewardTicketData::Clear(MinigameType minigameType) {
    if (const auto* playable = FindPlayable(minigameType)) CreateOrGetPoints(playable->GameRewardPointType).clear();
}

// Unlocked content

void UnlockablesData::Add(int ID) {
    // A known id keeps its place, so adding the defaults again in each run does not make the list
    // grow.
    if (FindIndex(ID) < 0) unlocked.insert(unlocked.begin(), ID);
}

void UnlockablesData::Add(MinigameType minigameType) {
    if (const Unlockable* unlockable = Resource::UnlockableDatabase()->FindByContentType(minigameType)) Add(unlockable->ID);
    else Log::Warning(ToText(minigameType) + " not in Unlockable database");
}

int UnlockablesData::FindIndex(int ID) const {
    const auto found = std::ranges::find(unlocked, ID);
    return found == unlocked.end() ? -1 : int(found - unlocked.begin());
}

Unlockable::LockState UnlockablesData::GetLockState(MinigameType minigameType) const {
    const Unlockable* unlockable = Resource::UnlockableDatabase()->FindByContentType(minigameType);
    // Content without an entry in the database is open; otherwise its own state or an id kept here
    // opens it.
    const bool isOpen = !unlockable || unlockable->IsUnlocked() || FindIndex(unlockable->ID) >= 0;
    return isOpen ? Unlockable::LockState::Unlocked : Unlockable::LockState::Locked;
}

// Rewards to be shown

void RemainRewardData::AddRemainRewardId(int id) {
    // With 5 and 6 stored and 7 won now, the lists are {5, 6, 7} and {7}, so RemainLastRewardCount
    // is 3 - 1 = 2.
    LastRwardId = id;
    RemainRewardList.push_back(id);
    LastRewardList.push_back(id);
}

void RemainRewardData::TakeFirst() {
    // Needs a reward in the list, since erasing from an empty vector is undefined.
    RemainRewardList.erase(RemainRewardList.begin());
    if (RemainRewardList.empty()) RestData();
}

void RemainRewardData::RestData() {
    RemainRewardList.clear();
    LastRewardList.clear();
    LastRwardId = -1;
}

}
