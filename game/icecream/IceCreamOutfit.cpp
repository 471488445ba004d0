/*
 * Hangs an outfit on a customer and switches its look by taste. SetTriggerIndex is the one switch:
 * from 0 up it also hides the exclusive node, below 0 it shows that node again. ExclouseNode works
 * by itself and hides the listed nodes while it is enabled.
 */
#include "IceCreamOutfit.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::IceCream {

COMPONENT(ExclouseNode);

void IceCreamOutfit::Initialize(SceneObject& customer) {
    // Takes off an earlier instance first, so a second call leaves no double. Without the attach
    // place nothing is worn.
    Uninitialize();
    const auto place = customer.Find(_attachPath);
    if (!place) return;
    _instance = _prefab->Instantiate(&*place)->Get<Playables::GameObjSelector>();
    static_cast<Transform&>(_instance->Object()) = {};
    SetTriggerIndex(-1);
}

void IceCreamOutfit::SetTriggerIndex(int index) {
    if (_exclusiveNode) _exclusiveNode->SetActive(index < 0);
    if (_instance) _instance->SetIndex(index);
}

void IceCreamOutfit::TriggerTasteType(IceCreamTasteType taste) {
    auto fitting = _tasteConfigs;
    std::erase_if(fitting, [taste](const ReactionLinkConfig& link) { return link.TasteType != taste; });
    if (_instance && !fitting.empty()) SetTriggerIndex(Core::Helpers::Extensions::ListExtensions::RandomEntry(fitting).Index);
}

void IceCreamOutfit::Uninitialize() {
    SetTriggerIndex(-1);
    if (_instance) _instance->Object().Destroy();
    _instance = nullptr;
}

void ExclouseNode::Show(bool isShown) const {
    for (const auto& path : _exclouseNodePaths)
        if (const auto node = Object().Find(path)) {
            // Shown again, a node has scale 1, not the scale it had before.
            node->scale = Vec3(isShown ? 1 : 0);
            node->SetActive(isShown);
        }
}

}
