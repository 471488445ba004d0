/*
 * Plays a sequence as two routines side by side, one for animations and one for emotes. Play stops
 * the component's routines first, so two runs don't mix.
 */
#include "SequencePlayer.h"
#include "engine/data/Describe.h"

COMPONENT(SequencePlayer);

void SequencePlayer::Play() {
    StopRoutines();
    Start(PlayAnimations());
    Start(PlayEmotes());
}

Routine SequencePlayer::PlayAnimations() {
    for (const auto& one : _sequence.Animations) {
        // Counted from the step before: delays of 1 and 2 play at seconds 1 and 3.
        AWAIT(Seconds(one.Delay));
        _actor->PlayAnimation(one.AnimationIndex);
    }
}

Routine SequencePlayer::PlayEmotes() {
    for (const auto& one : _sequence.Emotes) {
        AWAIT(Seconds(one.Delay));
        _actor->Set("mood", float(one.EmoteId));
        AWAIT(Seconds(one.Duration));
        _actor->Set("mood", 0);
    }
}
