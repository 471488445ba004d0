#pragma once
#include "game/house/characters/body/ActorAnimationSequence.h"
#include "game/house/characters/body/ActorBridge.h"

/// Lets a character of the house do what a sequence says, from the beginning.
class SequencePlayer : public Component {
public:
    void Play();

private:
    Routine PlayAnimations();
    Routine PlayEmotes();

    Ref<KivoWorld::House::ActorBridge> _actor;
    KivoWorld::House::ActorAnimationSequence _sequence;

    BOOST_DESCRIBE_CLASS(SequencePlayer, (Component), (Play), (), (_actor, _sequence))
};
