#pragma once
#include "Motion.h"

/// Ears, tails and tufts lag behind when the puppet moves, and swing on when it stops: all parts whose rig names their tip.
class Sway : public Component {
public:
    float strength = 1;

private:
    struct Swinging { std::size_t field; Ref<SceneObject> part; Vec3 tip; Vec2 rest, at, speed; float angle; };

    void OnEnable() override { _swinging.clear(); }
    void OnAnimate() override;
    void Swing(Swinging& one) const;

    float _quickness = 11;                          // swings back faster
    float _damping = 0.32f;                         // 1: without swinging on
    float _widest = 30;                             // degrees

    std::vector<Swinging> _swinging;

    BOOST_DESCRIBE_CLASS(Sway, (Component), (strength), (), (_quickness, _damping, _widest))
};
