#pragma once
#include "Timeline.h"
#include <set>

/// Plays timelines with objects in their roles.
class Director : public Component {
public:
    bool playsByItself = false;                     ///< its timeline, whenever it becomes active
    /// Inside Stop(), and at the natural end; only for what was playing, and never because the object went away.
    Event<Ref<Timeline>> stopped;

    /// From the beginning, in place of whatever plays.
    void Play(Ref<Timeline> timeline);
    /// Beside what plays. Of two that move the same thing the later one counts.
    void PlayBeside(Ref<Timeline> timeline);
    /// Its own timeline, which is the one given to Play last.
    void Replay() { Play(_timeline); }
    /// All, and one alone.
    void Stop();
    void StopOne(Ref<Timeline> timeline);
    void Pause() { SetPaused(true); }
    void Resume() { SetPaused(false); }
    bool IsPlaying() const { return !_plays.empty(); }
    bool IsPlaying(const Timeline& timeline) const;

    /// Of the timeline given to Play.
    double Time() const { return _plays.empty() ? 0 : _plays.front().now; }
    void SetTime(double seconds);
    const Ref<Timeline>& Current() const { return _timeline; }

    /// Also while it plays.
    void Bind(const std::string& role, SceneObject& object) { _roles[role] = object; }
    const std::map<std::string, Ref<SceneObject>>& Roles() const { return _roles; }

private:
    struct Playing {
        int number;
        Ref<Timeline> timeline;
        double now = 0;
        bool isFresh = true, isPaused = false;
        std::set<const TimelineTrack*> failed = {};     // whose faults were told
    };

    void OnEnable() override;
    void OnDisable() override;
    void OnAnimate() override;
    void OnLateUpdate() override;
    Playing* Find(int number);
    std::vector<int> Numbers() const;
    void Advance(int number);
    void Drop(int number);
    /// Before its first moment. False if it was stopped meanwhile.
    bool Begin(Playing& playing);
    void End(int number);
    void SetPaused(bool isPaused);
    /// Does it to each track, also if one fails. False if it was stopped meanwhile.
    template <class Work> bool Each(int number, const Work& work);

    Ref<Timeline> _timeline;
    std::map<std::string, Ref<SceneObject>> _roles;

    std::vector<Playing> _plays;
    int _numbers = 0;

    BOOST_DESCRIBE_CLASS(Director, (Component), (playsByItself, stopped, Play, PlayBeside, Replay, Stop, StopOne, Pause, Resume, SetTime), (), (_timeline, _roles))
};
