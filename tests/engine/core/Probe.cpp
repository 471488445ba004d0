#include "Probe.h"
#include "engine/data/Describe.h"

COMPONENT(Probe);
COMPONENT(Early, -10);
PART(Shape);
PART(Frame);
ASSET(Card);
ASSET(Stamp);
