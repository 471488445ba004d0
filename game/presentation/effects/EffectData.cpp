/*
 * Wakes the object of each system before playing it, and stops each system before its object is
 * switched off again.
 */
#include "EffectData.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(EffectData);
ASSET(EffectDataLibrary);

void EffectData::PlayEffects() {
    for (const auto& system : _fx.Particles) {
        system->Object().SetActive(true);
        system->Play();
    }
}

void EffectData::StopEffects() {
    for (const auto& system : _fx.Particles) {
        system->Stop();
        system->Object().SetActive(false);
    }
}

}
