/*
 * Looks up settings by song, key or tone, with null or a default where nothing is found.
 */
#include "TapBeatsConfiguration.h"
#include "TapBeatsKeyboard.h"
#include "TapBeatsNote.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

ASSET(TapBeatsConfiguration);

const TapBeatsMidiFileConfig* TapBeatsConfiguration::GetMidiConfigByFile(const Ref<RawFile>& song) const {
    const auto own = std::ranges::find(_midiAssetConfigs, song, &TapBeatsMidiFileConfig::MidiAsset);
    // Points into the list itself, so it holds only as long as the list is unchanged.
    return own == _midiAssetConfigs.end() ? nullptr : &*own;
}

int TapBeatsConfiguration::GetStepStampSpanByFile(const Ref<RawFile>& song) const {
    const auto* const own = GetMidiConfigByFile(song);
    // A listed song uses its own value even if that is 0; the default is only for songs not
    // listed.
    return own ? own->StepStamp : _defaultStepStamp;
}

const TapBeatsMusicScoreLineConfig* TapBeatsConfiguration::GetMusicScoreLineConfigByIndex(int keyIndex) const {
    return keyIndex >= 0 && keyIndex < int(_musicScoreConfig.size()) ? &_musicScoreConfig[std::size_t(keyIndex)] : nullptr;
}

const TapBeatsMusicScoreLineConfig* TapBeatsConfiguration::GetMusicScoreLineConfig(int tone) const {
    // If two lines show the same tone, the first in the list wins.
    const auto line = std::ranges::find_if(_musicScoreConfig, [&](const auto& one) { return std::ranges::count(one.NoteKeys, tone) > 0; });
    return line == _musicScoreConfig.end() ? nullptr : &*line;
}

}
