#pragma once
#include "engine/core/World.h"
#include "engine/data/Json.h"

/// Fills a record from a text of the app, which may be missing. A broken one changes nothing, and the log says which it is. Included by
/// source files only.
template <class T> void ReadAppText(const std::string& name, T& record) {
    const auto text = World::Get().resources.Text(name);
    if (text) try {
        if (!FromJson(*text, record)) Log::Warning(name + " is empty");
    } catch (const DataError& fault) {
        Log::Error(name + " can't be read: " + fault.what());
    }
}
