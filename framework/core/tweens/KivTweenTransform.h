#pragma once
#include "KivTweenEasing.h"
#include "engine/core/World.h"

enum class KivTweenMotionType { NONE, MOVE, SCALE, ROTATE, SHAKE };
BOOST_DESCRIBE_ENUM(KivTweenMotionType, NONE, MOVE, SCALE, ROTATE, SHAKE)
enum class KivTweenMotionSpace { NONE, LOCAL, GLOBAL };
/// A rectangle moves and grows in its plane, and scaling it changes its size.
enum class KivTweenMotionTransformType { NONE, RECT, GENERAL };
enum class KivTweenAxis { Horizontal, Vertical };

struct KivTweenMotionParams {
    KivTweenMotionType motionType = KivTweenMotionType::NONE;
    KivTweenMotionSpace motionSpace = KivTweenMotionSpace::NONE;
    KivTweenMotionTransformType transformType = KivTweenMotionTransformType::NONE;
    Vec3 targetVector{0};
    float duration = 1;
    KivTweenEaseType easeType = KivTweenEaseType::LinearNone;
    std::function<void()> onMotionFinished;
    KivTweenAxis axis = KivTweenAxis::Horizontal;
    float magnitude = 0;
};

/// Runs the motions of its object, one after another. Stopped ones leave it where it is.
class KivTweenObjManager : public Component {
public:
    bool IsRunning() const { return isRunning; }
    /// At once, or after those that were asked for before.
    void RunMotion(const KivTweenMotionParams& motion);
    /// The motion stays the first: the next RunMotion begins it anew.
    void Stop(bool fireOnFinishedEvent);
    /// Goes on with the next one.
    void StopCurrent(bool fireOnFinishedEvent);
    void StopAll(bool fireOnFinishedEvent);

private:
    // Switched off in the middle of a motion, it begins that anew when it is back.
    void OnEnable() override { RunStack(); }
    void OnDisable() override { isRunning = false; }

    void RunStack();
    Routine Run(KivTweenMotionParams motion);
    void OnMotionFinished();

    std::deque<KivTweenMotionParams> tweenMotionStack;          // the first one runs
    Routine _motion;
    bool isRunning = false;

    BOOST_DESCRIBE_CLASS(KivTweenObjManager, (Component), (StopCurrent, StopAll), (), ())
};

/// The framework's own small animations: KivTweenTransform::KivMoveLocal(panel, Vec2(0, 200), 0.3f, KivTweenEaseType::BackOut, [...] { ... });
/// What follows the target may be shortened to (ease, callback), (callback) or nothing; a second is the usual time.
class KivTweenTransform {
public:
    static constexpr float DEFAULT_DURATION = 1;

    struct Way {
        Way(std::function<void()> onFinished = {}) : onFinished(std::move(onFinished)) {}
        Way(KivTweenEaseType ease, std::function<void()> onFinished = {}) : ease(ease), onFinished(std::move(onFinished)) {}
        Way(float duration, KivTweenEaseType ease, std::function<void()> onFinished = {}) : duration(duration), ease(ease), onFinished(std::move(onFinished)) {}
        float duration = DEFAULT_DURATION;
        KivTweenEaseType ease = KivTweenEaseType::LinearNone;
        std::function<void()> onFinished;
    };

    // A target of two numbers is for a rectangle, one of three for a thing.

    static void KivMove(SceneObject& object, Vec3 target, const auto&... way) { Run(object, PrepareGlobalMoveMotion(target, Way(way...))); }
    static void KivMoveLocal(SceneObject& object, Vec3 target, const auto&... way) { Run(object, PrepareLocalMoveMotion(target, Way(way...))); }
    static void KivMoveLocal(SceneObject& object, Vec2 target, const auto&... way) { Run(object, PrepareLocalRectMoveMotion(target, Way(way...))); }
    static void KivScale(SceneObject& object, Vec3 target, const auto&... way) { Run(object, PrepareScaleMotion(target, Way(way...))); }
    static void KivScale(SceneObject& object, Vec2 target, const auto&... way) { Run(object, PrepareRectScaleMotion(target, Way(way...))); }
    static void KivRotate(SceneObject& object, Vec3 target, const auto&... way) { Run(object, PrepareRotateMotion(target, Way(way...))); }
    /// Trembles by up to the magnitude, and comes to rest where it was.
    static void KivShake(SceneObject& object, KivTweenAxis axis, float magnitude, const auto&... way) {
        Run(object, PrepareShakeMotion(axis, magnitude, Way(way...)));
    }
    static void StopCurrent(SceneObject& object);
    static void StopAll(SceneObject& object);

    static KivTweenMotionParams PrepareGlobalMoveMotion(Vec3 target, const Way& way);
    static KivTweenMotionParams PrepareLocalMoveMotion(Vec3 target, const Way& way);
    static KivTweenMotionParams PrepareScaleMotion(Vec3 target, const Way& way);
    static KivTweenMotionParams PrepareRotateMotion(Vec3 target, const Way& way);
    static KivTweenMotionParams PrepareShakeMotion(KivTweenAxis axis, float magnitude, const Way& way);
    static KivTweenMotionParams PrepareLocalRectMoveMotion(Vec2 target, const Way& way);
    static KivTweenMotionParams PrepareGlobalRectMoveMotion(Vec2 target, const Way& way);
    static KivTweenMotionParams PrepareRectScaleMotion(Vec2 target, const Way& way);
    static KivTweenMotionParams PrepareRectRotateMotion(Vec3 target, const Way& way);
    static KivTweenMotionParams PrepareRectShakeMotion(KivTweenAxis axis, float magnitude, const Way& way);

private:
    static void Run(SceneObject& object, const KivTweenMotionParams& motion) { object.GetOrAdd<KivTweenObjManager>()->RunMotion(motion); }
};
