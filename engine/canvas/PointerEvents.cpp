/*
 * Enabling appends and disabling erases, so the front was enabled first.
 */
#include "PointerEvents.h"
#include "engine/data/Describe.h"

COMPONENT(PointerEvents);

Ref<PointerEvents> PointerEvents::Current() {
    const auto& all = The<Living>().all;
    return all.empty() ? nullptr : all.front();
}
