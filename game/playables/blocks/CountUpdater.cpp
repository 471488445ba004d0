/*
 * Switches shared parts of a level on or off, reports them as done through their colliders,
 * invokables and goal, and drops inactive objects from a list.
 */
#include "CountUpdater.h"
#include "BcUpdateGoal.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::Playables {

COMPONENT(SharedUpdater);
COMPONENT(CountUpdater);

void SharedUpdater::SetColliders(bool areOn) const {
    for (const auto& collider : _colliders) collider->SetEnabled(areOn);
}

void SharedUpdater::Setup(bool active) {
    SetColliders(active);
    Object().SetActive(active);
    if (_updateGoal) _updateGoal->SetEnabled(active);
}

void SharedUpdater::UpdateComponents() {
    // When its part is done the colliders take the configured state, which may be on or off,
    // whatever Setup gave them.
    SetColliders(_setCollider);
    InvokeExtensions::InvokeArray(_invokable);
    if (_updateGoal) _updateGoal->OnReceiveTap();
}

void CountUpdater::CheckDisabled() {
    if (RemoveDisabled) std::erase_if(Objects, [](const auto& object) { return !object->IsActive(); });
}

}
