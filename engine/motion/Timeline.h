#pragma once
#include "engine/data/Value.h"

class Writer;

/// One kind of thing that happens to a role. The asset is shared by all who play it, so a track keeps no memory: it is told the time
/// that has passed.
class TimelineTrack {
public:
    virtual ~TimelineTrack() = default;
    virtual void Read(const Value& value) = 0;
    /// When the last thing of it is over.
    virtual double Length() const { return 0; }
    virtual bool IsSound() const { return false; }

    /// The timeline was started anew for this role.
    virtual void Begin(SceneObject&) const {}
    /// It has been told nothing yet, and is drawn now: as it begins.
    virtual void Show(SceneObject&) const {}
    /// The time went on from (not including) 'from' to 'to'.
    virtual void Run(SceneObject& role, double from, double to) const = 0;
    /// The time was set to this by hand.
    virtual void Jump(SceneObject& role, double to) const;
    virtual void Pause(SceneObject&) const {}
    virtual void Resume(SceneObject&, double /*now*/) const {}
    virtual void Stop(SceneObject&) const {}

    /// "Sound#2" is a second track of the kind; 'index' counts them from 0.
    std::string kind;
    std::size_t index = 0;

    static bool Register(const char* kind, std::unique_ptr<TimelineTrack> (*make)());
};
/// In the source file of a kind of track, so that timelines can name it.
#define TIMELINE_TRACK(Class) [[maybe_unused]] static const bool IS_##Class##_TRACK = \
    TimelineTrack::Register(#Class, []() -> std::unique_ptr<TimelineTrack> { return std::make_unique<Class>(); })

/// What happens when, to whom.
class Timeline : public Asset {
public:
    enum End { Stop, Hold, Loop };
    BOOST_DESCRIBE_NESTED_ENUM(End, Stop, Hold, Loop)
    /// What happens to each role, in the order of the file.
    struct Score {
        std::vector<std::pair<std::string, std::vector<std::unique_ptr<TimelineTrack>>>> roles;
        Score() = default;
        Score(const Score&) {}                      // an asset is never copied
        Score& operator=(const Score&) { return *this; }
    };

    double length = 0;                              ///< longer than its tracks, if it is
    End end = Stop;
    Score roles;
    bool isMuted = false;                           ///< its sound tracks, wherever it plays in this run of the game

    double Length() const;
    std::vector<std::string> Roles() const;
    /// Whether a role, or any of them, has a track of this kind: "Voice".
    bool Has(std::string_view kind, std::string_view role = {}) const;

    BOOST_DESCRIBE_CLASS(Timeline, (), (length, end, roles), (), ())
};
void Read(const Value& value, Timeline::Score& score);
void Write(Writer& writer, const Timeline::Score& score);
