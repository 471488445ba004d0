/*
 * Lets the child drag an outfit from the closet onto a character. An item remembers its resting
 * place at creation, shows the reward its actor's data has on display, and after a miss or too
 * long a way glides back there. OutfitArea accepts it on the character, makes the displayed reward
 * the equipped one, saves, and sends the messages that change the model and bring the comment.
 * After a success the item sets itself up again from the data.
 */
#include "OutfitItem.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/GraphicHelper.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/Dressed.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using Data::Manager::DataManager;
COMPONENT(OutfitItem);
COMPONENT(OutfitArea);

static constexpr double CALMS_DOWN = 1;             // seconds until it can be taken again

void OutfitItem::OnCreate() {
    DraggableItem::OnCreate();
    _cachedLocalScale = Object().scale;
    _localOffset = Object().position;
    _cachedPosition = Object().WorldPosition();
    _cachedSortingLayer = GetSortingLayer();
    _cachedOrder = GetSortingOrder();
}

void OutfitItem::Setup() {
    // A glide still running would go on moving the item after Rest has put it in place.
    _itemSequence.Kill();
    UpdateAsset();
    Rest();
}

void OutfitItem::Rest() {
    Object().position = _localOffset;
    Object().scale = Scale(_cachedLocalScale);
    SetSortingLayerValueAndOrder(Depth::BACK, _cachedSortingLayer, _cachedOrder);
}

void OutfitItem::UpdateAsset() {
    _rewardItemId = DataManager::Instance().CachedGameData().GetRewardDatas(ActorId()).GetDisplaying(_rewardItemType);
    Show(Dressed::Find(ActorId(), _rewardItemType, _rewardItemId));
}

void OutfitItem::TestHat() { Show(Dressed::Find(ActorId(), Data::RewardType::Hat, TEST_HAT)); }

void OutfitItem::Show(const Database::RewardDatabase::Result& reward) {
    // Neither hat nor clothes leaves the old picture standing.
    if (!reward.Hat && !reward.Clothes) return Log::Error("no such outfit: " + std::to_string(_rewardItemId), Object().Path());
    _picture->art = reward.Hat ? reward.Hat->HatIcon : reward.Clothes->ClothesIcon;
    // Clothes set the height back to 0, so no offset of a hat shown before remains.
    _picture->Object().position.y = reward.Hat ? reward.Hat->HatOffsetInCloset : 0;
    Core::Helpers::GraphicHelper::Adjust(*_picture, _size, _size);
}

void OutfitItem::OnDragStart(KivCommon::KivDrag& drag) {
    DraggableItem::OnDragStart(drag);
    _itemSequence.Kill();
    // Grows from the saved scale and not the present one, so picking it up again and again does
    // not make it larger.
    _itemSequence = To(Object(), Object().scale, Scale(_cachedLocalScale * SCALE_RATIO), SCALE_DURATION);
}

DraggableBase::Areas OutfitItem::OnDragging(KivCommon::KivDrag& drag) {
    Areas areas = DraggableItem::OnDragging(drag);
    if (distance(Vec2(Object().WorldPosition()), Vec2(_cachedPosition)) > MAX_DISTANCE) MoveBackCloset();
    return areas;
}

void OutfitItem::OnDragEnd(KivCommon::KivDrag& drag) {
    DraggableItem::OnDragEnd(drag);
    // Whoever took it gave it a place in the order, where it does not hang any more.
    if (!_itemSequence.Running()) Rest();
}

void OutfitItem::MoveBackCloset() {
    // Makes the call harmless for items at rest, on which CloseCloset relies.
    if (!IsBeingDragged()) return;
    // Disabled before the drag is broken off, so the finger still on it cannot take it again until
    // the delay is over.
    EnableDraggable(false);
    ForceStopDragging();
    OnTriggerAreaFailed();
    After(CALMS_DOWN, this, [this] { EnableDraggable(true); }, Clock::Real);
}

void OutfitItem::OnTriggerAreaFailed() {
    _itemSequence.Kill();
    // Position and scale run side by side; Rest comes after both and restores the exact place and
    // the sorting.
    _itemSequence = Sequence(*this).Append(To(Object(), Object().position, _localOffset, MOVE_DURATION)).Join(To(Object(), Object().scale, Scale(_cachedLocalScale), SCALE_DURATION)).Call(this, &OutfitItem::Rest);
}

void OutfitItem::OnTriggerAreaSuccessful(Interaction::ActionArea&) {
    Setup();
    _soundEquip.Play();
}

// On the character

bool OutfitArea::CanItemTriggerArea(DraggableBase& item, bool) {
    return dynamic_cast<OutfitItem*>(&item) && AreaCollider->Contains(Vec2(item.Object().WorldPosition()));
}

void OutfitArea::OnActionTriggered(DraggableBase& item) {
    const auto& outfit = dynamic_cast<OutfitItem&>(item);
    // Copied before the data changes, so both messages name the piece that was dropped, whatever
    // the item shows next.
    const OutfitEntry entry{outfit.ActorId(), outfit.RewardItemType(), outfit.RewardItemID()};
    // Equipped and saved before the messages go out, so whoever hears them finds the new outfit in
    // the data.
    UpdateOutfitData(entry);
    const MessageReceiverID id{entry.ActorID};
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ChangeOutfit, entry, id);
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ChangeOutfitComment, entry, id);
    ActionArea::OnActionTriggered(item);
}

void OutfitArea::UpdateOutfitData(const OutfitEntry& entry) {
    DataManager::Instance().CachedGameData().GetRewardDatas(entry.ActorID).EquipDisplaying(entry.OutfitType);
    DataManager::Instance().SaveData();
}

}
