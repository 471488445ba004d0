#pragma once
#include "MemoryCell.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

/// Makes a card feel alive: it gives way under a finger and springs back, hops when it is found, and rocks on the waves of others.
class MemoryCellBody : public Component {
    void OnStart() override;
    void OnUpdate() override;
    void Press(KivRaycastHit) { _isPressed = _card->CellState == MemoryCellState::Normal; }
    void LetGo(KivTouch&) { _isPressed = false; }
    void Answer(MemoryCellState state);
    void RockOthers() const;

    Ref<SceneObject> _leaf;                         // while this is to be seen, it floats

    /// Swings back to a place of rest.
    struct Spring {
        float at = 0, speed = 0;
        void Move(float rest, float pull, float drag, float passed);
    };
    Ref<MemoryCell> _card;
    MemoryCellState _state = MemoryCellState::Normal;
    Spring _stretch, _tilt;                         // share of its height; degrees
    float _height = 0, _rise = 0;                   // of a hop
    float _phase = 0;
    bool _isPressed = false;

    BOOST_DESCRIBE_CLASS(MemoryCellBody, (Component), (), (), (_leaf))
};

}
