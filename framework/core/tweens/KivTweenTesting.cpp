/*
 * Builds a motion from described fields and runs it on the component's own object. RunTest asks
 * the virtual Prepare for the motion and hands it to the object's KivTweenObjManager, which it
 * adds if there is none; a second call while one runs waits its turn. The rectangle's component
 * changes only Prepare and the default magnitude.
 */
#include "KivTweenTransform.h"
#include "engine/data/Describe.h"

BOOST_DESCRIBE_ENUM(KivTweenMotionSpace, NONE, LOCAL, GLOBAL)

using Tween = KivTweenTransform;

/// Lets developers try the tweens on a thing in a scene, for instance from a button.
class KivTweenTransformTesting : public Component {
public:
    void RunTest() { Object().GetOrAdd<KivTweenObjManager>()->RunMotion(Prepare({testDuration, easeType})); }
    void StopCurrent() { Tween::StopCurrent(Object()); }
    void StopAll() { Tween::StopAll(Object()); }

protected:
    // NONE counts as global here, as it does where a motion reads and writes positions.
    bool IsLocal() const { return testSpaceType == KivTweenMotionSpace::LOCAL; }
    // 'testValue' is the end value, not an offset. A shake ignores it and 'easeType', and takes
    // the magnitude instead.
    virtual KivTweenMotionParams Prepare(const Tween::Way& way) const {
        switch (testType) {
            case KivTweenMotionType::SCALE: return Tween::PrepareScaleMotion(testValue, way);
            case KivTweenMotionType::ROTATE: return Tween::PrepareRotateMotion(testValue, way);
            case KivTweenMotionType::SHAKE: return Tween::PrepareShakeMotion(KivTweenAxis::Horizontal, testMagnitudeForShake, {way.duration, KivTweenEaseType::LinearNone});
            // MOVE and NONE alike; the space matters only here.
            default: return IsLocal() ? Tween::PrepareLocalMoveMotion(testValue, way) : Tween::PrepareGlobalMoveMotion(testValue, way);
        }
    }

    KivTweenMotionType testType = KivTweenMotionType::MOVE;
    Vec3 testValue{0};
    float testMagnitudeForShake = 1;

private:
    KivTweenMotionSpace testSpaceType = KivTweenMotionSpace::LOCAL;
    float testDuration = 1;
    KivTweenEaseType easeType = KivTweenEaseType::LinearNone;

    BOOST_DESCRIBE_CLASS(KivTweenTransformTesting, (Component), (RunTest, StopCurrent, StopAll), (testType, testValue, testMagnitudeForShake),
                         (testSpaceType, testDuration, easeType))
};
COMPONENT(KivTweenTransformTesting);

/// And on a rectangle of a canvas, which stays in its plane and grows in size instead of scale.
class KivTweenRectTransformTesting : public KivTweenTransformTesting {
public:
    // An inherited field can't get a new initializer, so the constructor sets it.
    KivTweenRectTransformTesting() { testMagnitudeForShake = 10; }

private:
    // Private, yet reached through RunTest of the base. Moves and sizes drop the z of 'testValue';
    // a rotation keeps all three angles.
    KivTweenMotionParams Prepare(const Tween::Way& way) const override {
        switch (testType) {
            case KivTweenMotionType::SCALE: return Tween::PrepareRectScaleMotion(Vec2(testValue), way);
            case KivTweenMotionType::ROTATE: return Tween::PrepareRectRotateMotion(testValue, way);
            case KivTweenMotionType::SHAKE: return Tween::PrepareRectShakeMotion(KivTweenAxis::Horizontal, testMagnitudeForShake, {way.duration, KivTweenEaseType::LinearNone});
            default: return IsLocal() ? Tween::PrepareLocalRectMoveMotion(Vec2(testValue), way) : Tween::PrepareGlobalRectMoveMotion(Vec2(testValue), way);
        }
    }

    BOOST_DESCRIBE_CLASS(KivTweenRectTransformTesting, (KivTweenTransformTesting), (), (), ())
};
COMPONENT(KivTweenRectTransformTesting);
