#include "KivTweenTransform.h"
#include "engine/data/Describe.h"

/// Lets developers try the tweens on an object in a scene, for instance from a button.
class KivTweenTransformTesting : public Component {
public:
    void RunTest() {
        const KivTweenTransform::Way way(testDuration, easeType);
        if (testType == KivTweenMotionType::SHAKE) KivTweenTransform::KivShake(Object(), KivTweenAxis::Horizontal, testMagnitudeForShake, way);
        else if (testType == KivTweenMotionType::ROTATE) KivTweenTransform::KivRotate(Object(), testValue, way);
        else if (testType == KivTweenMotionType::SCALE && isRectangle) KivTweenTransform::KivScale(Object(), Vec2(testValue), way);
        else if (testType == KivTweenMotionType::SCALE) KivTweenTransform::KivScale(Object(), testValue, way);
        else if (isInWorld) KivTweenTransform::KivMove(Object(), testValue, way);
        else if (isRectangle) KivTweenTransform::KivMoveLocal(Object(), Vec2(testValue), way);
        else KivTweenTransform::KivMoveLocal(Object(), testValue, way);
    }
    void StopCurrent() { KivTweenTransform::StopCurrent(Object()); }
    void StopAll() { KivTweenTransform::StopAll(Object()); }

private:
    KivTweenMotionType testType = KivTweenMotionType::MOVE;
    bool isRectangle = false, isInWorld = false;
    Vec3 testValue{0};
    float testDuration = 1, testMagnitudeForShake = 1;
    KivTweenEaseType easeType = KivTweenEaseType::LinearNone;

    BOOST_DESCRIBE_CLASS(KivTweenTransformTesting, (Component), (RunTest, StopCurrent, StopAll), (),
                         (testType, isRectangle, isInWorld, testValue, testDuration, testMagnitudeForShake, easeType))
};
COMPONENT(KivTweenTransformTesting);
