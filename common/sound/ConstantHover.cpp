/*
 * Moves its object's height along a sine of the time since its start.
 */
#include "ConstantHover.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivCommon::SoundExample {

COMPONENT(ConstantHover);

void ConstantHover::OnStart() {
    startTime = World::Get().time.now + (startAtRandomDistance ? The<Random>().Between(0.0f, timePerHover) : 0);
    origY = Object().position.y;
}

void ConstantHover::OnUpdate() {
    if (!on || timePerHover <= 0) return;
    lastTimeDelta = World::Get().time.now - startTime;
    Object().position.y = origY + float(std::sin(lastTimeDelta / timePerHover * 2 * M_PI)) * hoverDistance;
}

void ConstantHover::Toggle(bool isOn) {
    on = isOn;
    // Takes off the time already run, so the wave goes on in phase: halted after 0.4 and resumed
    // at 10, it counts from 9.6.
    if (on) startTime = World::Get().time.now - lastTimeDelta;
}

}
