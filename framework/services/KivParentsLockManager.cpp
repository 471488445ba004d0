#include "KivParentsLockManager.h"
#include "engine/data/Describe.h"

BASE(KivParentsLockManager);
