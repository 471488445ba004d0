/*
 * Fires lists of actions at once, and single callbacks after some seconds or frames, as routines
 * that a component runs.
 */
#include "InvokeExtensions.h"
#include "engine/core/World.h"

namespace KivoWorld::Playables {

// The list comes by value, so an action may change the list it was fired from.
void InvokeExtensions::InvokeArray(std::vector<Ref<Invokable>> invokables) {
    for (const auto& invokable : invokables)                // whoever fires them goes on, like a finger that drops a piece
        if (invokable) World::Guard([&] { invokable->InvokeAction(); }, invokable.Get());
}

// Holds the callback by value, as the caller is long gone when the wait ends.
static Routine CallLater(std::function<void()> action, float waitingTime) {
    AWAIT(Seconds(waitingTime));
    if (action) action();
}

static Routine CallFramesLater(std::function<void()> action, int frame) {
    // A count of 2 waits for two frames; zero or less waits for none.
    for (; frame > 0; --frame) AWAIT(NextFrame());
    if (action) action();
}

Routine InvokeExtensions::Invoke(Component& component, std::function<void()> action, float waitingTime) {
    return component.IsAwake() ? component.Start(CallLater(std::move(action), waitingTime)) : Routine();
}

Routine InvokeExtensions::InvokeFrame(Component& component, std::function<void()> action, int frame) {
    return component.IsAwake() ? component.Start(CallFramesLater(std::move(action), frame)) : Routine();
}

}
