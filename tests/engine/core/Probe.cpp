#include "Probe.h"
#include "engine/data/Describe.h"

COMPONENT(Probe);
COMPONENT(Early, -10);
PART(Bead);
PART(Chain);
ASSET(Card);
ASSET(Stamp);
