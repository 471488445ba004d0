/*
 * Registers SortedObject as a component; its methods stand in the class itself.
 */
#include "SortedObject.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(SortedObject);

}
