#pragma once
#include "TapBeatsAnimal.h"
#include "engine/data/RawFile.h"
#include "game/playables/blocks/LocalizeSelector.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

class TapBeatsKey;
class TapBeatsNote;

/// One line of the score, and its key.
struct TapBeatsMusicScoreLineConfig {
    int KeyBoardIndex = 0;                          ///< its own place in the list
    float YPosition = 0;
    std::vector<int> NoteKeys;                      ///< the tones that it shows
    ::Color Color{1, 1, 1, 1};
    Ref<LocalizeSelector> Character, Effect;        ///< what is drawn on notes and key, and what a note does when it is played
    VectorImage KeyImage;
    Ref<TapBeatsNote> NotePrefab;
    BOOST_DESCRIBE_CLASS(TapBeatsMusicScoreLineConfig, (), (KeyBoardIndex, YPosition, NoteKeys, Color, Character, Effect, KeyImage, NotePrefab), (), ())
};

/// How the notes of a song are put together to steps.
struct TapBeatsMidiFileConfig {
    Ref<RawFile> MidiAsset;
    int StepStamp = 0;
    BOOST_DESCRIBE_CLASS(TapBeatsMidiFileConfig, (), (MidiAsset, StepStamp), (), ())
};

/// Stamps are places in a song, in samples of sound.
class TapBeatsConfiguration : public Asset {
public:
    static constexpr char ASSET_NAME[] = "TapBeats_Configuration";
    float PlaySpeed = 10, ScrollSpeed = 0.1f;        ///< units of the score for a second of the song
    Ref<RawFile> SoundfontsFile;
    bool ReplayAtParty = false;                     ///< the whole song once more
    int SampleRate = 44100;
    float MixGain = 0.125f;                         ///< songs are played at full force
    float RiverMoveSpeedParam = 1.4f, WaveMoveSpeedParam = 1.2f;
    int PlayArriveBridgeStamp = 22050;              ///< nearer notes have arrived
    float NoteMoveSmoothTime_MAX = 1, NoteMoveSmoothTime_SPAN = 0.6f;       ///< seconds
    float NoteDurationMultipler = 3;                ///< a note that waits for the next tap rings on
    float TapCooldown = 0.2f;                       ///< seconds
    int NoteNearestStamp = 220500;                  ///< how much what is far away draws together
    float LeadingRoleWakeupDelay = 0.3f;            ///< seconds under water
    int PartySingMinNotePerStep = 3;
    Ref<TapBeatsAnimal> LeadingRolePrefab, PlayHintRolePrefab;
    Ref<TapBeatsKey> PianoKeyPrefab;
    Ref<SceneObject> ShortLinePrefab;               ///< below notes of the first line

    /// Null if the song has none of its own.
    const TapBeatsMidiFileConfig* GetMidiConfigByFile(const Ref<RawFile>& song) const;
    int GetStepStampSpanByFile(const Ref<RawFile>& song) const;
    const std::vector<TapBeatsMusicScoreLineConfig>& GetMusicScoreLineConfigs() const { return _musicScoreConfig; }
    /// Null if there is none.
    const TapBeatsMusicScoreLineConfig* GetMusicScoreLineConfigByIndex(int keyIndex) const;
    const TapBeatsMusicScoreLineConfig* GetMusicScoreLineConfig(int tone) const;
    // Of a line; white, none or null if there is no such line.
    ::Color GetNoteColor(int keyIndex) const { return Of(keyIndex, &TapBeatsMusicScoreLineConfig::Color); }
    VectorImage GetPianoKeyImage(int keyIndex) const { return Of(keyIndex, &TapBeatsMusicScoreLineConfig::KeyImage); }
    Ref<TapBeatsNote> GetNoteByKeyIndex(int keyIndex) const { return Of(keyIndex, &TapBeatsMusicScoreLineConfig::NotePrefab); }
    Ref<LocalizeSelector> GetNoteEffectByKeyIndex(int keyIndex) const { return Of(keyIndex, &TapBeatsMusicScoreLineConfig::Effect); }
    Ref<TapBeatsAnimal> GetPlayHintRolePrefab() const { return PlayHintRolePrefab; }
    Ref<TapBeatsAnimal> GetRandomPartyRolePrefab() const { return PlayHintRolePrefab; }

private:
    template <class T> T Of(int keyIndex, T TapBeatsMusicScoreLineConfig::*field) const {
        const auto* const line = GetMusicScoreLineConfigByIndex(keyIndex);
        return line ? line->*field : TapBeatsMusicScoreLineConfig().*field;
    }

    std::vector<TapBeatsMidiFileConfig> _midiAssetConfigs;
    int _defaultStepStamp = 4410;
    std::vector<TapBeatsMusicScoreLineConfig> _musicScoreConfig;

    BOOST_DESCRIBE_CLASS(TapBeatsConfiguration, (), (PlaySpeed, ScrollSpeed, SoundfontsFile, ReplayAtParty, SampleRate, MixGain, RiverMoveSpeedParam, WaveMoveSpeedParam,
        PlayArriveBridgeStamp, NoteMoveSmoothTime_MAX, NoteMoveSmoothTime_SPAN, NoteDurationMultipler, TapCooldown, NoteNearestStamp, LeadingRoleWakeupDelay,
        PartySingMinNotePerStep, LeadingRolePrefab, PlayHintRolePrefab, PianoKeyPrefab, ShortLinePrefab), (), (_midiAssetConfigs, _defaultStepStamp, _musicScoreConfig))
};

}
