/*
 * Shows the next-step button while the decorating lasts, and cues the customer at its beginning
 * and again at its end.
 */
#include "DecorationStep.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(DecorationStep);

void DecorationStep::OnStepReady() {
    _nextStepButton->SetActive(true);
    _customRole->WantEat();
}

void DecorationStep::OnBeforeStepFinish() {
    _nextStepButton->SetActive(false);
    _customRole->Enjoy();
    IceCreamConeStep::OnBeforeStepFinish();
}

}
