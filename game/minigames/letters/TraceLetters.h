#pragma once
#include "game/minigames/tracing/Trace.h"
#include "game/shell/databases/VectorImage.h"

class Sprite;
namespace KivCommon { class SoundInfo; }

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

/// The ball that is rolled along a letter, and picks up more and more on its way.
class Snowball : public Component {
public:
    void Setup(Ref<Spline> spline) { _spline = spline; }
    /// From one share of the path to another.
    void DoRolling(double from, double to);
    void DoExpand(std::function<void()> callback = {});
    /// Not while it is busy.
    void DoShrink(std::function<void()> callback = {});
    /// It grows or shrinks.
    bool IsBusy() const { return _scaleTween.Running(); }
    void StartSound();
    void StopSound();

private:
    void OnDisable() override { StopSound(); }
    void OnDestroy() override { _scaleTween.Kill(); }

    Ref<Sprite> _snowmanContent;                            // turns
    std::vector<VectorImage> _looks;                        // on its way
    Ref<KivCommon::SoundInfo> _crawlSound;
    Ref<Spline> _spline;
    Tween _scaleTween;
    int _crawlSoundId = -1;
    double _lastRolled = 0;                                 // when, in game time

    BOOST_DESCRIBE_CLASS(Snowball, (Component), (), (), (_snowmanContent, _looks, _crawlSound))
};

/// A stroke of a letter, with a snowball for its pointer.
class TraceLetters : public Tracing::Trace {
    void MakePointer() override;
    void Restart() override;
    void CheckProgress() override;
    void Done() override;

    Ref<Snowball> _snowball;

    BOOST_DESCRIBE_CLASS(TraceLetters, (Tracing::Trace), (), (), ())
};

}
