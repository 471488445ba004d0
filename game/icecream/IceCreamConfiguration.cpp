#include "IceCreamConfiguration.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

ASSET(IceCreamConfiguration);

}
