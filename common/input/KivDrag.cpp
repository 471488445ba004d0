/*
 * Carries a finger on a receiver through to a moved object. The first finger signs the drag up
 * with the manager, whose calls to KivUpdate first wait for enough movement and then, once
 * dragging, cast a ray for the target and hand it to the current mode. Physics modes are signed up
 * for the physics step as well and work there with the target that KivUpdate found last. The
 * finger list, the drag state and the manager's two lists have to change together, which is why
 * they change in the touch handlers, StartDragging, StopDragging and SetMode.
 */
#include "KivDrag.h"
#include "KivGesture.h"
#include "KivInput.h"
#include "engine/data/Describe.h"
#include "engine/physics/MeshCollider.h"

namespace KivCommon {

BASE(KivDrag);
COMPONENT(KivDrag2D);
COMPONENT(KivDrag3D);
COMPONENT(KivDragManager, -100);                            // after the touches, before all else

void KivDrag::OnCreate() {
    if (settings.raycastReceivers.empty()) {
        if (const auto own = Get<KivRaycastReceiver>()) settings.raycastReceivers.push_back(own);
        else Log::Error("Please specify raycast receiver for " + Object().name, Object().Path());
    }
    for (const auto& receiver : settings.raycastReceivers)
        if (receiver) receiver->OnTouch.Add(this, &KivDrag::HandleOnTouch);
    if (const auto input = KivInput::Instance()) input->OnTouchUp.Add(this, &KivDrag::HandleOnTouchUp);
    // SetMode keeps the old mode when a body is missing, so an idle one must be there first: the
    // other methods use dragMode without asking whether it is set.
    dragMode = std::make_unique<KivDragModeIdle>(*this);
    SetMode(settings.dragModeType);
}

void KivDrag::SetMode(KivDragModeType type) {
    // The new mode is made before anything changes, so a refusal leaves the mode, the settings and
    // a running drag as they were.
    auto next = MakeMode(type);
    if (!next) return;
    settings.dragModeType = type;
    const auto manager = KivDragManager::Instance();
    const bool isDragging = dragState == DragState::Dragging;
    if (isDragging) {
        // The old mode stops before the new one starts. Between two physics modes, the first gives
        // the body its gravity back and the second then saves it; the other way round the second
        // would save 0 and leave the body without weight after the drag.
        dragMode->StopDragging();
        if (manager && dragMode->HasKivFixedUpdate()) manager->UnRegisterKivFixedUpdate(*this);
        next->StartDragging();
        if (manager && next->HasKivFixedUpdate()) manager->RegisterKivFixedUpdate(*this);
    }
    dragMode = std::move(next);
}

// Fingers

void KivDrag::HandleOnTouch(KivRaycastHit hit) {
    // A finger is refused when the list is full, when it is no longer live, or when it already
    // holds this object.
    if (int(touches.size()) >= settings.maxTouches || !hit.touch->IsLive() || std::ranges::find(touches, hit.touch) != touches.end()) return;
    touches.push_back(hit.touch);
    // True just for the first finger, so the manager gets one entry however many follow.
    if (touches.size() == 1)
        if (const auto manager = KivDragManager::Instance()) manager->RegisterKivUpdate(*this);
    // With the object at pixel (300, 200) and the finger at (310, 190) the offset is (-10, 10).
    // UpdateTargetPosition adds it to the finger, so the ray goes through the object's middle.
    // Each new finger leads and so replaces the offset.
    if (settings.keepInitialTouchScreenOffset) initialOffset = Vec2(hit.camera->ToScreen(Object().WorldPosition())) - hit.touch->touchPosition;
}

void KivDrag::HandleOnTouchUp(KivTouch& touch) {
    const auto held = std::ranges::find(touches, Ref(touch));
    // The input reports fingers that never touched this object too.
    if (held == touches.end()) return;
    // The leader is the last in the list, and this must be asked before the erase makes the
    // iterator useless.
    const bool wasLeading = held + 1 == touches.end();
    touches.erase(held);
    if (touches.empty())
        if (const auto manager = KivDragManager::Instance()) manager->UnRegisterKivUpdate(*this);
    if (!wasLeading) return;
    // The distance and the offset belonged to the finger that left. If others remain, the next
    // youngest leads and the drag goes on.
    totalDistance = 0;
    initialOffset = Vec2(0);
    if (dragState == DragState::Dragging && touches.empty() && settings.autoStartStop) StopDragging();
}

void KivDrag::ForceStopDragging() {
    // Goes through a copy, because HandleOnTouchUp erases from the list itself.
    for (const auto& touch : std::vector(touches))
        if (touch) HandleOnTouchUp(*touch);
}

// The drag

void KivDrag::KivUpdate() {
    if (!IsAwake()) return;
    // The frame that starts the drag finds no target yet; the first one comes with the next frame.
    if (dragState == DragState::Idle) return DragStartCheck();
    UpdateTargetPosition();
    if (dragMode->HasKivUpdate()) dragMode->KivUpdate(targetPosition, targetNormal);
    // Told after the mode has worked, so listeners see the object in its new place.
    if (settings.dragModeType == KivDragModeType::MoveTransform || settings.dragModeType == KivDragModeType::RotateTransform) OnDragging(*this);
}

void KivDrag::KivFixedUpdate() {
    if (!IsAwake()) return;
    dragMode->KivFixedUpdate(targetPosition, targetNormal);
    if (settings.dragModeType == KivDragModeType::MovePhysics || settings.dragModeType == KivDragModeType::RotatePhysics) OnDragging(*this);
}

void KivDrag::DragStartCheck() {
    if (!touches.empty()) totalDistance += length(touches.back()->deltaPosition);
    const bool isFarEnough = settings.startDistanceThreshold == 0 || KivGestureRecognizer::ScreenPixelsToCM(totalDistance) > settings.startDistanceThreshold;
    if (settings.autoStartStop && isFarEnough) StartDragging();
}

void KivDrag::UpdateTargetPosition() {
    const Ref<Camera> camera = settings.raycastCamera ? settings.raycastCamera : Camera::Main();
    // Without a finger or a camera the last target stays as it is.
    if (touches.empty() || !camera) return;
    const Ray ray = camera->RayAt(touches.back()->touchPosition + initialOffset);
    Vec3 normal;
    targetPosition = DragAreaController().Raycast(ray, normal);
    targetNormal = normal;
    // The target is meant for the object's middle, so the turned pivot is taken off. With a pivot
    // of (1, 0, 0) on an unturned object, a hit at (5, 2, 0) gives (4, 2, 0), and the pivot ends
    // up under the finger.
    if (settings.customPivot.enabled && targetPosition) *targetPosition -= Object().WorldRotation() * settings.customPivot.pivot;
}

void KivDrag::StartDragging() {
    if (dragState == DragState::Dragging) return Log::Error("You are already dragging this object.", Object().Path());
    // Set before the listeners are called, so that one of them may already stop the drag again.
    dragState = DragState::Dragging;
    dragMode->StartDragging();
    if (dragMode->HasKivFixedUpdate())
        if (const auto manager = KivDragManager::Instance()) manager->RegisterKivFixedUpdate(*this);
    OnDragStart(*this);
    if (DragAreaController().CollidersCount() == 0 && !HasPlane())
        Log::Warning("You didn't assign any drag colliders or fallback plane to DragAreaController on " + Object().name, Object().Path());
}

void KivDrag::StopDragging() {
    if (dragState == DragState::Idle) return Log::Error("This object is not being dragged.", Object().Path());
    dragState = DragState::Idle;
    // Otherwise the next drag could pull towards the place where this one ended.
    targetPosition.reset();
    dragMode->StopDragging();
    if (dragMode->HasKivFixedUpdate())
        if (const auto manager = KivDragManager::Instance()) manager->UnRegisterKivFixedUpdate(*this);
    OnDragEnd(*this);
}

// Sets the plane but not dragOnPlane, without which the flat controller ignores the plane and the
// one in space uses it just to look for a near side.
void KivDrag::InstantiateDragPlane() {
    SceneObject& plane = World::Get().MakeObject(Object().Top(), Object().name + "FallBackDragPlane");
    plane.SetWorldPosition(Object().WorldPosition());
    DragAreaController().fallbackPlane = plane.Add<KivPlane>();
}

// Flat and in space

static bool NeedsBody(KivDragModeType type) { return type == KivDragModeType::MovePhysics || type == KivDragModeType::RotatePhysics; }

static std::unique_ptr<KivDragMode> Make(KivDrag& drag, KivDragModeType type) {
    switch (type) {
        case KivDragModeType::MoveTransform: return std::make_unique<KivDragModeMoveTransform>(drag);
        case KivDragModeType::MovePhysics: return std::make_unique<KivDragModeMovePhysics>(drag);
        case KivDragModeType::RotateTransform: return std::make_unique<KivDragModeRotate>(drag);
        case KivDragModeType::RotatePhysics: return std::make_unique<KivDragModeRotatePhysics>(drag);
        default: return std::make_unique<KivDragModeIdle>(drag);
    }
}

std::unique_ptr<KivDragMode> KivDrag2D::MakeMode(KivDragModeType type) {
    if (NeedsBody(type) && !HasRigidbody()) {
        Log::Error("To enable DragModePhysics, gameobject " + Object().name + " needs a rigidbody2D component", Object().Path());
        return nullptr;
    }
    // A stored number that names no mode becomes MoveTransform here, while in space it falls
    // through to Idle.
    auto mode = Make(*this, NameOf(type).empty() ? KivDragModeType::MoveTransform : type);
    // Copied when the mode is made, so a later change of fixedZ counts from the next SetMode on.
    mode->FixedZ = Settings().fixedZ;
    return mode;
}

std::unique_ptr<KivDragMode> KivDrag3D::MakeMode(KivDragModeType type) {
    if (!NeedsBody(type) || HasRigidbody()) return Make(*this, type);
    Log::Error("To enable DragModePhysics, gameobject " + Object().name + " needs a rigidbody component", Object().Path());
    return nullptr;
}

void KivDrag::OnSketch(const Sketchbook& book) {
    const KivDragCustomPivot& mark = settings.customPivot;
    if (!mark.enabled) return;
    const Vec3 middle = Object().WorldPosition() + Object().WorldRotation() * mark.pivot;
    for (const Vec3& arm : {Vec3(mark.pivotGizmoSize, 0, 0), Vec3(0, mark.pivotGizmoSize, 0)}) book.Line(middle - arm, middle + arm, mark.pivotGizmoColor);
}

// The manager

Ref<KivDragManager> KivDragManager::Instance() {
    static Ref<KivDragManager> INSTANCE;
    World& world = World::Get();
    // Made again if the former one is gone, but not while the world quits. Callers must therefore
    // expect an empty reference.
    if (!INSTANCE && !world.isQuitting) INSTANCE = world.MakeObject(world.Root(), "KivDragManager").Add<KivDragManager>();
    return INSTANCE;
}

void KivDragManager::Remove(std::vector<Ref<KivDrag>>& list, KivDrag& drag) {
    // Takes out one entry, and does nothing if there is none, so each registration needs its own
    // removal.
    if (const auto found = std::ranges::find(list, Ref(drag)); found != list.end()) list.erase(found);
}

void KivDragManager::Each(std::vector<Ref<KivDrag>>& list, void (KivDrag::*work)()) {
    std::erase_if(list, [](const auto& drag) { return !drag; });
    // Counts by index and copies the reference, since work may grow the list and move its memory.
    // A drag added meanwhile still gets its turn in this round.
    for (std::size_t i = 0; i < list.size(); ++i)           // drags come and go while they work
        if (const auto drag = list[i]) ((*drag).*work)();
}

}
