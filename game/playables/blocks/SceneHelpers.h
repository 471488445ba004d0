#pragma once
#include "engine/canvas/Canvas.h"

namespace KivoWorld::Playables {

/// Puts an object back to a place of the world, when an animation asks for it.
class AnimationTransitionStayInPlace : public Component {
public:
    void RestoreTransform() { if (transformToApply) transformToApply->SetWorldPosition(positionToApply); }

private:
    Ref<SceneObject> transformToApply;
    Vec3 positionToApply{0};

    BOOST_DESCRIBE_CLASS(AnimationTransitionStayInPlace, (Component), (RestoreTransform), (), (transformToApply, positionToApply))
};

/// Shows a canvas of the world through the first camera of a name: for templates, which can't name what stands in a scene.
class AssignCameraWithNameToCanvas : public Component {
    void OnCreate() override;

    Ref<Canvas> _canvas;                            // else that of its own object
    std::string _cameraName;

    BOOST_DESCRIBE_CLASS(AssignCameraWithNameToCanvas, (Component), (), (), (_canvas, _cameraName))
};

class AssignMainCameraToCanvas : public Component {
    void OnCreate() override;

    Ref<Canvas> _canvas;                            // else the one beside it

    BOOST_DESCRIBE_CLASS(AssignMainCameraToCanvas, (Component), (), (), (_canvas))
};

}
