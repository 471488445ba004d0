#pragma once
#include "engine/motion/Timeline.h"
#include <gmock/gmock.h>

/// Writes what happens to it into LOG, then does what the case asks.
class Actor : public Component {
public:
    static inline std::string LOG;
    static inline std::map<std::string, std::function<void(Actor&)>> ON;
    static void Note(const std::string& what) { LOG += (LOG.empty() ? "" : " ") + what; }
    static void Note(float number) { Note(std::to_string(std::lround(number))); }

    float number = 0;
    std::string word = "rest";
    Color color;

    void Say(std::string what) { Note(what); if (const auto on = ON[what]) on(*this); }
    void A() { Say("a"); }
    void B() { Say("b"); }
    void C() { Say("c"); }
    void Done() { Say("done"); }
    void Killed() { Say("killed"); }
    void Ended(Ref<Timeline> timeline) { Say(timeline->Path()); }

private:
    BOOST_DESCRIBE_CLASS(Actor, (Component), (number, word, color, Say, A), (), ())
};

/// A case of a table: what is done, and what must be written into the log. A frame is 0.1 s; '|' begins one.
struct Case { const char* name; void (*run)(); const char* expected; };

/// The scene "Stage" from a text, in frames of FRAME seconds.
class Played : public testing::TestWithParam<Case> {
protected:
    explicit Played(const std::map<std::string, std::string>& files);
    ~Played() override { Log::SetSink({}); }
    void Run();

    World _world;
};

extern double FRAME;
inline SceneObject& Top() { return World::Get().Scene(); }
inline Actor& At(const char* name) { return *Top().Find(name)->Get<Actor>(); }
inline void Note(const std::string& text) { Actor::Note(text); }
inline void Note(float number) { Actor::Note(number); }
inline void Frames(int count) { while (count--) { Note("|"); World::Get().Frame(); } }
/// The number after each frame.
inline void Watch(int count, const float& number) { while (count--) { World::Get().Frame(); Note(number); } }
