#pragma once
#include "engine/core/SceneObject.h"

/// Plays one mini-game, and again when all its levels are done: here it can be looked at while it is made.
class GameStage : public Component {
    void OnCreate() override;
    void OnStart() override;
    void Begin();
    void FinishedAllLevels();
    void Clear();

    Ref<SceneObject> _game;                         // a template
    int _difficulty = -1;                           // all levels of this one, from 0; -1: what the child's skill asks for
    Ref<SceneObject> _playing;
    int _round = 0;

    BOOST_DESCRIBE_CLASS(GameStage, (Component), (), (), (_game, _difficulty))
};
