#pragma once
#include "game/playables/blocks/BcSlot.h"
#include "common/sound/SoundInfo.h"

namespace KivoWorld::Playables {

class DumplingDashCompleteEvent;

/// Takes one or two plates, whose names are numbers, until they add up to its own. Plates that can't lead there go home.
class BcSlotCalculate : public BcSlot {
public:
    void CacheSlotValues(std::vector<int> slotValues) { _slotValues = std::move(slotValues); }
    int SlotCountValue() const;
    int GetSlotValuesCount() const { return int(_slotValues.size()); }
    int ItemsTotalCount() const;
    bool IsMatch() const { return SlotCountValue() == ItemsTotalCount(); }

    // When all is eaten.
    void ScaleDownTheAttachedDraggables();
    void MakeTheAttachedDraggablesDirty();

    bool CanItemTriggerArea(BcDraggable& item, bool ignoreActiveStatus) override;

protected:
    void OnStart() override;
    void PositionItem(BcDraggable& item, bool useTween, std::optional<Vec2> position) override;
    void StartPositionItemSequence(BcDraggable& item, Vec2 target) override;
    void OnItemPositioned(BcDraggable& item) override;
    void OnDestroy() override;

private:
    using Plates = std::vector<Ref<BcDraggable>>;
    Routine CollectPlates();
    Routine SendHome(Ref<BcDraggable> item);
    /// The plate outside that completes the sum; null if there is none.
    Ref<BcDraggable> MissingPlate() const;
    SceneObject& NextAttachPoint() const;

    Plates _attachedDraggables;
    Ref<KivCommon::SoundInfo> _successSound;
    std::vector<Ref<SceneObject>> _attachPositions; // of the first and the second plate
    Ref<DumplingDashCompleteEvent> _completeEvent;
    std::vector<Ref<Invokable>> _onItemDroppedInside;
    Plates _plates, _platesOutside;
    std::vector<int> _slotValues;
    Tween _sequence;

    BOOST_DESCRIBE_CLASS(BcSlotCalculate, (BcSlot), (), (), (_successSound, _attachPositions, _completeEvent, _onItemDroppedInside, _plates, _slotValues))
};

}
