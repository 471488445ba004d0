#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

class ActorDecision;

/// Leads from a model to the character.
class ActorReference : public Component {
public:
    const Ref<ActorDecision>& Decision() const { return _actorDecision; }
    /// Of the model that the component belongs to. Throws if it has none.
    static ActorDecision& Of(const Component& behaviour);

private:
    void OnCreate() override;

    Ref<ActorDecision> _actorDecision;

    BOOST_DESCRIBE_CLASS(ActorReference, (Component), (), (), (_actorDecision))
};

/// Stands beside a model's machine. A walk state lasts for a round of steps, and between two of them a walk ends best.
class WalkBehaviour : public Component {
public:
    static constexpr char WALK_TAG[] = "walk";

private:
    void OnCreate() override;
    void OnStateEntered(std::string state);
    void OnStateLeft(std::string state);

    float _from = 0;

    BOOST_DESCRIBE_CLASS(WalkBehaviour, (Component), (), (), ())
};

/// Behaviour of a state in which nobody walks: the body stands still from its beginning.
class StopWalkBehaviour : public Component {
    void OnEnable() override;

    BOOST_DESCRIBE_CLASS(StopWalkBehaviour, (Component), (), (), ())
};

}
