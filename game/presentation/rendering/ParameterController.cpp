/*
 * Passes named values from a group to each controller registered with it.
 */
#include "ParameterController.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

BASE(ParameterController);
COMPONENT(ParameterControllerGroup);
COMPONENT(MaterialParameterController);
COMPONENT(SVGImageMaterialParameterController);

void ParameterControllerGroup::SetFloat(const std::string& name, float value) {
    // Goes through a copy of the list, since a controller that is switched on or off meanwhile
    // changes the list itself.
    for (const auto& controller : std::vector(controllers)) controller->SetFloat(name, value);
}

void ParameterControllerGroup::SetColor(const std::string& name, Color value) {
    for (const auto& controller : std::vector(controllers)) controller->SetColor(name, value);
}

void SVGImageMaterialParameterController::OnEnable() {
    ParameterController::OnEnable();
    // Happens at every switching on, not just the first.
    if (material) vectorGraph->material = MaterialUse(material);
}

}
