/*
 * Lets a bag be dragged over tins, each of which fills while the bag's tip is inside it. The bag
 * hands its tip collider to the tins and listens to their events: entering starts animation,
 * particles and sound, leaving stops them, and a full tin is struck off the list. The tip is
 * enabled only during a drag, and the job block ends when no tin is left. OnCreate() must have
 * found the block and made the draggable before Initialize() uses them.
 */
#include "Filling.h"
#include "engine/data/Describe.h"
#include "engine/physics/Contact.h"
#include "game/jobs/kitchen/Helpers.h"
#include "game/playables/blocks/TweenerHelper.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Jobs {

using KivCommon::KivDrag, Presentation::SoundManagerGame;
COMPONENT(MoveWhileTriggered);
COMPONENT(DraggableFiller);

static constexpr float TURN_TIME = 0.15f;

// A tin

void MoveWhileTriggered::OnContactEnter(const Contact& contact) {
    // Until Initialize() has handed over the filler, contacts are ignored.
    if (!_filler || Ref(contact.other) != _filler) return;
    // Resuming keeps the progress of earlier visits: with a duration of 1, a first visit of 0.4
    // leaves 0.6 to go. The target is converted into the parent's space because the tween moves
    // the local position.
    if (_movingTween.Running()) _movingTween.Resume();
    else _movingTween = To<Vec3>(*_toMove, _toMove->position, _toMove->Parent()->FromWorld() * _targetLocalPosition->WorldPosition(), _movingDuration)
                            .Ease(Ease::Linear).OnDone(this, &MoveWhileTriggered::Filled);
    OnEnter(*this);
}

void MoveWhileTriggered::OnContactExit(const Contact& contact) {
    if (!_filler || Ref(contact.other) != _filler) return;
    _movingTween.Pause();
    OnExit(*this);
}

void MoveWhileTriggered::Filled() {
    // The disabled collider is what IsFull() reads, so this has to happen before OnFillAction,
    // whose listener CheckFull() removes the tins that are full.
    Get<Collider>()->SetEnabled(false);
    if (_fillFeedback) {
        _toMove->SetActive(false);
        _fillFeedback->SetActive(true);
    }
    OnFillAction();
}

// The bag

void DraggableFiller::OnCreate() {
    if (!_jobBlock) _jobBlock = Object().GetAbove<JobBlockInteger>();
    if (!_jobBlock) return Log::Error(Object().name + "is not assigned to a job block", Object().Path());
    // Tins named in the scene take precedence; the block is searched only if there are none.
    if (_moveWhileTriggered.empty()) _moveWhileTriggered = _jobBlock->Object().GetAllBelow<MoveWhileTriggered>();
    _jobBlock->RegisterComponent(this);
    _onoriginRotation = Object().rotation;
    if (!_fillerCollider) return Log::Error(Object().name + " shouldn't have his FillerContainer field empty!", Object().Path());
    // Off until a drag starts, so a bag lying over a tin does not fill it.
    _fillerCollider->SetEnabled(false);
    _kivDrag2D = MakeDraggable(Object());
    _kivDrag2D->OnDragStart.Add(this, &DraggableFiller::DragStarted);
    _kivDrag2D->OnDragEnd.Add(this, &DraggableFiller::DragEnded);
}

void DraggableFiller::Initialize() {
    if (!BeginInitialize()) return;
    for (const auto& container : _moveWhileTriggered) {
        container->Initialize(_fillerCollider);
        container->OnEnter.Add(this, &DraggableFiller::StartFilling);
        container->OnExit.Add(this, &DraggableFiller::StopFilling);
        container->OnFillAction.Add(this, &DraggableFiller::CheckFull);
    }
    _kivDrag2D->SetEnabled(true);
    // CheckFull() runs only when a tin reports, so with no tins the block would never end unless
    // it is ended here.
    if (_moveWhileTriggered.empty()) {
        Log::Warning(Object().name + " should have at least one item on his DragableItem list!", Object().Path());
        return _jobBlock->EndBlock();
    }
}

void DraggableFiller::AddHint() {
    const auto hints = Playables::HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    // Needs at least one tin in the list; CheckFull() calls this only when some remain.
    hints->AddHintDrag(_moveWhileTriggered.front()->Object(), Get<Collider>(), 0);
}

void DraggableFiller::DragStarted(KivDrag&) {
    // DragEnded() brings the bag back to this place. Dragging stays disabled until it has arrived,
    // so a point on the way back is not taken for its place.
    _place = Object().position;
    _rotationTween.Kill();
    _rotationTween = TurnTo(Object(), _ondragRotation, TURN_TIME);
    _fillerCollider->SetEnabled(true);
}

void DraggableFiller::StartFilling(MoveWhileTriggered& container) {
    // When the tip reaches a second tin before leaving the first, the old sound must stop before
    // its id is overwritten, or nothing could stop it later.
    StopEffects();
    _lastTriggered = container;
    if (_singleSequenceAnimator) _singleSequenceAnimator->Play();
    if (_squishParticle) _squishParticle->Play();
    if (_pourMixtureSound) _pourMixtureSoundId = SoundManagerGame::PlaySfx(_pourMixtureSound, Object());
}

/// Of two that it is in, the last one counts.
void DraggableFiller::StopFilling(MoveWhileTriggered& container) {
    if (_lastTriggered == Ref(container)) StopEffects();
}

void DraggableFiller::StopEffects() {
    if (_singleSequenceAnimator) _singleSequenceAnimator->Stop();
    if (_squishParticle) _squishParticle->Stop();
    // An id of -1 means that no sound is playing, while 0 is a valid id. Resetting it lets several
    // callers stop the effects in turn without stopping the same id twice.
    if (_pourMixtureSoundId >= 0) SoundManagerGame::StopSfx(std::exchange(_pourMixtureSoundId, -1));
}

void DraggableFiller::DragEnded(KivDrag&) {
    StopEffects();
    _fillerCollider->SetEnabled(false);
    _kivDrag2D->SetEnabled(false);
    _rotationTween.Kill();
    _rotationTween = TurnTo(Object(), _onoriginRotation, TURN_TIME);
    _moveTweener.Kill();
    _moveTweener = To<Vec3>(Object(), Object().position, _place, Playables::TweenerHelper::GetMoveTime(Object().position, _place)).Ease(Ease::InOutQuad)
        .OnDone([this] { _kivDrag2D->SetEnabled(true); });
}

void DraggableFiller::CheckFull() {
    StopEffects();
    // Of three tins, the first to fill leaves two and a new hint; the last one empties the list
    // and ends the block.
    std::erase_if(_moveWhileTriggered, [](const auto& container) { return container->IsFull(); });
    if (_moveWhileTriggered.empty()) _jobBlock->EndBlock();
    else AddHint();
}

void DraggableFiller::OnDestroy() {
    if (_pourMixtureSoundId >= 0) SoundManagerGame::StopSfx(_pourMixtureSoundId);
    // The callback at the end of the move uses this object, so the tween must not outlive it.
    _moveTweener.Kill();
    _rotationTween.Kill();
}

}
