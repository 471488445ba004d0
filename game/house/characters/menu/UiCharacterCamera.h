#pragma once
#include "engine/draw/Camera.h"

namespace KivoWorld::House {

/// Draws Kivo into the game menu, where that has a place for him; until it closes he stands still, and is seen nowhere else.
class UiCharacterCamera : public Component {
public:
    /// So that a camera can see it alone.
    static void SetOwnLayer(const SceneObject& kivo);

private:
    void OnCreate() override;
    void OnLateUpdate() override;
    void CalculateDistanceToKivo(Vec3 targetPosition);
    void ResetCamera(Vec3 offset, int layerMask);
    void RevertCamera();
    static SceneObject& Kivo();

    Layers _cachedLayerMask;                        // of the main camera
    Vec3 _offset;                                   // from Kivo

    BOOST_DESCRIBE_CLASS(UiCharacterCamera, (Component), (), (), ())
};

/// Marks a camera that draws nothing but the UI and who visits it.
class UICameraCheck : public Component {
    BOOST_DESCRIBE_CLASS(UICameraCheck, (Component), (), (), ())
};

}
