/*
 * Starts moves, turns, scalings, path rides and animator flags for whole lists of targets, and
 * tells how long they take. Most of the work goes through one filter that skips entries whose
 * target is unset or inactive, so starting, timing and handing out places follow the same choice.
 * Groups stop their earlier tweens, and their delayed calls where they have them, before they
 * start anew.
 */
#include "GroupMotion.h"
#include "PositionUpdater.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::Playables {

COMPONENT(GroupMove);
COMPONENT(GroupRotate);
COMPONENT(GroupScale);
COMPONENT(TweenPath);
COMPONENT(GroupPath);
COMPONENT(GroupTriggerAnim);

// One overload for each kind of entry lets the templates below find the target without knowing its
// field.
static Ref<SceneObject> TargetOf(const MoveData& entry) { return entry.MoveTransform; }
static Ref<SceneObject> TargetOf(const RotateData& entry) { return entry.RotateTransform; }
static Ref<SceneObject> TargetOf(const ScaleData& entry) { return entry.ScaleTransform; }
static Ref<SceneObject> TargetOf(const PathData& entry) { return entry.Path ? Ref(entry.Path->Object()) : nullptr; }
static Ref<SceneObject> TargetOf(const TriggerData& entry) { return entry.Animator ? Ref(entry.Animator->Object()) : nullptr; }

template <class Entries, class Work> static void EachActive(Entries& entries, const Work& work) {
    for (auto& entry : entries)
        if (const auto target = TargetOf(entry); target && target->IsActive()) work(entry);
}

template <class Entry> static float LongestOf(const std::vector<Entry>& entries) {
    float longest = 0;
    // Entries run side by side, so the last to end counts: 0.5 + 1 against 0 + 1.2 gives 1.5. With
    // no active target it is 0.
    EachActive(entries, [&](const Entry& entry) { longest = std::max(longest, entry.Delay + entry.TweenTime); });
    return longest;
}

/// Hands the places of the row for so many active targets to these.
template <class Entry, class Destination>
static void Redirect(const InvokableGroup& group, std::vector<Entry>& entries, const std::vector<PositionRow>& rows, Destination Entry::*destination) {
    std::size_t active = 0, next = 0;
    EachActive(entries, [&](const Entry&) { ++active; });
    // The number of active targets is itself the index: three targets use rows[3], which needs at
    // least three places. If that row is missing or too short, all entries keep their old
    // destinations.
    if (active >= rows.size() || rows[active].Row.size() < active)
        return Log::Error("no row of places for " + std::to_string(active) + " targets", group.Object().Path());
    // The place index moves on only for active entries, so a skipped one leaves no gap in the row.
    EachActive(entries, [&](Entry& entry) { entry.*destination = rows[active].Row[next++]; });
}

static void StopAll(std::vector<Routine>& routines) {
    // The exchange leaves the caller's list empty, ready for new routines.
    for (const Routine& routine : std::exchange(routines, {})) InvokeExtensions::StopIEnumerator(routine);
}

static void Set(const Ref<StateMachine>& animator, const std::string& flag, bool isOn) {
    if (animator) animator->Set(flag, isOn);
}

void GroupMove::InvokeAction() {
    KillAllCachedTweens();
    StopAll(_delayInvokes);
    EachActive(_moveEntries, [&](const MoveData& entry) {
        // The animator and flag name are copied because both calls come after this loop, when the
        // reference to the entry can no longer be relied on.
        const auto show = [animator = entry.Animator, flag = entry.AnimationName](bool isMoving) { return [=] { Set(animator, flag, isMoving); }; };
        SceneObject& target = *entry.MoveTransform;
        CachedTweeens.push_back(To(target, target.position, entry.TargetPosition, entry.TweenTime).Delay(entry.Delay).Ease(entry.EaseUsed).OnDone(show(false)));
        // The flag goes on after the same delay as the move, so the animation does not start while
        // the target still waits.
        _delayInvokes.push_back(InvokeExtensions::Invoke(*this, show(true), entry.Delay));
    });
}

float GroupMove::GetInvokableTime() const { return LongestOf(_moveEntries); }

void GroupMove::ResetDestinationPositions(const std::vector<PositionRow>& positionRows) {
    Redirect(*this, _moveEntries, positionRows, &MoveData::TargetPosition);
}

void GroupRotate::InvokeAction() {
    KillAllCachedTweens();
    EachActive(_rotateEntries, [&](const RotateData& entry) {
        CachedTweeens.push_back(TurnTo(*entry.RotateTransform, entry.FinalRotation, entry.TweenTime).Delay(entry.Delay).Ease(entry.EaseUsed)
                                    .OnDone([done = entry._onComplete] { done(); }));
    });
}

float GroupRotate::GetInvokableTime() const { return LongestOf(_rotateEntries); }

void GroupRotate::ResetDestinationPositions(const std::vector<PositionRow>& positionRows) {
    Redirect(*this, _rotateEntries, positionRows, &RotateData::FinalRotation);
}

void GroupScale::InvokeAction() {
    // This must come before the kill: a target of size 1 stopped at 0.4 would otherwise take 0.4
    // as its original size below.
    for (const ScaleData& entry : _scaleEntries)
        if (entry.ScaleOptions == ScaleOptions::ORIGINAL_AS_FINAL) entry.Change.Complete();         // on its way there it has another size
    KillAllCachedTweens();
    EachActive(_scaleEntries, [&](ScaleData& entry) {
        SceneObject& target = *entry.ScaleTransform;
        const Vec3 original = target.scale;
        // The start size is set at once, before the delay. From a present size of 2 with
        // StartScale 0 and FinalScale 1, ORIGINAL_AS_START goes from 2 to 1, ORIGINAL_AS_FINAL
        // from 0 to 2, and any other option from 0 to 1.
        if (entry.ScaleOptions != ScaleOptions::ORIGINAL_AS_START) target.scale = Vec3(entry.StartScale);
        const Vec3 last = entry.ScaleOptions == ScaleOptions::ORIGINAL_AS_FINAL ? original : Vec3(entry.FinalScale);
        entry.Change = To<Vec3>(target, target.scale, last, entry.TweenTime).Delay(entry.Delay).Ease(entry.EaseUsed);
        CachedTweeens.push_back(entry.Change);
    });
}

float GroupScale::GetInvokableTime() const { return LongestOf(_scaleEntries); }

void TweenPath::Play() {
    // A ride under way is left to finish, as a second tween would set the same position.
    if (_way.Running()) return;
    _way = To<float>(*this, 0, 1, Duration, [this](float share) { Object().SetWorldPosition(Path->At(share)); }).Delay(Delay).Ease(EaseUsed);
}

void GroupPath::InvokeAction() {
    KillAllCachedTweens();
    for (const PathData& entry : _moveEntries) entry.Path->Play();
}

float GroupPath::GetInvokableTime() const {
    float longest = 0;
    EachActive(_moveEntries, [&](const PathData& entry) { longest = std::max(longest, entry.Delay() + entry.TweenTime()); });
    return longest;
}

void GroupTriggerAnim::InvokeAction() {
    KillAllCachedTweens();
    StopAll(_delayInvokes);
    EachActive(_animEntries, [&](const TriggerData& entry) {
        // The flag is only switched on here, and nothing in this group switches it off again.
        const auto set = [animator = entry.Animator, flag = entry.AnimationName] { Set(animator, flag, true); };
        _delayInvokes.push_back(InvokeExtensions::Invoke(*this, set, entry.Delay));
    });
}

float GroupTriggerAnim::GetInvokableTime() const {
    // Delays of 0.2 and 0.3 with a buffer of 0.5 give 1, and with no active target the buffer
    // alone remains.
    float sum = _bufferTime;
    EachActive(_animEntries, [&](const TriggerData& entry) { sum += entry.Delay; });
    return sum;
}

}
