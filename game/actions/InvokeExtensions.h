#pragma once
#include "Invokable.h"

/// Calls now and later.
namespace KivoWorld::Playables::InvokeExtensions {

/// All in order and at once, also those on inactive objects; null ones are passed over.
void InvokeArray(std::vector<Ref<Invokable>> invokables);

/// Calls after so many seconds, or frames: 0 frames is now. Asked of a component that is off or inactive, it never calls, and the routine
/// is an empty one.
Routine Invoke(Component& component, std::function<void()> action, float waitingTime);
Routine InvokeFrame(Component& component, std::function<void()> action, int frame);
/// Harmless with an empty one.
inline void StopIEnumerator(const Routine& routine) { routine.Stop(); }

}
