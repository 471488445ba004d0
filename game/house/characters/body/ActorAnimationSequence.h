#pragma once
#include <boost/describe/class.hpp>
#include <vector>

namespace KivoWorld::House {

/// A movement by its place in the actor's record, some seconds after the one before.
struct TimerAnimation {
    int AnimationIndex = 0;
    float Delay = 0;
    BOOST_DESCRIBE_CLASS(TimerAnimation, (), (AnimationIndex, Delay), (), ())
};

/// A mood that shows for a while, some seconds after the one before.
struct EmoteAnimation {
    int EmoteId = 0;
    float Delay = 0, Duration = 0.5f;
    BOOST_DESCRIBE_CLASS(EmoteAnimation, (), (EmoteId, Delay, Duration), (), ())
};

/// What a character does one after the other, and how it feels meanwhile.
struct ActorAnimationSequence {
    std::vector<TimerAnimation> Animations;
    std::vector<EmoteAnimation> Emotes;
    BOOST_DESCRIBE_CLASS(ActorAnimationSequence, (), (Animations, Emotes), (), ())
};

}
