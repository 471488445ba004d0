/*
 * Keeps one MIDI player for the whole game and gives each level a song to play on it. The
 * generator draws a song in GetRandomParameters; ConfigureLevel later hands it to the level
 * together with the game's configuration and player, then registers the level with TapBeats.
 * TapBeats ends the registered level when another takes its place or when it is itself destroyed.
 * A rule for assets at the end looks for songs without playable notes.
 */
#include "TapBeats.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "game/core/base/SceneObjectPool.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

COMPONENT(TapBeats);
ASSET(TapBeatsLevelGenerator);

void TapBeats::OnCreate() {
    if (!_midiPlayer) return Log::Error("tap beats needs its player", Object().Path());
    _midiPlayer->Initialize(_configuration->SampleRate, TAPBEATS_CHANNEL_COUNT, TAPBEATS_MIDIPLAYER_BUFFERSIZE, _configuration->SoundfontsFile);
    _midiPlayer->Sequencer()->SetPlaySpeed(_configuration->PlaySpeed);
    _midiPlayer->GetSynthesizer()->SetMixGain(_configuration->MixGain);
}

void TapBeats::SetCurrentLevel(TapBeatsLevel& level) {
    if (_currentLevel) _currentLevel->Uninitialize();
    _currentLevel = level;
}

void TapBeats::OnDestroy() {
    // The level was given the player in ConfigureLevel, so it ends before the player does.
    if (_currentLevel) _currentLevel->Uninitialize();
    if (_midiPlayer) _midiPlayer->Uninitialize();
    const auto pool = Core::Base::SceneObjectPool::Instance();
    if (!pool) return;                              // everything ends
    // Pools belong to their templates, so each template of the configuration is named here. Lines
    // may leave some of them out.
    const auto forget = [&](const auto& source) { if (source) pool->DestroyPool(source->Object()); };
    for (const auto& line : _configuration->GetMusicScoreLineConfigs()) {
        forget(line.Character);
        forget(line.Effect);
        forget(line.NotePrefab);
    }
    if (_configuration->ShortLinePrefab) pool->DestroyPool(*_configuration->ShortLinePrefab);
}

void TapBeatsLevelGenerator::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) {
    const auto game = cache.Object().GetAbove<TapBeats>();
    const auto level = cache.Get<TapBeatsLevel>();
    if (!game || !level || !game->MidiPlayer()) return Log::Error("tap beats needs its game, its level and its player", cache.Object().Path());
    // The cast is to a reference: parameters of another type throw std::bad_cast instead of giving
    // null.
    level->Initialize(*game->Configuration(), *game->MidiPlayer(), dynamic_cast<const TapBeatsLevelParameters&>(*parameters));
    game->SetCurrentLevel(*level);
}

std::shared_ptr<const IMinigameParameters> TapBeatsLevelGenerator::GetRandomParameters(const PlayedMinigame&) {
    // Made at the first request and kept, so that the turn of the songs goes on from level to
    // level.
    if (!_randomMidiList) _randomMidiList.emplace(_midiFiles);
    _randomMidiList->debug = true;
    return std::make_shared<TapBeatsLevelParameters>(_randomMidiList->GetAny(), _autoPlayNoteCount);
}

/// Every song can be tapped.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    // Without the game's data there is nothing to check, and loading it would be pointless.
    if (!World::Get().resources.Has("data/tapbeats/Difficulties.json")) return;
    const auto& levels = World::Get().Load<DifficultyPool>("data/tapbeats/Difficulties");
    const auto& configuration = World::Get().Load<TapBeatsConfiguration>("data/tapbeats/Configuration");
    for (int i = 0; i < levels.DifficultyCount(); ++i)
        for (const auto& generator : levels.GetDifficultySettings(i).GetLevelGenerators())
            for (const auto& song : dynamic_cast<const TapBeatsLevelGenerator&>(*generator).MidiFiles())
                if (TapBeatsSong(configuration, song).Notes().empty()) tell(std::string(song->Name()) + ": no note of it has a key");
});

}
