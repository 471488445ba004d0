#pragma once
#include "engine/canvas/Picture.h"
#include "engine/draw/Sprite.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables {

enum class WrapMode { ONCE = 0, LOOP = 1, PING_PONG = 2 };
BOOST_DESCRIBE_ENUM(WrapMode, ONCE, LOOP, PING_PONG)

/// Shows a row of drawings one after the other, on a sprite or a picture: that of its own object, unless another is set. One pass is as long
/// as the time scale says, however many frames there are.
class SingleSequenceAnimator : public Component {
public:
    static constexpr float NormalizedLength = 1;
    Event<> OnComplete, OnPlay, OnPause, OnStop;

    /// From the beginning; nothing while it plays.
    void Play();
    void PlayForward() { PlayTowards(true); }
    void PlayBackward() { PlayTowards(false); }
    /// Both go back to the beginning.
    void Pause();
    void Stop();
    void DisplayFirstFrame() { ShowFrame(_direction ? 0 : int(_frames.size()) - 1); }

    void SetTimeScale(float timeScale) { _timeScale = timeScale; }
    void SetFrameAssets(std::vector<VectorImage> frames);
    Ref<Sprite> SvgRenderer() const { return _svgRenderer; }
    bool IsPlaying() const { return _isPlaying; }
    float NormalizedProgress() const { return std::clamp(float(_progress) / NormalizedLength, 0.0f, 1.0f); }
    /// Seconds of one pass.
    float Duration() const { return NormalizedLength / _timeScale; }

    void RemoveAllOnCompleteListeners() { OnComplete.Clear(); }
    void FirePauseEvent() { OnPause(); }
    void FireStopEvent() { OnStop(); }
    void FireCompleteEvent() { OnComplete(); }

protected:
    void OnCreate() override;

    std::vector<VectorImage> _frames;
    WrapMode _wrapMode = WrapMode::ONCE;
    float _timeScale = 1;                           // passes a second
    bool _direction = true;                         // forward
    int _loops = -1;                                // how often it begins again; below 0: endlessly

private:
    void OnLateUpdate() override;
    void PlayTowards(bool direction);
    void EndPass();
    void ShowFrame(int index);
    double Beginning() const { return _direction ? 0 : NormalizedLength; }

    Ref<Sprite> _svgRenderer;
    Ref<Picture> _svgImage;
    bool _playOnInitialize = false;
    int _currentLoop = 0;
    double _progress = 0;
    bool _isPlaying = false;

    BOOST_DESCRIBE_CLASS(SingleSequenceAnimator, (Component), (OnStop, Play, PlayForward, PlayBackward, Pause, Stop, DisplayFirstFrame, SetTimeScale),
                         (_frames, _wrapMode, _timeScale, _direction, _loops), (_svgRenderer, _svgImage, _playOnInitialize))
};

}
