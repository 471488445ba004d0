#pragma once
#include "FoodPlateArea.h"
#include "ItemArea.h"
#include "game/house/world/items/DraggableItem.h"
#include "game/jobs/runner/JobBlock.h"

namespace KivoWorld::Jobs {

struct SpawnHelper {
    static constexpr float PLATE_SCALE_UP_TIME = 0.2f;
    static void TryRemove(Ref<SceneObject>& object);
    /// It grows at the pivot.
    static Ref<SceneObject> SpawnPlate(const SceneObject& prefab, SceneObject& pivot);
};

/// A table. Things slide in and are worked on; the child puts them onto a plate, which takes them away for the next block.
class ServingBlock : public JobBlockInteger {
public:
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void OnBlockEnded(int jobInput, int jobOutput) override;
    /// The next things, with a plate for them. The block ends when there are none.
    void NextRound();
    /// The things of a round, as many as there are places.
    virtual std::vector<Ref<SceneObject>> NextItems() = 0;
    virtual void DragStarted(House::DraggableBase&) {}
    virtual void Placed(Ref<House::DraggableBase>) {}           ///< onto one of the things, not onto the plate
    /// With what the child works; null when there is nothing. Hints lead from here until something has been done.
    virtual Ref<Collider> Tool() const = 0;
    /// How often that is, each time at another place of the thing.
    virtual int TimesToWork() const { return 1; }
    /// A place where nothing is left to do.
    virtual bool IsWorkedOn(const SceneObject&) const { return false; }
    void WorkedOn();
    void ReturnTo(SceneObject& item, const Vec3& place);
    /// Without the child, one after the other.
    void MoveAllToPlate();

    Ref<ItemArea> _itemArea;
    int _itemCount = 1;
    int _timesWorked = 0;                                   // in this round, as far as hints are concerned

private:
    void BringIn(SceneObject& item, const Vec3& place);
    void ItemsHaveCome();
    void SpawnItemPlate();
    void ShowWay();
    void OnNotAttachingToPlate(House::DraggableBase& item);
    void OnItemTriggerArea(House::DraggableBase& item, House::Interaction::ActionArea& area);
    void OnItemPlacedInPlate(Ref<House::DraggableBase> item);
    void Collect();
    void MoveToPlate(Ref<House::DraggableItem> item);

    Ref<SceneObject> _itemPlatePrefab;
    Ref<SceneObject> _platePivot, _plateMovingEndPivot, _itemStartMovingPivot;
    float _itemLossyScaleOnTable = 1, _movingTimeOfItem = 0.5f, _plateMovingDuration = 0.5f;
    float _dealyPlateMoveDuration = 0, _itemRepositionDuration = 0.2f;      // before each thing slides in; back to its place
    bool _canDraggable = true, _isServedByItself = false;
    std::vector<Ref<SceneObject>> _items;                   // by place
    Ref<SceneObject> _plate, _served;
    Sequence _coming{nullptr};
    int _newCollectorID = 0;

    BOOST_DESCRIBE_CLASS(ServingBlock, (JobBlockInteger), (), (_itemArea, _itemCount),
        (_itemPlatePrefab, _platePivot, _plateMovingEndPivot, _itemStartMovingPivot, _itemLossyScaleOnTable, _movingTimeOfItem, _plateMovingDuration,
        _dealyPlateMoveDuration, _itemRepositionDuration, _canDraggable))
};

}
