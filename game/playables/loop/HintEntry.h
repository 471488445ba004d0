#pragma once
#include "engine/draw/Line.h"
#include "engine/motion/SplineFollower.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::Playables {

/// One thing that the child could do now. Those of a kind share the hand that shows them.
class HintEntry : public Invokable {
public:
    bool Canceled = false;
    float patience = 0;                                 ///< seconds that it waits longer than others

    void InvokeAction() override { Canceled = true; }
    virtual void PlayHint() {}
    virtual void HideHint() {}
    /// Whether it can be done now.
    virtual bool IsValid() const { return true; }

protected:
    void OnDestroy() override { HideHint(); }
    /// A hint costs points once, however often it is shown.
    void TryRemoveHintPoints();

    Tween _hintSequence;

private:
    bool _triggered = false;

    BOOST_DESCRIBE_CLASS(HintEntry, (Invokable), (PlayHint, HideHint), (), ())
};

/// A line of dashes between two places.
class DashedLine : public Component {
public:
    void DrawLine(const Vec3& from, const Vec3& to);

private:
    Ref<Line> _dashedLine;
    float _lineWidth = 1;
    Ref<Material> _dashedMat;                       // files name it; the line has its own

    BOOST_DESCRIBE_CLASS(DashedLine, (Component), (), (), (_dashedLine, _lineWidth, _dashedMat))
};

class HintDragVisual : public Component {
public:
    Ref<SceneObject> _finger;
    Ref<DashedLine> _dashedLine;
    Ref<SceneObject> _directionStart, _directionEnd;

    BOOST_DESCRIBE_CLASS(HintDragVisual, (Component), (_finger, _dashedLine, _directionStart, _directionEnd), (), ())
};

class HintTapVisual : public Component {
public:
    Ref<SceneObject> _finger;
    BOOST_DESCRIBE_CLASS(HintTapVisual, (Component), (_finger), (), ())
};

class HintSwipeVisual : public Component {
public:
    Ref<SceneObject> _finger;
    BOOST_DESCRIBE_CLASS(HintSwipeVisual, (Component), (_finger), (), ())
};

/// A hand that follows a stretch of a path.
class HintTraceVisual : public Component {
public:
    Ref<SceneObject> _finger;

    void SetFollower(Ref<Spline> spline, double startPercent);
    /// From where the child has come to.
    void ResetTrace(double startPercent);
    void Restart() { _hintFollower->Restart(); }

private:
    float _traceLength = 0.5f;
    Ref<SplineFollower> _hintFollower;

    BOOST_DESCRIBE_CLASS(HintTraceVisual, (Component), (_finger), (), (_traceLength, _hintFollower))
};

/// The hand slides from a piece to its target, three times.
class HintDrag : public HintEntry {
public:
    void SetHint(Ref<SceneObject> slotTransform, Ref<Collider> objectCollider, Ref<HintDragVisual> visual, float zOffset);
    void PlayHint() override;
    void HideHint() override;
    bool IsValid() const override;
    void TweenFinished();

private:
    static constexpr Vec3 HINT_FINGER_Z_OFFSET{0, 0, -3};
    void OnCreate() override;
    void OnDestroy() override;
    void OnLevelGoing(bool isGoing) { if (!isGoing) HideHint(); }
    /// The hand has come so far on its way. Both ends may move meanwhile.
    void Point(float share);

    Ref<SceneObject> _slotTransform;
    Ref<Collider> _objectCollider;
    Ref<HintDragVisual> _hintDragVisual;
    float _zOffset = 0;                                 // 0: that of the nearer end

    BOOST_DESCRIBE_CLASS(HintDrag, (HintEntry), (), (), ())
};

/// The hand rests on a thing for a while; its own animation shows what to do there.
template <class Visual> class HintOnThing : public HintEntry {
public:
    void SetHint(Ref<Collider> objectCollider, Ref<Visual> visual) {
        _objectCollider = objectCollider;
        _hintVisual = visual;
    }
    void PlayHint() override;
    void HideHint() override;
    bool IsValid() const override;
    void TweenFinished() { if (_hintVisual) _hintVisual->_finger->SetActive(false); }

private:
    /// The thing may be on its way.
    void OnLateUpdate() override { if (_hintSequence.Running() && IsValid()) Point(); }
    void Point();

    Ref<Collider> _objectCollider;
    Ref<Visual> _hintVisual;

    BOOST_DESCRIBE_CLASS(HintOnThing, (HintEntry), (), (), ())
};
class HintTap : public HintOnThing<HintTapVisual> { BOOST_DESCRIBE_CLASS(HintTap, (HintEntry), (), (), ()) };
class HintSwipe : public HintOnThing<HintSwipeVisual> { BOOST_DESCRIBE_CLASS(HintSwipe, (HintEntry), (), (), ()) };

class HintTrace : public HintEntry {
public:
    void SetHint(Ref<Spline> splineComputer, double startPercent, Ref<HintTraceVisual> visual);
    void PlayHint() override;
    void HideHint() override { TweenFinished(); }
    bool IsValid() const override { return _splineComputer && _splineComputer->Object().IsActive(); }
    void TweenFinished();
    Ref<HintTraceVisual> Visual() const { return _hintVisual; }

private:
    Ref<Spline> _splineComputer;
    Ref<HintTraceVisual> _hintVisual;

    BOOST_DESCRIBE_CLASS(HintTrace, (HintEntry), (), (), ())
};

}
