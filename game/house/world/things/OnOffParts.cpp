#include "OnOffParts.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(OnOffParts);

void OnOffParts::Show(bool isOn) {
    for (const auto& part : _on) part->SetActive(isOn);
    for (const auto& part : _off) part->SetActive(!isOn);
}

}
