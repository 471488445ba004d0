/*
 * Runs timelines, several side by side, on the actors that fill their roles. Every play is an
 * entry in _plays with a number of its own, and Advance moves its clock each frame, begins its
 * tracks when it is fresh, runs them, and holds, ends or restarts it at the end. Calls to tracks
 * go through Each. Tracks and listeners may start or end plays meanwhile, so the code passes
 * numbers around and asks Find again after such calls.
 */
#include "Director.h"
#include "Clip.h"
#include "engine/data/Describe.h"

COMPONENT(Director, -10);                           // before the steps and machines of those it moves

void Director::OnEnable() {
    // Plays kept from before it was disabled go on instead of starting over.
    if (playsByItself && _timeline && _plays.empty()) Replay();
}

void Director::OnDisable() {
    if (Object().IsActive()) return;                // only disabled: goes on later
    while (!_plays.empty()) Drop(_plays.front().number);
}

void Director::Play(Ref<Timeline> timeline) {
    Stop();
    _timeline = timeline;
    if (timeline) PlayBeside(timeline);
}

void Director::PlayBeside(Ref<Timeline> timeline) {
    // A timeline has one play at most, so playing it again ends the earlier one first.
    StopOne(timeline);
    _plays.push_back({++_numbers, timeline});
    // Only a warning: Each passes over roles without an actor, and the rest plays on.
    for (const std::string& role : timeline->Roles())
        if (const auto actor = _roles.find(role); actor == _roles.end() || !actor->second)
            Log::Warning("nobody plays '" + role + "' in '" + timeline->Path() + "'", Object().Path());
}

std::vector<int> Director::Numbers() const {
    std::vector<int> all;
    for (const Playing& one : _plays) all.push_back(one.number);
    return all;
}

// Each number is looked up again, because a listener told of one end may have ended others.
void Director::Stop() {
    for (const int number : Numbers())              // not what a listener plays next
        if (Find(number)) End(number);
}

void Director::StopOne(Ref<Timeline> timeline) {
    for (std::size_t i = 0; i < _plays.size(); ++i)
        if (_plays[i].timeline == timeline) return End(_plays[i].number);
}

bool Director::IsPlaying(const Timeline& timeline) const {
    return std::any_of(_plays.begin(), _plays.end(), [&](const Playing& one) { return one.timeline.Get() == &timeline; });
}

// The pointer holds only until _plays changes.
Director::Playing* Director::Find(int number) {
    const auto found = std::find_if(_plays.begin(), _plays.end(), [&](const Playing& one) { return one.number == number; });
    return found == _plays.end() ? nullptr : &*found;
}

// The number must be playing when this is called. False means that the work ended the play, and
// its entry must not be touched any more.
template <class Work> bool Director::Each(int number, const Work& work) {
    // A reference of its own keeps the timeline at hand when the entry goes during the loop.
    const Ref<Timeline> timeline = Find(number)->timeline;
    for (const auto& [role, tracks] : timeline->roles.roles)
        for (const auto& track : tracks) {
            if (timeline->isMuted && track->IsSound()) continue;
            const auto actor = _roles.find(role);
            if (actor == _roles.end() || !actor->second) continue;
            try {
                work(*track, *actor->second);
            } catch (const std::exception& problem) {
                // A track that throws does not keep the others from their turn, and is logged once
                // in a play, not in every frame.
                Playing* playing = Find(number);
                if (playing && playing->failed.insert(track.get()).second) Log::Write({Log::EXCEPTION, problem.what(), timeline->Path() + ": " + role});
            }
            if (!Find(number)) return false;
        }
    return true;
}

bool Director::Begin(Playing& playing) {
    // The mark is cleared before the tracks begin, so that one which leads back here does not
    // begin them twice.
    if (!std::exchange(playing.isFresh, false)) return true;
    return Each(playing.number, [](const TimelineTrack& track, SceneObject& role) { track.Begin(role); });
}

// Tells nobody, unlike End. The tracks stop while the entry still stands; it is then removed by
// number, as its position may have changed.
void Director::Drop(int number) {
    Each(number, [](const TimelineTrack& track, SceneObject& role) { track.Stop(role); });
    std::erase_if(_plays, [&](const Playing& one) { return one.number == number; });
}

void Director::End(int number) {
    const Ref<Timeline> timeline = Find(number)->timeline;
    Drop(number);
    // Comes last, when the entry is gone, so a listener can play the same timeline again.
    stopped(timeline);
}

void Director::SetPaused(bool isPaused) {
    for (std::size_t i = 0; i < _plays.size(); ++i)
        if (std::exchange(_plays[i].isPaused, isPaused) != isPaused && !_plays[i].isFresh)
            Each(_plays[i].number, [isPaused, now = _plays[i].now](const TimelineTrack& track, SceneObject& role) {
                if (isPaused) track.Pause(role);
                else track.Resume(role, now);
            });
}

void Director::SetTime(double seconds) {
    if (_plays.empty()) return;
    Playing& playing = _plays.front();
    const int number = playing.number;
    // Moves the first play only. The time is copied, since the entry may have moved once Begin
    // returns.
    const double now = playing.now = std::clamp(seconds, 0.0, playing.timeline->Length());
    if (!Begin(playing)) return;                    // it may have played others beside it
    Each(number, [now](const TimelineTrack& track, SceneObject& role) { track.Jump(role, now); });
}

void Director::OnAnimate() {
    // What a track starts here is not in this list. It stays fresh until the next frame, and
    // OnLateUpdate shows its beginning.
    for (const int number : Numbers()) Advance(number);
}

/// What begins to play after all was animated is drawn as it begins, not as it stood there.
void Director::OnLateUpdate() {
    for (const int number : Numbers())
        if (const Playing* playing = Find(number); playing && playing->isFresh) Each(number, [](const TimelineTrack& track, SceneObject& role) { track.Show(role); });
}

void Director::Advance(int number) {
    Playing* playing = Find(number);
    if (!playing) return;
    const Ref<Timeline> timeline = playing->timeline;
    // The first frame of a play stands at 0 and uses no time; starting just before 0 lets the
    // calls at 0 be made.
    const double length = timeline->Length(), from = playing->isFresh ? Cues::Before(0) : playing->now;
    double to = playing->isFresh ? 0 : playing->now + (playing->isPaused ? 0 : World::Get().time.delta);
    // Keeps a rounding error just short of the end from costing another frame.
    if (std::abs(to - length) < World::MOMENT) to = length;
    const double now = playing->now = std::min(to, length);
    if (!Begin(*playing)) return;
    const auto run = [&](double from, double to) {
        return Each(number, [&](const TimelineTrack& track, SceneObject& role) { track.Run(role, from, to); });
    };
    // With Hold the entry stays, and later frames run its tracks at the end.
    if (!run(from, now) || to < length || timeline->end == Timeline::Hold) return;
    // A timeline without length cannot go round, so it ends.
    if (timeline->end == Timeline::Stop || length <= 0) return End(number);
    playing = Find(number);
    // With a length of 4 and a time of 4.1, the tracks have run up to 4 and now run from the
    // beginning to 0.1. Whole rounds within one long frame are skipped: 9 becomes 1.
    playing->now = std::fmod(to, length);
    run(Cues::Before(0), playing->now);
}
