#pragma once
#include "engine/draw/Camera.h"

namespace KivoWorld::Core::Helpers {

/// Keeps a thing at its share of the screen's width, whatever the screen's shape.
class ScreenHelper : public Component {
public:
    /// As in a layout made for a screen of another size, or at a given share.
    enum class Mode { RelativeToScreenSizeBased, DistanceToEdgeBased };
    BOOST_DESCRIBE_NESTED_ENUM(Mode, RelativeToScreenSizeBased, DistanceToEdgeBased)

    Ref<Camera> CameraToAlignTo;
    /// Call it when the object stands where the layout has it.
    void Align();

private:
    Mode _mode = Mode::DistanceToEdgeBased;
    float _oldScreenWidth = 1024, _oldScreenHeight = 768;
    float _distanceFromLeftEdge = 0.5f;

    BOOST_DESCRIBE_CLASS(ScreenHelper, (Component), (CameraToAlignTo, Align), (), (_mode, _oldScreenWidth, _oldScreenHeight, _distanceFromLeftEdge))
};

}
