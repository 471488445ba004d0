#pragma once
#include "game/actions/Invokable.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

/// Plays the row of drawings that it finds below an object: bodies are made when the level is, so templates can't name theirs.
class InvokableChildAnimation : public Invokable {
public:
    void InvokeAction() override;

private:
    Ref<SceneObject> _root;
    Ref<SingleSequenceAnimator> _svgAnimation;

    BOOST_DESCRIBE_CLASS(InvokableChildAnimation, (Invokable), (), (), (_root))
};

/// Raises its event a little while after it becomes active, so that many of its kind don't move as one.
class RandomDelayedEvent : public Component {
    void OnEnable() override;

    Event<> _onAnimationTrigger;
    float _fromRange = 0, _toRange = 1.2f;          // seconds

    BOOST_DESCRIBE_CLASS(RandomDelayedEvent, (Component), (), (), (_onAnimationTrigger, _fromRange, _toRange))
};

}
