#pragma once
#include "engine/draw/Graphic.h"

namespace KivoWorld::Core::Input {

/// Catches touches in its whole rectangle and shows nothing.
class NoGraphicRaycastReceiver : public Graphic {
    void OnDraw(const View& view) override;
    BOOST_DESCRIBE_CLASS(NoGraphicRaycastReceiver, (Graphic), (), (), ())
};

}
