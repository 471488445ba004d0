/*
 * Builds the collection from its table and reacts to taps on it. CollectionPage makes a page for
 * each table entry, the page gathers and sorts the rewards of its category, and each reward gets a
 * tile that keeps its id and whether it is locked. A tapped tile does its work through messages,
 * whose order matters to the game menu.
 */
#include "CollectionPage.h"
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
ASSET(CollectionTable);
COMPONENT(CollectionPage);
COMPONENT(ScrollViewCollectionPage);
COMPONENT(CollectionItem);

void CollectionPage::OnStart() {
    for (const auto& entry : _collectionTable->Entries()) {
        const auto page = _collectionTable->PagePrefab()->Instantiate(_pageRoot.Get());
        // Whether a category holds anything is known only after the page exists, so an empty one
        // is made and removed again.
        if (!page->Get<ScrollViewCollectionPage>()->Setup(entry, *_collectionTable->TilePrefab())) page->Destroy();
    }
}

static bool IsJustWon(int id) {
    const auto* box = Resource::GameRewardDatabase()->GetRewardById(id);
    return box && box->Rewarded;
}

bool ScrollViewCollectionPage::Setup(const CollectionTableEntry& entry, const SceneObject& tile) {
    struct Thing { bool isMissing; int sorting; CollectionItem::Reward reward; int id; };
    std::vector<Thing> things;
    const auto owned = DataManager::Instance().CachedGameData().GetUnlockedActorRewardIDs();
    // Default outfits count as owned and share NULL_REWARD_ID; they come first among equals
    // because they are pushed first.
    if (entry.Category == CollectionCategory::Everyday)
        for (const auto& outfit : Resource::RewardDatabase()->GetDefaultOutfits(0))
            things.push_back({false, outfit.SortingId, outfit, Data::RewardDatas::NULL_REWARD_ID});
    for (const auto& reward : Resource::RewardDatabase()->GetAllRewardByCategoryType(entry.Category)) {
        // Furniture is read without a test, so a result with neither hat nor clothes must have it.
        const int id = reward.Hat ? reward.Hat->ID : reward.Clothes ? reward.Clothes->ID : reward.Furniture->ID;
        things.push_back({std::ranges::find(owned, id) == owned.end(), reward.SortingId, reward, id});
    }
    if (things.empty()) return false;
    // False sorts before true: an owned thing with sorting 9 stands before a missing one with
    // sorting 1.
    std::ranges::stable_sort(things, {}, [](const Thing& one) { return std::pair(one.isMissing, one.sorting); });
    for (const Thing& thing : things) tile.Instantiate(_root.Get())->Get<CollectionItem>()->Setup(thing.reward, thing.id, !thing.isMissing);
    _categoryIcon->art = entry.TagAsset;
    _titleText->Set(Core::Localization::LocalizeStringManager::Translate("Collection " + ToText(entry.Category)));
    _rewardCounter->Set(std::to_string(std::ranges::count(things, false, &Thing::isMissing)) + " / " + std::to_string(things.size()));
    return true;
}

void CollectionItem::Setup(const Reward& reward, int id, bool isOwned) {
    _reward = reward;
    _id = id;
    _isLocked = !isOwned;
    const auto show = [&](const VectorImage& art, const auto& entry) {
        SceneObject &icon = _contentSvg->Object(), &outline = _outline->Object();
        _contentSvg->art = art;
        icon.scale = Scale(Vec3(entry.IconSizeInUI));
        icon.position = {entry.IconOffsetInUIX, entry.IconOffsetInUIY, 0};
        // Without one of its own the thing itself lies behind it, in one colour and a little larger.
        const bool hasOwn = !entry.IconOutline.empty();
        _outline->art = hasOwn ? entry.IconOutline : art;
        // The factor multiplies the scale the tile was made with, so Setup may run only once per
        // tile. With an outline size of 1.1 and an icon size of 0.5, a borrowed outline is scaled
        // by 0.55, one of its own by 1.1.
        outline.scale = outline.scale * (entry.IconOutlineSizeInUI * (hasOwn ? 1 : entry.IconSizeInUI));
        outline.position = icon.position + Vec3(entry.IconOutlineOffsetInUIX, entry.IconOutlineOffsetInUIY, 0);
    };
    if (reward.Hat) show(reward.Hat->HatIcon, *reward.Hat);
    else if (reward.Clothes) show(reward.Clothes->ClothesIcon, *reward.Clothes);
    else show(reward.Furniture->Icon, *reward.Furniture);
    _kivoTag->SetActive(!reward.Furniture && reward.ActorID == int(Actors::KIVO));
    _mibuTag->SetActive(!reward.Furniture && reward.ActorID == int(Actors::MIBU));
    if (_isLocked) SwithToLockIcon();
    else SwithToUnlockIcon(IsJustWon(id));
}

void CollectionItem::SwithToLockIcon() {
    _background->art = _lockedBackground;
    _contentSvg->material = _greyMaterial;
    _outline->Object().SetActive(true);
    _newTag->Object().SetActive(false);
}

// Background and material stay as the prefab has them; this does not undo SwithToLockIcon.
void CollectionItem::SwithToUnlockIcon(bool isNew) {
    _outline->Object().SetActive(false);
    _newTag->Object().SetActive(isNew);
}

void CollectionItem::OnPointerClick(Touch&) {
    if (auto* box = Resource::GameRewardDatabase()->GetRewardById(_id)) box->Rewarded = false;
    _newTag->Object().SetActive(false);
    MessageCenter& bus = MessageCenter::Instance();
    if (_isLocked) {
        _onClicWhenLock();
        return bus.TriggerEvent(MessageID::House_UI_Close_Collection);
    }
    // If the outfit is not accepted, the tap ends here and the collection stays open.
    if (!_reward.Furniture && !DataManager::Instance().CachedGameData().GetRewardDatas(_reward.ActorID).SetDisplayedReward(_reward.Type, _id)) return;
    _onClickWhenUnlock();
    // GameMenu answers the first message with a delayed page turn. The second follows in the same
    // call, so the menu already counts as closed by then and turns its page only after it has
    // left.
    bus.TriggerEvent(MessageID::House_UI_Close_Collection);
    bus.TriggerEvent(MessageID::House_HideGameMenu);
    bus.TriggerEvent(MessageID::House_CameraZoomIn);
    if (_reward.Furniture) return bus.TriggerEvent(MessageID::House_UI_Switch_Furniture, _id);
    bus.TriggerEvent(MessageID::House_MoveActorsToFloor, ClosetController::Floor);
    bus.TriggerEvent(MessageID::House_CameraSnapToPosition, ClosetController::CameraPosition);
    bus.TriggerEvent(MessageID::House_OpenCloset);
}

}
