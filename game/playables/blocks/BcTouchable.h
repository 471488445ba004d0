#pragma once
#include "common/input/KivInput.h"
#include "common/input/KivRaycastReceiver.h"

namespace KivoWorld::Playables {

/// Tells when a finger lands on its object, and when that finger lifts, wherever it is by then.
class BcTouchable : public Component {
public:
    Event<> OnTouchEvent, OnReleaseEvent;

private:
    void OnStart() override;
    void HandleTouch(KivRaycastHit hit);
    void HandleRelease(KivRaycastHit hit);
    void HandleTouchUp(KivTouch& touch);

    Ref<KivRaycastReceiver> _receiver;
    Ref<KivTouch> _currentTouch;

    BOOST_DESCRIBE_CLASS(BcTouchable, (Component), (OnTouchEvent, OnReleaseEvent), (), ())
};

/// Leaves a copy of a template wherever it is touched, and keeps the newest ones.
class GeneratorByTouch : public Component {
public:
    void CreateOnPosition(Vec3 position);
    void ReleaseInstance(int remainingNumber);

private:
    void OnCreate() override;
    void OnDestroy() override;
    void HandleTouch(KivRaycastHit hit) { CreateOnPosition(hit.worldPosition); }

    Ref<SceneObject> _prefab;
    Ref<KivRaycastReceiver> _raycastReceiver;
    std::uint8_t _maxCount = 0;
    std::deque<Ref<SceneObject>> _instances;

    BOOST_DESCRIBE_CLASS(GeneratorByTouch, (Component), (CreateOnPosition, ReleaseInstance), (), (_prefab, _raycastReceiver, _maxCount))
};

}
