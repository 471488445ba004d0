/*
 * Gives a canvas its camera once, on creation: the first with a given name, or the main one.
 */
#include "SceneHelpers.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"

namespace KivoWorld::Playables {

COMPONENT(AnimationTransitionStayInPlace);
COMPONENT(AssignCameraWithNameToCanvas);
COMPONENT(AssignMainCameraToCanvas);

void AssignCameraWithNameToCanvas::OnCreate() {
    // If no camera has the name, the canvas keeps the camera it had.
    for (const auto& camera : World::Get().All<Camera>())
        if (camera->Object().name == _cameraName) {
            (_canvas ? _canvas : Get<Canvas>())->camera = camera;
            return;
        }
}

void AssignMainCameraToCanvas::OnCreate() { (_canvas ? _canvas : Get<Canvas>())->camera = Camera::Main(); }

}
