#pragma once
#include "ToothArea.h"
#include "ToothpasteItem.h"
#include "common/tools/Pickers.h"
#include "game/jobs/kitchen/CollectorBlocks.h"

namespace KivoWorld::Jobs {

/// The child picks a tube, its paste comes onto the brush, and the brush goes to the mouth.
class ChooseToothpasteBlock : public CreateItemFromCollectorBlock {
public:
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;

private:
    void OnDestroy() override;
    void TubeTapped(ToothpasteItem& tube);
    void SetBrushpaste(ToothpasteItem& tube);
    void PasteIsOn();
    void BrushTaken(House::DraggableBase& brush);

    std::vector<ToothpasteData> _toothpasteDatas;
    std::vector<Ref<SceneObject>> _createToothpastePoint;
    Ref<SceneObject> _toothpasteItem;                       // a template
    Ref<SceneObject> _mouthArea, _targetPoint, _disappearPoint;
    Angles _3DToothbrushAngle;                              // as the brush lies there
    Ref<StateMachine> _animator;                            // of who waits for the brush; hears "OpenMouth"
    std::vector<Ref<ToothpasteItem>> _toothpasteItems;
    Sequence _appearSequence{nullptr};
    Tween _moveTweener;

    BOOST_DESCRIBE_CLASS(ChooseToothpasteBlock, (CreateItemFromCollectorBlock), (), (),
        (_toothpasteDatas, _createToothpastePoint, _toothpasteItem, _mouthArea, _targetPoint, _disappearPoint, _3DToothbrushAngle, _animator))
};

/// Ends when so few teeth are dirty that only those without germs are left; these become clean by themselves.
class BrushingTeethBlock : public CreateItemFromCollectorBlock {
public:
    static constexpr std::size_t MIN_CLEAN_TEETH = 5;
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;
    void EndBlock() override;

private:
    void OnBlockReady() override;
    void Cleaned(ToothArea& area);

    std::vector<Ref<ToothArea>> _allToothArea;
    Ref<ItemFrameAnimationManager> _dirtyAnimationAssets;
    Ref<SceneObject> _dragHintPosition;
    ToothbrushState _originalState{};                       // of the brush, before it touches a tooth
    Angles _3DToothbrushAngle;
    std::vector<Ref<ToothArea>> _allToothAreaList;          // those that are still dirty

    BOOST_DESCRIBE_CLASS(BrushingTeethBlock, (CreateItemFromCollectorBlock), (), (), (_allToothArea, _dirtyAnimationAssets, _dragHintPosition, _originalState, _3DToothbrushAngle))
};

}
