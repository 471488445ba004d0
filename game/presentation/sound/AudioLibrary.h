#pragma once
#include "common/sound/SoundInfo.h"

namespace KivoWorld::Presentation {

/// Sounds by their names in small letters, such as spoken words.
class AudioLibrary : public Asset {
public:
    static constexpr char AssetName[] = "AudioLibrary";

    /// Null if there is none; the key is not changed.
    Ref<KivCommon::SoundInfo> ResolveInfo(const std::string& key) const;
    const std::vector<Ref<KivCommon::SoundInfo>>& GetEntries() const { return _entries; }

private:
    std::vector<Ref<KivCommon::SoundInfo>> _entries;
    mutable std::map<std::string, Ref<KivCommon::SoundInfo>> _map;          // filled at the first question

    BOOST_DESCRIBE_CLASS(AudioLibrary, (), (), (), (_entries))
};

}
