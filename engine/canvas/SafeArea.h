#pragma once
#include "engine/core/SceneObject.h"

/// Keeps what is below off notches and round corners; backgrounds stay outside of it.
class SafeArea : public Component {
    bool reachesFoot = false;               // down to the lower edge all the same, for long pages
    void OnCreate() override { Fill(); }
    void OnUpdate() override { Fill(); }
    void Fill();
    BOOST_DESCRIBE_CLASS(SafeArea, (Component), (), (), (reachesFoot))
};
