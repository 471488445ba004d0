#pragma once
#include "BcSlot.h"

namespace KivoWorld::Playables {

/// Takes several pieces, each to the nearest of its free points. When all are taken the others go to the slot's middle.
class BcSlotMultiple : public BcSlot {
public:
    void InjectPoints(std::vector<Ref<SceneObject>> points) { _cachedPosition = std::move(points); }

protected:
    void PositionItem(BcDraggable& item, bool useTween, std::optional<Vec2> position) override;
    void StartPositionItemSequence(BcDraggable& item, Vec2 target) override;
    void OnItemPositioned(BcDraggable& item) override;

private:
    SceneObject& GetClosestSlotPoint(const BcDraggable& item);

    std::vector<Ref<BcDraggable>> _attachedDraggables;
    std::vector<Ref<SceneObject>> _cachedPosition;  // the free ones

    BOOST_DESCRIBE_CLASS(BcSlotMultiple, (BcSlot), (InjectPoints), (), ())
};

/// Pieces jump onto it, or glide there when it is smooth.
class BcSlotJustMove : public BcSlot {
protected:
    void PositionItem(BcDraggable& item, bool useTween, std::optional<Vec2> position) override;
    void StartPositionItemSequence(BcDraggable& item, Vec2 target) override;
    void OnItemPositioned(BcDraggable& item) override;
    void OnDestroy() override;

private:
    float _smoothTime = 0.2f;
    Tween _itemMoveTweener;

    BOOST_DESCRIBE_CLASS(BcSlotJustMove, (BcSlot), (), (), (_smoothTime))
};

/// Pieces are gone when they have arrived.
class BcSlotDestroy : public BcSlot {
protected:
    void OnItemPositioned(BcDraggable& item) override;
    void OnDestroy() override;

private:
    Tween _scalingSequence;

    BOOST_DESCRIBE_CLASS(BcSlotDestroy, (BcSlot), (), (), ())
};

}
