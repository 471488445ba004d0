#pragma once
#include "engine/draw/Drawable.h"
#include "engine/motion/SplineUser.h"
#include "engine/motion/Tween.h"

class KivTouch;

namespace KivoWorld::Playables::CategoryGames::Tracing {

class PathTriggers;

/// What a pointer does besides following the finger.
class TracePointerBase : public Component {
public:
    virtual void OnRestart() {}
    /// The finger was lifted.
    virtual void OnReachEnd() {}
    BOOST_DESCRIBE_CLASS(TracePointerBase, (Component), (), (), ())
};

/// One stroke of a figure. A finger that lands near the head of its line takes that along the path, and finishes the stroke by lifting near
/// the end. A stroke with a dot renderer is a dot, which only wants a tap.
class Trace : public Component {
public:
    // Units on a screen of the reference width; a little less on a finer one, and where the camera is near.
    float StartDistance = 3;                                ///< from the head of the line to where a finger lands
    float MaxDeviation = 4;                                 ///< from the path to the finger
    bool IsDone = false;
    std::optional<Handler<double>> OnTraceHandler;          ///< hears how far the line has come whenever the finger lifts or strays

    virtual void Initialize();
    /// An empty line, with the pointer at its beginning.
    virtual void Restart();
    virtual void Done();
    virtual void CheckProgress();
    void Setup(bool isLastTrace) { _isLastTrace = isLastTrace; }

    /// How far the line has come, as a share of the path.
    double Traced() const { return _lastTraceResult; }
    bool IsDot() const { return bool(_dotRenderer); }
    Ref<SceneObject> LoadedPointer() const { return _loadedPointer; }
    Ref<Spline> Path() const { return _splineComputer; }
    /// Holds what is strewn along the line.
    Ref<SceneObject> SpawnItemsOnPath() const { return _spawnItemsOnPath; }
    void SetPathsColor(const Color& color);
    void SetEndEffectVisibility(bool isVisible);
    /// The decorations shrink away.
    void HideSpawned();

protected:
    void OnCreate() override { Initialize(); }
    void OnEnable() override { Restart(); }
    void OnUpdate() override { CheckProgress(); }
    /// Where the line ends now.
    Vec3 Head() const { return _splineComputer->At(_lastTraceResult); }
    virtual void MakePointer();

    bool _isLastTrace = false, _tracing = false;
    double _lastTraceResult = 0;
    Ref<SceneObject> _loadedPointer;

private:
    void FillTo(double share);
    void Recede();
    void Follow(const KivTouch& finger);
    void Lift();
    void CheckDot();
    Vec2 GetTouchPosition(const KivTouch& finger) const;
    bool IsNear(const KivTouch& finger, const Vec3& place, float reach) const;
    /// A finger that has landed near a place in this frame.
    Ref<KivTouch> FindPress(const Vec3& place) const;

    Ref<SceneObject> _spawnItemsOnPath, _endEffect, _pointer;           // the last one is a template
    std::vector<Ref<SplineUser>> _paths;                    // fill together
    Ref<PathTriggers> _positioner;
    bool _unfill = false;                                   // an abandoned line goes back
    Ref<Drawable> _dotRenderer;
    float _referenceWidth = 1000;                           // pixels
    Ref<TracePointerBase> PointerInstance;
    Ref<Spline> _splineComputer;
    Tween ItemsSequence;
    int _finger = 0;

    BOOST_DESCRIBE_CLASS(Trace, (Component), (StartDistance, MaxDeviation), (), (_spawnItemsOnPath, _endEffect, _pointer, _paths, _positioner, _unfill, _dotRenderer, _referenceWidth))
};

}
