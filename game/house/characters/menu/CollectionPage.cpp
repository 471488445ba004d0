#include "CollectionPage.h"
#include "engine/canvas/ScrollView.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/outfits/Outfit.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/languages/LanguageManager.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Data::Manager::DataManager, Data::RewardType, Database::Resource;
COMPONENT(CollectionPage);
COMPONENT(ScrollViewCollectionPage);
COMPONENT(CollectionItem);

static constexpr Color NOT_WON{1, 1, 1, 0.4f};
static constexpr double LOOKS_AROUND = 0.4;         // seconds

void CollectionPage::OnStart() {
    for (const auto& entry : _collectionTable) {
        const auto page = _pagePrefab->Instantiate(_pageRoot.Get());
        if (!page->Get<ScrollViewCollectionPage>()->Setup(entry, *_tilePrefab)) page->Destroy();
    }
}

Routine CollectionPage::ShowNews() {
    AWAIT(Seconds(LOOKS_AROUND));
    const auto things = Object().GetAllBelow<CollectionItem>();
    const auto news = std::ranges::find_if(things, [](const auto& thing) { return thing->IsNew(); });
    const auto window = Object().GetAbove<ScrollView>();
    if (news != things.end()) window->GlideBy({0, -(window->Object().FromWorld() * (*news)->Object().WorldPosition()).y});
}

static int IdOf(const CollectionItem::Reward& reward) { return reward.Hat ? reward.Hat->ID : reward.Clothes ? reward.Clothes->ID : reward.Furniture ? reward.Furniture->ID : 0; }

bool ScrollViewCollectionPage::Setup(const CollectionTableEntry& entry, const SceneObject& tile) {
    struct Thing { bool isLocked; int sorting; CollectionItem::Reward reward; int id; };
    std::vector<Thing> things;
    const auto owned = DataManager::Instance().CachedGameData().GetUnlockedActorRewardIDs();
    const auto add = [&](const CollectionItem::Reward& reward, int id, bool isOwned) { things.push_back({!isOwned, reward.SortingId, reward, id}); };
    if (entry.Category == CollectionCategory::Everyday)
        for (const auto& outfit : Resource::RewardDatabase()->GetDefaultOutfits(0)) add(outfit, Data::RewardDatas::NULL_REWARD_ID, true);
    for (const auto& reward : Resource::RewardDatabase()->GetAllRewardByCategoryType(entry.Category)) add(reward, IdOf(reward), std::ranges::find(owned, IdOf(reward)) != owned.end());
    if (things.empty()) return false;
    std::ranges::stable_sort(things, {}, [](const Thing& one) { return std::pair(one.isLocked, one.sorting); });
    for (const Thing& thing : things) tile.Instantiate(_root.Get())->Get<CollectionItem>()->Setup(thing.reward, thing.id, !thing.isLocked);
    _categoryIcon->art = entry.TagAsset;
    _titleText->Set(Core::Localization::LocalizeStringManager::Translate("Collection " + ToText(entry.Category)));
    _rewardCounter->Set(std::to_string(std::ranges::count(things, false, &Thing::isLocked)) + " / " + std::to_string(things.size()));
    return true;
}

void CollectionItem::Setup(const Reward& reward, int id, bool isOwned) {
    _reward = reward;
    _id = id;
    _isLocked = !isOwned;
    const auto show = [&icon = *_contentSvg](const VectorImage& art, const auto& entry) {
        icon.art = art;
        icon.Object().scale = Scale(Vec3(entry.IconSizeInUI));
        icon.Object().position = {entry.IconOffsetInUIX, entry.IconOffsetInUIY, 0};
    };
    if (reward.Hat) show(reward.Hat->HatIcon, *reward.Hat);
    else if (reward.Clothes) show(reward.Clothes->ClothesIcon, *reward.Clothes);
    else show(reward.Furniture->Icon, *reward.Furniture);
    _kivoTag->SetActive(!reward.Furniture && reward.ActorID == int(Actors::KIVO));
    _mibuTag->SetActive(!reward.Furniture && reward.ActorID == int(Actors::MIBU));
    if (_isLocked) {
        _background->art = _lockedBackground;
        _contentSvg->color = NOT_WON;
    }
    const auto* box = isOwned ? Resource::GameRewardDatabase()->GetRewardById(id) : nullptr;
    _newTag->Object().SetActive(box && box->Rewarded);
}

void CollectionItem::OnPointerClick(Touch&) {
    if (auto* box = Resource::GameRewardDatabase()->GetRewardById(_id)) box->Rewarded = false;
    _newTag->Object().SetActive(false);
    MessageCenter& bus = MessageCenter::Instance();
    if (_isLocked) {
        _onClicWhenLock();
        return bus.TriggerEvent(MessageID::House_UI_Close_Collection);
    }
    if (!_reward.Furniture && !DataManager::Instance().CachedGameData().GetRewardDatas(_reward.ActorID).SetDisplayedReward(_reward.Type, _id)) return;
    _onClickWhenUnlock();
    bus.TriggerEvent(MessageID::House_UI_Close_Collection);
    bus.TriggerEvent(MessageID::House_HideGameMenu);
    bus.TriggerEvent(MessageID::House_CameraZoomIn);
    if (_reward.Furniture) return bus.TriggerEvent(MessageID::House_UI_Switch_Furniture, _id);
    bus.TriggerEvent(MessageID::House_MoveActorsToFloor, ClosetController::Floor);
    bus.TriggerEvent(MessageID::House_CameraSnapToPosition, ClosetController::CameraPosition);
    bus.TriggerEvent(MessageID::House_OpenCloset);
}

}
