#pragma once
#include "engine/core/SceneObject.h"

/// Shows one of its objects at a time.
class Gallery : public Component {
public:
    void Next() { Show(_shown + 1); }
    void Back() { Show(_shown - 1); }
    /// By its name.
    void Turn(std::string exhibit);

private:
    void OnCreate() override { Show(0); }
    /// Goes round at the ends.
    void Show(int number);

    std::vector<Ref<SceneObject>> _exhibits;
    int _shown = 0;

    BOOST_DESCRIBE_CLASS(Gallery, (Component), (Next, Back, Turn), (), (_exhibits))
};
