#include "PropertyLoader.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/ColorReceiver.h"

namespace KivoWorld::Playables {

ASSET(PropertyLibrary);
COMPONENT(PropertyLoader);
COMPONENT(ColorLoader);

const PropertyEntry* PropertyLibrary::GetEntry(std::string_view key) const {
    const auto found = std::ranges::find(_library, key, &PropertyEntry::KeyName);
    return found == _library.end() ? nullptr : &*found;
}

void ColorLoader::Load(std::string key) {
    if (const PropertyEntry* entry = Library->GetEntry(key)) _receiver->ReceiveColor(entry->FxColor);
    else Log::Warning("no colour for '" + key + "'", Object().Path());
}

}
