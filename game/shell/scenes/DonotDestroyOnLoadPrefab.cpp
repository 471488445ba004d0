/*
 * Instantiates a template once per run and keeps the copy under the world's root.
 */
#include "DonotDestroyOnLoadPrefab.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::SceneManagment {

COMPONENT(DonotDestroyOnLoadPrefab);

namespace { struct Created { std::vector<Ref<SceneObject>> all; }; }

void DonotDestroyOnLoadPrefab::OnCreate() {
    auto& created = The<Created>().all;
    if (!_prefab || _prefab == Ref(Object()) || std::ranges::find(created, _prefab) != created.end()) return;
    // Noted before instantiating, so a component inside the copy that asks for the same template
    // stops above.
    created.push_back(_prefab);
    _prefab->Instantiate(&Object());
    Object().SetParent(World::Get().Root());
}

}
