#pragma once
#include "VideoClip.h"
#include "engine/draw/Drawable.h"
#include "engine/sound/AudioSource.h"

/// Plays a video round the object's position; like a drawing, 100 of its pixels are a unit. The sound beside it leads the way.
class VideoPlayer : public Drawable {
public:
    VideoPlayer();
    ~VideoPlayer();

    Ref<VideoClip> clip;
    Ref<AudioSource> sound;                 ///< played, paused and moved with the pictures
    bool playsAtOnce = false;
    bool isLooping = false;

    Event<> prepared;                       ///< the first picture is there
    Event<> ended;
    Event<const std::string&> failed;       ///< with what is wrong; it shows nothing

    /// From the beginning, or on from a pause.
    void Play();
    void Pause();
    void Stop();
    bool IsPlaying() const { return _isPlaying; }
    double Time() const { return _time; }
    void SetTime(double seconds);
    /// What is shown now; null before the first picture.
    const Texture* Picture() const;

    Box Area() const override;

private:
    struct Decoder;
    void OnEnable() override { if (playsAtOnce) Play(); }
    void OnDisable() override { Stop(); }
    void OnUpdate() override;
    /// Reads the picture of this moment; it is turned into pixels when somebody looks.
    void Show();
    void Paint(const View& view, draw::Studio& studio) override;

    std::unique_ptr<Decoder> _decoder;
    std::unique_ptr<Texture> _picture;
    Ref<VideoClip> _decoded;
    double _time = 0;
    bool _isPlaying = false, _isPrepared = false;
    mutable bool _isNew = false;            // the decoder has another picture than the texture

    BOOST_DESCRIBE_CLASS(VideoPlayer, (Drawable), (clip, sound, playsAtOnce, isLooping, prepared, ended, failed, Play, Pause, Stop, SetTime), (), ())
};
