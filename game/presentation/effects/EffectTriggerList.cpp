/*
 * Looks up effect controllers by key, in a map that is filled once when the object is made.
 */
#include "EffectTriggerList.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(EffectTriggerList);

void EffectTriggerList::OnCreate() {
    // The first entry of a key stays; a later one is reported and left out.
    for (const auto& effect : _effects)
        if (!_effectMap.try_emplace(effect.Key, effect.Controller).second) Log::Error("There are two effects called " + effect.Key, Object().Path());
}

void EffectTriggerList::TryPlayEffect(std::string key) {
    if (const auto found = _effectMap.find(key); found != _effectMap.end()) found->second->Play();
}

}
