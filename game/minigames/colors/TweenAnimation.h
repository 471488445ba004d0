#pragma once
#include "engine/motion/Tween.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// A change as the game's data describes it.
struct TweenAnimation {
    float duration = 0.5f;                                  ///< seconds
    Ease ease = USUAL_EASE;
    int vibrato = 10;                                       ///< of one that shakes: jolts a second, and how uneven they are
    float randomness = 90;
    BOOST_DESCRIBE_CLASS(TweenAnimation, (), (duration, ease, vibrato, randomness), (), ())
};

}
