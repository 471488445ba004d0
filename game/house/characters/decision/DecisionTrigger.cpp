/*
 * Rejects a trigger at creation if it has no state to lead to, and names the expected class and
 * the object when a type check fails.
 */
#include "DecisionTrigger.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(DecisionTrigger);

void DecisionTrigger::OnCreate() {
    if (!StateToEnter) throw std::runtime_error("The State To Enter should assigned on the trigger of " + Object().name);
}

void DecisionTrigger::ThrowWrongState(const std::type_info& expected) const {
    throw std::runtime_error("The State To Enter should be the " + ClassName(expected) + " type on the trigger of " + Object().name);
}

}
