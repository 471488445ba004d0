#pragma once
#include "SpawningStepConfig.h"
#include "Trace.h"
#include "engine/draw/Sprite.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

class TracesSequence;

/// How a figure is decorated: so many things lie along one stroke, and one takes their colour. Strokes are counted from 0.
struct StepData {
    int StepController = 0, StepAmount = 0, TraceToColor = 0;
    BOOST_DESCRIBE_CLASS(StepData, (), (StepController, StepAmount, TraceToColor), (), ())
};

/// A figure to trace: a letter, a number, a shape. Its drawing says which strokes it has; they are done one after the other, and then the
/// finished figure shows itself. Letters and numbers end in their own ways.
class TraceLevel : public Component {
public:
    Ref<TracesSequence> Sequence;                           ///< to which it belongs; it may stand alone
    bool IsDone = false;

    void Setup(TracesSequence& sequence);
    virtual void Restart();
    virtual Routine OnFinish();
    virtual void FinalFormSvgVisible(bool isVisible);

    const std::vector<Ref<Trace>>& Traces() const { return _traces; }
    const Ref<Trace>& CurrentTrace() const { return _traces[std::size_t(_currentPath)]; }
    /// On to the first stroke that is not done.
    void GetPath();
    /// A hand may show the stroke.
    void ResetHint();
    void HideAllSpawnable();
    void PlayShapeName();

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    static void ReportCorrect();
    const Color& PathsColor() const { return _color; }

    Ref<Sprite> _finalFormSvg;

private:
    void OnUpdate() override;
    void OnFinishCurrentPath();
    void OnTraced(double percent);
    void OnIntroPlayed() { Start(PlayIntroSound()); }
    Routine PlayIntroSound();
    void Decorate();
    std::vector<StepData> StepsByLength() const;

    VectorImage _figure;                                    // its paths are the strokes
    Ref<SceneObject> _stroke, _dot;                         // templates, with a Trace and its path
    std::vector<StepData> _stepData;                        // else all strokes are decorated alike:
    float _stepGap = 0;                                     // units between two decorations; 0: there are none
    float _scaleTimeUp = 0.1f, _scaleTimedown = 0.1f;
    Ease _startEase = Ease::OutBack, _endEase = Ease::InBack;
    float _maxScale = 1.1f;
    Ref<KivCommon::SoundInfo> _finalSound;                  // of each stroke
    std::vector<VectorImage> _randomFinalSvg;
    std::vector<Ref<SpawningStepConfig>> _stepConfig;       // one is drawn; the last only if it is alone
    Ref<KivCommon::SoundInfo> _shapeName, _shapeIntro;

    std::vector<Ref<Trace>> _traces;
    Color _color;
    Vec3 _originalScaleFinalForm{1};
    Tween _scaleTween;
    int _currentPath = 0;

    BOOST_DESCRIBE_CLASS(TraceLevel, (Component), (), (),
                         (_finalFormSvg, _figure, _stroke, _dot, _stepData, _stepGap, _scaleTimeUp, _scaleTimedown, _startEase, _endEase, _maxScale, _finalSound,
                          _randomFinalSvg, _stepConfig, _shapeName, _shapeIntro))
};

}
