/*
 * Small actions that other code fires through InvokeAction: setting the drawing order, letting out
 * particles, replaying a timeline, firing further actions by name, selecting a node, changing the
 * parent and showing what was found. Each component works by itself on the references it was
 * given. Two of them carry state from call to call: the particle one queues its live copies,
 * oldest first, and the found one keeps its sprites with their first colours and the tweens it has
 * begun.
 */
#include "ObjectInvokables.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SortingGroup.h"
#include "engine/draw/Sprite.h"
#include "game/actions/GameObjSelector.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/helpers/SortedObject.h"
#include "game/core/helpers/TransformExtensions.h"

namespace KivoWorld::Playables {

using namespace Core::Helpers::Extensions;

COMPONENT(SetLayer);
COMPONENT(SortingLayerInvokable);
COMPONENT(InvokableParticle);
COMPONENT(InvokableTimeline);
COMPONENT(NameChildInvokable);
COMPONENT(NodeSelectorInvokable);
COMPONENT(Unparent);
COMPONENT(ElementFoundAnimation);

void SetLayer::InvokeAction() {
    const auto put = [&](auto& sorted) {
        sorted.layer.index = _layerID;
        sorted.order = _order;
    };
    if (_sorting) put(*_sorting);
    for (const auto& renderer : _rendererers) put(*renderer);
}

void SortingLayerInvokable::InvokeAction() {
    for (const auto& renderer : _renderers)
        if (renderer) SortingExtensions::SetRendererOrder(*renderer, _sortingLayerName, _order);
    for (const auto& group : _sortingGroups)
        if (group) SortingExtensions::SetSortingGroupOrder(*group, _sortingLayerName, _order);
    for (const auto& object : _sortedObjects)
        if (object) object->SetSortingLayerValueAndOrder(House::Depth::BACK, _sortingLayerName, _order);
}

// Particles

void InvokableParticle::InvokeAction() {
    const double now = World::Get().time.now;
    // Calls within the cooldown are dropped, not queued, and don't lengthen it, since the time is
    // stored only after this check.
    if (now - _lastInvokTime < _cooldown) return;
    _lastInvokTime = now;
    const auto copy = _particleSystem->Object().Instantiate(_createAsChild ? _location.Get() : nullptr, [&](SceneObject& fresh) {
        // A child copy sits exactly on the location and follows it. Otherwise the copy only takes
        // over the world position of that moment.
        if (_createAsChild) TransformExtensions::ResetLocalTransformation(fresh);
        else fresh.position = _location->WorldPosition();
    });
    // The new copy joins at the back, so with a limit of 3 the fourth call removes the first copy.
    _particles.push_back(copy->Get<Particles>());
    _particles.back()->Play();
    while (int(_particles.size()) > _maxCount) DestroyOldest();
}

void InvokableParticle::OnUpdate() {
    // Only the front is looked at, and one copy goes per update. A finished copy behind a live one
    // stays until it reaches the front.
    if (!_particles.empty() && !(_particles.front() && _particles.front()->IsAlive())) DestroyOldest();
}

void InvokableParticle::DestroyOldest() {
    const auto oldest = _particles.front();
    _particles.pop_front();
    // The copy may already be gone by other means, in which case only its entry is dropped.
    if (oldest) oldest->Object().Destroy();
}

void InvokableParticle::DestroyAllParticle() {
    while (!_particles.empty()) DestroyOldest();
}

// Single steps

void InvokableTimeline::InvokeAction() {
    if (!_playable) return;
    _playable->Stop();
    _playable->Replay();
}

void NameChildInvokable::InvokeAction() {
    for (const auto& invokable : (_root ? *_root : Object()).GetAllBelow<Invokable>()) {
        const std::string& name = invokable->Object().name;
        // Leaves itself out, since its own object is searched too and a matching name would make
        // it call itself without end.
        if (invokable.Get() != this && (_isFullName ? name == _name : name.find(_name) != std::string::npos)) invokable->InvokeAction();
    }
}

void NodeSelectorInvokable::InvokeAction() {
    // An index of -1 draws a new random one on each call.
    if (_selector) _selector->SetIndex(_index == -1 ? ListExtensions::RandomInt(_selector->GetCount()) : _index);
}

void Unparent::InvokeAction() { Object().SetParent(_newParentTransform ? *_newParentTransform : Object().Top(), Keep::WorldPlace); }

// What was found

void ElementFoundAnimation::Initialize() {
    if (!BeginInitialize()) return;
    // Empty references are skipped here, and the colours are noted before any fade can change
    // them.
    for (const auto& renderers : {_sprites, _svgRenderers})
        for (const auto& renderer : renderers)
            if (renderer) _found.push_back({renderer, renderer->color});
    Reset();
}

void ElementFoundAnimation::Reset() {
    // The tweens are ended first, as one still running could write over the restored colour.
    OnDestroy();
    for (const auto& [renderer, color] : _found)
        if (renderer) {
            renderer->SetEnabled(false);
            renderer->color = color;
        }
}

void ElementFoundAnimation::InvokeAction() {
    // Makes sure the sprites are collected even if nobody initialized the component before the
    // first call.
    Initialize();
    if (!_sequence.Running()) _sequence = Start(Sequence());
}

// Scales all sprites down together, holds them, fades them out and hides them. With the default
// times this takes 0.5 + 1 seconds to the fade and 1 second for the fade, so about 2.5 in all.
Routine ElementFoundAnimation::Sequence() {
    Reset();                                        // one that was broken off has left something
    for (const auto& [renderer, color] : _found) {
        // A sprite can vanish between the steps, so the reference is tested again in each loop.
        if (!renderer) continue;
        SceneObject& object = renderer->Object();
        object.scale = Vec3(_startScale);
        renderer->SetEnabled(true);
        _runningTweens.push_back(To<Vec3>(object, object.scale, Vec3(_endScale), _scalingTime).Ease(Ease::OutBack));
    }
    AWAIT(Seconds(_scalingTime + _fadingDelay));
    for (const auto& [renderer, color] : _found)
        if (renderer) _runningTweens.push_back(To(*renderer, renderer->color, {0, 0, 0, 0}, _fadingTime));
    AWAIT(Seconds(_fadingTime));
    AWAIT(EndOfFrame());
    // Restores the first colours after the fade to zero; without this the next run would show
    // invisible sprites.
    Reset();
}

void ElementFoundAnimation::OnDestroy() {
    // The list is emptied as it is taken, so ended tweens don't gather over repeated runs.
    for (const Tween& tween : std::exchange(_runningTweens, {})) tween.Kill();
}

}
