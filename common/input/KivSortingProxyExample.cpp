/*
 * Registers the component with the engine; how it sorts is written in the header.
 */
#include "KivSortingProxyExample.h"
#include "engine/data/Describe.h"

COMPONENT(KivSortingProxyExample);
