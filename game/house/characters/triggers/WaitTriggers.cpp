/*
 * Counts a wait down by the frame time and stays open once it is over.
 */
#include "WaitTriggers.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

BASE(WaitTriggerBase);
COMPONENT(WaitTrigger);
COMPONENT(RandomWaitTrigger);

Ref<ActorState> WaitTriggerBase::TriggeredState() {
    _timeLeft -= float(World::Get().time.delta);
    return _timeLeft <= float(World::MOMENT) ? StateToEnter : nullptr;
}

}
