#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

/// In a window that is higher than wide its children stand in columns where they stood in rows: what was on the left is at the top.
class Transposed : public Component {
    void OnCreate() override { OnUpdate(); }
    void OnUpdate() override;

    Vec2 _stretch{1};                               // how much farther apart they are then, across and down
    bool _isHigh = false;

    BOOST_DESCRIBE_CLASS(Transposed, (Component), (), (), (_stretch))
};

}
