#pragma once
#include "common/input/KivDrag.h"

namespace KivoWorld::House {

class CameraController;

/// What items of this scene follow when nothing else is said.
class DefaultKivPlane : public KivPlane {
    BOOST_DESCRIBE_CLASS(DefaultKivPlane, (KivPlane), (), (), ())
};

/// Keeps things on the floor of the house that the camera shows.
class ShownFloorPlane : public DefaultKivPlane {
public:
    Vec3 Raycast(const Ray& ray) override;

private:
    Ref<CameraController> _camera;

    BOOST_DESCRIBE_CLASS(ShownFloorPlane, (DefaultKivPlane), (), (), (_camera))
};

/// Gives everything below its object a plane to follow.
class DragPlaneProvider : public Component {
public:
    Ref<KivPlane> DragPlane() const;

private:
    Ref<KivPlane> _dragPlane;

    BOOST_DESCRIBE_CLASS(DragPlaneProvider, (Component), (), (), (_dragPlane))
};

/// Makes the drag beside it follow the provider's plane.
class KivDrag2DOnProvidedPlane : public Component {
    void OnStart() override;

    BOOST_DESCRIBE_CLASS(KivDrag2DOnProvidedPlane, (Component), (), (), ())
};

/// Keeps fingers inside an area of any shape.
class DragColliderPlane : public KivPlane {
public:
    Vec3 Raycast(const Ray& ray) override;

private:
    Ref<Collider> _dragPlaneArea;

    BOOST_DESCRIBE_CLASS(DragColliderPlane, (KivPlane), (), (), (_dragPlaneArea))
};

}
