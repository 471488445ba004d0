/*
 * Plays a mini-game by imitating its hint hand. WhatTheHandShows makes the hint appear and reads
 * the active finger as places in window pixels; Go replays those places as touches. An empty way
 * means no hand was found, and replaying it only lets time pass, so FollowTheHand can be called
 * repeatedly.
 */
#pragma once
#include "common/input/KivInput.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "game/playables/loop/HintEntry.h"
#include "game/playables/loop/HintSystem.h"

/// A way of a finger, from where it lands to where it lifts.
using Way = std::vector<Vec2>;

/// What the hand shows now; nothing if there is none.
inline Way WhatTheHandShows(Player& player) {
    using namespace KivoWorld::Playables;
    const auto hints = HintSystem::Instance();
    // The hint is only asked for while input is enabled, but the frame below runs in either case,
    // so time moves on between levels too.
    if (hints && KivInput::Instance()->IsEnableInput()) hints->InstantlyDisplayHint();
    player.Frame();
    if (!hints) return {};                              // between two levels
    const auto fingerOf = [&]<class Visual>(Ref<Visual> visual) { return visual && visual->_finger->IsActive() ? visual->_finger : nullptr; };
    const auto pixelOf = [](const SceneObject& finger) { return *The<Stage>().ToPixels(finger, Vec3(0)); };
    Way way;
    if (const auto tap = fingerOf(hints->Object().GetBelow<HintTapVisual>(true))) way = {pixelOf(*tap)};
    else if (const auto drag = fingerOf(hints->Object().GetBelow<HintDragVisual>(true))) {
        player.Wait(0.5);                               // it may begin anew
        if (!drag || !drag->IsActive()) return {};
        const auto line = drag->Parent()->GetBelow<Line>();
        const Vec2 from = *The<Stage>().ToPixels(line->Object(), line->points.front()), to = *The<Stage>().ToPixels(line->Object(), line->points.back());
        // Sixteen places, both ends included: step 0 gives the start, step 15 the end.
        for (int step = 0; step <= 15; ++step) way.push_back(Blend(from, to, float(step) / 15));
    } else if (const auto trace = fingerOf(hints->Object().GetBelow<HintTraceVisual>(true))) {
        const auto follower = trace->Get<SplineFollower>();
        // Starting at -1 lets a follower that stands at 0 still give its first place. A share that
        // no longer grows ends the way.
        for (double share = -1; trace && trace->IsActive() && follower->Share() > share; player.Frame()) {      // until it begins anew
            share = follower->Share();
            way.push_back(pixelOf(*trace));
        }
    } else if (const auto swipe = fingerOf(hints->Object().GetBelow<HintSwipeVisual>(true)))
        for (int step = 0; step < 12; ++step) way.push_back(pixelOf(*swipe) + Vec2(step % 2 * 70, -2 * step));
    return way;
}

inline void Go(Player& player, const Way& way) {
    // One place is a tap; more are one unbroken drag.
    if (way.size() == 1) player.Tap(way.front());
    else if (!way.empty()) {
        player.Press(way.front());
        for (const Vec2& place : way) player.Move(place);
        player.Wait(0.3);
        player.Lift();
    }
    player.Wait(0.5);
}

inline void FollowTheHand(Player& player) { Go(player, WhatTheHandShows(player)); }
