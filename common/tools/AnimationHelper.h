#pragma once
#include "engine/motion/ClipPlayer.h"

/// Sets all clips of a player at once. A share is 0 at a clip's start and 1 at its end; what is shown is the first clip.
namespace KivCommon::AnimationHelper {

void SetPlaySpeed(ClipPlayer& animation, float speed);
/// Of the clips of that name, or of all others.
void SetPlaySpeed(ClipPlayer& animation, float speed, std::string_view animationName, bool notAnimationName = false);

/// Stops there.
void SetToTime(ClipPlayer& animation, float time);
void SetToPercentage(ClipPlayer& animation, float percentage);
inline void SetToEnd(ClipPlayer& animation) { SetToPercentage(animation, 1); }
/// Goes on from there.
void SetToPercentageAndPlay(ClipPlayer& animation, float percentage, float speed = 1);
void SetToTimeAndPlay(ClipPlayer& animation, float time);

}
