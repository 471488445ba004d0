#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation {

/// Makes a page larger where the screen is at least twice as wide as high.
class DynamicPageSize : public Component {
    void OnCreate() override { Fit(); }
    void OnUpdate() override { Fit(); }                     // the window may change
    void Fit();

    float _ratio_4_3_Size = 1, _ratioBig_16_9_Size = 1.25f;

    BOOST_DESCRIBE_CLASS(DynamicPageSize, (Component), (), (), (_ratio_4_3_Size, _ratioBig_16_9_Size))
};

}
