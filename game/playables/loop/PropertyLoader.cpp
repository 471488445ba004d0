/*
 * Looks keys up by exact comparison from front to back, so the first of two equal entries wins.
 * One loader hands the entry's colour to a receiver, the other instantiates a template; a key
 * without an entry changes nothing and is logged.
 */
#include "PropertyLoader.h"
#include "engine/data/Describe.h"
#include "game/actions/ColorReceiver.h"

namespace KivoWorld::Playables {

ASSET(PropertyLibrary);
COMPONENT(PropertyLoader);
COMPONENT(ColorLoader);
COMPONENT(ChildLoader);

// The pointer leads into the library's own vector, so it is good only while that vector stays
// unchanged.
const PropertyEntry* PropertyLibrary::GetEntry(std::string_view key) const {
    const auto found = std::ranges::find(_library, key, &PropertyEntry::KeyName);
    return found == _library.end() ? nullptr : &*found;
}

void ColorLoader::Load(std::string key) {
    if (const PropertyEntry* entry = Library->GetEntry(key)) _receiver->ReceiveColor(entry->FxColor);
    else Log::Warning("no colour for '" + key + "'", Object().Path());
}

void ChildLoader::LoadChild(std::string valueName) {
    const auto found = std::ranges::find_if(_childs, [&](const ChildEnty& entry) { return entry.KeyName && entry.KeyName->Name() == valueName; });
    if (found == _childs.end()) return Log::Error("No Child found to be instantiated!", Object().Path());
    found->Child->Instantiate(_root ? _root.Get() : &Object());
}

}
