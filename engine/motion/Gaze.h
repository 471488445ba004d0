#pragma once
#include "Motion.h"

/// Eyes that look at something, with the head a little behind them; left alone, they glance about.
class Gaze : public Component {
public:
    bool watchesFingers = false;                    ///< looks at a finger on the screen while there is nothing better
    float strength = 1;                             ///< 0: the clips alone move the eyes

    void LookAt(Ref<SceneObject> thing) { _thing = thing; }
    void LookAway() { _thing = nullptr; }
    const Ref<SceneObject>& Target() const { return _thing; }

private:
    void OnCreate() override;
    void OnAnimate() override;
    /// What it looks at, in the world; nothing while it dreams.
    std::optional<Vec3> Aim() const;

    Ref<SceneObject> _thing;
    Vec2 _reach{0.06f, 0.055f};                     // units that the pupils can move
    float _nod = 9;                                 // degrees that the head can follow

    Vec2 _eyes{0}, _glance{0};
    float _head = 0;
    double _nextGlance = 0;
    std::vector<std::size_t> _fields;               // the pupils' x and y, the head's turn

    BOOST_DESCRIBE_CLASS(Gaze, (Component), (watchesFingers, strength, LookAt, LookAway), (), (_thing, _reach, _nod))
};
