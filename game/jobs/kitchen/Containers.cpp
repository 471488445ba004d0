/*
 * Lets things be dragged into containers, whole or by pouring, and tells the job block when a
 * container has enough. A container's Initialize passes itself to each expected item, which
 * switches on that item's dragging and adds a hint. When a drag ends, the colliders under the item
 * decide between acceptance and the way back. An accepted item calls
 * OnDraggableDroppedOnContainer, which keeps the books, raises the events and may end the block.
 * FoodReaction reads the container's contents, which are there only until OnComplete has returned.
 */
#include "Containers.h"
#include "Helpers.h"
#include "engine/data/Describe.h"
#include "engine/physics/PhysicsWorld.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/house/characters/food/ItemProperties.h"
#include "game/house/world/items/DragPlanes.h"
#include "game/playables/blocks/TweenerHelper.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Jobs {

using KivCommon::KivDrag, Presentation::SoundManagerGame;
using Playables::TweenerHelper::GetMoveTime;
BASE(DraggableAction);
COMPONENT(DraggableToContainer);
COMPONENT(PourToContainer);
COMPONENT(ContainerToReceiveAction);
COMPONENT(FoodReaction);

static constexpr int DRAG_OFFSET = 10, FRONT_ORDER = 100;
static constexpr float HIDE_TIME = 0.8f, TURN_BACK = 0.1f;

void DraggableAction::OnCreate() {
    InitializeSorting();
    _kivDrag2D = MakeDraggable(Object());
}

/// Until then the drag belongs to another one beside it.
void DraggableAction::OnEnable() {
    // DragStarted and DragEnded are virtual, so the subclass versions run through these two
    // subscriptions.
    _kivDrag2D->OnDragStart.Add(this, &DraggableAction::DragStarted);
    _kivDrag2D->OnDragEnd.Add(this, &DraggableAction::DragEnded);
}

void DraggableAction::OnDisable() {
    if (!_kivDrag2D) return;
    _kivDrag2D->OnDragStart.Remove(this, &DraggableAction::DragStarted);
    _kivDrag2D->OnDragEnd.Remove(this, &DraggableAction::DragEnded);
}

void DraggableAction::DragStarted(KivDrag& drag) {
    // The nearest provider above sets the plane; without one the drag keeps the plane it has.
    if (const auto provider = Object().GetAbove<House::DragPlaneProvider>()) drag.DragAreaController().fallbackPlane = provider->DragPlane();
    OnDragStartEvent();
}

void DraggableAction::AddHint(const Ref<SceneObject>& target) {
    if (const auto hints = Playables::HintSystem::Instance()) hints->AddHintDrag(target, Get<Collider>(), 0);
}

/// What lies under a thing or its parts.
static std::vector<Ref<Collider>> Under(const SceneObject& object) {
    std::vector<Ref<Collider>> all;
    for (const auto& collider : object.GetAllBelow<Collider>()) {
        // Room for 16 hits of one collider.
        Ref<Collider> found[16];
        const int count = The<PhysicsWorld>().Overlapping(*collider, found);
        all.insert(all.end(), found, found + count);
        // The first collider that touches something settles it, so the hits of later parts are not
        // gathered.
        if (count > 0) break;
    }
    return all;
}

// Whole

void DraggableToContainer::OnCreate() {
    DraggableAction::OnCreate();
    _kivDrag2D->SetEnabled(_allowDraggingOnStart);
}

void DraggableToContainer::Initialize(ContainerToReceiveAction& container) {
    _kivDrag2D->SetEnabled(true);
    // Runs once per container, but subscribes only for the first; otherwise Dragging would add the
    // frame time several times over.
    if (_dragMultipleToOneContainers.empty()) _kivDrag2D->OnDragging.Add(this, &DraggableToContainer::Dragging);
    if (std::ranges::find(_dragMultipleToOneContainers, Ref(container)) == _dragMultipleToOneContainers.end()) _dragMultipleToOneContainers.push_back(container);
    // Without _hintTargets, two containers give two hints. With them, only the first container
    // adds one, to a target picked at random.
    if (_hintTargets.empty()) AddHint(container.HintPlace());
    else if (_dragMultipleToOneContainers.size() == 1) AddHint(Core::Helpers::Extensions::ListExtensions::RandomEntry(_hintTargets));
}

void DraggableToContainer::DragStarted(KivDrag& drag) {
    DraggableAction::DragStarted(drag);
    // A local position, to match the tween in DragEnded that leads back to it.
    _originalLocalPosition = Object().position;
    Lift(DRAG_OFFSET);
}

Ref<ContainerToReceiveAction> DraggableToContainer::FindContainer() const {
    for (const auto& collider : Under(Object())) {
        const auto container = collider->Get<ContainerToReceiveAction>();
        // An item that counts for its containers is taken only by those it was initialized with;
        // one that doesn't is taken by any container.
        if (container && (!_triggerContainerToReceive || std::ranges::find(_dragMultipleToOneContainers, container) != _dragMultipleToOneContainers.end())) return container;
    }
    return nullptr;
}

void DraggableToContainer::Dragging(KivDrag&) {
    if (!_isReleaseTouchWhenAttached) return;
    // Adds up the time over a container and falls back to 0 once off it. With a delay of 1 and
    // steps of 0.5 the values run 0.5, 1, 1.5, and the third forces the release, as the limit must
    // be exceeded. The old value shows whether the hold has just begun or ended.
    const float before = std::exchange(_attachTime, FindContainer() ? _attachTime + float(World::Get().time.delta) : 0);
    if (before == 0 && _attachTime > 0) _onTriggerWhenHold();
    else if (before > 0 && _attachTime == 0) _onStopTriggerWhenHold();
    if (_attachTime > _delayCheckAttachToForceRelease) _kivDrag2D->ForceStopDragging();
}

void DraggableToContainer::DragEnded(KivDrag&) {
    _attachTime = 0;
    // Can't be grabbed in flight. Only the way back switches dragging on again; an accepted item
    // stays off.
    _kivDrag2D->SetEnabled(false);
    _flight.Kill();
    _flight = Sequence(Object());
    if (const auto container = FindContainer()) {
        Lift(0);
        MakeDroppingTweeners(*container);
    } else {
        OnRejectedEvent();
        _flight.Append(To<Vec3>(Object(), Object().position, _originalLocalPosition, GetMoveTime(Object().position, _originalLocalPosition)).Ease(Ease::InOutQuad));
        _flight.Call([this] { _kivDrag2D->SetEnabled(true); Lift(0); });
    }
    // Raised at the end of each drag, even if no hold had begun, so listeners must bear a stop
    // without a start.
    _onStopTriggerWhenHold();
}

void DraggableToContainer::MakeDroppingTweeners(ContainerToReceiveAction& container) {
    _target = container;
    // With the defaults the item counts after 0.12 s and arrives after 0.42 s. It has to count
    // first, because Arrive may destroy it while listeners of the container still want to look at
    // it.
    const float time = _travelTime + _delayTravelTime;
    _flight.Append(MoveTo(Object(), container.Object().WorldPosition(), time).Ease(Ease::OutQuad));
    if (_scaleToZeroWhileDropping) _flight.Join(To<Vec3>(Object(), Object().scale, Vec3(0), time).Ease(Ease::InQuad));
    _flight.Insert(_travelTime, Sequence(Object()).Call([this] {
        OnDroppedEvent(_target);
        // The container may have gone during the flight.
        if (_target) _target->OnDraggableDroppedOnContainer(*this);
    }));
    _flight.OnDone(this, &DraggableToContainer::Arrive);
}

void DraggableToContainer::Arrive() {
    // An item that is to stay visible needs _scaleToZeroWhileDropping off as well, since the
    // flight otherwise ends at scale 0.
    if (_destoryWhileDropped || !_target) return Object().Destroy();
    SetSorting(GetSortingLayer(), 0);
    Object().SetParent(_target->Object(), Keep::WorldPlace);
    if (const auto collider = Get<Collider>()) collider->SetEnabled(false);
}

void DraggableToContainer::OnDestroy() { _flight.Kill(); }

// Poured

void PourToContainer::Initialize(ContainerToReceiveAction& container) {
    // Holds one container; a further call replaces it.
    _container = container;
    _kivDrag2D->SetEnabled(true);
    AddHint(_pourPosition);
}

void PourToContainer::DragStarted(KivDrag& drag) {
    DraggableAction::DragStarted(drag);
    _place = Object().position;
    Lift(FRONT_ORDER);
    if (_dragStartSound) SoundManagerGame::PlaySfx(_dragStartSound, Object());
}

void PourToContainer::DragEnded(KivDrag&) {
    _kivDrag2D->SetEnabled(false);
    const auto all = Under(Object());
    // Only the container from Initialize counts here, whatever _triggerContainerToReceive says.
    if (std::ranges::any_of(all, [this](const auto& collider) { return collider->template Get<ContainerToReceiveAction>() == _container; })) return Pour();
    OnRejectedEvent();
    _pourSequence.Kill();
    _pourSequence = Sequence(Object());
    _pourSequence.Append(To<Vec3>(Object(), Object().position, _place, GetMoveTime(Object().position, _place)).Ease(Ease::InOutQuad));
    _pourSequence.Join(TurnTo(Object(), {}, TURN_BACK));
    _pourSequence.Call([this] { _kivDrag2D->SetEnabled(true); Lift(0); });
}

void PourToContainer::Pour() {
    OnStartPouring();
    if (_pouringSound) SoundManagerGame::PlaySfx(_pouringSound, Object());
    Get<Collider>()->SetEnabled(false);
    const float time = GetMoveTime(Object().WorldPosition(), _pourPosition->WorldPosition());
    _pourSequence.Kill();
    _pourSequence = Sequence(Object());
    _pourSequence.Append(MoveTo(Object(), _pourPosition->WorldPosition(), time).Ease(Ease::InOutQuad));
    _pourSequence.Join(TurnTo(Object(), _pourPosition->rotation, time));
    _pourSequence.Call([this] { if (_pouringAnim) _pouringAnim->Play(); });
    _pourSequence.Interval(_delayPlayEffect);
    _pourSequence.Call(this, &PourToContainer::PlayEffect);
    // Fills up the rest of the animation: at 2 s with the effect after 0.5 s, 1.5 s remain. If the
    // effect starts later than the animation ends, nothing is added. Without an animation the full
    // _pouringTime follows the effect.
    _pourSequence.Interval(_pouringAnim ? std::max(0.0f, _pouringAnim->Duration() - _delayPlayEffect) : _pouringTime);
    _pourSequence.Call(this, &PourToContainer::Finish);
}

void PourToContainer::Finish() {
    if (_onPour) _onPour->Stop();
    MoveTo(Object(), _hidePosition->WorldPosition(), HIDE_TIME).Ease(Ease::InQuad).OnDone([this] { Object().SetActive(false); });
    OnComplete();
    if (const auto hints = Playables::HintSystem::Instance()) hints->ResetTouchTime();
    // Counts at once, while the item is still on its way to _hidePosition.
    _container->OnDraggableDroppedOnContainer(*this);
}

// The container

void ContainerToReceiveAction::OnCreate() {
    // Items find a container through its collider, so without one nothing can be dropped here.
    if (!Get<Collider>()) Log::Error(Object().name + " shouldn't have his Container field empty!", Object().Path());
    if (!_jobBlock) _jobBlock = Object().GetAbove<JobBlockInteger>();
    if (!_jobBlock) return Log::Error(Object().name + "is not assigned to a job block", Object().Path());
    _jobBlock->RegisterComponent(this);
    // Items named in the scene win over those found below the block. SetDraggableItems can replace
    // either list later.
    if (!_draggableItems.empty()) return;
    _draggableItems = _jobBlock->Object().GetAllBelow<DraggableAction>();
}

void ContainerToReceiveAction::Initialize() {
    if (!IsAwake() || !BeginInitialize()) return;
    // The list must be complete by now, as this loop doesn't reach items set afterwards.
    for (const auto& item : _draggableItems)
        if (item) item->Initialize(*this);
}

bool ContainerToReceiveAction::IsFull() {
    switch (_containerCapacityType) {
    case ContainerCapacityType::One: return true;
    // Asking changes the count, so ask exactly once per drop. With a capacity of 3, the drops give
    // 1, 2, 3 and the third is full.
    case ContainerCapacityType::Custom: return ++_itemsInTheContainer >= _customCapacity;
    case ContainerCapacityType::All: return _draggableItems.empty();
    default: return false;
    }
}

void ContainerToReceiveAction::OnDraggableDroppedOnContainer(DraggableAction& item) {
    // Has to precede IsFull, which for All waits until this list is empty.
    std::erase(_draggableItems, Ref(item));
    _draggablesInContainer.push_back(item);
    OnReceiveAction();
    if (!IsFull()) return;
    OnComplete(this);
    // Only after OnComplete, whose listeners read the contents.
    _draggablesInContainer.clear();
    if (_jobBlockEndsByOtherComponent || !item.TriggerContainerToReceive() || !_jobBlock) return;
    // Set before EndBlock, which may read it to put off the finish.
    _jobBlock->DelayEndTime = _delayFinishTime;
    _jobBlock->EndBlock();
}

void FoodReaction::CheckReactions(Ref<ContainerToReceiveAction> container) {
    std::vector<FoodCategory> tastes;
    for (const auto& food : container->DraggablesInContainer())
        for (const auto& piece : food->Object().GetAllBelow<House::ItemProperties>())
            tastes.push_back(piece->GetProperty<FoodCategory>(PROP_CATEGORY).value_or(FoodCategory::None));
    // The order of _reactions decides, not that of the food: with A listed before B, food that has
    // both triggers A.
    const auto met = std::ranges::find_if(_reactions, [&](const Reaction& one) { return std::ranges::find(tastes, one.Category) != tastes.end(); });
    _animator->On(met == _reactions.end() ? _fallbackReactionTrigger : met->Trigger);
}

}
