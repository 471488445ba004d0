/*
 * Searches the reward lists by point type, content id or part of a point type's name, and sorts
 * out which boxes a player still lacks. Boxes are handed out as pointers into the lists, not as
 * copies, so a mark set on one is seen by all who hold it. Adding, removing or moving records
 * would leave such pointers wrong.
 */
#include "GameRewardDatabase.h"

namespace KivoWorld::House::Database {

using Base::GameRewardEntry, Base::GameRewardList;
using Data::GameRewardPointType, Data::GameRewardType;

// Appends to 'boxes' without clearing it, which lets the failback search gather several lists in
// one vector.
static void AddRest(GameRewardList& list, GameRewardType contentType, const std::vector<int>& exceptIDs, GameRewardDatabase::Boxes& boxes) {
    for (GameRewardEntry& box : list.Rewards)
        if (box.Type == contentType && std::ranges::find(exceptIDs, box.ContentID) == exceptIDs.end()) boxes.push_back(&box);
}

bool GameRewardDatabase::IsDuplicated(const std::string& name) const {
    return std::ranges::find(Database, name, &GameRewardList::Name) != Database.end();
}

bool GameRewardDatabase::IsProvidingRewardPoints(GameRewardPointType pointType) const {
    return std::ranges::find(Database, pointType, &GameRewardList::GameRewardPointType) != Database.end();
}

GameRewardList& GameRewardDatabase::GetRewardList(GameRewardPointType pointType) {
    const auto found = std::ranges::find(Database, pointType, &GameRewardList::GameRewardPointType);
    if (found == Database.end()) throw std::out_of_range("no reward list for " + ToText(pointType));
    return *found;
}

Ref<SceneObject> GameRewardDatabase::GetRewardEndingScreen(GameRewardPointType pointType) {
    const std::string& name = GetRewardList(pointType).RewardEndingScreen;
    // Null means that the list names no screen; a missing list has already thrown in the line
    // above.
    return name.empty() ? nullptr : Ref(World::Get().Template(name));
}

// The box's type is not compared, so the result is clear only while content ids are unique over
// all lists. With duplicates the first in list order wins.
GameRewardEntry* GameRewardDatabase::GetRewardById(int contextId) {
    if (contextId >= 0)
        for (GameRewardList& list : Database)
            for (GameRewardEntry& box : list.Rewards)
                if (box.ContentID == contextId) return &box;
    return nullptr;
}

GameRewardDatabase::Boxes GameRewardDatabase::GetAllRewardsExcept(GameRewardPointType pointType, GameRewardType contentType,
                                                                  const std::vector<int>& exceptIDs, bool& sequenced) {
    Boxes boxes;
    sequenced = false;
    // With exactly one match GetRewardList cannot throw. Otherwise the caller gets no boxes and
    // 'sequenced' stays false.
    if (std::ranges::count(Database, pointType, &GameRewardList::GameRewardPointType) == 1) {
        GameRewardList& list = GetRewardList(pointType);
        sequenced = list.Sequenced;
        AddRest(list, contentType, exceptIDs, boxes);
    }
    return boxes;
}

GameRewardDatabase::Boxes GameRewardDatabase::GetAllRewardsFromFailbackExcept(GameRewardType contentType, const std::vector<int>& exceptIDs) {
    Boxes boxes;
    // Boxes come list by list in database order, and a list's Sequenced flag plays no part.
    for (GameRewardList& list : Database)
        if (list.Failback) AddRest(list, contentType, exceptIDs, boxes);
    return boxes;
}

std::vector<int> GameRewardDatabase::GetAllRewardIDs(GameRewardPointType pointType, GameRewardType contentType) const {
    std::vector<int> ids;
    // Unlike GetAllRewardsExcept, this joins the boxes of several lists if they share the point
    // type.
    for (const GameRewardList& list : Database)
        if (list.GameRewardPointType == pointType)
            for (const GameRewardEntry& box : list.Rewards)
                if (box.Type == contentType) ids.push_back(box.ContentID);
    return ids;
}

void GameRewardDatabase::GetAllRewardListById(const std::vector<int>& exceptIDs, const std::string& rewardName, Boxes& unlockRewards,
                                              Boxes& lockRewards) {
    unlockRewards.clear();
    lockRewards.clear();
    // The match is a case-sensitive part of the name: "Game" takes GamePiano and MiniGame but not
    // JobBakery, and an empty text takes every list. Box types are not looked at, only content
    // ids.
    for (GameRewardList& list : Database)
        if (NameOf(list.GameRewardPointType).find(rewardName) != std::string_view::npos)
            for (GameRewardEntry& box : list.Rewards)
                (std::ranges::find(exceptIDs, box.ContentID) == exceptIDs.end() ? lockRewards : unlockRewards).push_back(&box);
}

}
