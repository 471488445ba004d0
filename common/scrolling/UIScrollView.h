#pragma once
#include "Scroller.h"
#include "engine/core/SceneObject.h"

namespace KivCommon {

/// Lets fingers roll a strip of a canvas to the sides, behind its window. It stands on the window or above.
class UIScrollView : public Component {
    void OnStart() override;
    void OnUpdate() override;
    void OnBeginDrag(Touch& touch) override;
    void OnEndDrag(Touch&) override { Release(); }
    void OnDisable() override { Release(); }
    void Release();

    Ref<SceneObject> _viewport, _container;
    std::optional<int> _touchId;                            // the finger that drags
    std::optional<Scroller> _scroller;                      // in the window's own units

    BOOST_DESCRIBE_CLASS(UIScrollView, (Component), (), (), (_viewport, _container))
};

}
