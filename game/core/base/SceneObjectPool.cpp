/*
 * Lends copies of templates and takes them back, in one list of sleeping copies for each
 * template's address. PoolItem remembers the template and whether the copy is back, which lets
 * Release refuse strangers and second returns.
 */
#include "SceneObjectPool.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::Base {

COMPONENT(SceneObjectPool);
COMPONENT(PoolItem);

Ref<SceneObject> SceneObjectPool::Obtain(SceneObject& source) {
    // Makes the list even if it stays empty, so that a later Release finds one.
    auto& sleeping = _pool[&source];
    while (!sleeping.empty()) {
        const Ref<SceneObject> clone = sleeping.back();
        sleeping.pop_back();
        // A sleeping copy may have been destroyed elsewhere; it is dropped and the next one tried.
        if (!clone || clone->IsEnding()) continue;
        const Ref<PoolItem> item = clone->Get<PoolItem>();
        item->IsReleased = false;
        if (item->Source == Ref(source)) return clone;
        clone->Destroy();                               // of a template that is gone, whose memory another has now
    }
    const Ref<SceneObject> clone = source.Instantiate();
    const Ref<PoolItem> item = clone->GetOrAdd<PoolItem>();
    item->Source = source;
    item->IsReleased = false;
    return clone;
}

void SceneObjectPool::Release(SceneObject& clone) {
    const Ref<PoolItem> item = clone.Get<PoolItem>();
    if (!item) return Log::Error("an object that did not come from the pool was released; nothing happened", clone.Path());
    if (item->IsReleased) return Log::Error("a pooled object was released twice; nothing happened", clone.Path());
    item->IsReleased = true;
    clone.SetActive(false);
    clone.SetParent(Object());
    if (!_pool.contains(item->Source.Get())) Log::Error("a pooled object was released without a pool for it; one is made", clone.Path());
    _pool[item->Source.Get()].push_back(clone);
}

// Copies in use still name this template: releasing one later logs an error and starts a new list.
void SceneObjectPool::DestroyPool(SceneObject& source) {
    const auto found = _pool.find(&source);
    if (found == _pool.end()) return;
    for (const Ref<SceneObject>& clone : found->second)
        if (clone) clone->Destroy();
    _pool.erase(found);
}

}
