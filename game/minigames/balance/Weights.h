#pragma once
#include "engine/draw/Sprite.h"
#include "engine/draw/SortingGroup.h"
#include "engine/physics/Shapes.h"
#include "engine/text/Text.h"
#include "game/playables/blocks/ActionArea.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/blocks/BcDraggableEvent.h"

namespace KivoWorld::Playables::CategoryGames::Balance {

class BalanceControl;

/// A stone with a number, which says how large it is.
class WeightControl : public Component {
public:
    static constexpr int START_NUMBER = 1;
    static constexpr float SCALE_UNIT = 20;

    void SetWeight(int number, bool scale);
    int Number() const { return _number; }
    /// As wide and as high as it lies there.
    Vec2 Size() const { return SVGBoundsSize() * Vec2(Scale()); }
    void HideNumber() { _textMesh->Object().SetActive(false); }

private:
    void OnCreate() override;
    Vec2 SVGBoundsSize() const { return _svg->Area().Size() * Vec2(_svg->Object().scale); }
    Vec3 Scale() const { return _origScale + float(_number - START_NUMBER) / SCALE_UNIT; }

    Ref<Sprite> _svg;
    Ref<BoxCollider> _collider;
    Ref<Text> _textMesh;
    Vec3 _origScale{1};
    int _number = START_NUMBER;

    BOOST_DESCRIBE_CLASS(WeightControl, (Component), (), (), (_svg, _collider, _textMesh))
};

/// One that the child may put onto the scale, and take away again.
class WeightDraggable : public BcDraggable {
public:
    bool returnToWeightArea = false;                ///< the scale came to rest while it was in the hand
    Ref<BalanceControl> Scale;

    void TryToAttach();

protected:
    void HandleOnDragEndSpecificActions() override;
    void OnDestroy() override;

private:
    Tween _scaleSequence;

    BOOST_DESCRIBE_CLASS(WeightDraggable, (BcDraggable), (), (), ())
};

/// In front of the others while it is held.
class WeightDraggableEvent : public BcDraggableEvent {
public:
    static constexpr int ORDER_ON_RETURN_TO_ORING = 10, ORDER_ON_DRAG_START = 20;

    void OnDragStart() override { SetOrder(ORDER_ON_DRAG_START); }
    void OnReturnedToOrigin() override { SetOrder(ORDER_ON_RETURN_TO_ORING); }

private:
    void OnEnable() override;
    void SetOrder(int order);

    Ref<SortingGroup> _sortingGroup;

    BOOST_DESCRIBE_CLASS(WeightDraggableEvent, (BcDraggableEvent), (), (), ())
};

/// The child's pan: stones stand on it in rows of three, one behind the other.
class WeightsArea : public ComponentUtils::ActionArea {
public:
    static constexpr int MAX_NUM_OF_WEIGHTS_IN_ROW = 3, SORTING_ORDER_FROM = 15;
    using Stones = std::vector<Ref<BcDraggable>>;

    bool CanItemTriggerArea(BcDraggable& item, bool ignoreActiveStatus) override;
    void Attach(BcDraggable& item);
    void Detach(BcDraggable& item);
    /// It was let go over the pan that it is on.
    void OnItemDraggedInArea(BcDraggable& item);
    void LayoutWeights();
    void DisableAllDraggables() const { SetColliders(false); }
    void EnableAllDraggables() const { SetColliders(true); }
    void CheckHasDraggedItemsInside() const;
    void AddOutSideDraggable(BcDraggable& item) { _weightsOutside.push_back(item); }
    bool IsAttached(const BcDraggable& item) const;
    float SpaceBetweenWeights() const { return _spaceBetweenWeights; }
    const Stones& Attached() const { return _weightsAttached; }

    /// Side by side about the middle of their parent, on a base line: gives each its place, and tells their width.
    static float Arrange(const std::vector<Ref<WeightControl>>& weights, float space, float base, const std::function<void(WeightControl&, Vec2)>& put);

protected:
    void PositionItem(BcDraggable& item, bool useTween, std::optional<Vec2> position) override;
    void OnDestroy() override;

private:
    void SetColliders(bool areOn) const;
    int CaculateAttachIndex(const BcDraggable& item, const Stones& stones) const;
    void LayoutRow(const Stones& row, float z, int order);

    float _spaceBetweenWeights = 0;
    Ref<BalanceControl> _balance;
    Stones _weightsAttached, _weightsOutside;
    std::vector<Tween> _weightTweens;

    BOOST_DESCRIBE_CLASS(WeightsArea, (ActionArea), (), (), (_spaceBetweenWeights, _balance))
};

}
