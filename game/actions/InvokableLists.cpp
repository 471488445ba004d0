/*
 * Fires a set of actions in one of three ways: all in order, one drawn at random, or all with a
 * pause after it in which further calls do nothing.
 */
#include "InvokableLists.h"
#include "InvokeExtensions.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::Playables {

COMPONENT(ListInvokable);
COMPONENT(RandomInvokableList);
COMPONENT(CooldownInvokable);

void ListInvokable::TryInvoke(const Ref<Invokable>& invokable) {
    if (invokable && invokable->Object().IsActiveItself()) invokable->InvokeAction();
}

void ListInvokable::AddonArray(std::vector<Ref<Invokable>> invokables) {
    _addonInvokables.insert(_addonInvokables.end(), invokables.begin(), invokables.end());
}

void ListInvokable::InvokeAction() {
    // Both loops walk over copies, so an action may change the lists meanwhile. The second copy is
    // taken after the first loop, so what that loop adds still fires this time.
    for (const auto& invokable : std::vector(_invokables)) TryInvoke(invokable);
    for (const auto& invokable : std::vector(_addonInvokables)) TryInvoke(invokable);
}

void RandomInvokableList::InvokeAction() {
    if (_invokables.empty()) return;
    if (const Ref<Invokable> drawn = Core::Helpers::Extensions::ListExtensions::RandomEntry(_invokables)) drawn->InvokeAction();
}

void CooldownInvokable::InvokeAction() {
    const World& world = World::Get();
    // With a cooldown of 3 and a last time of 0, calls up to and including second 3 are dropped.
    if (world.time.now <= _lastInvokeTime + _cooldown) return;
    InvokeExtensions::InvokeArray(_invokables);
    _lastInvokeTime = world.time.now;
}

}
