/*
 * Registers the base of list items, whose size and middle derived classes supply.
 */
#include "DragScrollListItem.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

BASE(DragScrollListItem);

}
