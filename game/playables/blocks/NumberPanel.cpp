#include "NumberPanel.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(NumberPanel);

}
