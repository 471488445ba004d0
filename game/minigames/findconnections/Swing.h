#pragma once
#include "game/actions/Invokable.h"

namespace KivoWorld::Playables::CategoryGames::FindConnections {

/// Lets its object hang from a point like washing: it trails behind when it is moved, swings when it is pushed, and a little in the wind.
class Swing : public Invokable {
public:
    void InvokeAction() override { Push(); }
    void Push();

private:
    void OnStart() override;
    void OnUpdate() override;

    Vec2 _pivot{0, 1};                                  // from its place, as its parent sees it
    float _wind = 1.2f;                                 // degrees

    Vec2 _rest{0};
    float _lastX = 0, _pace = 0, _phase = 0;
    float _angle = 0, _speed = 0;

    BOOST_DESCRIBE_CLASS(Swing, (Invokable), (Push), (), (_pivot, _wind))
};

/// A wheel that turns when the line is pulled over it.
class Pulley : public Component {
    void OnStart() override;
    void OnUpdate() override;

    Ref<SceneObject> _line;
    float _radius = 0.34f;
    float _lastX = 0;

    BOOST_DESCRIBE_CLASS(Pulley, (Component), (), (), (_line, _radius))
};

}
