#pragma once
#include "Motion.h"

/// Plays clips by name, one at a time, over whatever else moves the object.
class ClipPlayer : public Component {
public:
    /// A clip and where its play is.
    struct Track { Ref<Clip> clip; float speed = 1; double time = 0; };

    bool playsByItself = false;                     ///< its first clip, whenever it becomes active
    std::vector<Track> tracks;
    Event<> ended;

    /// From its beginning, or from its end when it runs backwards. The first clip for "".
    void Play(std::string clip);
    /// What it moved stays as it is.
    void Stop() { _playing = nullptr; }
    bool IsPlaying() const { return _playing; }
    /// Shows the clip at its time now, without playing it.
    void Sample(std::string clip);
    /// Null if it has none of that name; the first for "".
    Track* Find(std::string_view clip);

private:
    void OnEnable() override { if (playsByItself) Play(""); }
    void OnDisable() override { Stop(); }
    void OnAnimate() override;
    void OnLateUpdate() override;

    Track* _playing = nullptr;
    bool _isFresh = false;                          // the calls at its very beginning are still to come

    BOOST_DESCRIBE_CLASS(ClipPlayer, (Component), (playsByItself, tracks, ended, Play, Stop, Sample), (), ())
};
