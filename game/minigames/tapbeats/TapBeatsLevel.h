#pragma once
#include "TapBeatsKeyboard.h"
#include "TapBeatsMusicScore.h"
#include "game/minigames/midi/MidiPlayers.h"
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

struct TapBeatsLevelParameters : IMinigameParameters {
    Ref<RawFile> MidiFile;
    int AutoPlayNoteCount;                          ///< so many notes play by themselves at first
    TapBeatsLevelParameters(Ref<RawFile> song, int autoPlayNoteCount) : MidiFile(song), AutoPlayNoteCount(autoPlayNoteCount) {}
};

/// A song that goes on when the child taps. A leading role jumps from note to note, and all end at a party.
class TapBeatsLevel : public Component {
public:
    void Initialize(TapBeatsConfiguration& configuration, ::External::MIDIPlayer::MidiPlayerByStream& midiPlayer, const TapBeatsLevelParameters& parameters);
    void Uninitialize();

    const TapBeatsSong& Song() const { return _song; }
    Ref<TapBeatsKeyboard> KeyBoard() const { return _keyBoard; }
    /// Those that may be tapped now.
    const std::vector<Ref<TapBeatsNote>>& InRhythmNotes() const { return _inRhythmNotes; }

private:
    static constexpr float TAPBEATS_PARTY_SEAT_RANDOM_Y_OFFSET = 0.5f, TAPBEATS_PARTY_SEAT_RANDOM_SCALE = 0.1f;
    static constexpr int TAPBEATS_SEAT_SORGINGORDER_BEGIN = 11;

    void OnDestroy() override { Uninitialize(); }
    void Setup();
    void StartPlay();

    // What the child does
    void HandleOnCorrectKeyPress(int);
    void HandleOnMusicNoteTouch(TapBeatsNote& note);
    void HandleOnTouch();
    void HandleOnTouchNote(Ref<TapBeatsNote> note);
    void AlertWrongPress();
    void ResetHint();

    // The song
    void HandleOnMusicScoreInRhythm(int stamp);
    void GetIntoRhythm(int stamp);
    void MoveNextStep(Ref<TapBeatsNote> note);
    void TurnOffRhythmNote();
    void PlayToStamp(int endStamp);
    void PushMessageToPlayList(MIDISynthesis::MidiMessage message, int baseStamp);
    float SecondsToNextStep(const TapBeatsNote& note) const;
    void FinishSong();
    void HandleLevelFinish();
    void HandlePlayableTimeOut() { _isInPlay = true; }

    // The leading role
    void CreateLeadingRole();
    void DestroyLeadingRole();
    void LeadingRoleJumpByPlay(const Ref<TapBeatsNote>& note, const Ref<TapBeatsNote>& next);
    void JumpLeadingRoleToNote(TapBeatsNote& note);
    void HandleLeadingRoleJumpFinish();
    void HandleNoteAlreadyFalldown(TapBeatsNote& note);
    void LeadingRoleJumpIntoWater();
    void LeadingRoleFallIntoWater();
    void LeaveLandingNote();
    void WantRescueLeadingRole(float extraDelay);
    void HandleCheckLandingTiming();

    // The party
    void RandomPutSeat();
    void StartParty();
    void HandlePartyTimelineComplete(Ref<Timeline>);

    Ref<TapBeatsConfiguration> _configuration;
    float _endLineOffsetX = 0;                      // where notes are played
    Ref<TapBeatsMusicScore> _musicScore;
    Ref<TapBeatsKeyboard> _keyBoard;
    Box _visualRect{{-6, -4}, {6, 4}};
    std::vector<Ref<SortingGroup>> _partySeats;
    Ref<Director> _partyTimeline;
    std::vector<Ref<SceneObject>> _partyGirlFrogs;
    Ref<BcTouchable> _touchable;                    // what lies between keys and notes
    std::vector<Ref<Invokable>> _onPlayStep;

    bool _hasInitialize = false;
    Ref<::External::MIDIPlayer::MidiPlayerByStream> _midiPlayer;
    std::optional<TapBeatsLevelParameters> _parameters;
    TapBeatsSong _song;
    int _currentStamp = 0;                          // the song has been played up to here
    std::size_t _currentTapIndex = 0;               // the next of its messages
    bool _isInPlay = false, _isInIntro = false;
    double _touchLimitTime = 0, _nothingIsWrongUntil = 0;
    std::vector<Ref<TapBeatsNote>> _inRhythmNotes;
    Delay _levelFinishTimer, _playableTimeoutTimer, _checkLandingTimer;
    int _correctNoteCount = 0;
    Ref<TapBeatsAnimal> _leadingRole;
    Ref<TapBeatsNote> _landingNote;                 // it stands there, or jumps there

    BOOST_DESCRIBE_CLASS(TapBeatsLevel, (Component), (), (), (_endLineOffsetX, _musicScore, _keyBoard, _visualRect, _partySeats, _partyTimeline, _partyGirlFrogs, _touchable, _onPlayStep))
};

}
