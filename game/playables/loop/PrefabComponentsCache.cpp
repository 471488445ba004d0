/*
 * Passes one initialization on to the initializable components below a level's object, and empties
 * the listeners of its match updaters on request.
 */
#include "PrefabComponentsCache.h"
#include "LevelController.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokableGroup.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/blocks/MatchUpdater.h"
#include "game/playables/blocks/PositionUpdater.h"

namespace KivoWorld::Playables {

COMPONENT(PrefabComponentsCache);

void PrefabComponentsCache::Initialize() {
    if (!BeginInitialize()) return;
    // Null entries are passed over, and so is a LevelController, which this loop doesn't
    // initialize.
    for (const auto& one : Object().GetAllBelow<Core::Base::IInitializable>())
        if (one && !dynamic_cast<LevelController*>(one.Get())) one->Initialize();
}

void PrefabComponentsCache::ClearListeners() {
    for (const auto& updater : MatchUpdater)
        if (updater) updater->ClearListeners();
}

}
