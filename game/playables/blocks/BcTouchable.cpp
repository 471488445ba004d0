/*
 * Reports the start and end of a touch on an object, and separately spawns copies of a prefab
 * where a receiver is touched. The touch is remembered from landing to release, while the copies
 * wait in a queue with the oldest in front.
 */
#include "BcTouchable.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(BcTouchable);
COMPONENT(GeneratorByTouch);

void BcTouchable::OnStart() {
    _receiver = Get<KivRaycastReceiver>();
    _receiver->OnTouch.Add(this, &BcTouchable::HandleTouch);
    _receiver->OnRelease.Add(this, &BcTouchable::HandleRelease);
    KivInput::Instance()->OnTouchUp.Add(this, &BcTouchable::HandleTouchUp);
}

void BcTouchable::HandleTouch(KivRaycastHit hit) {
    _currentTouch = hit.touch;
    OnTouchEvent();
}

void BcTouchable::HandleRelease(KivRaycastHit) {
    _currentTouch = nullptr;
    OnReleaseEvent();
}

void BcTouchable::HandleTouchUp(KivTouch& touch) {
    // Other fingers are ignored. A release that was already handled has cleared the touch, so
    // lifting that finger afterwards tells nothing more.
    if (_currentTouch.Get() == &touch) HandleRelease({});
}

void GeneratorByTouch::OnCreate() { _raycastReceiver->OnTouch.Add(this, &GeneratorByTouch::HandleTouch); }

void GeneratorByTouch::OnDestroy() { ReleaseInstance(0); }

void GeneratorByTouch::CreateOnPosition(Vec3 position) {
    const auto copy = _prefab->Instantiate();
    copy->SetParent(Object(), Keep::WorldPlace);
    copy->SetWorldPosition(position);
    _instances.push_back(copy);
    // Trimming follows the adding: with _maxCount 3, a fourth copy removes the first.
    ReleaseInstance(_maxCount);
}

void GeneratorByTouch::ReleaseInstance(int remainingNumber) {
    while (int(_instances.size()) > std::max(remainingNumber, 0)) {
        // A copy destroyed elsewhere still leaves its entry to be dropped.
        if (_instances.front()) _instances.front()->Destroy();
        _instances.pop_front();
    }
}

}
