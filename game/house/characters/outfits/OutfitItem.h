#pragma once
#include "engine/draw/Sprite.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/world/items/DraggableItem.h"
#include "game/presentation/sound/SoundTriggers.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/data/RewardDatas.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::House {

/// What a character is to wear. An id that is none stands for what it wears by default.
struct OutfitEntry {
    int ActorID = 0;
    Data::RewardType OutfitType{};
    int OutfitID = Data::RewardDatas::NULL_REWARD_ID;
};

/// Hangs in the closet: the next hat, or the next clothes, that a character could wear. Whoever drops it elsewhere finds it back here.
class OutfitItem : public DraggableItem {
public:
    static constexpr float MAX_DISTANCE = 7.5f, MOVE_DURATION = 0.5f, SCALE_DURATION = 0.3f, SCALE_RATIO = 1.2f;
    static constexpr int TEST_HAT = 10006;

    int ActorId() const { return int(_actor); }
    Data::RewardType RewardItemType() const { return _rewardItemType; }
    int RewardItemID() const { return _rewardItemId; }

    /// Where it belongs, and with what is to be seen now.
    void Setup();
    /// Out of the child's hand.
    void MoveBackCloset();
    /// For those who draw a hat: how it hangs here while the database has it under this id. Nobody has to win it for that.
    void TestHat();
    void OnTriggerAreaSuccessful(Interaction::ActionArea& area) override;
    void OnTriggerAreaFailed() override;

private:
    void OnCreate() override;
    void OnDestroy() override { _itemSequence.Kill(); }
    void OnDragStart(KivCommon::KivDrag& drag) override;
    Areas OnDragging(KivCommon::KivDrag& drag) override;
    void OnDragEnd(KivCommon::KivDrag& drag) override;
    void UpdateAsset();
    void Show(const Database::RewardDatabase::Result& reward);
    void Rest();

    Presentation::SoundInfoReference _soundEquip;
    Actors _actor{};                                // whose it is
    Data::RewardType _rewardItemType{};
    Ref<Sprite> _picture;
    float _size = 1;                                // of its longer side

    int _rewardItemId = Data::RewardDatas::NULL_REWARD_ID;
    Vec3 _cachedLocalScale, _cachedPosition, _localOffset;
    LayerName _cachedSortingLayer{};
    int _cachedOrder = 0;
    Tween _itemSequence;

    BOOST_DESCRIBE_CLASS(OutfitItem, (DraggableItem), (Setup, MoveBackCloset, TestHat), (), (_soundEquip, _actor, _rewardItemType, _picture, _size))
};

/// A character's body takes what comes out of the closet. Each thing finds its own character, whoever it was dropped on.
class OutfitArea : public Interaction::ActionArea {
public:
    bool CanItemTriggerHooverArea(SortedObject& item) override { return dynamic_cast<OutfitItem*>(&item); }
    bool CanItemTriggerArea(DraggableBase& item, bool ignoreActiveStatus) override;

private:
    void OnActionTriggered(DraggableBase& item) override;
    void PositionItem(DraggableBase&, bool, std::optional<Vec2>) override {}
    static void UpdateOutfitData(const OutfitEntry& entry);

    BOOST_DESCRIBE_CLASS(OutfitArea, (ActionArea), (), (), ())
};

}
