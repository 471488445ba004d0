/*
 * Registers the component; its templated methods are in the header.
 */
#include "ItemProperties.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(ItemProperties);

}
