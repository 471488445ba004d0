#pragma once
#include "engine/motion/Tween.h"

namespace KivoWorld::Core::Helpers {

/// How long and how evenly a change goes, as data sets it.
struct TweenAttributes {
    float TweenDuration = 0;
    Ease TweenEase = USUAL_EASE;
    BOOST_DESCRIBE_CLASS(TweenAttributes, (), (TweenDuration, TweenEase), (), ())
};

namespace Extensions::TweenAndSequenceExtensions {
/// 'complete' brings it to its end first.
inline void SafeKill(const Tween& tween, bool complete = false) {
    if (complete) tween.Complete();
    tween.Kill();
}
}

}
