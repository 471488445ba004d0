/*
 * Keeps a component's hooks in step with its state. SetEnabled changes a flag and leaves the rest
 * to Settle, which compares what should be with _live and calls hooks on a difference. Destroy
 * merely queues the component with the world.
 */
#include "Type.h"

Component::~Component() = default;

void Component::SetEnabled(bool enabled) {
    _enabled = enabled;
    Settle();
}

bool Component::IsAwake() const { return _enabled && !_gone && _object->IsActive(); }
bool Component::IsEnding() const { return _doomed || _object->IsEnding(); }

void Component::Settle() {
    if (_creating) return;                          // whoever creates it goes on from here
    if (!_created && !_gone && _object->IsActive()) {
        // Set before the hook runs, so OnCreate isn't tried again after a failure.
        _created = _creating = true;
        if (!Call(&Component::OnCreate)) _enabled = false;      // half made, it would fail in every frame
        _creating = false;
    }
    const bool active = !_gone && _object->IsActive();
    // Disabling alone doesn't stop routines; an inactive object does.
    if (!active) StopRoutines();
    const bool live = active && _enabled;
    if (live == _live) return;
    // Set before the hooks, so that a hook that calls SetEnabled finds the new state.
    _live = live;
    if (!live) { Call(&Component::OnDisable); return; }
    World& world = World::Get();
    if (!_started) world._new.push_back(this);
    if (_type->hooks & Type::LISTED && !_listed) {
        _listed = true;
        world._listed.push_back({_type->order, _type->hooks, _serial, this});
    }
    Call(&Component::OnEnable);
}

void Component::Destroy() {
    if (!std::exchange(_doomed, true)) World::Get()._doomedComponents.push_back(this);
}
