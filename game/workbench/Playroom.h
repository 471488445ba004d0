#pragma once
#include "engine/canvas/Fingers.h"
#include "engine/motion/Director.h"
#include "engine/motion/Puppet.h"
#include "engine/motion/Tween.h"

/// A room to play in with the heroes: tickle them, carry them about, drop hats on their heads.
class Playroom : public Component {
    struct Hold { int finger; Ref<SceneObject> thing; Vec3 grip; bool isLifted; };

    void OnUpdate() override;
    void Take(const Touch& touch);
    void Carry(Hold& hold, const Vec3& finger);
    void Stop(Director& director);
    void Drop(const Hold& hold);
    void Tickle(Puppet& hero);
    void Fall(SceneObject& thing, Ease ease, std::function<void()> landed = {});

    std::vector<Ref<Puppet>> _heroes;
    std::vector<Ref<SceneObject>> _hats;
    float _floor = -3.2f;
    std::vector<std::string> _answers;              // triggers of a hero that was tickled

    std::vector<Hold> _holds;

    BOOST_DESCRIBE_CLASS(Playroom, (Component), (), (), (_heroes, _hats, _floor, _answers))
};
