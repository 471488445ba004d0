/*
 * Before the speech component goes off, all shapes of the mesh are set to 0, not just a mouth's.
 */
#include "LipSyncToggle.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::Helpers {

COMPONENT(LipSyncToggle);

void LipSyncToggle::DisableLipSync() {
    ResetBlendShape();
    _lipSync->SetEnabled(false);
}

void LipSyncToggle::ResetBlendShape() {
    for (auto& [name, amount] : _skinMeshRender->shapes) amount = 0;
}

}
