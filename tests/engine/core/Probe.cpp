#include "Probe.h"
#include "engine/data/Describe.h"

COMPONENT(Probe);
COMPONENT(Early, -10);
