/*
 * Applies the engine's COMPONENT macro to Hearer in one source file.
 */
#include "Hearer.h"
#include "engine/data/Describe.h"

COMPONENT(Hearer);
