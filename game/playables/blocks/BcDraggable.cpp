/*
 * Carries a piece from the finger to a slot or back home. Initialize hangs handlers on the drag
 * component, and the rest follows from them: the start of a drag makes the piece grow, the end
 * shrinks it and offers it to an area through TryToAttach. If the area takes it, OnStartAttached
 * follows; otherwise a piece with a cached position sets out for home. The steps share one scale
 * tween, which is killed before another begins, and a resting scale, which has to be converted
 * whenever the parent changes.
 */
#include "BcDraggable.h"
#include "ActionArea.h"
#include "BcDraggableEvent.h"
#include "BcUpdateGoal.h"
#include "MoveRandomlyInArea.h"
#include "TweenerHelper.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/core/helpers/SortedRaycaster.h"
#include "game/playables/loop/LevelController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables {

using namespace KivCommon;
using ComponentUtils::ActionArea;
using Core::Helpers::SortedRaycaster;
using InvokeExtensions::InvokeArray;
using Presentation::SoundManagerGame;

COMPONENT(BcDraggable);

static constexpr float MOVE_SPEED = 3;

void BcDraggable::Initialize() {
    if (!BeginInitialize()) return;
    _raycastTransform = Object();
    _moveRandom = Get<MoveRandomlyInArea>();
    CachePosition = Get<BcCachePosition>();
    _collider2D = Get<Collider>();
    // Without a collider it ends here and _drag stays null, which is why the methods that start,
    // stop or query a drag check _drag first.
    if (!_collider2D) return Log::Error("missing Collider2D on: " + Object().name, Object().Path());

    Object().GetOrAdd<KivRaycastReceiver>();        // the copy of a piece in use has them already
    _drag = Object().GetOrAdd<KivDrag2D>();
    _drag->Settings().keepInitialTouchScreenOffset = true;
    _drag->Settings().moveSpeed = MOVE_SPEED;
    _drag->Settings().maxTouches = 1;
    _drag->InitializeAreaController();
    KivDragAreaController2D& area = _drag->DragAreaController();
    area.AddDragCollider(*_collider2D);
    area.dragOnPlane = true;
    // The level's plane is preferred; a piece with no level, or in a level without a plane, makes
    // one of its own.
    if (const auto level = LevelController::Instance()) area.fallbackPlane = level->PrefabComponentCache()->Plane;
    if (!area.fallbackPlane) _drag->InstantiateDragPlane();
    _dragEvent = Get<BcDraggableEvent>();
    _drag->OnDragStart.Add(this, &BcDraggable::HandleOnDragStart);
    _drag->OnDragging.Add(this, &BcDraggable::HandleOnDragging);
    _drag->OnDragEnd.Add(this, &BcDraggable::HandleOnDragEnd);
}

// Zero stands for "not read yet". The first call should therefore come while the piece is at rest,
// since a scale read in mid-growth would be kept as the resting size.
const Vec3& BcDraggable::OriginalScale() {
    if (_originalScale == Vec3(0)) _originalScale = Object().scale;
    return _originalScale;
}

bool BcDraggable::IsBeingDragged() const { return _drag && _drag->State() == KivDrag::DragState::Dragging; }

void BcDraggable::CancelDrag() {
    if (_drag) _drag->ForceStopDragging();
}

void BcDraggable::DisableDrag() {
    if (!_drag) return;
    _drag->Settings().autoStartStop = false;
    if (IsBeingDragged()) _drag->StopDragging();
}

void BcDraggable::EnableDrag() {
    if (_drag) _drag->Settings().autoStartStop = true;
}

// The resting size is in the parent's units, so it is converted by the ratio of the scales after
// and before. A held piece at 1.1 that rests at 1, moved from an unscaled parent to one scaled by
// 2, gets 0.55 and now rests at 1 * 0.55 / 1.1 = 0.5. OriginalScale is read before the move, as
// its first call takes the scale it finds.
void BcDraggable::HangOn(SceneObject& parent) {
    const Vec3 before = Object().scale, original = OriginalScale();
    Object().SetParent(parent, Keep::WorldPlace);
    // A zero scale gives no ratio to convert by, so the resting size is left as it was.
    if (before.x == 0 || before.y == 0 || before.z == 0) return;
    _originalScale = original * Object().scale / before;
    // A running tween was begun in the former parent's units, so a new one takes its place.
    if (_scaleSequence.Running()) ShrinkBack();
}

void BcDraggable::SetSize(const Vec3& scale) {
    TryKillScaleSequence();
    Object().scale = _originalScale = scale;
}

void BcDraggable::SetColliderState(bool isOn) {
    if (_collider2D) _collider2D->SetEnabled(isOn);
}

// Held

void BcDraggable::HandleOnDragStart(KivDrag&) {
    if (_isUniqueDraggable) {
        if (_uniqueDraggable) return CancelDrag();
        _uniqueDraggable = this;
    }
    SoundManagerGame::PlaySfx(OnDragStartSound, Object());
    OnItemDragStart(*this);
    HandleOnDragStartSpecificActions();
}

void BcDraggable::HandleOnDragStartSpecificActions() {
    Object().SetWorldRotation(Quat(1, 0, 0, 0));
    TryKillScaleSequence();
    _scaleSequence = TweenerHelper::ScaleUpItemDraggable(*this, {});
    InvokeArray(_actionsOnStartDrag);
    if (_dragEvent) _dragEvent->OnDragStart();
}

void BcDraggable::HandleOnDragging(KivDrag&) {
    OnItemDragging(*this);
    HandleOnDraggingSpecificActions();
}

void BcDraggable::HandleOnDragEnd(KivDrag&) {
    SoundManagerGame::PlaySfx(OnDragEndSound, Object());
    OnItemDragEnd(*this);
    HandleOnDragEndSpecificActions();
    // Only the holder gives up the claim, so the end of another piece's drag does not release it.
    if (_uniqueDraggable == Ref(this)) _uniqueDraggable = nullptr;
}

void BcDraggable::HandleOnDragEndSpecificActions() {
    ShrinkBack();
    TryToAttach();
    if (_dragEvent) _dragEvent->OnDragEnd();
}

void BcDraggable::ShrinkBack() {
    TryKillScaleSequence();
    _scaleSequence = TweenerHelper::ScaleDownItemDraggable(*this, {});
}

// Dropped

void BcDraggable::TryToAttach(std::optional<Vec2> position) {
    const Vec2 origin = position.value_or(Vec2(_raycastTransform->WorldPosition())), own = Object().WorldPosition();
    Ref<ActionArea> nearest;
    Vec2 hit{0};
    float least = std::numeric_limits<float>::max();
    for (const auto& found : {SortedRaycaster::RaycastDownUnsorted<ActionArea>(origin, RaycastMask), SortedRaycaster::RaycastUpUnsorted<ActionArea>(origin, RaycastMask)})
        for (std::size_t i = 0; i < found.targets.size(); ++i) {
            const SceneObject& area = found.targets[i]->Object();
            const float away = distance(own, Vec2(area.WorldPosition()));
            if (&area == &Object() || away >= least) continue;
            nearest = found.targets[i];
            hit = found.hits[i].point;
            least = away;
        }
    if (nearest && nearest->TriggerAction(*this, true, hit)) return OnStartAttached();
    if (!CachePosition) return;
    TryResetToOrigin();
    // TryResetToOrigin has just killed the scale tween, and with it the shrinking begun at the end
    // of the drag, so it must be started again after that call.
    ShrinkBack();
    if (_moveRandom) _moveRandom->InvokeAction();
}

void BcDraggable::OnStartAttached() {
    if (const auto goal = Get<BcUpdateGoal>()) goal->OnDraggableAttachedToSlot();
    if (_disableColliderOnAttached) SetColliderState(false);
    InvokeArray(_actionsBeforeAttached);
    if (_dragEvent) _dragEvent->OnStartAttached();
}

// Called by a slot that refuses the piece. A drop with no area in reach goes home without it.
void BcDraggable::OnFailToAttach() {
    InvokeArray(_actionsBeforeAttachedFailed);
    if (_dragEvent) _dragEvent->OnFailToAttach();
    SoundManagerGame::PlaySfx(OnAttachWrong, Object());
}

void BcDraggable::OnItemReachedDestinationSlot() {
    OnItemReachedDestinationSlotEvent(*this);
    InvokeArray(_actionsAfterAttached);
    if (_dragEvent) _dragEvent->OnDraggableAttachTweenEnd();
    SoundManagerGame::PlaySfx(OnReachedDestination, Object());
}

// The handlers hang on the tween in MoveTween, so ReturnToPosition has to come before them.
// Listening for the kill matters too: BcSlot::Redirect ends the way home early, and the collider
// would otherwise stay off.
void BcDraggable::TryResetToOrigin() {
    if (!CachePosition) return;
    SetColliderState(false);
    TryKillScaleSequence();
    CachePosition->ReturnToPosition([this] { if (_dragEvent) _dragEvent->OnReturnedToOrigin(); });
    // However that way ends, also one that had begun before.
    CachePosition->MoveTween.OnDone(this, &BcDraggable::BeReachable).OnKill(this, &BcDraggable::BeReachable);
}

}
