/*
 * Runs two blocks around one toothbrush. In the first, the brush is locked while tubes appear; a
 * chosen tube leads through SetBrushpaste to PasteIsOn, which frees the brush, and taking it sends
 * it to the mouth and ends the block. In the second, each cleaned area is struck off
 * _allToothAreaList until what is left may be cleaned by itself. Both launch the base block before
 * they ask FirstItem for the brush.
 */
#include "TeethBlocks.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Jobs {

COMPONENT(ChooseToothpasteBlock);
COMPONENT(BrushingTeethBlock);

static constexpr float MOVE_BACK_DURATION = 0.5f;

void ChooseToothpasteBlock::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    CreateItemFromCollectorBlock::LaunchBlock(input, onJobBlockEnds);
    const auto brush = FirstItem<ToothbrushItem>();
    brush->OverrideDragPlane = DragPlane();
    brush->SetTeethBrushState(ToothbrushState::AddToothpaste);
    brush->Set3DToothbrushAngle(_3DToothbrushAngle, true);
    brush->EnableDraggable(false);
    brush->OnItemDragStart.Add(this, &ChooseToothpasteBlock::BrushTaken);
    KivCommon::RandomList<ToothpasteData> pastes(_toothpasteDatas);
    _appearSequence = Sequence(Object());
    for (const auto& point : _createToothpastePoint) {
        const auto tube = _toothpasteItem->Instantiate(&*point)->Get<ToothpasteItem>();
        tube->SetToothpasteData(pastes.GetAny(), _targetPoint, _disappearPoint, _animator);
        tube->OnTouchToothpaste.Add(this, &ChooseToothpasteBlock::TubeTapped);
        tube->OnChooseToothpaste.Add(this, &ChooseToothpasteBlock::SetBrushpaste);
        _appearSequence.Append(tube->AppearAnimation());
        _toothpasteItems.push_back(tube);
    }
}

void ChooseToothpasteBlock::TubeTapped(ToothpasteItem&) {
    for (const auto& tube : _toothpasteItems) tube->Refuse();
    if (const auto hints = Playables::HintSystem::Instance()) hints->ClearHints();
}

void ChooseToothpasteBlock::SetBrushpaste(ToothpasteItem& tube) {
    FirstItem<ToothbrushItem>()->SetToothpaste(tube.Data(), {this, &ChooseToothpasteBlock::PasteIsOn});
}

void ChooseToothpasteBlock::PasteIsOn() {
    const auto brush = FirstItem<ToothbrushItem>();
    // The brush stays locked until the paste is on, because the start of a drag is what leads to
    // the end of this block.
    brush->EnableDraggable(true);
    brush->SetHintPoint(_mouthArea);
    brush->AddHint();
    for (const auto& tube : _toothpasteItems) tube->DisappearAnimation();
}

void ChooseToothpasteBlock::BrushTaken(House::DraggableBase& brush) {
    // Just the first drag counts, so the listener goes at once. The drag is then broken off and
    // the brush locked, to leave its movement to the tween alone.
    brush.OnItemDragStart.Remove(this, &ChooseToothpasteBlock::BrushTaken);
    if (_animator) _animator->On("OpenMouth");
    brush.ForceStopDragging();
    brush.EnableDraggable(false);
    _moveTweener.Kill();
    _moveTweener = MoveTo(brush.Object(), _mouthArea->WorldPosition(), MOVE_BACK_DURATION).Ease(Ease::InOutQuad).OnDone([this] { EndBlock(0); });
}

void ChooseToothpasteBlock::OnDestroy() {
    CreateItemFromCollectorBlock::OnDestroy();
    _moveTweener.Kill();
    _appearSequence.Kill();
}

void BrushingTeethBlock::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    CreateItemFromCollectorBlock::LaunchBlock(input, onJobBlockEnds);
    const auto brush = FirstItem<ToothbrushItem>();
    brush->OverrideDragPlane = DragPlane();
    brush->SetTeethBrushState(_originalState);
    brush->Set3DToothbrushAngle(_3DToothbrushAngle, true);
    brush->SetHintPoint(_dragHintPosition);
    brush->AddHint();
    for (const auto& area : _allToothArea) {
        area->Initialized(_dirtyAnimationAssets->RandomAssetsList().GetAny(), *_dirtyAnimationAssets->FrameAnimationPrefab);
        area->OnCleanTheTeeth.Add(this, &BrushingTeethBlock::Cleaned);
    }
    // A copy, as Cleaned takes areas out of it while _allToothArea keeps them all.
    _allToothAreaList = _allToothArea;
}

void BrushingTeethBlock::OnBlockReady() {
    CreateItemFromCollectorBlock::OnBlockReady();
    FirstItem<ToothbrushItem>()->ForceStopDragging();
}

void BrushingTeethBlock::Cleaned(ToothArea& area) {
    std::erase(_allToothAreaList, Ref(area));
    const auto isDone = [](const Ref<ToothArea>& dirty) { return dirty->BacteriaCount() <= 0; };
    // Up to MIN_CLEAN_TEETH areas may be left over, but none with bacteria. An empty list passes
    // both tests, so front() is reached only while an area remains.
    if (_allToothAreaList.size() <= MIN_CLEAN_TEETH && std::ranges::all_of(_allToothAreaList, isDone)) EndBlock();
    else FirstItem<ToothbrushItem>()->SetHintPoint(_allToothAreaList.front()->Object());
}

void BrushingTeethBlock::EndBlock() {
    if (!IsEnding()) {
        // The list is emptied and the listeners are removed before the remaining teeth are
        // cleaned. Otherwise an area that reports itself clean would call Cleaned, which would
        // find the list empty and call EndBlock again from inside this loop.
        const auto others = std::exchange(_allToothAreaList, {});
        for (const auto& area : others) area->OnCleanTheTeeth.Remove(this, &BrushingTeethBlock::Cleaned);
        for (const auto& area : others) area->CleanTeeth();
    }
    CreateItemFromCollectorBlock::EndBlock();
}

}
