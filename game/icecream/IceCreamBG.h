#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::IceCream {

/// A background without end: two pieces that stand still while the camera goes by, and jump ahead of it in turns.
class IceCreamBG : public Component {
public:
    /// How far the camera has gone to the left.
    void SetXPositoin(float position) { _xPosition = position; }
    void SetScrollPosition(float position);

private:
    void OnLateUpdate() override { SetScrollPosition(_xPosition); }

    Ref<SceneObject> _followNode1, _followNode2;
    Vec2 _scrollLimit{0};                                   // from the left to the right end of a piece
    float _xPosition = 0, _currentOffset = 0;

    BOOST_DESCRIBE_CLASS(IceCreamBG, (Component), (), (), (_followNode1, _followNode2, _scrollLimit))
};

}
