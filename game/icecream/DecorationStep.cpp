#include "DecorationStep.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(DecorationStep);

void DecorationStep::OnStepReady() {
    for (const auto& ball : _cone->Balls()) ball->EnableDraggable(false);
    _nextStepButton->SetActive(true);
    _customRole->WantEat();
}

void DecorationStep::OnBeforeStepFinish() {
    _nextStepButton->SetActive(false);
    _customRole->Enjoy();
    IceCreamConeStep::OnBeforeStepFinish();
}

}
