#pragma once
#include "common/input/KivInput.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "game/playables/loop/HintEntry.h"
#include "game/playables/loop/HintSystem.h"

/// Does what the hand shows now, if it shows anything.
inline void FollowTheHand(Player& player) {
    using namespace KivoWorld::Playables;
    const auto pixelOf = [](const SceneObject& finger) { return *The<Stage>().ToPixels(finger, Vec3(0)); };
    if (KivInput::Instance()->IsEnableInput()) HintSystem::Instance()->InstantlyDisplayHint();
    player.Frame();
    const auto hints = HintSystem::Instance();
    const auto drag = hints->Object().GetBelow<HintDragVisual>(true);
    const auto tap = hints->Object().GetBelow<HintTapVisual>(true);
    if (tap && tap->_finger->IsActive()) player.Tap(pixelOf(*tap->_finger));
    if (drag && drag->_finger->IsActive()) {
        const Vec2 from = pixelOf(*drag->_finger);
        player.Wait(0.5);                               // half of its way
        if (!drag || !drag->_finger->IsActive()) return;
        const Vec2 way = (pixelOf(*drag->_finger) - from) * 2.0f;
        player.Press(from);
        for (int step = 1; step <= 15; ++step) player.Move(from + way * float(step) / 15.0f);
        player.Wait(0.5);
        player.Lift();
    }
    player.Wait(0.5);
}
