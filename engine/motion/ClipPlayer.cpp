/*
 * Plays one of its tracks at a time: Play chooses it and sets its time, and OnAnimate moves that
 * time, layers the clip on the object's Motion and makes the clip's calls, until the end stops it
 * and raises 'ended'.
 */
#include "ClipPlayer.h"
#include "engine/data/Describe.h"

BOOST_DESCRIBE_STRUCT(ClipPlayer::Track, (), (clip, speed, time))
COMPONENT(ClipPlayer);

/// The name of a clip's file alone will do.
void Read(const Value& value, ClipPlayer::Track& track) {
    // The explicit template argument picks the general reading by fields; a plain call would come
    // back here without end.
    if (value.IsText() || !value.Get("clip")) Read(value, track.clip);
    else Read<ClipPlayer::Track>(value, track);
}

ClipPlayer::Track* ClipPlayer::Find(std::string_view clip) {
    for (Track& track : tracks)
        if (clip.empty() || track.clip->Name() == clip) return &track;
    return nullptr;
}

void ClipPlayer::Play(std::string clip) {
    // An unknown name also stops what was playing. The pointer leads into 'tracks', which must not
    // grow or shrink during play.
    _playing = Find(clip);
    if (!_playing) return Log::Warning("no clip '" + clip + "'", Object().Path() + "/ClipPlayer");
    _playing->time = _playing->speed < 0 ? _playing->clip->Length() : 0;
    _isFresh = true;
}

void ClipPlayer::Sample(std::string clip) {
    if (const Track* track = Find(clip)) Motion::Of(Object()).Sample(*track->clip, track->time);
}

void ClipPlayer::OnAnimate() {
    if (!_playing) return;
    Track& track = *_playing;
    Motion& motion = Motion::Of(Object());
    const auto& clip = motion.Bind(*track.clip);
    const double from = std::exchange(_isFresh, false) && track.speed > 0 ? Cues::Before(track.time) : track.time;
    track.time += World::Get().time.delta * track.speed;
    motion.Layer(clip, track.time);
    track.clip->events.Call(Object(), from, track.time, track.clip->loop ? clip.length : 0);
    // Judged after the calls, since one of them may have set the time anew.
    const bool isOver = !track.clip->loop && (track.speed < 0 ? track.time <= World::MOMENT : track.time >= clip.length - World::MOMENT);
    if (!isOver || _playing != &track) return;
    // Stops first, so that a listener of 'ended' can play the next clip and keep it.
    Stop();
    ended();
}

/// What begins to play after all was animated is drawn as it begins, not as it lay there.
void ClipPlayer::OnLateUpdate() {
    if (_playing && _isFresh) Motion::Of(Object()).Sample(*_playing->clip, _playing->time);
}
