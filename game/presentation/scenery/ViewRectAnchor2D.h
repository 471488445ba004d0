#pragma once
#include "common/input/KivPlane.h"

namespace KivoWorld::Presentation {

/// Keeps its object at a point of the screen, whatever the screen's shape.
class ViewRectAnchor2D : public Component {
public:
    void AnchorToViewPoint();

private:
    void OnStart() override { AnchorToViewPoint(); }
    void OnUpdate() override { if (_keepUpdate) AnchorToViewPoint(); }

    Vec2 _anchorPivot{0};                                   // share of the screen
    Vec3 _offset{0};
    Ref<KivPlane> _plane;                                   // where it stands; else it keeps its depth
    bool _keepUpdate = false;

    BOOST_DESCRIBE_CLASS(ViewRectAnchor2D, (Component), (AnchorToViewPoint), (), (_anchorPivot, _offset, _plane, _keepUpdate))
};

}
