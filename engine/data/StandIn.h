#pragma once
#include "Check.h"
#include "Describe.h"

/// For assets that the game can do without: where one is missing or broken, the log tells it, and a StandIn takes its place.
template <class StandIn, class T> void ReadOrStandIn(const Value& value, Ref<T>& asset) try {
    Read<T>(value, asset);
} catch (const DataError& fault) {
    if (Faults::AreNoted()) throw;
    Log::Error(fault.what());
    asset = The<StandIn>();
}
