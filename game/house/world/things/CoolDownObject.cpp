#include "CoolDownObject.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(CoolDownObject);

void CoolDownObject::TryStart() {
    if (_currentTimer > 0) return _onFail();
    _currentTimer = _coolDownTime;
    _onActionTriggered();
}

void CoolDownObject::OnUpdate() {
    if (_currentTimer > 0 && (_currentTimer -= float(World::Get().time.delta)) <= 0) _onCoolDownReady();
}

/// Nobody has to wait for the rest of an earlier visit.
void CoolDownObject::OnEnable() {
    if (std::exchange(_currentTimer, 0.0f) > 0) _onCoolDownReady();
}

}
