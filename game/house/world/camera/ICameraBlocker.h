#pragma once
#include "engine/core/Component.h"

namespace KivoWorld::House {

/// A touch that begins on a collider beside it never moves the house's camera.
class ICameraBlocker {
public:
    virtual ~ICameraBlocker() = default;
};

class CameraBlocker : public Component, public ICameraBlocker {
    BOOST_DESCRIBE_CLASS(CameraBlocker, (Component), (), (), ())
};

}
