/*
 * Declares the component that holds the game's configuration, player and current level, and the
 * generator that supplies levels with songs. The generator looks for the component above the
 * level's object, borrows configuration and player from it, and reports the level back through
 * SetCurrentLevel.
 */
#pragma once
#include "TapBeatsLevel.h"
#include "common/tools/Pickers.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

/// The game itself: its instrument stands for all levels.
class TapBeats : public Component {
public:
    Ref<TapBeatsConfiguration> Configuration() const { return _configuration; }
    Ref<::External::MIDIPlayer::MidiPlayerByStream> MidiPlayer() const { return _midiPlayer; }
    /// In place of the one before.
    void SetCurrentLevel(TapBeatsLevel& level);

private:
    static constexpr int TAPBEATS_MIDIPLAYER_BUFFERSIZE = 128, TAPBEATS_CHANNEL_COUNT = 2;
    void OnCreate() override;
    void OnDestroy() override;

    Ref<TapBeatsConfiguration> _configuration;
    Ref<::External::MIDIPlayer::MidiPlayerByStream> _midiPlayer;
    // Not among the described fields: it is set while the game runs and is null until the first
    // level is configured.
    Ref<TapBeatsLevel> _currentLevel;

    BOOST_DESCRIBE_CLASS(TapBeats, (Component), (), (), (_configuration, _midiPlayer))
};

/// Another song for each level.
class TapBeatsLevelGenerator : public LevelGenerator {
public:
    static constexpr char AssetName[] = "TapBeats";
    // Songs are drawn anew at each request and not by number, so the largest int stands for "no
    // limit".
    int ConfigurationCount() const override { return std::numeric_limits<int>::max(); }
    bool AreSingleLevelGenerators() const override { return false; }
    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) override;
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& excluding) override;
    const std::vector<Ref<RawFile>>& MidiFiles() const { return _midiFiles; }

private:
    std::vector<Ref<RawFile>> _midiFiles;
    int _autoPlayNoteCount = 0;
    // Empty until GetRandomParameters first fills it from _midiFiles.
    std::optional<KivCommon::RandomListInTurn<Ref<RawFile>>> _randomMidiList;

    BOOST_DESCRIBE_CLASS(TapBeatsLevelGenerator, (LevelGenerator), (), (), (_midiFiles, _autoPlayNoteCount))
};

}
