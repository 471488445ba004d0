#include "OnOffParts.h"
#include "engine/data/Describe.h"
#include "game/house/world/items/DraggableBase.h"

namespace KivoWorld::House {

COMPONENT(OnOffParts);

void OnOffParts::Show(bool isOn) {
    for (const auto& part : _on) Show(*part, isOn);
    for (const auto& part : _off) Show(*part, !isOn);
}

/// What a finger has just taken out stays in the hand when the door closes.
void OnOffParts::Show(SceneObject& part, bool isShown) const {
    if (!isShown)
        for (const auto& item : part.GetAllBelow<DraggableBase>())
            if (item->IsBeingDragged()) item->Object().SetParent(*Object().Parent(), Keep::WorldPlace);
    part.SetActive(isShown);
}

}
