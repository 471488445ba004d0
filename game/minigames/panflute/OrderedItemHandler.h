#pragma once
#include "SlotPositioner.h"
#include "engine/motion/Tween.h"
#include "game/core/input/UserInput.h"
#include "game/playables/blocks/BcUpdateGoal.h"

namespace KivoWorld::Playables::CategoryGames::PanFlute {

/// The worms. They come in their order, and mix; the child puts each back to its place, until they can sing their tune.
class OrderedItemHandler : public Component, public Core::Input::IUserInputListener {
public:
    void PreloadItem(const std::vector<ItemData>& items);
    bool CheckOrder() const;
    bool HasHelped(std::size_t worm, const std::vector<int>& before) const;
    const std::vector<Ref<OrderedItem>>& Items() const { return _items; }
    /// The place of each worm, which are counted as they belong.
    const std::vector<int>& Places() const { return _places; }
    void StartSelectedAnimation(OrderedItem& item);
    bool IsItemSequencePlaying() const { return _itemSequence.Running(); }

    void DoTouchDown(Vec2 position) override;
    void DoTouching(Vec2 delta) override;
    void DoTouchUp() override;

    /// The worms' places when the one at 'from' goes to 'to': those between them move up.
    static std::vector<int> MoveItemToOtherSlots(std::vector<int> places, int from, int to);

private:
    struct Validator;
    static constexpr float TweenMoveSpeed = 12;     // units a second

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;
    void OnDestroy() override { _itemSequence.Kill(); }
    void HandleStartLevel() { Start(Intro()); }
    void HandleEndLevel() { _input = nullptr; }
    Routine Intro();
    Routine TriggerEnding();
    /// That a finger can take there now.
    Ref<OrderedItem> FindItem(Vec2 position) const;
    void ResetHint() const;
    void OnReleaseItem(OrderedItem& item);
    std::size_t FindClosestSlotFromItem(const OrderedItem& item, std::size_t own) const;
    Tween MoveItemInsideSlot(OrderedItem& item, SceneObject& slot) const;
    /// All at once.
    void SyncItemToSlotMapping(const std::vector<int>& places);
    std::size_t IndexOf(const OrderedItem& item) const { return std::size_t(std::ranges::find(_items, &item, [](const auto& one) { return one.Get(); }) - _items.begin()); }
    SceneObject& SlotAt(int place) const { return *_slotPositioner->Slots()[std::size_t(place)]; }

    float _delayBetweenWormsAppear = 0.5f, _delayBetweenWormsSing = 0.5f;       // seconds
    Layers _itemLayer;
    std::vector<Ref<Invokable>> _onCorrect, _onWrong;

    Ref<SlotPositioner> _slotPositioner;
    Ref<BcUpdateGoal> _goal;
    std::vector<Ref<OrderedItem>> _items;
    std::vector<int> _places;
    Ref<OrderedItem> _selectedItem;
    Tween _itemSequence;
    std::unique_ptr<Core::Input::UserInput> _input;
    Vec2 _currentTouchPosition{0};
    float _closeness = 1;                           // of the holes, last time

    BOOST_DESCRIBE_CLASS(OrderedItemHandler, (Component), (), (), (_delayBetweenWormsAppear, _delayBetweenWormsSing, _itemLayer, _onCorrect, _onWrong))
};

}
