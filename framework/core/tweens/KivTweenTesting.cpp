#include "KivTweenTransform.h"
#include "engine/data/Describe.h"

BOOST_DESCRIBE_ENUM(KivTweenMotionSpace, NONE, LOCAL, GLOBAL)

/// Lets developers try the tweens on a thing in a scene, for instance from a button.
class KivTweenTransformTesting : public Component {
public:
    void RunTest() {
        const KivTweenTransform::Way way(testDuration, easeType);
        switch (testType) {
            case KivTweenMotionType::MOVE:
                if (testSpaceType == KivTweenMotionSpace::LOCAL) MoveLocal(way);
                else KivTweenTransform::KivMove(Object(), testValue, way);
                break;
            case KivTweenMotionType::SCALE: Scale(way); break;
            case KivTweenMotionType::ROTATE: KivTweenTransform::KivRotate(Object(), testValue, way); break;
            case KivTweenMotionType::SHAKE: KivTweenTransform::KivShake(Object(), KivTweenAxis::Horizontal, testMagnitudeForShake, way); break;
            case KivTweenMotionType::NONE: break;
        }
    }
    void StopCurrent() { KivTweenTransform::StopCurrent(Object()); }
    void StopAll() { KivTweenTransform::StopAll(Object()); }

protected:
    virtual void MoveLocal(const KivTweenTransform::Way& way) { KivTweenTransform::KivMoveLocal(Object(), testValue, way); }
    virtual void Scale(const KivTweenTransform::Way& way) { KivTweenTransform::KivScale(Object(), testValue, way); }

    Vec3 testValue{0};
    float testMagnitudeForShake = 1;

private:
    KivTweenMotionType testType = KivTweenMotionType::MOVE;
    KivTweenMotionSpace testSpaceType = KivTweenMotionSpace::LOCAL;
    float testDuration = 1;
    KivTweenEaseType easeType = KivTweenEaseType::LinearNone;

    BOOST_DESCRIBE_CLASS(KivTweenTransformTesting, (Component), (RunTest, StopCurrent, StopAll), (testValue, testMagnitudeForShake),
                         (testType, testSpaceType, testDuration, easeType))
};
COMPONENT(KivTweenTransformTesting);

/// And on a rectangle of a canvas, which grows in size instead of scale.
class KivTweenRectTransformTesting : public KivTweenTransformTesting {
public:
    KivTweenRectTransformTesting() { testMagnitudeForShake = 10; }

private:
    void MoveLocal(const KivTweenTransform::Way& way) override { KivTweenTransform::KivMoveLocal(Object(), Vec2(testValue), way); }
    void Scale(const KivTweenTransform::Way& way) override { KivTweenTransform::KivScale(Object(), Vec2(testValue), way); }

    BOOST_DESCRIBE_CLASS(KivTweenRectTransformTesting, (KivTweenTransformTesting), (), (), ())
};
COMPONENT(KivTweenRectTransformTesting);
