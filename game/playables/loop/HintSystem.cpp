#include "HintSystem.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(HintSystem);

void HintSystem::AddHintDrag(SceneObject&, Collider&, float) {}
void HintSystem::AddHintDrag(Vec3, Collider&, float) {}
void HintSystem::ClearHints() {}

}
