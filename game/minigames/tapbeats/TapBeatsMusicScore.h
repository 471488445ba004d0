#pragma once
#include "TapBeatsNote.h"
#include "engine/draw/SortingGroup.h"
#include "game/playables/blocks/NodeCyclicScroll.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

/// The river on which a song floats by. It follows the stamp that the level has come to: at the pace of the song, and softly at the end.
class TapBeatsMusicScore : public Component {
public:
    using Stamps = std::function<void(int stamp)>;

    void Initialize(TapBeatsConfiguration& configuration, const std::vector<TapBeatsMidiMessage>& notes, const Box& visualRect, Stamps onReceiveStamp,
                    std::vector<Ref<SortingGroup>> partySeats, TapBeatsNote::NoteAction onNoteTouched);
    void Uninitialize();

    /// Where it shall go. Notes before that are over, and drift away.
    void SetCurrentStamp(int stamp);
    int GetCurrentStamp() const { return _currentStamp; }
    /// Stands still until it shall go on.
    void Stop() { _isNeedUpdate = false; }
    /// What it shows now.
    double GetUpdateStamp() const { return _updateStamp; }
    void SetUpdateStamp(double stamp) { _updateStamp = stamp; }
    /// From farther away it goes at the pace of the song.
    void SetFastSpeedStampSpanTime(float seconds) { _moveFastSpeedStampSpan = seconds * float(_configuration->SampleRate); }
    bool IsStampAlreadyArrive(int stamp) const { return stamp - _updateStamp < _configuration->PlayArriveBridgeStamp; }

    /// Null if there is none yet.
    Ref<TapBeatsNote> GetFirstNoteAfterStamp(int stamp) const;
    std::vector<Ref<TapBeatsNote>> GetNotesInStemp(int start, int end) const;
    const std::vector<Ref<TapBeatsNote>>& GetPlayedNotes() const { return _playedKeepNotes; }
    SceneObject& MoveNode() const { return *_moveNode; }
    int GetFrogCountInParty() const { return _frogCountInParty; }
    void ReleasePlayedNote(TapBeatsNote& note);
    void ReleasePlayedNotes();

    /// To the party, or into the water.
    void TakeOffAnimalFromNote(TapBeatsNote& note, bool isToParty);
    void PartyFrogSing() const;
    void FallAllFrogIntoWater();

    /// What is far away draws together.
    static double GetRealPositionStamp(double stamp, double shown, double nearest) { return shown + (stamp - shown) * (1 - (stamp - shown) / nearest); }

private:
    static constexpr float TAPBEATS_MUSICSCORE_LINE_SPEED_MIN = 0.5f, TAPBEATS_MUSICSCORE_LINE_SPEED_MAX = 1.5f;
    static constexpr float DRIFTS_TO = -5, DRIFTS_TO_IF_HIGH = -2, DRIFTS = 2;      // where played notes go, also in a high window, and in how many seconds
    static constexpr float GUEST_SIZE = 1.65f, SITS_DOWN = 0.3f;        // as seen from its seat, and in how many seconds

    void OnLateUpdate() override;
    void MoveOn(double distance, double seconds);
    void Scroll();
    void CreateNotes();
    void ReleaseNote(TapBeatsNote& note);
    void HandleNoteFadeoutFinish(TapBeatsNote& note);
    void Return(const Ref<TapBeatsNote>& note);
    void AnimalTakePartySeat(TapBeatsAnimal& animal);
    double GetTimeStampToXScale() const { return _configuration->ScrollSpeed / double(_configuration->SampleRate); }

    Ref<SceneObject> _moveNode;
    Ref<NodeCyclicScroll> _river, _wave;
    std::vector<Ref<NodeCyclicScroll>> _lines;

    Ref<TapBeatsConfiguration> _configuration;
    Stamps _onReceiveStamp;
    TapBeatsNote::NoteAction _onNoteTouched;
    std::deque<Ref<TapBeatsNote>> _notesQueue;                          // still to come
    std::vector<Ref<TapBeatsNote>> _notesInRemove, _playedKeepNotes;
    std::vector<TapBeatsMidiMessage> _noteDatas;
    std::size_t _currentEndDataIndex = 0;                               // the next to be made
    double _updateStamp = 0, _stampUpdateSpeed = 0, _lastUpdateTime = 0;
    int _currentStamp = 0;
    float _moveFastSpeedStampSpan = 88200;
    Box _visualRect{{-6, -4}, {6, 4}};
    bool _isNeedUpdate = false;
    std::vector<Ref<SortingGroup>> _partySeats;
    std::vector<Ref<TapBeatsAnimal>> _seatAnimals;
    int _frogCountInParty = 0;

    BOOST_DESCRIBE_CLASS(TapBeatsMusicScore, (Component), (), (), (_moveNode, _river, _wave, _lines))
};

}
