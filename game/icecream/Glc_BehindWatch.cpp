/*
 * Sends a ray from the camera through each check point and picks one at random among those that
 * hit something. Its index selects both an invokable and an animator trigger. Play repeats this at
 * random intervals until Stop.
 */
#include "Glc_BehindWatch.h"
#include "engine/data/Describe.h"
#include "engine/physics/PhysicsWorld.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::IceCream {

COMPONENT(Glc_BehindWatch);

void Glc_BehindWatch::Play() {
    Stop();
    _checkHandle = After(_checkSpan.GetRandomValue(), this, &Glc_BehindWatch::Check);
}

void Glc_BehindWatch::Check() {
    InvokeAction();
    Play();
}

void Glc_BehindWatch::InvokeAction() {
    std::vector<int> hidden;
    std::array<RayHit, 1> hit;
    for (int i = 0; i < int(_checkPoints.size()); ++i) {
        const Ray ray = _camera->RayAt(_camera->ToScreen(_checkPoints[std::size_t(i)]->WorldPosition()));
        // The ray has no end, so a hit behind the point counts too.
        if (The<PhysicsWorld>().Raycast(ray.from, ray.direction, std::numeric_limits<float>::max(), hit, _checkLayers)) hidden.push_back(i);
    }
    if (!hidden.empty()) TriggerByIndex(Core::Helpers::Extensions::ListExtensions::RandomEntry(hidden));
}

void Glc_BehindWatch::TriggerByIndex(int index) {
    if (index < 0) return;
    const auto place = std::size_t(index);
    // Either list may be shorter than the points, or hold an empty place here.
    if (place < _pointInvokables.size() && _pointInvokables[place]) _pointInvokables[place]->InvokeAction();
    if (_animator && place < _pointTriggers.size()) _animator->On(_pointTriggers[place]);
}

}
