/*
 * Writes speed or time into the tracks of a clip player. The setters for time stop or start the
 * player first, write the times after that, and end by sampling, so the pose shown belongs to the
 * new times.
 */
#include "AnimationHelper.h"

namespace KivCommon::AnimationHelper {

void SetPlaySpeed(ClipPlayer& animation, float speed) {
    for (auto& track : animation.tracks) track.speed = speed;
}

void SetPlaySpeed(ClipPlayer& animation, float speed, std::string_view animationName, bool notAnimationName) {
    // The inequality is an exclusive or: with 'notAnimationName' set, a clip of that name gives
    // true != true and is passed over, another gives false != true and is set.
    for (auto& track : animation.tracks)
        if ((track.clip->Name() == animationName) != notAnimationName) track.speed = speed;
}

/// 'unit' is a second or a clip's length.
template <class Unit> static void Set(ClipPlayer& animation, float time, const Unit& unit) {
    // A share of 0.5 on a clip of 4 seconds gives 2.
    for (auto& track : animation.tracks) track.time = time * unit(track);
    animation.Sample("");
}
static double Second(const ClipPlayer::Track&) { return 1; }
static double Length(const ClipPlayer::Track& track) { return track.clip->Length(); }

void SetToTime(ClipPlayer& animation, float time) {
    animation.Stop();
    Set(animation, time, Second);
}
void SetToPercentage(ClipPlayer& animation, float percentage) {
    animation.Stop();
    Set(animation, percentage, Length);
}
void SetToPercentageAndPlay(ClipPlayer& animation, float percentage, float speed) {
    SetPlaySpeed(animation, speed);
    animation.Play("");
    Set(animation, percentage, Length);
}
void SetToTimeAndPlay(ClipPlayer& animation, float time) {
    SetPlaySpeed(animation, 1);
    animation.Play("");
    Set(animation, time, Second);
}

}
