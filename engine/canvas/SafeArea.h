#pragma once
#include "engine/core/SceneObject.h"

/// Keeps what is below off notches and round corners; backgrounds stay outside of it.
class SafeArea : public Component {
    void OnCreate() override { Fill(); }
    void OnUpdate() override { Fill(); }
    void Fill();
    BOOST_DESCRIBE_CLASS(SafeArea, (Component), (), (), ())
};
