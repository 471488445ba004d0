/*
 * Hands the listening component and its four variants to COMPONENT.
 */
#include "Ears.h"
#include "engine/data/Describe.h"

COMPONENT(Ear);
COMPONENT(PressEar);
COMPONENT(ClickEar);
COMPONENT(DragEar);
COMPONENT(KeyEar);
