/*
 * Looks up films by name and plays them on the characters of a block, and stages intros and outros
 * with them. JobSequence starts its film, moves, turns and special animation together, takes the
 * longest as its length, and calls back when waits and voice line are over. ActorFeedback and
 * BlockHasKivoTimeline are driven by messages instead, and both play through GenericTimeLine.
 */
#include "JobSequence.h"
#include "JobBlock.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/motion/Speech.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Presentation::SoundManagerGame;
ASSET(JobLocalizedTimeline);
COMPONENT(JobTimelineManager);
COMPONENT(GenericTimeLine);
COMPONENT(ActorFeedback);
COMPONENT(BlockHasKivoTimeline);
COMPONENT(JobSequence);

Ref<Timeline> JobLocalizedTimeline::GetTimelineAssetByName(JobTimeLineName name) const {
    const auto found = std::ranges::find(LocalizedTimeline, name, &JobTimeline::TimeLineName);
    return found == LocalizedTimeline.end() ? nullptr : found->TimelineAsset;
}

Ref<Timeline> JobTimelineManager::GetTimelineAssetByName(JobTimeLineName name) const {
    // A name that is in both lists gives the general film. An entry without an asset counts as not
    // found, so the search goes on.
    for (const auto& list : {_generalLocalizedTimeline, _localizedTimeline})
        if (const auto timeline = list ? list->GetTimelineAssetByName(name) : nullptr) return timeline;
    Log::Error("dont find this timeline, name is " + ToText(name), Object().Path());
    return nullptr;
}

bool GenericTimeLine::PlayTimeLine(Ref<Timeline> timeline) {
    if (!timeline || !_direction) return false;
    _direction->Play(timeline);
    return true;
}

// Characters

static constexpr float VARIETY = 0.05f;                     // of a voice

static Ref<Timeline> Film(JobTimeLineName name) {
    const auto manager = JobTimelineManager::Instance();
    // None is sorted out before the lookup, because the manager would log an error for what is
    // just a sequence without a film.
    return manager && name != JobTimeLineName::None ? manager->GetTimelineAssetByName(name) : nullptr;
}

void ActorFeedback::OnCreate() {
    MessageCenter::Instance().AddEventListener(MessageID::Jobs_Actor_Feedback, this, &ActorFeedback::GiveFeedback);
    MessageCenter::Instance().AddEventListener(MessageID::Jobs_Actor_Barks, this, &ActorFeedback::Bark);
}

void ActorFeedback::GiveFeedback(JobFeedback feedback) {
    const auto& all = feedback == JobFeedback::Positive ? _positiveFeedback : _negativeFeedback;
    if (!all.empty()) Bark(all[std::size_t(The<Random>().Between(0, int(all.size())))]);
}

/// Nobody says a word twice in quite the same way.
void ActorFeedback::Bark(JobTimeLineName name) {
    if (const auto speech = Get<Speech>()) {
        float& pitch = speech->Source().pitch;
        // The voice's own pitch is kept from the first bark, and each change starts from it. With
        // 1 the result stays between 0.95 and 1.05; varying the last value instead would let it
        // drift away.
        if (!_pitch) _pitch = pitch;
        pitch = *_pitch * The<Whim>().Between(1 - VARIETY, 1 + VARIETY);
    }
    PlayTimeLine(Film(name));
}

void BlockHasKivoTimeline::OnCreate() { MessageCenter::Instance().AddEventListener(MessageID::Jobs_Kitchen_LaunchBlock, this, &BlockHasKivoTimeline::LaunchBlock); }
void BlockHasKivoTimeline::LaunchBlock() {
    MessageCenter& messages = MessageCenter::Instance();
    // Later blocks send the same message, and a listener that stayed would ask for the character
    // again on their behalf.
    messages.RemoveEventListener(MessageID::Jobs_Kitchen_LaunchBlock, this, &BlockHasKivoTimeline::LaunchBlock);       // the first since it exists was its own
    messages.TriggerEvent(MessageID::Jobs_Kitchen_LaunchKivo, Ref<BlockHasKivoTimeline>(this));
}

bool BlockHasKivoTimeline::PlayTimeLine(Ref<Timeline> timeline) {
    // Tests what the base tests, so no roles are bound for a film that will not start.
    if (timeline && _direction) OnBindTimelineTracks(_direction, timeline);
    return GenericTimeLine::PlayTimeLine(timeline);
}

// The sequence

static constexpr float FADE = 0.2f;                         // of a line that is still being said

Routine JobSequence::Play(std::optional<Handler<>> onEnd) {
    float length = 0;
    OnBegin();
    const auto block = _block ? _block->Get<JobBlockInteger>() : nullptr;
    if (const auto film = block && block->BlockTimeLine() ? Film(_timeLineName) : nullptr) {
        // Going through Tell plays the film now and lets the hint hands repeat it, even after this
        // sequence is over, until something else is told.
        block->Tell({this, &JobSequence::PlayFilm});
        length = float(film->Length());
    }
    for (auto& move : _tweenMoves) {
        _cachedTweens.push_back(move.Play());
        length = std::max(length, move.TotalLength());
    }
    for (const auto& turn : _tweenRotates) {
        _cachedTweens.push_back(turn.Play());
        length = std::max(length, turn.TotalLength());
    }
    if (_specialAnimation) {
        _specialAnimation->StartSequence();
        length = std::max(length, _specialAnimation->TotalLength());
    }
    // The longest part counts: a film of 2 s and a move of 3 s wait 3 s. Without the flag
    // OnComplete comes while things are still moving.
    AWAIT(Seconds(_needWaitForFinish ? length : 0));
    OnComplete();
    const int said = _line ? SoundManagerGame::PlayVoSingleMode(_line, FADE) : -1;
    if (_extraWaitingTime > 0) AWAIT(Seconds(_extraWaitingTime));
    // The line has been playing during the extra wait, so the longer of the two decides: 1 s extra
    // and a line of 2.5 s end after 2.5 s.
    if (said >= 0) AWAIT(Until([said] { return !SoundManagerGame::IsPlaying(said); }));
    if (onEnd) (*onEnd)();
}

// Needs no checks, since Play hands it to Tell only after finding the block, its timeline and the
// film.
void JobSequence::PlayFilm() { _block->Get<JobBlockInteger>()->BlockTimeLine()->PlayTimeLine(Film(_timeLineName)); }

void JobSequence::OnDestroy() {
    for (const Tween& tween : _cachedTweens) tween.Kill();
}

}
