#include "LevelController.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(LevelController);

void LevelController::Initialize() {
    if (std::exchange(_isInitialized, true)) return;
    if (_instance) return Log::Error("Instance should be null when LevelController is initialized", Object().Path());
    _instance = this;
    _prefabComponentCache = Get<PrefabComponentsCache>();
    _prefabComponentCache->Initialize();
}

}
