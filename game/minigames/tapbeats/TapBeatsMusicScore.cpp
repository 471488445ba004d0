/*
 * Scrolls the song past the child and keeps its notes from their appearance to their return to the
 * pool. SetCurrentStamp sets a target, and OnLateUpdate moves _updateStamp towards it, shifts the
 * scenery, creates notes at the right edge and reports to the level when the target is near. A
 * note goes from _notesQueue to _playedKeepNotes once the target reaches it, then to
 * _notesInRemove while it fades. Animals riding on notes take a party seat or jump into the water.
 */
#include "TapBeatsMusicScore.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

COMPONENT(TapBeatsMusicScore);

void TapBeatsMusicScore::Initialize(TapBeatsConfiguration& configuration, const std::vector<TapBeatsMidiMessage>& notes, const Box& visualRect, Stamps onReceiveStamp,
                                    std::vector<Ref<SortingGroup>> partySeats, TapBeatsNote::NoteAction onNoteTouched) {
    _configuration = configuration;
    _noteDatas = notes;
    _visualRect = visualRect;
    _onReceiveStamp = std::move(onReceiveStamp);
    _partySeats = std::move(partySeats);
    _onNoteTouched = std::move(onNoteTouched);
    _seatAnimals.clear();
    for (const auto& line : _lines) line->SetOffsetScale(The<Whim>().Between(TAPBEATS_MUSICSCORE_LINE_SPEED_MIN, TAPBEATS_MUSICSCORE_LINE_SPEED_MAX));
}

void TapBeatsMusicScore::Uninitialize() {
    // Comes first, because it moves the played notes to _notesInRemove, which is given back below
    // without waiting for the fade.
    ReleasePlayedNotes();
    _seatAnimals.clear();
    for (const auto& note : std::exchange(_notesQueue, {})) Return(note);
    for (const auto& note : std::exchange(_notesInRemove, {})) Return(note);
    _noteDatas.clear();
    // Without this callback OnLateUpdate does nothing.
    _onReceiveStamp = nullptr;
    Stop();
}

void TapBeatsMusicScore::SetCurrentStamp(int stamp) {
    _currentStamp = stamp;
    _isNeedUpdate = true;
    // The queue is in song order, so the front is enough. A target of 44099 takes a note at 44099
    // and leaves one at 44100.
    while (!_notesQueue.empty() && _notesQueue.front()->Stamp() <= stamp) {
        TapBeatsNote& note = *_notesQueue.front();
        _notesQueue.pop_front();
        // Animals of lit notes go to the party, those of notes passed over go into the water.
        TakeOffAnimalFromNote(note, note.IsInCorrectRhythm);
        _playedKeepNotes.push_back(note);
        // Off the moving node, so scrolling no longer carries it away.
        note.Object().SetParent(Object(), Keep::WorldPlace);
        const Vec3 place = note.Object().position;
        note.DoLocalMove({The<Stage>().IsHigh() ? DRIFTS_TO_IF_HIGH : DRIFTS_TO, place.y, place.z}, DRIFTS);       // who stands on it stays in view
    }
}

// Moving on

void TapBeatsMusicScore::OnLateUpdate() {
    if (!_onReceiveStamp) return;
    const double now = World::Get().time.real, seconds = _lastUpdateTime == 0 ? World::Get().time.delta : now - _lastUpdateTime;    // music knows no slow motion
    _lastUpdateTime = now;
    const double distance = _currentStamp - _updateStamp;
    // Reports each frame near the target and not just on arrival, so a step can light up early and
    // the level can ask again while notes are missing.
    if (distance < _configuration->PlayArriveBridgeStamp) _onReceiveStamp(int(std::ceil(_updateStamp)));
    // Asked again, because the callback may have led to Uninitialize.
    if (!_isNeedUpdate || !_onReceiveStamp) return;
    MoveOn(distance, seconds);
    if (_updateStamp == _currentStamp) {
        // Cleared before the callback, which may set a new target and raise the flag again.
        _isNeedUpdate = false;
        _onReceiveStamp(_currentStamp);
    }
    Scroll();
    CreateNotes();
    for (const auto& note : _notesQueue)
        note->Object().position.x = float(GetTimeStampToXScale() * GetRealPositionStamp(note->Stamp(), _updateStamp, _configuration->NoteNearestStamp));
}

void TapBeatsMusicScore::MoveOn(double distance, double seconds) {
    const double target = _currentStamp;
    // Far from the target the song runs at its own pace, one second of samples each second.
    if (distance >= _configuration->PlayArriveBridgeStamp) {
        _updateStamp += _configuration->SampleRate * seconds;
        // The spring takes over from this speed, so the change is not felt as a jolt.
        _stampUpdateSpeed = _configuration->SampleRate;
    } else if (seconds > 0) {                       // a spring that never swings past its rest
        // Zero up to one span away and 1 from two spans on: with a span of 1000, a distance of
        // 1500 gives 0.5.
        const double far = std::clamp((distance - _moveFastSpeedStampSpan) / _moveFastSpeedStampSpan, 0.0, 1.0);
        // The farther away, the shorter the smoothing time and the stronger the pull. The lower
        // limit keeps the divisor above zero.
        const double pull = 2 / std::max(1e-4, _configuration->NoteMoveSmoothTime_MAX - far * _configuration->NoteMoveSmoothTime_SPAN);
        // The exact solution of a critically damped spring over the whole frame, so a long frame
        // does not make it unstable.
        const double away = _updateStamp - target, drift = (_stampUpdateSpeed + pull * away) * seconds, fade = std::exp(-pull * seconds);
        _stampUpdateSpeed = (_stampUpdateSpeed - pull * drift) * fade;
        _updateStamp = target + (away + drift) * fade;
    }
    // OnLateUpdate tests for equality, so the last fraction is skipped: with a target of 100, 99.5
    // becomes 100.
    if (_updateStamp > target - 1) _updateStamp = target;           // a sample is nothing
}

void TapBeatsMusicScore::Scroll() {
    const float way = float(GetTimeStampToXScale() * _updateStamp);
    _moveNode->position.x = -way;
    if (_wave) _wave->SetOffset(way * _configuration->WaveMoveSpeedParam);
    if (_river) _river->SetOffset(way * _configuration->RiverMoveSpeedParam);
    for (const auto& line : _lines) line->SetOffset(way);
    // SetCurrentStamp takes only notes that are already queued. One created later is caught here
    // once the song has passed it.
    while (!_notesQueue.empty() && _notesQueue.front()->Stamp() < _updateStamp) {
        TapBeatsNote& note = *_notesQueue.front();
        _notesQueue.pop_front();
        ReleaseNote(note);
    }
}

void TapBeatsMusicScore::CreateNotes() {
    const float from = _moveNode->WorldPosition().x;
    for (; _currentEndDataIndex < _noteDatas.size(); ++_currentEndDataIndex) {
        const TapBeatsMidiMessage& data = _noteDatas[_currentEndDataIndex];
        const float x = float(GetTimeStampToXScale() * data.Msg.delta);
        // The data is in song order, so the first note beyond the right edge ends the search. With
        // the edge at 6 and the node at -12, a note at 20 lies at 8 and waits for a later frame.
        if (x + from >= _visualRect.to.x) break;
        const auto original = _configuration->GetNoteByKeyIndex(data.KeyIndex);
        if (!original) continue;
        const auto note = Borrow(original->Object(), *_moveNode)->Get<TapBeatsNote>();
        note->Initialize(*_configuration, data, [this](TapBeatsNote& touched) { _onNoteTouched(touched); });
        if (data.IsAnimal && _configuration->GetRandomPartyRolePrefab())
            note->AddAnimal(*_configuration->GetRandomPartyRolePrefab()->Object().Instantiate(&note->Object())->Get<TapBeatsAnimal>());
        note->Object().position = {x, data.YPosition, -1};
        _notesQueue.push_back(note);
        note->PlayFadein();
    }
}

// Strictly after, so callers who want a note on the stamp itself pass one less. Played notes have
// left the queue and are not found.
Ref<TapBeatsNote> TapBeatsMusicScore::GetFirstNoteAfterStamp(int stamp) const {
    const auto found = std::ranges::find_if(_notesQueue, [&](const auto& note) { return note->Stamp() > stamp; });
    return found == _notesQueue.end() ? nullptr : *found;
}

// The end is not included: from 100 to 200, a note at 200 belongs to the next step.
std::vector<Ref<TapBeatsNote>> TapBeatsMusicScore::GetNotesInStemp(int start, int end) const {
    std::vector<Ref<TapBeatsNote>> notes;
    std::ranges::copy_if(_notesQueue, std::back_inserter(notes), [&](const auto& note) { return note->Stamp() >= start && note->Stamp() < end; });
    return notes;
}

// Gone

void TapBeatsMusicScore::ReleaseNote(TapBeatsNote& note) {
    if (note.IsStayWhenRelease()) note.Object().SetParent(Object(), Keep::WorldPlace);
    // Listed before the fade starts, since the fade's callback strikes it off again.
    _notesInRemove.push_back(note);
    // The role has to leave before the note returns to the pool, or it would go along as its
    // child.
    if (const auto role = note.LeadingRole()) {
        role->Object().SetParent(*_moveNode, Keep::WorldPlace);
        role->StopAllAnimation();
        role->JumpToWater(role->Object().position, 0);
        note.SetLeadingRole(nullptr);
    }
    TakeOffAnimalFromNote(note, false);
    note.PlayFadeout([this](TapBeatsNote& faded) { HandleNoteFadeoutFinish(faded); });
}

void TapBeatsMusicScore::HandleNoteFadeoutFinish(TapBeatsNote& note) {
    std::erase(_notesInRemove, Ref(note));
    Return(note);
}

void TapBeatsMusicScore::Return(const Ref<TapBeatsNote>& note) {
    if (!note) return;
    note->Uninitialize();
    Ref<SceneObject> object = note->Object();
    GiveBack(object);
}

void TapBeatsMusicScore::ReleasePlayedNote(TapBeatsNote& note) {
    const bool wasFading = std::erase(_notesInRemove, Ref(note)) > 0;       // the song ended, and then it was jumped on
    // A note in neither list is left alone, so one already given back is not released twice.
    if (std::erase(_playedKeepNotes, Ref(note)) > 0 || wasFading) ReleaseNote(note);
}

void TapBeatsMusicScore::ReleasePlayedNotes() {
    for (const auto& note : std::exchange(_playedKeepNotes, {})) {
        // Back on the moving node, so it drifts off with the song while fading. ReleaseNote takes
        // it off again if it is to stay.
        note->Object().SetParent(*_moveNode, Keep::WorldPlace);
        ReleaseNote(*note);
    }
}

// The party

void TapBeatsMusicScore::TakeOffAnimalFromNote(TapBeatsNote& note, bool isToParty) {
    const auto animal = note.TakeOffAnimal();
    if (!animal) return;
    if (isToParty) return AnimalTakePartySeat(*animal);
    animal->Object().SetParent(*_moveNode, Keep::WorldPlace);
    animal->JumpToWater(animal->Object().position, 0);
}

void TapBeatsMusicScore::AnimalTakePartySeat(TapBeatsAnimal& animal) {
    SceneObject& object = animal.Object();
    if (!animal.GetPartySeatWhenCorrect() || _partySeats.empty()) {
        object.SetParent(Object(), Keep::WorldPlace);
        animal.TurnLeftDirection();
        return animal.JumpToLand({DRIFTS_TO, object.position.y}, 0);
    }
    // With five seats the first five guests get their own, and later ones all take the last.
    SceneObject& seat = _partySeats[std::min(_partySeats.size() - 1, std::size_t(_frogCountInParty++))]->Object();
    // Hides the earlier guest before the newcomer becomes a child of the seat, or it would be
    // hidden too.
    for (const auto& there : seat.Children()) there->SetActive(false);
    object.SetParent(seat, Keep::WorldPlace);
    To(object, object.scale, Vec3(GUEST_SIZE), SITS_DOWN);      // its note may have been swelling, and the shore changes when the window is turned
    animal.JumpToLand(Vec2(0), 0);
    animal.TurnLeftDirection();
    animal.PlayJoinParty();
    _seatAnimals.push_back(animal);
}

// Guests busy with another animation are passed over, so it is not cut short.
void TapBeatsMusicScore::PartyFrogSing() const {
    for (const auto& animal : _seatAnimals)
        if (animal && !animal->IsPlayingAnimation()) animal->PlaySing();
}

void TapBeatsMusicScore::FallAllFrogIntoWater() {
    // The list is emptied at once, so these guests are no longer asked to sing.
    for (const auto& animal : std::exchange(_seatAnimals, {}))
        if (animal) animal->JumpToWater(Vec2(animal->Object().position) + Vec2(1, -1), 0.5f);
}

}
