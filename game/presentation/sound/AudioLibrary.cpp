/*
 * Finds sounds by name through a map that is built from the entries at the first lookup.
 */
#include "AudioLibrary.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

ASSET(AudioLibrary);

Ref<KivCommon::SoundInfo> AudioLibrary::ResolveInfo(const std::string& key) const {
    if (_map.empty())
        for (const auto& sound : _entries) {
            std::string name(sound->Name());
            // The letter is unsigned because tolower is undefined for negative values other than
            // EOF.
            std::ranges::transform(name, name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
            // The first sound keeps a name that occurs twice.
            if (!_map.try_emplace(name, sound).second) Log::Error("There are two sounds called " + name, Path());
        }
    const auto found = _map.find(key);
    return found == _map.end() ? nullptr : found->second;
}

}
