/*
 * A card of a memory board, which can be filled, turned, marked and emptied for another use.
 * Initialize keeps the size and mark that SetCellInfomarion later starts from. Storing a state and
 * playing a turn are separate calls, and touches are reported only while the stored state is
 * Normal.
 */
#include "MemoryCell.h"
#include "engine/data/Describe.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

COMPONENT(MemoryCell);

void MemoryCell::Initialize() {
    // A second call must not read the scale again, since resizing may have changed it by then, nor
    // add a second listener.
    if (std::exchange(_isInitialized, true)) return;
    _originalSize = _cellSVG->Object().scale;
    _markOnPond = _correctMark->art;
    _raycastReceiver->OnTouchAndRelease.Add(this, &MemoryCell::OnTouchAndRelease);
    _tapCollider = _raycastReceiver->Get<Collider>();
}

void MemoryCell::Dispose() { _raycastReceiver->OnTouchAndRelease.Remove(this, &MemoryCell::OnTouchAndRelease); }

void MemoryCell::OnTouchAndRelease(KivRaycastHit) {
    if (CellState == MemoryCellState::Normal) OnCellRelease(*this);
}

void MemoryCell::SetCellInfomarion(const MemoryCellData& data, int instanceId, MemoryCellAnimationType animationType) {
    _correctMark->Object().SetActive(false);
    _correctMark->art = animationType == MemoryCellAnimationType::LeafClip || _markOnLand.empty() ? _markOnPond : _markOnLand;
    // Back to the first scale before resizing, so that one picture's size does not carry over to
    // the next.
    _cellSVG->Object().scale = _originalSize;
    _cellSVG->art = data.CellSVG;
    if (_SVGResize) _SVGResize->UpdateSVGSize(*_cellSVG);
    _cellId = data.CellId;
    _instanceId = instanceId;
    _animationType = animationType;
    _flipAnimation->SetAnimationState(animationType);
}

void MemoryCell::SetCellFipState(MemoryCellState state) {
    CellState = state;
    if (state != MemoryCellState::Correct) return;
    _effectControllr->Play();
    _correctMark->Object().SetActive(true);
}

void MemoryCell::PlayFilpAnimation(MemoryCellState state, Completion completion, bool playSound) {
    const auto call = [self = Ref(this), completion = std::move(completion)] {
        // The card is tested when the turn ends, so one that is gone by then gets no completion.
        if (self && completion) completion(*self);
    };
    if (state == MemoryCellState::FilpUp) _flipAnimation->PlayForward(_animationType, call, playSound);
    if (state == MemoryCellState::FilpDown) _flipAnimation->PlayBackward(_animationType, call, playSound);
}

void MemoryCell::CleanCellData(float position) {
    _cellSVG->art.clear();
    // With 100 as position, the emptied card is put at (100, 100, 0).
    _cellId = _instanceId = DEFAULT_ID;
    Object().SetWorldPosition({position, position, 0});
}

}
