/*
 * Finds the receiver under a touch and calls it according to the touch's phase. Cameras enter a
 * shared list: the first one makes the raycaster listen to KivInput, and the loss of the last one
 * ends that. For a touch, RaycastHitReceiver asks the cameras in order of depth, and the first
 * whose ray ends at an object with a receiver takes it. The answer for a landing is kept for each
 * finger until it lifts, so that asking again does not call the receiver twice.
 */
#include "KivRaycaster.h"
#include "SortHits.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PhysicsWorld.h"

COMPONENT(KivRaycastCamera);

static constexpr std::size_t MOST_HITS = 64;

void KivRaycastCamera::OnStart() { KivRaycaster::AddRaycastCamera(*this); }
void KivRaycastCamera::OnDestroy() { KivRaycaster::RemoveRaycastCamera(*this); }

void KivRaycastCamera::OnSketch(const Sketchbook& book) {
    const auto lens = Get<Camera>();
    if (!debugRay || !lens) return;
    for (const auto& touch : KivInput::Touches()) {
        const Ray ray = lens->RayAt(touch->touchPosition);
        book.Line(ray.from + ray.direction * lens->nearest, ray.from + ray.direction * rayDistance, debugColor);
    }
}

// Cameras

void KivRaycaster::AddRaycastCamera(KivRaycastCamera& camera) {
    KivRaycaster& self = The<KivRaycaster>();
    self.ListenTouchEventSender();
    auto& all = self._raycastCameraList;
    if (std::ranges::find(all, Ref(camera)) == all.end()) all.push_back(camera);
    const auto depth = [](const Ref<KivRaycastCamera>& one) { const auto lens = one->Get<Camera>(); return lens ? lens->depth : 0; };
    // Higher depths are asked first, and equal ones keep their order: 0, 5, 5 becomes 5, 5, 0.
    // Depth is read only here, so a later change counts once another camera is added.
    std::ranges::stable_sort(all, std::greater(), depth);
}

void KivRaycaster::RemoveRaycastCamera(const KivRaycastCamera& camera) {
    KivRaycaster& self = The<KivRaycaster>();
    std::erase_if(self._raycastCameraList, [&](const auto& one) { return one.Get() == &camera; });
    if (self._raycastCameraList.empty()) self.UnlistenTouchEventSender();
}

// Touches

void KivRaycaster::ListenTouchEventSender() {
    const auto input = KivInput::Instance();
    // One subscription serves all cameras. Without an input the flag stays false, and the next
    // camera tries again.
    if (_isListening || !input) return;
    _isListening = true;
    input->OnTouchUp.Add(this, &KivRaycaster::HandleTouchUp);
    input->OnTouching.Add(this, &KivRaycaster::HandleTouching);
    input->OnTouchDown.Add(this, &KivRaycaster::HandleTouchDown);
}

void KivRaycaster::UnlistenTouchEventSender() {
    // The flag falls even if the input is already gone, as it may be while the game quits.
    if (!std::exchange(_isListening, false)) return;
    if (const auto input = KivInput::Instance()) {
        input->OnTouchUp.Remove(this, &KivRaycaster::HandleTouchUp);
        input->OnTouching.Remove(this, &KivRaycaster::HandleTouching);
        input->OnTouchDown.Remove(this, &KivRaycaster::HandleTouchDown);
    }
    // No touch-up will come to remove these any more, and a finger that lands later with the same
    // number would get an old answer.
    _processedTouchDown.clear();
}

bool KivRaycaster::ProcessTouchDown(KivTouch& touch) {
    KivRaycaster& self = The<KivRaycaster>();
    // A finger already dealt with gets the same answer without another ray, and its receiver is
    // not called again.
    if (const auto known = self._processedTouchDown.find(touch.fingerId); known != self._processedTouchDown.end()) return known->second;
    const int finger = touch.fingerId;                      // a handler may end the touch
    const bool isTaken = self.RaycastHitReceiver(touch);
    if (self._isListening && touch.IsLive()) self._processedTouchDown[finger] = isTaken;    // else no touch-up would take it away
    return isTaken;
}

void KivRaycaster::HandleTouchUp(KivTouch& touch) {
    // The ray is cast anew from the last position, so the release goes to what lies under the
    // finger now, not to where it began.
    RaycastHitReceiver(touch);
    _processedTouchDown.erase(touch.fingerId);
}

static void HandleRaycastHit(const KivRaycastHit& hit) {
    KivRaycastReceiver& receiver = *hit.raycastReceiver;
    // A receiver that is switched off hears nothing, but RaycastHitReceiver still counts the touch
    // as taken.
    if (!receiver.IsEnabled()) return;
    switch (hit.touch->touchPhase) {
        case TouchPhase::Began:
            receiver.OnReceiverTouch(hit);
            // A handler may have ended the touch, which wipes its record; writing the receiver
            // then would leave it behind for the next finger that gets the record.
            if (hit.touch->IsLive()) hit.touch->raycastReceiver = receiver;
            break;
        case TouchPhase::Ended:
            receiver.OnReceiverRelease(hit);
            // A touch that begins on one receiver and lifts from another gives the second
            // OnRelease alone; both events come only where it also began, OnRelease first.
            if (hit.touch->raycastReceiver.Get() == &receiver) receiver.OnReceiverTouchAndRelease(hit);
            break;
        default: receiver.OnReceiverTouching(hit);          // also when the touch is canceled
    }
}

/// Those at the same depth by how near their middle is.
static int SortRaycastHit2D(const RayHit& a, const RayHit& b) {
    return CompareFrontToBack(a, b, "Raycast receiver", [](const RayHit& a, const RayHit& b) {
        const float first = DistanceFromMiddle(a), second = DistanceFromMiddle(b);
        // The nearer one sorts first: 2 against 5 gives -1, 5 against 2 gives 1, and equal
        // distances give 0.
        return first < second ? -1 : int(first > second);
    });
}

/// The object that a camera's ray meets first, and where.
static std::pair<Ref<SceneObject>, Vec3> Cast(const KivRaycastCamera& camera, const Ray& ray) {
    if (camera.raycastMode == KivRaycastMode::Raycast3D) {
        MeshHit hit;
        if (MeshRay(ray.from, ray.direction, camera.rayDistance, {&hit, 1}, camera.mask)) return {hit.collider->Object(), hit.point};
        return {};
    }
    const bool isSorted = camera.raycastMode == KivRaycastMode::Raycast2DSorted;
    // With a mode that is none of the three, the camera hits nothing.
    if (!isSorted && camera.raycastMode != KivRaycastMode::Raycast2D) return {};
    std::array<RayHit, MOST_HITS> buffer;
    // Unsorted, one hit is enough; to sort, there must be room for all that overlap, and those
    // beyond MOST_HITS are not compared.
    const std::span room = std::span(buffer).first(isSorted ? MOST_HITS : 1);
    // Raycast returns how many hits it wrote, and the view is cut to these, so that sorting does
    // not touch unfilled entries. Only x and y of the ray count here.
    std::span hits = room.first(std::size_t(The<PhysicsWorld>().Raycast(Vec2(ray.from), Vec2(ray.direction), camera.rayDistance, room, camera.mask)));
    if (hits.empty()) return {};
    if (isSorted) SortHits(hits, SortRaycastHit2D);
    return {hits[0].collider->Object(), Vec3(hits[0].point, 0)};
}

bool KivRaycaster::RaycastHitReceiver(KivTouch& touch) {
    // Walks a copy of the references; a camera destroyed meanwhile turns up as null and is skipped
    // below.
    const auto cameras = _raycastCameraList;                // a handler may bring or take some
    for (const Ref<KivRaycastCamera>& camera : cameras) {
        const auto lens = camera ? camera->Get<Camera>() : nullptr;
        if (!lens || !camera->IsAwake() || (touch.isOverUI && camera->blockedByUI)) continue;
        const auto [object, point] = Cast(*camera, lens->RayAt(touch.touchPosition));
        const auto receiver = object ? object->Get<KivRaycastReceiver>() : nullptr;
        // Cast reports one object only, so something without a receiver hides what lies behind it
        // from this camera; the next camera still gets its turn.
        if (!receiver) continue;
        const KivRaycastHit hit{touch, point, lens, receiver};
        World::Guard([&] { HandleRaycastHit(hit); }, receiver.Get());       // it is touched even if that fails
        return true;
    }
    return false;
}
