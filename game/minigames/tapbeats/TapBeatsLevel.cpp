/*
 * Runs one song from its lead-in to the party. When the music score reports that it is close to
 * its target, GetIntoRhythm lights the notes and keys of the step there. A tap on one of them goes
 * through HandleOnTouchNote to MoveNextStep, which lets PlayToStamp send the step's MIDI messages
 * and give the score its next target. Song, score and player are all counted in samples, while
 * taps, cooldowns and rescues run on the game clock. The leading role follows the tapped notes,
 * and falls into the water when a tap matches none.
 */
#include "TapBeatsLevel.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/HintSystem.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/playables/loop/MinigameController.h"
#include <ranges>
#include <set>

namespace KivoWorld::Playables::CategoryGames::TapBeats {

using MIDISynthesis::MidiMessage;

COMPONENT(TapBeatsLevel);

static constexpr float LEAD_IN = 3, BREATH = 1;                 // seconds
static constexpr float GOES_ON = 0.5f;                          // seconds: one tap plays all that is lit, but the finger may go on to the next of it

void TapBeatsLevel::Initialize(TapBeatsConfiguration& configuration, ::External::MIDIPlayer::MidiPlayerByStream& midiPlayer, const TapBeatsLevelParameters& parameters) {
    // A further song starts from nothing: the timers, role and notes of the last one are gone
    // before anything new is set.
    Uninitialize();
    _hasInitialize = true;
    if (_partyTimeline) _partyTimeline->Object().SetActive(false);
    _midiPlayer = midiPlayer;
    _configuration = configuration;
    _parameters = parameters;
    _keyBoard->Initialize(configuration, [this](int key) { HandleOnCorrectKeyPress(key); }, [this] { AlertWrongPress(); });
    // StartParty switches the keyboard off, so it has to come back on for the next song.
    _keyBoard->Object().SetActive(true);
    _musicScore->Object().position = {_endLineOffsetX, 0, 0};
    CreateLeadingRole();
    Setup();
    if (_touchable) _touchable->OnTouchEvent.Add(this, &TapBeatsLevel::HandleOnTouch);
    RandomPutSeat();
    StartPlay();
    _correctNoteCount = 0;
}

void TapBeatsLevel::Setup() {
    _song = TapBeatsSong(*_configuration, _parameters->MidiFile);
    if (_song.Notes().empty()) Log::Error("no note of this song has a key", std::string(_parameters->MidiFile->Name()));
    _song.SeatAnimals(int(_partySeats.size()));
    _musicScore->Initialize(*_configuration, _song.Notes(), _visualRect, [this](int stamp) { HandleOnMusicScoreInRhythm(stamp); }, _partySeats,
                            [this](TapBeatsNote& note) { HandleOnMusicNoteTouch(note); });
}

void TapBeatsLevel::Uninitialize() {
    // Initialize and OnDestroy both come here, so the flag turns a second call, or one before any
    // song, into nothing.
    if (!std::exchange(_hasInitialize, false)) return;
    _inRhythmNotes.clear();
    for (const auto& timer : {_levelFinishTimer, _playableTimeoutTimer, _checkLandingTimer}) timer.Cancel();
    // The role may be the child of a note, so it goes before the score gives its notes back.
    DestroyLeadingRole();
    if (_touchable) _touchable->OnTouchEvent.Remove(this, &TapBeatsLevel::HandleOnTouch);
    if (_keyBoard) _keyBoard->Uninitialize();
    if (_musicScore) _musicScore->Uninitialize();
    _song = {};
}

void TapBeatsLevel::StartPlay() {
    const auto& notes = _song.Notes();
    // The score starts three seconds of song early: at 44100 samples a second that is 132300
    // samples before the first stamp.
    _musicScore->SetUpdateStamp(_song.FirstStamp() - double(LEAD_IN) * _configuration->SampleRate);
    if (!notes.empty()) _keyBoard->HintKey(notes.front().KeyIndex, 0.1f);
    _currentTapIndex = 0;
    // Taps are ignored until the timer below or the score's first report sets this. While it is
    // false PlayToStamp can't finish the song either.
    _isInPlay = false;
    _isInIntro = true;
    _playableTimeoutTimer = After(BREATH, this, &TapBeatsLevel::HandlePlayableTimeOut);
    // Sends only what lies before the first note: with that note at 1000, messages below 999 sound
    // now and the rest wait for a tap.
    PlayToStamp(notes.empty() ? -1 : notes.front().Msg.delta - 1);
    if (_touchable) _touchable->Object().SetActive(true);
}

// What the child does

void TapBeatsLevel::HandleOnCorrectKeyPress(int) { HandleOnTouchNote(_inRhythmNotes.empty() ? nullptr : _inRhythmNotes.front()); }
void TapBeatsLevel::HandleOnMusicNoteTouch(TapBeatsNote& note) { HandleOnTouchNote(note); }

void TapBeatsLevel::HandleOnTouch() {
    // With nothing lit, a touch beside the keys is no mistake.
    if (!_inRhythmNotes.empty()) AlertWrongPress();
}

void TapBeatsLevel::HandleOnTouchNote(Ref<TapBeatsNote> note) {
    // Stands before the checks, so even a tap that is then ignored calls off the waiting rescue.
    _checkLandingTimer.Cancel();
    const double now = World::Get().time.now;
    if (!_isInPlay || now <= _touchLimitTime) return;
    // Read first, because MoveNextStep empties the list and may already fill it with the next
    // step.
    const bool wereSeveral = _inRhythmNotes.size() > 1;
    MoveNextStep(note);
    _touchLimitTime = now + _configuration->TapCooldown;
    // With a cooldown of 0.2, a chord tapped at 10 lets taps count again after 10.2, but no press
    // is called wrong until after 10.7.
    _nothingIsWrongUntil = _touchLimitTime + (wereSeveral ? GOES_ON : 0);
}

void TapBeatsLevel::AlertWrongPress() {
    if (World::Get().time.now <= _nothingIsWrongUntil) return;
    for (const auto& note : _inRhythmNotes) note->PlayTouchHint();
    _keyBoard->PlayTouchHint();
    if (const auto points = PlayerSkillPointsToAdd::Instance()) points->OnWrongAction();
}

void TapBeatsLevel::ResetHint() {
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    const auto next = _musicScore->GetFirstNoteAfterStamp(_musicScore->GetCurrentStamp());
    const auto& keys = _keyBoard->Keys();
    // The lit key is larger than its note on the water. Before that it can be touched, too, but plays nothing.
    if (next && next->CacheCollider()->IsEnabled() && !keys.empty()) hints->AddHintTap(keys[std::size_t(next->Message.KeyIndex) % keys.size()]->Get<Collider>());
}

// The song

void TapBeatsLevel::HandleOnMusicScoreInRhythm(int stamp) {
    // The score reports every frame while it is near its target. The exchange lets only the first
    // report end the intro.
    if (std::exchange(_isInIntro, false)) {
        _isInPlay = true;
        if (const auto tracker = LevelGoalTracker::Instance()) tracker->IncreaseGoal();
        ResetHint();
        _musicScore->SetFastSpeedStampSpanTime(LEAD_IN);
        if (_song.Notes().empty()) return FinishSong();         // nothing to tap
    } else if (_leadingRole->IsInWater()) WantRescueLeadingRole(0);
    GetIntoRhythm(stamp);
}

void TapBeatsLevel::GetIntoRhythm(int stamp) {
    // A lit step stays until it is played, so the repeated reports end here.
    if (!_inRhythmNotes.empty()) return;
    const auto first = _musicScore->GetFirstNoteAfterStamp(stamp - 1);     // some that were played may still lie ahead of the stamp
    // Takes all notes up to, but not including, the end of the step, since one tap plays them
    // together. If the score has not created them yet the list stays empty, and its next report
    // tries again.
    if (first) _inRhythmNotes = _musicScore->GetNotesInStemp(stamp, _song.GetNextStepEndStamp(first->Stamp()));
    if (_inRhythmNotes.empty()) return;
    _keyBoard->CleanHighLight();
    for (const auto& note : _inRhythmNotes) {
        note->GetIntoCorrectRhythm();
        _keyBoard->SetKeyHighlight(note->Message.KeyIndex);
    }
    ResetHint();                                    // from now on they can be touched
    WantRescueLeadingRole(0);
    // Counted when they light up, not when they are tapped. StartParty works out its guests from
    // this number.
    _correctNoteCount += int(_inRhythmNotes.size());
    // Takes the same way as a tap, so the cooldown can turn it down. The notes then stay lit and
    // wait for a finger.
    if (_correctNoteCount < _parameters->AutoPlayNoteCount) HandleOnCorrectKeyPress(_inRhythmNotes.front()->Message.KeyIndex);
}

// Moves the song to the end of the step whatever was tapped. With null, or a note outside the
// step, the lit notes show no success and the role ends in the water. It can be entered again from
// its own last line, when the next notes play by themselves.
void TapBeatsLevel::MoveNextStep(Ref<TapBeatsNote> note) {
    if (const auto hints = HintSystem::Instance()) hints->ClearHints();
    const int end = _song.GetNextStepEndStamp(_currentStamp);
    // Looked up before PlayToStamp, which takes the notes of this step out of the queue searched
    // here.
    const auto expected = _musicScore->GetFirstNoteAfterStamp(_currentStamp - 1);
    const bool isRight = expected && expected->IsInCorrectRhythm;
    if (std::ranges::count(_inRhythmNotes, note) > 0)
        for (const auto& played : _inRhythmNotes) {
            played->PlayCorrect();
            played->PlayNoteEffect();
        }
    if (!_inRhythmNotes.empty()) {
        InvokeExtensions::InvokeArray(_onPlayStep);
        if (const auto points = PlayerSkillPointsToAdd::Instance()) points->OnCorrectAction();
    }
    _keyBoard->CleanHighLight();
    if (note) _musicScore->TakeOffAnimalFromNote(*note, isRight);
    // Clears away the notes of the step before. After PlayToStamp it would take those just played
    // as well, and the role is about to jump on one of them.
    _musicScore->ReleasePlayedNotes();
    PlayToStamp(end);
    const auto next = _musicScore->GetFirstNoteAfterStamp(end - 1);
    // Needs the step still in _inRhythmNotes to choose between jump and fall, and empties it
    // afterwards.
    LeadingRoleJumpByPlay(note, next);
    // A step that has already arrived lights up at once, without waiting for the score's next
    // report.
    if (next && _musicScore->IsStampAlreadyArrive(next->Stamp())) GetIntoRhythm(next->Stamp());
}

void TapBeatsLevel::TurnOffRhythmNote() {
    // Animals still sitting on these notes go into the water. Those that earned the party were
    // taken off earlier in MoveNextStep.
    for (const auto& note : std::exchange(_inRhythmNotes, {})) {
        _musicScore->TakeOffAnimalFromNote(*note, false);
        note->GetOutOfRhythm();
    }
}

void TapBeatsLevel::PlayToStamp(int endStamp) {
    // One sample short of the end: for 44100 the target is 44099, so a note at 44100, which opens
    // the next step, stays in the score's queue.
    _musicScore->SetCurrentStamp(endStamp - 1);
    const auto& messages = _song.Messages();
    // The first message of the step is the zero point, so it sounds at the tap however late it
    // came, and the others keep their distance from it.
    const int base = _currentTapIndex < messages.size() ? messages[_currentTapIndex].Msg.delta : 0;
    std::set<int> keys;
    for (; _currentTapIndex < messages.size() && messages[_currentTapIndex].Msg.delta < endStamp; ++_currentTapIndex) {
        const TapBeatsMidiMessage& message = messages[_currentTapIndex];
        PushMessageToPlayList(message.Msg, base);
        // A set, so a key struck twice within the step counts once towards the singing.
        keys.insert(message.KeyIndex);
        if (!message.Msg.IsNoteOn()) continue;
        if (const auto ending = _song.StretchedEndOf(_currentTapIndex, _configuration->NoteDurationMultipler, endStamp)) PushMessageToPlayList(*ending, base);
    }
    _currentStamp = endStamp;
    if (int(keys.size()) >= _configuration->PartySingMinNotePerStep) _musicScore->PartyFrogSing();
    if (_currentTapIndex == messages.size() && _isInPlay) FinishSong();
    ResetHint();
}

/// It sounds at once, and what belongs to it as much later as it is written.
void TapBeatsLevel::PushMessageToPlayList(MidiMessage message, int baseStamp) {
    // With a base of 1000 and the player at 50000, a message written at 1600 is due at 50600.
    message.delta += _midiPlayer->CurrentStamp() - baseStamp;
    _midiPlayer->PushMidiMessage(message);
}

void TapBeatsLevel::FinishSong() {
    // From here on HandleOnTouchNote ignores taps.
    _isInPlay = false;
    _musicScore->SetFastSpeedStampSpanTime(999);
    // Rolls on three seconds past the last note or the present target, whichever is later: from
    // 441000 at 44100 samples a second to 573300.
    if (!_song.Notes().empty())
        _musicScore->SetCurrentStamp(std::max(_musicScore->GetCurrentStamp(), int(_song.Notes().back().Msg.delta)) + int(LEAD_IN) * _configuration->SampleRate);
    // Comes after the new target, which has just moved the notes still queued to the played ones.
    _musicScore->ReleasePlayedNotes();
    _keyBoard->FinishLevel();
    _levelFinishTimer = After(BREATH, this, &TapBeatsLevel::HandleLevelFinish);
}

void TapBeatsLevel::HandleLevelFinish() {
    if (_touchable) _touchable->Object().SetActive(false);
    _musicScore->ReleasePlayedNotes();
    // The new target lies one second of song beyond the place the score has really reached.
    _musicScore->SetCurrentStamp(int(std::ceil(_musicScore->GetUpdateStamp())) + _configuration->SampleRate);
    // With a party the goal is reported when the timeline stops, otherwise right here.
    if (_partyTimeline) return StartParty();
    if (const auto game = MinigameController::Instance()) game->ReachedLevelGoal();
}

// The leading role

void TapBeatsLevel::CreateLeadingRole() {
    // A child of the moving node, so it drifts with the song while it stands on no note.
    _leadingRole = _configuration->LeadingRolePrefab->Object().Instantiate(&_musicScore->MoveNode())->Get<TapBeatsAnimal>();
    _leadingRole->SetIsInWater(true, true);
    _landingNote = nullptr;
}

void TapBeatsLevel::DestroyLeadingRole() {
    if (_leadingRole) _leadingRole->Object().Destroy();
}

/// From a note on, until the next ones have arrived.
float TapBeatsLevel::SecondsToNextStep(const TapBeatsNote& note) const {
    // A note at 44100, a step end at 88200 and a bridge of 4410 give 0.9 seconds at 44100 samples
    // a second. Close steps can give zero or less, so the callers set a lower limit.
    return float(_song.GetNextStepEndStamp(note.Stamp() - 10) - note.Stamp() - _configuration->PlayArriveBridgeStamp) / float(_configuration->SampleRate);
}

void TapBeatsLevel::LeadingRoleJumpByPlay(const Ref<TapBeatsNote>& note, const Ref<TapBeatsNote>& next) {
    if (note && std::ranges::count(_inRhythmNotes, note) > 0) {
        JumpLeadingRoleToNote(*note);
        if (next) _keyBoard->HintKey(next->Message.KeyIndex, std::max(0.1f, SecondsToNextStep(*note)));
    } else LeadingRoleFallIntoWater();
    TurnOffRhythmNote();
}

void TapBeatsLevel::JumpLeadingRoleToNote(TapBeatsNote& note) {
    SceneObject& role = _leadingRole->Object();
    // The note becomes the parent first, so the jump's goal of zero is the note itself, even while
    // it drifts.
    role.SetParent(note.Object(), Keep::WorldPlace);
    float duration = 0.5f;
    _leadingRole->StopAllAnimation();
    // Out of the water it starts one unit left of the note and takes half a second. From note to
    // note it takes three tenths of the time left: 0.9 seconds give 0.27.
    if (_leadingRole->IsInWater()) role.position = {-1, 0, 0};
    else duration = std::max(0.1f, SecondsToNextStep(note) * 0.3f);
    _leadingRole->SetOnComplete([this](TapBeatsAnimal&) { HandleLeadingRoleJumpFinish(); });
    _leadingRole->JumpToPosition(Vec2(0), duration);
    // The old note lets go before the new one takes the role. The other way round, a jump to the
    // same note would leave it without one, and an old note still holding the role would drag it
    // down when it sinks.
    if (_landingNote) _landingNote->SetLeadingRole(nullptr);
    _landingNote = note;
    note.SetLeadingRole(_leadingRole);
    note.StartFalldown([this](TapBeatsNote& sunk) { HandleNoteAlreadyFalldown(sunk); });
}

void TapBeatsLevel::HandleLeadingRoleJumpFinish() {
    if (_leadingRole->IsInWater()) return;
    // During the jump the note may have been released or have lost the role. Then there is nothing
    // to land on.
    if (_landingNote && _landingNote->IsInLife && _landingNote->LeadingRole() == _leadingRole) _leadingRole->Landing();
    else _leadingRole->FallIntoWater();
}

void TapBeatsLevel::HandleNoteAlreadyFalldown(TapBeatsNote& note) {
    if (note.LeadingRole()) {                       // else it has long gone on
        // Leaves the note before ReleasePlayedNote below sends it away.
        _leadingRole->Object().SetParent(_musicScore->MoveNode(), Keep::WorldPlace);
        LeadingRoleJumpIntoWater();
        // Set after the jump, which is skipped for a role already in the water.
        _leadingRole->SetIsInWater(true, false);
        WantRescueLeadingRole(2);
    }
    _musicScore->ReleasePlayedNote(note);
}

void TapBeatsLevel::LeadingRoleJumpIntoWater() {
    if (!_leadingRole->IsInWater()) _leadingRole->JumpToWater(Vec2(_leadingRole->Object().position) - Vec2(1, 0), 0);
    LeaveLandingNote();
}

void TapBeatsLevel::LeadingRoleFallIntoWater() {
    if (!_leadingRole->IsInWater()) {
        _leadingRole->Object().SetParent(_musicScore->MoveNode(), Keep::WorldPlace);
        _leadingRole->FallIntoWater();
    }
    LeaveLandingNote();
}

void TapBeatsLevel::LeaveLandingNote() {
    // Both sides forget each other, so a sinking note no longer pulls at a role that has left it.
    if (const auto note = std::exchange(_landingNote, nullptr)) note->SetLeadingRole(nullptr);
}

void TapBeatsLevel::WantRescueLeadingRole(float extraDelay) {
    _checkLandingTimer.Cancel();
    // Counted from the fall, so asking again does not put the rescue off: with a delay of 5 and a
    // fall at 100, a call at 103 waits 2 seconds. The latest call replaces the earlier one, its
    // extra delay included.
    const double wait = _configuration->LeadingRoleWakeupDelay + _leadingRole->FallInWaterTime() - World::Get().time.now + extraDelay;
    _checkLandingTimer = After(std::max(0.0, wait), this, &TapBeatsLevel::HandleCheckLandingTiming);
}

void TapBeatsLevel::HandleCheckLandingTiming() {
    const auto& notes = _musicScore->GetPlayedNotes();
    // Without a played note there is nothing to climb on, and the role stays in the water until
    // the next request.
    if (!_leadingRole->IsInWater() || notes.empty()) return;
    const auto note = Core::Helpers::Extensions::ListExtensions::RandomEntry(notes);
    JumpLeadingRoleToNote(*note);
    // Only after the jump, which reads the water state to choose its start and duration.
    _leadingRole->SetIsInWater(false, false);
}

// The party

void TapBeatsLevel::RandomPutSeat() {
    for (const auto& seat : _partySeats) {
        const float random = The<Random>().Between(-1.0f, 1.0f);
        // One random number moves and sizes the seat: 0.5 lifts it by 0.25 and scales it to 1.05.
        seat->Object().position.y += random * TAPBEATS_PARTY_SEAT_RANDOM_Y_OFFSET;
        seat->Object().scale = Vec3(1 + random * TAPBEATS_PARTY_SEAT_RANDOM_SCALE);
    }
    // A copy is sorted, so _partySeats keeps its order. The highest seat gets 11, the next lower
    // one 12, and so on.
    auto sorted = _partySeats;
    std::ranges::sort(sorted, std::greater(), [](const auto& seat) { return seat->Object().position.y; });
    int order = TAPBEATS_SEAT_SORGINGORDER_BEGIN;
    for (const auto& seat : sorted) seat->order = order++;
}

void TapBeatsLevel::StartParty() {
    if (!_leadingRole->IsInWater()) LeadingRoleFallIntoWater();
    const float share = _song.Notes().empty() ? 0 : float(_correctNoteCount) / float(_song.Notes().size());
    // Rounded up, so a single note already brings a guest: 13 of 40 notes give 3.25 and therefore
    // 4.
    const int guests = int(std::ceil(share * 10));
    for (std::size_t i = 0; i < _partyGirlFrogs.size(); ++i)
        if (_partyGirlFrogs[i]) _partyGirlFrogs[i]->SetActive(int(i) < guests);
    _musicScore->FallAllFrogIntoWater();
    _partyTimeline->Object().SetActive(true);
    // Removed before it is added, so the handler is not registered twice when the timeline serves
    // another song.
    _partyTimeline->stopped.Remove(this, &TapBeatsLevel::HandlePartyTimelineComplete);
    _partyTimeline->stopped.Add(this, &TapBeatsLevel::HandlePartyTimelineComplete);
    _partyTimeline->Replay();
    _keyBoard->Object().SetActive(false);
    if (!_configuration->ReplayAtParty) return;
    const auto& messages = _song.Messages();
    const int base = _song.Notes().empty() && !messages.empty() ? messages.front().Msg.delta : _song.FirstStamp();
    // A base of 22050 and a timeline of ten seconds at 44100 samples a second end at 463050.
    const int end = base + int(_partyTimeline->Current()->Length() * _configuration->SampleRate);       // nothing of it sounds in the next level
    for (MidiMessage message : messages | std::views::transform(&TapBeatsMidiMessage::Msg)) {
        // Notes that would start at the end or later are dropped. Other messages are only pulled
        // forward to it, so a note begun earlier still gets its ending.
        if (message.IsNoteOn() && message.delta >= end) continue;
        message.delta = std::min(message.delta, end);
        PushMessageToPlayList(message, base);
    }
}

void TapBeatsLevel::HandlePartyTimelineComplete(Ref<Timeline>) {
    if (const auto game = MinigameController::Instance()) game->ReachedLevelGoal();
}

}
